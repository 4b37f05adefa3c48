/*
 * Manages vouchers for staff and redeems them for customers. The staff methods use the primary API
 * with the staff token, whereas `redeemVoucher` sends the customer's token and picks its API by a
 * feature toggle. Tokens and toggles are read from the store at each call, so the store must be
 * set up before the first call, not before the import.
 */
import appconfig from '@/config/appconfig'
import type { ListReply, VoucherVerification } from '@/services/contracts'
import { apiClient, apiV2Client, type Reply } from '@/services/http'
import { isFailedCall } from '@/services/http/failedCall'
import { segment } from '@/services/http/path'
import { store } from '@/store/storeInstance'
import { customer, staff, tenantQuery } from './headers'

export interface VoucherRecord {
  id?: string | number
  tenantId?: number
  voucherName?: string
  /** The code that customers type. */
  voucherCode?: string
  expiryDate?: string
  isActive?: boolean
  /** null: no limit. */
  maxNumberOfUsages?: number | null
  /** How many units of one order it reduces; 0: no limit. */
  usesPerTransaction?: number
  onlinePosProductId?: string | null
  updatedAt?: string
}

type VoucherId = string | number

const asStaff = () => staff(store().getters.jwtToken)
const ofTenant = () => ({ params: tenantQuery(), ...asStaff() })
const pathOf = (id: VoucherId) => `/vouchers/${segment(String(id))}`
/**
 * A missing or unreadable date parses to NaN, which `||` turns into 0, so such vouchers sort to
 * the end of the list.
 */
const updateTime = ({ updatedAt }: VoucherRecord) => Date.parse(updatedAt ?? '') || 0

export const voucherRepository = Object.freeze({
  /** Sorted by the last change, newest first. */
  async findAll(): Promise<VoucherRecord[]> {
    const reply = (await apiClient.get<VoucherRecord[] | ListReply<VoucherRecord>>('/vouchers', ofTenant()))
      ?.data
    // The API may answer with a bare array or with a list object; no reply or no `data` gives an
    // empty list.
    const vouchers = Array.isArray(reply) ? reply : (reply?.data ?? [])
    // Sorts a copy, so the array in the reply keeps its order.
    return [...vouchers].sort((a, b) => updateTime(b) - updateTime(a))
  },
  // Defaults replace only undefined, so a `usesPerTransaction` of 0 is sent as 0. An `id` or
  // `tenantId` on the record is ignored; the tenant comes from `tenantQuery`.
  insert: ({
    voucherName,
    voucherCode,
    expiryDate,
    isActive,
    maxNumberOfUsages = null,
    usesPerTransaction = 1,
    onlinePosProductId = null,
  }: VoucherRecord): Promise<Reply<unknown>> =>
    apiClient.post(
      '/vouchers',
      {
        ...tenantQuery(),
        voucherName,
        voucherCode,
        expiryDate,
        isActive,
        maxNumberOfUsages,
        usesPerTransaction,
        onlinePosProductId,
      },
      asStaff(),
    ),
  get: (id: VoucherId): Promise<Reply<VoucherRecord>> => apiClient.get(pathOf(id), ofTenant()),
  update: (id: VoucherId, voucher: VoucherRecord): Promise<Reply<unknown>> =>
    apiClient.put(`${pathOf(id)}?tenantId=${voucher.tenantId ?? ''}`, voucher, asStaff()),
  delete: (id: VoucherId): Promise<Reply<unknown>> => apiClient.delete(pathOf(id), ofTenant()),

  /** Redeems a customer's code. Rejects with the reason as `message` if the code is refused. */
  async redeemVoucher(
    voucherCode: string,
    shopId: string | null = null,
  ): Promise<VoucherVerification | undefined> {
    const { featureToggles, applicationUserIdpToken } = store().getters
    // Client and path are chosen as a pair, because the two APIs use different paths.
    const [client, path] = featureToggles.useNewDiscountsModel
      ? [apiV2Client, '/vouchers/_verify']
      : [apiClient, '/vouchers-verify']
    const params = { tenantId: appconfig.tenantId, voucherCode, shopId }
    // Shared by both attempts, so they differ only in the token; null asks as a guest.
    const ask = (token: string | null) =>
      client.get<VoucherVerification>(path, { params, ...customer(token) })
    // Swallowing the failure leaves `answer` undefined, which triggers the guest attempt below. An
    // empty reply to the first attempt leads there as well.
    const answer = await ask(applicationUserIdpToken).catch((failure: unknown) => {
      const isLoginRefused = isFailedCall(failure) && failure.response?.status === 401
      // Anything but a 401 is passed on, such as a 400 for a refused code. So is a 401 without a
      // customer token, as asking again as a guest would gain nothing.
      if (!isLoginRefused || !applicationUserIdpToken) throw failure
    })
    // The login has run out, which says nothing about the code: guests can use it, too.
    return (answer ?? (await ask(null)))?.data
  },
})
