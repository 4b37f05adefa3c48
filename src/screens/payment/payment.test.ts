/*
 * Drives `openInAppPayment` with a faked Android phone and in-app browser. The fakes put the
 * registered listeners into `page` and `phone`, and each test then fires events through these two,
 * as the browser or the phone would. What comes out is read from two spies: `onReturn` for the
 * path and `opened` for the addresses handed to a browser.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { CordovaBridge, InAppBrowserWindow } from '@/services/native/bridge'
import { openInAppPayment } from './inAppPayment'
import { returnAddresses } from './returnAddresses'

// Hoisted above the imports, so that the tenant is set before the imported modules are evaluated.
vi.hoisted(() => {
  window.TENANT_ID = 100
})

describe('the payment page in the phone app', () => {
  type Listener = (value: { url: string }, load?: (url: string) => void) => void
  let page: Record<string, Listener>
  // Sets, unlike the single listener per event in `page`, so that listeners left over from an
  // earlier start can be counted.
  let phone: Record<string, Set<(value: never) => void>>
  const opened = vi.fn()
  const onReturn = vi.fn()
  const addresses = returnAddresses()

  const listen = (event: string, listener: (value: never) => void) => {
    const all = (phone[event] ??= new Set())
    all.add(listener)
    return { remove: () => all.delete(listener) }
  }
  const tellPhone = (event: string, value: unknown) =>
    phone[event]?.forEach((listener) => listener(value as never))
  const start = () => {
    const options = { look: 'toolbar=yes', followsLinks: true, interceptsLoading: true }
    const handlers = { onReturn, onExit: vi.fn() }
    return openInAppPayment('https://pay.example/1', addresses, options, handlers)
  }

  beforeEach(() => {
    page = {}
    phone = {}
    opened.mockReset()
    onReturn.mockReset()
    window.Capacitor = {
      isNativePlatform: () => true,
      getPlatform: () => 'android',
      Plugins: { App: { addListener: listen }, Intents: { addListener: listen } },
    } as never
    window.cordova = {
      InAppBrowser: {
        open: (...request: string[]) => {
          opened(...request)
          return {
            addEventListener: (event: string, listener: Listener) => (page[event] = listener),
            // Closing calls the exit listener at once, the case for which `takeReturn` reports the
            // path before it closes the page.
            close: () => page.exit?.({ url: '' }),
          } as unknown as InAppBrowserWindow
        },
      },
    } as CordovaBridge
    // Vitest runs a function returned from `beforeEach` after the test.
    return () => {
      delete window.Capacitor
      delete window.cordova
    }
  })

  it('comes back once, however many ways tell of it', async () => {
    expect(start()).toBe(true)
    await Promise.resolve()
    const url = `${addresses.urlAccept}?paymentid=7`
    page.loadstart?.({ url: 'https://pay.example/2' })
    tellPhone('appUrlOpen', { url })
    page.loadstart?.({ url })
    tellPhone('intent', { data: url })
    expect(onReturn.mock.calls).toEqual([['/payment/accept?paymentid=7']])
  })

  it('no longer listens for an earlier start', async () => {
    start()
    start()
    // Stopping awaits each listener's handle before removing it, so the first start's listeners
    // disappear a little later than the second call returns.
    await vi.waitFor(() => expect([phone.appUrlOpen?.size, phone.intent?.size]).toEqual([1, 1]))
  })

  it('loads web pages in place and hands the rest to the phone', () => {
    start()
    // Forgets the opening of the payment page itself, which leaves just the hand-over to the phone
    // to compare.
    opened.mockReset()
    const load = vi.fn()
    page.beforeload?.({ url: 'https://bank.example/' }, load)
    page.beforeload?.({ url: 'bankapp://pay' }, load)
    expect(load.mock.calls).toEqual([['https://bank.example/']])
    expect(opened.mock.calls).toEqual([['bankapp://pay', '_system']])
  })
})
