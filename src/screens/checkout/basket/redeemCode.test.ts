/*
 * Runs redeemCodeFromBasket against a mocked voucher repository and a bare store, one row for each
 * kind of reply. Each row checks the result shown to the customer, the arguments of the request
 * and what was written to the store. The translator gets texts that mostly equal their own keys,
 * so an expected message such as "expired tryAnother" shows which texts were joined.
 */
import { AxiosError } from 'axios'
import { beforeEach, expect, it, vi } from 'vitest'
import { translator } from '@/i18n'
import type { VoucherVerification } from '@/services/contracts'
import { voucherRepository } from '@/services/repositories'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { redeemCodeFromBasket } from './redeemCode'

vi.mock('@/services/repositories', () => ({ voucherRepository: { redeemVoucher: vi.fn() } }))

const commit = vi.fn()
const dispatch = vi.fn()
const getters = {
  envPrefix: 't',
  isCorvanePointsMember: true,
  customerDetails: {
    meta: { friendInviteCode: 'MINE' },
    corvanePoints: { friendInvite: { pointsToGrant: 50 } },
  },
  globalSelectedShop: { id: 'shop' },
}
const redeem = vi.mocked(voucherRepository.redeemVoucher)

// Rows overwrite the getters in place, so the two values they change are put back here. The
// channel is a phone browser, which takes friends' codes only while the environment prefix is not
// "p".
beforeEach(() => {
  commit.mockReset()
  dispatch.mockReset()
  Object.assign(getters, { envPrefix: 't', isCorvanePointsMember: true })
  setStoreInstance({ getters, commit, dispatch } as unknown as AppStore)
  window.CHANNEL_ALIAS = 'mobileBrowser'
  const texts =
    'voucherActive friendInviteGuest friendInviteChannelBad friendInviteNotFirstOrder missingModel expired unchecked'
  translator.setMessages('da', {
    common: { errorWithTryAgainLater: 'later' },
    utilityComponents: {
      voucherInput: {
        ...Object.fromEntries(texts.split(' ').map((name) => [name, name])),
        friendInviteCorvanePointBadCode: 'ownCode',
        friendInviteVoucherActive: '{{ PointsToGrant }} points',
        tryAnother: 'tryAnother',
      },
    },
  })
})

/**
 * The fifth argument of AxiosError is the response, so the message ends up in
 * response.data.message.
 */
const refusal = (message: string) =>
  new AxiosError('', '', undefined, undefined, { data: { message } } as never)

// The columns are the name, the reply or failure, the changed getters, the success and the
// message. "constructor" is a name that plain objects inherit, so a careless lookup of the reason
// by key would find something. It must get the same general answer as a lost connection.
it.each<[string, VoucherVerification | Error, object, boolean, string]>([
  ['a voucher', { voucherId: 'v', tags: ['(Voucher, A)'] }, {}, true, 'voucherActive'],
  ['a friend’s code', { isFriendInviteCodeValid: true }, {}, true, '50 points'],
  [
    'a friend’s code without membership',
    { isFriendInviteCodeValid: true },
    { isCorvanePointsMember: false },
    false,
    'friendInviteGuest',
  ],
  [
    'a friend’s code in a live browser',
    { isFriendInviteCodeValid: true },
    { envPrefix: 'p' },
    false,
    'friendInviteChannelBad',
  ],
  ['a guest', { pleaseLoginToUseFriendInviteCode: true }, {}, false, 'friendInviteGuest'],
  ['a second order', { itIsNotUsersFirstOrder: true }, {}, false, 'friendInviteNotFirstOrder'],
  ['an unknown code', {}, {}, false, 'missingModel tryAnother'],
  ['a late code', refusal('expired-voucher'), {}, false, 'expired tryAnother'],
  ['a reason that nobody knows', refusal('constructor'), {}, false, 'unchecked later'],
  ['a lost connection', new Error('offline'), {}, false, 'unchecked later'],
])('answers %s', async (_, reply, customer, success, message) => {
  Object.assign(getters, customer)
  if (reply instanceof Error) redeem.mockRejectedValueOnce(reply)
  else redeem.mockResolvedValueOnce(reply)
  expect(await redeemCodeFromBasket('CODE')).toEqual({ success, message })
  expect(redeem).toHaveBeenLastCalledWith('CODE', 'shop')
  // Only the payloads are kept. A failure must commit exactly once and without a code, a friend's
  // code is committed itself, and a voucher goes through dispatch with its id and tags.
  const codes = commit.mock.calls.map(([, code]) => code)
  if (!success) expect(codes).toEqual([undefined])
  else if (message === 'voucherActive') expect(dispatch.mock.calls[0]![1]).toEqual(reply)
  else expect(codes).toEqual(['CODE'])
})

it('refuses the customer’s own code without asking', async () => {
  // The rows above have called this mock and beforeEach does not clear it, so the last check would
  // fail without this.
  redeem.mockClear()
  expect(await redeemCodeFromBasket('MINE')).toEqual({ success: false, message: 'ownCode' })
  expect(redeem).not.toHaveBeenCalled()
})
