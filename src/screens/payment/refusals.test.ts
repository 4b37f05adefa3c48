/*
 * Feeds hand-made Axios errors to `reportRefusal` and reads from a stubbed store what the customer
 * would be told and what would leave the basket. Before the call, a test puts in a store with just
 * the members that its path touches, so a path that strayed to another member would throw. Where a
 * message is compared, its text is given to the translator first.
 */
import { AxiosError } from 'axios'
import { expect, it, vi } from 'vitest'
import { translator } from '@/i18n'
import { ADD_GLOBAL_ERROR, CLEAR_VOUCHERS_FROM_ORDER, SET_CORVANE_POINTS } from '@/store/mutation-types'
import { setStoreInstance } from '@/store/storeInstance'
import { reportRefusal } from './refusals'

it('takes a voucher that has run out off the basket, so that the order can be sent without it', () => {
  translator.setMessages('da', { utilityComponents: { voucherInput: { expired: 'Udløbet' } } })
  const dispatch = vi.fn()
  setStoreInstance({ dispatch } as never)
  const response = { status: 400, data: { message: 'expired-voucher' } }
  // After the message come code, config, request and response; the reason for the refusal is read
  // from the `data` of the last one.
  reportRefusal(new AxiosError('refused', undefined, undefined, undefined, response as never))
  expect(dispatch.mock.calls).toEqual([
    [CLEAR_VOUCHERS_FROM_ORDER],
    [ADD_GLOBAL_ERROR, { friendlyMessage: 'Udløbet' }],
  ])
})

it('takes points off the basket that the customer no longer has', () => {
  const commit = vi.fn()
  setStoreInstance({ commit, dispatch: vi.fn() } as never)
  const response = { status: 400, data: { errorCode: 'InsufficientCorvanePointsError' } }
  reportRefusal(new AxiosError('refused', undefined, undefined, undefined, response as never))
  // Only the commits are compared: the function goes on after this one, and may still dispatch a
  // general text, depending on `shownErrorText`.
  expect(commit.mock.calls).toEqual([[SET_CORVANE_POINTS, null]])
})

// These errors carry no response, so `refusalOf` gives undefined and the code alone decides:
// ERR_NETWORK leads to 'Ikke sendt', the other two to 'Prøv igen'.
it.each([
  ['no connection', 'ERR_NETWORK', 'Ikke sendt'],
  ["a proxy's page", 'ERR_BAD_RESPONSE', 'Prøv igen'],
  ['silence', 'ECONNABORTED', 'Prøv igen'],
])('says after %s no more than is known of the order', (_, code, friendlyMessage) => {
  const noConnection = 'Ikke sendt'
  translator.setMessages('da', {
    common: { errorWithTryAgainLater: 'Prøv igen' },
    shopComponents: { gt2: { shoppingCart_steps: { shoppingCartStepPickupTime: { noConnection } } } },
  })
  const dispatch = vi.fn()
  setStoreInstance({ dispatch } as never)
  reportRefusal(new AxiosError('failed', code))
  expect(dispatch.mock.calls).toEqual([[ADD_GLOBAL_ERROR, { friendlyMessage }]])
})

it.each([
  ['nothing more to who was signed out and led to the login', false, []],
  ['something to who could not be signed out, because the login service failed', true, ['Prøv igen']],
])('says %s', (_, applicationUserLoggedIn, told) => {
  translator.setMessages('da', { common: { errorWithTryAgainLater: 'Prøv igen' } })
  const dispatch = vi.fn()
  setStoreInstance({ dispatch, getters: { applicationUserLoggedIn } } as never)
  const response = { status: 401, data: { message: 'token-expired' } }
  // `isOrder` in the config and the status 401 together make this a refused login; the getter then
  // decides between the early return and the general text.
  reportRefusal(new AxiosError('refused', undefined, { isOrder: true } as never, undefined, response as never))
  expect(dispatch.mock.calls.map(([, { friendlyMessage }]) => friendlyMessage)).toEqual(told)
})
