/*
 * Checks that the frame around a stop takes its action and its words away as soon as the login
 * ends, and shows the sign-in part instead.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { fakeStore } from '../../../../tests/fakeStore'
import type { TodaysAccount } from '../useTodaysAccount'
import StopFrame from './StopFrame.vue'

vi.mock('vue-router', () => ({ useRouter: () => ({}) }))

it('offers nothing to stop to a member who was signed out in another tab', async () => {
  const { getters } = fakeStore({ applicationUserLoggedIn: true })
  const page = mount(StopFrame, {
    props: { account: { isKnown: true } as TodaysAccount, title: 'Cancel', paragraphs: ['Sure?'] },
    slots: { action: '<button class="cancel" />' },
    global: { stubs: { SignInFirst: true } },
  })
  // The page's text has no space between title and paragraph, because textContent simply joins the
  // elements.
  expect([page.find('.cancel').exists(), page.text()]).toEqual([true, 'CancelSure?'])
  // The getter is changed without a new mount, as happens when another tab signs out.
  getters.applicationUserLoggedIn = false
  await nextTick()
  expect([page.find('.cancel').exists(), page.text()]).toEqual([false, ''])
  expect(page.find('sign-in-first-stub').exists()).toBe(true)
})
