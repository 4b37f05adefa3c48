import { nativeShell, type StopListening } from '@/services/native'
import type { ReturnAddresses } from './returnAddresses'

export interface InAppPaymentOptions {
  /** Options of the in-app browser, such as "location=no,toolbar=yes". */
  look: string
  /** Banks' apps come back through a link or, on Android, an intent. */
  followsLinks?: boolean
  /** Banks' apps are opened through their own schemes, which Android has to be asked about. */
  interceptsLoading?: boolean
}

interface InAppPaymentHandlers {
  onReturn(path: string): void
  onLink?(): void
  onExit(): void
}

const isWebAddress = (url: string) => /^https?:/i.test(url)

let stopFollowingLinks: StopListening = () => undefined

/** Shows the payment page inside the app until one of the return addresses is reached; false without a browser. */
export function openInAppPayment(
  address: string,
  addresses: ReturnAddresses,
  { look, followsLinks, interceptsLoading }: InAppPaymentOptions,
  { onReturn, onLink, onExit }: InAppPaymentHandlers,
): boolean {
  stopFollowingLinks()
  const isAndroid = nativeShell.platform() === 'android'
  const intercepts = interceptsLoading && isAndroid
  const page = nativeShell.browser.open(address, intercepts ? `${look},beforeload=yes` : look)
  if (!page) return false

  // The page, a link and an intent may all report the same return.
  let isBack = false
  function takeReturn(url: string | undefined) {
    const path = addresses.inAppPath(url)
    if (!path || isBack) return
    isBack = true
    stopFollowingLinks()
    // Closing the page may call `onExit` at once, which must find that the customer is back.
    onReturn(path)
    page?.close()
  }

  page.on('loadstart', ({ url }) => takeReturn(url))
  page.on('customscheme', ({ url }) => void nativeShell.browser.openInSystem(url))
  if (intercepts) {
    page.on('beforeload', ({ url }, load) => {
      if (isWebAddress(url)) load?.(url)
      else nativeShell.browser.openInSystem(url)
    })
  }
  page.on('exit', () => {
    stopFollowingLinks()
    onExit()
  })

  if (followsLinks) {
    const { onUrlOpen, onIntent } = nativeShell.app
    const listeners = [
      onUrlOpen(({ url }) => {
        onLink?.()
        takeReturn(url)
      }),
      ...(isAndroid ? [onIntent(takeReturn)] : []),
    ]
    stopFollowingLinks = () => listeners.forEach(async (stop) => (await stop)())
  }
  return true
}
