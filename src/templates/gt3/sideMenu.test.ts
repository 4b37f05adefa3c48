/*
 * Checks that a feedback initiator in the store opens the side menu in the desktop browser but not
 * on a kiosk.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { fakeStore } from '../../../tests/fakeStore'
import { useSideMenu } from './sideMenu'

vi.mock('vue-router', () => ({ useRoute: () => ({ query: {} }) }))

it.each([
  ['desktopBrowser', true],
  ['kiosk', false],
])('opens for feedback only where that is no page of its own: %s', async (channel, opens) => {
  window.CHANNEL_ALIAS = channel as never
  const { getters } = fakeStore({ feedbackInitiator: null })
  const { isOpen } = useSideMenu()
  // Set only after `useSideMenu` has begun to watch, because its watcher reacts to changes and not
  // to the first value.
  getters.feedbackInitiator = 'pendingOrder'
  await nextTick()
  expect(isOpen.value).toBe(opens)
})
