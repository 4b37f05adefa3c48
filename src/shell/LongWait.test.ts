/*
 * Checks when the notice about a long wait appears and goes, with fake timers and buttons placed
 * outside the component.
 */
import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import LongWait from './LongWait.vue'

it('says that we still wait, while the tapped button is busy for long', async () => {
  vi.useFakeTimers()
  const notice = mount(LongWait)
  document.body.innerHTML = '<button id="send"></button><button id="other"></button>'
  const press = (id: string) => document.getElementById(id)!.click()
  const setBusy = (isBusy: boolean) => document.getElementById('send')!.setAttribute('aria-busy', `${isBusy}`)
  const after = async (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000)
    await nextTick()
    return notice.find('p').exists()
  }

  // A page that opens from a link may be busy itself.
  setBusy(true)
  expect(await after(15)).toBe(true)
  setBusy(false)
  await after(1)

  press('send')
  setBusy(true)
  expect(await after(10)).toBe(false)
  // Tapping another button must not restart the count: 10 seconds before this tap and 5 after it
  // make the 15.
  press('other')
  expect(await after(5)).toBe(true)
  expect(await after(20)).toBe(true)
  setBusy(false)
  expect(await after(1)).toBe(false)

  // A tap alone is no wait: `send` isn't busy now, so nothing appears even after 30 seconds.
  press('send')
  expect(await after(30)).toBe(false)
  notice.unmount()
  vi.useRealTimers()
})
