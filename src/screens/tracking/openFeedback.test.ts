import { expect, it, vi } from 'vitest'
import type { Router } from 'vue-router'
import { fakeStore } from '../../../tests/fakeStore'
import { openFeedback } from './openFeedback'

const visit = vi.hoisted(() => ({ isChain: false, channel: '' }))
vi.mock('@/config/appconfig', async (original) => {
  const { channelEnum } = await original<typeof import('@/config/appconfig')>()
  return { channelEnum, default: { isBM100: () => visit.isChain, channelAlias: () => visit.channel } }
})

it.each([
  ['the restaurant chain on a phone', true, 'mobileBrowser', ['/feedback']],
  ['the restaurant chain on a desktop, in the side menu', true, 'desktopBrowser', []],
  ['a brand without a side menu, on a desktop', false, 'desktopBrowser', ['/feedback']],
])('opens the form of %s', async (_, isChain, channel, pages) => {
  Object.assign(visit, { isChain, channel })
  const { commit } = fakeStore()
  const push = vi.fn()
  await openFeedback('pendingOrder', { push } as unknown as Router)
  expect(push.mock.calls.flat()).toEqual(pages)
  expect(commit.mock.calls).toEqual(isChain ? [['SET_FEEDBACK_INITIATOR', 'pendingOrder']] : [])
})
