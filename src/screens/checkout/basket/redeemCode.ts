/*
 * Decides whether a code typed in the basket is a friend's code or a voucher, stores it with the
 * order and words the answer. The customer's own invite code is refused before any request.
 * Otherwise the server's reply is first read as one about a friend's code, and only if it is not
 * is a voucher id looked for. Refusals are returned as values, while failed requests are thrown
 * and turned into a message in redeemCodeFromBasket.
 */
import appconfig, { channelEnum } from '@/config/appconfig'
import { t } from '@/i18n'
import type { VoucherVerification } from '@/services/contracts'
import { holdOrderFor } from '@/screens/checkout/codeCheck'
import { voucherRefusalText } from '@/screens/payment/refusals'
import { voucherRepository } from '@/services/repositories'
import { ADD_FRIEND_INVITE_CODE_TO_ORDER, ADD_VOUCHER_TO_ORDER } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const texts = 'utilityComponents.voucherInput'

export interface Redemption {
  success: boolean
  message: string
}

/** The message for a refused code: the reason and the next step. */
const refused = (why: string, nextStep = t(`${texts}.tryAnother`)): Redemption => ({
  success: false,
  message: [why, nextStep].filter(Boolean).join(' '),
})

/**
 * A known reason is followed by the advice to try another code. Without one the code counts as
 * unchecked, and the advice is to try again later.
 */
export function voucherErrorMessage(failure: unknown): string {
  const reason = voucherRefusalText(failure)
  return reason
    ? refused(reason).message
    : refused(t(`${texts}.unchecked`), t('common.errorWithTryAgainLater')).message
}

/** Friends' codes only work in the native app. Test environments also accept them in phone browsers. */
function takesFriendCodes(): boolean {
  const channel = appconfig.channelAlias()
  const isLive = store().getters.envPrefix === 'p'
  return channel === channelEnum.mobileApp || (!isLive && channel === channelEnum.mobileBrowser)
}

/**
 * Undefined means that the reply says nothing about a friend's code, so the caller goes on to
 * treat it as a voucher. The order of the checks decides which refusal is told when several apply.
 */
function judgeFriendCode(reply: VoucherVerification): Redemption | undefined {
  const { isCorvanePointsMember, customerDetails } = store().getters
  const { pleaseLoginToUseFriendInviteCode, itIsNotUsersFirstOrder, isFriendInviteCodeValid } = reply
  if (!pleaseLoginToUseFriendInviteCode && !itIsNotUsersFirstOrder && !isFriendInviteCodeValid)
    return undefined
  // The channel comes first: logging in would not help a customer whose channel takes no friends'
  // codes. The empty next step leaves out the advice to try another code, which the default would
  // add.
  if (!takesFriendCodes()) return refused(t(`${texts}.friendInviteChannelBad`), '')
  if (pleaseLoginToUseFriendInviteCode) return refused(t(`${texts}.friendInviteGuest`), '')
  if (itIsNotUsersFirstOrder) return refused(t(`${texts}.friendInviteNotFirstOrder`), '')
  if (!isCorvanePointsMember) return refused(t(`${texts}.friendInviteGuest`), '')
  const pointsToGrant = customerDetails?.corvanePoints?.friendInvite?.pointsToGrant
  return { success: true, message: t(`${texts}.friendInviteVoucherActive`, { pointsToGrant }) }
}

async function judge(code: string): Promise<Redemption> {
  const { commit, dispatch, getters } = store()
  // Without customer details the right side is undefined, which no string equals, so guests pass
  // on to the request.
  if (code === getters.customerDetails?.meta?.friendInviteCode) {
    const key = takesFriendCodes() ? 'friendInviteCorvanePointBadCode' : 'friendInviteChannelBad'
    return refused(t(`${texts}.${key}`), '')
  }
  // An empty answer becomes an empty object. It has no friend flags and no voucher id, and so ends
  // as an unknown code.
  const reply = (await voucherRepository.redeemVoucher(code, getters.globalSelectedShop?.id)) ?? {}
  const ofFriend = judgeFriendCode(reply)
  // The code is stored only on success, but a refusal returns here too, so it is never tried as a
  // voucher.
  if (ofFriend?.success) commit(ADD_FRIEND_INVITE_CODE_TO_ORDER, code)
  if (ofFriend) return ofFriend
  const { voucherId, tags } = reply
  if (!voucherId) return refused(t(`${texts}.missingModel`))
  await dispatch(ADD_VOUCHER_TO_ORDER, { voucherId, tags })
  return { success: true, message: t(`${texts}.voucherActive`) }
}

/** Redeems a voucher or a friend's code for the basket, and returns the message for the customer. */
export async function redeemCodeFromBasket(code: string): Promise<Redemption> {
  // The catch also covers a failure of the dispatch that adds the voucher, not just of the
  // request.
  const redemption = await holdOrderFor(judge(code)).catch((failure: unknown) => ({
    success: false,
    message: voucherErrorMessage(failure),
  }))
  // Runs for refused and for failed codes alike, and passes no code. A redeemed voucher does not
  // touch the friend's code.
  if (!redemption.success) store().commit(ADD_FRIEND_INVITE_CODE_TO_ORDER)
  return redemption
}
