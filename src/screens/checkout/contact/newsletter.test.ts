/*
 * Runs the newsletter sign-up against mocked services and checks which calls it makes: the lookup
 * of the address, the creation of a member or the change of an existing one. The cases go through
 * `sync`, which prepares the store, the bot check and the answer of the lookup, awaits the sign-up
 * and returns the first argument of each call. Undefined there means that the call was not made.
 */
import { expect, it, vi } from 'vitest'
import { logEvent } from '@/providers/LoggerProvider'
import { botCheck } from '@/services/botCheck'
import { newsletterService, recaptchaService } from '@/services/repositories'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { mailchimpNewsletters } from './newsletter'

// Runs before the imports, so a module that reads the tenant while it loads already finds it.
vi.hoisted(() => {
  window.TENANT_ID = 100
})
vi.mock('@/providers/LoggerProvider', () => ({ logEvent: vi.fn() }))
vi.mock('@/services/botCheck', () => ({ botCheck: { execute: vi.fn() } }))
vi.mock('@/services/repositories', () => ({
  recaptchaService: { verifyToken: vi.fn() },
  newsletterService: {
    getMemberInfo: vi.fn(),
    subscribeToNewsletter: vi.fn(),
    updateUserSubscriptionStatus: vi.fn(),
  },
}))

const stored = { FNAME: 'Old name', PHONE: '1', CITY: 'Odense' }

/**
 * Clears the recorded calls first, so a test can call it repeatedly and each result covers one
 * run. The defaults pass the checks, with a score exactly at the threshold.
 */
async function sync({ score = 0.7, emailNewsletter = true, token = 'token', member = {} }) {
  vi.clearAllMocks()
  const getUserData = { email: 'Anna+1@X.dk', name: 'Anna', tel: '12', emailNewsletter }
  setStoreInstance({ getters: { getUserData } } as unknown as AppStore)
  vi.mocked(botCheck.execute).mockResolvedValue(token)
  vi.mocked(recaptchaService.verifyToken).mockResolvedValue({ data: { success: true, score } } as never)
  vi.mocked(newsletterService.getMemberInfo).mockResolvedValue({ status: 200, ...member } as never)
  await mailchimpNewsletters()
  const { subscribeToNewsletter, updateUserSubscriptionStatus } = newsletterService
  return {
    asked: vi.mocked(newsletterService.getMemberInfo).mock.calls[0]?.[0].email,
    created: vi.mocked(subscribeToNewsletter).mock.calls[0]?.[0],
    updated: vi.mocked(updateUserSubscriptionStatus).mock.calls[0]?.[0],
  }
}

it('adds a new address in lower case, with what the customer typed', async () => {
  // Status 204 means that nobody has this address. The lookup gets it encoded ("+" becomes "%2B"),
  // the new member gets it plain.
  const { asked, created, updated } = await sync({ member: { status: 204, data: '' } })
  expect(asked).toBe('anna%2B1%40x.dk')
  expect(created).toEqual({
    tenantId: 100,
    email: 'anna+1@x.dk',
    mergeFields: { FNAME: 'Anna', PHONE: '12' },
  })
  expect(updated).toBeUndefined()
})

it('brings back who had left, with the data of then, and leaves subscribers alone', async () => {
  // The stored name and phone win over the typed "Anna" and "12".
  const back = await sync({ member: { data: { status: 'unsubscribed', mergeFields: stored } } })
  expect(back.created).toBeUndefined()
  expect(back.updated).toMatchObject({ status: 'subscribed', mergeFields: { FNAME: 'Old name', PHONE: '1' } })
  const { created, updated } = await sync({ member: { data: { status: 'subscribed' } } })
  expect([created, updated]).toEqual([undefined, undefined])
})

it('asks nothing without consent, without a bot check, or for a robot', async () => {
  expect((await sync({ emailNewsletter: false })).asked).toBeUndefined()
  expect(botCheck.execute).not.toHaveBeenCalled()
  expect((await sync({ token: '' })).asked).toBeUndefined()
  expect((await sync({ score: 0.69 })).asked).toBeUndefined()
  // Counts the run with 0.69 alone, because `sync` has cleared the earlier calls.
  expect(logEvent).toHaveBeenCalledOnce()
})
