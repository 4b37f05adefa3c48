/*
 * Checks the voucher repository against a fake store and spied HTTP clients, so no request leaves
 * the test. The cases cover the choice of API and token when redeeming, the second attempt as a
 * guest, the sort order of the list and the defaults on insert.
 */
import { AxiosError, type AxiosResponse } from 'axios'
import { beforeEach, expect, it, vi } from 'vitest'
import { apiClient, apiV2Client } from '@/services/http'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { voucherRepository } from '.'

/**
 * One object shared by the tests; the two tokens differ so that an assertion can tell which was
 * sent.
 */
const getters = {
  featureToggles: {} as Record<string, unknown>,
  applicationUserIdpToken: 'customer',
  jwtToken: 'staff',
}
// One test switches a feature toggle on, so the toggles are emptied before each test to keep that
// from leaking into the next.
beforeEach(() => {
  getters.featureToggles = {}
  setStoreInstance({ getters } as unknown as AppStore)
})
const answer = (data: unknown) => Promise.resolve({ data }) as never

it('asks the API that the tenant’s discounts live in, and never shows it a staff token', async () => {
  const [first, second] = [apiClient, apiV2Client].map((client) =>
    vi.spyOn(client, 'get').mockReturnValue(answer({ voucherId: 'v' })),
  )
  // The spaces around the code are deliberate: the code must arrive exactly as given.
  expect(await voucherRepository.redeemVoucher(' TEN ')).toEqual({ voucherId: 'v' })
  expect(first).toHaveBeenCalledWith('/vouchers-verify', {
    params: { tenantId: expect.any(Number), voucherCode: ' TEN ', shopId: null },
    headers: { Authorizationidp: 'customer' },
  })
  getters.featureToggles.useNewDiscountsModel = true
  await voucherRepository.redeemVoucher('TEN', 'shop')
  expect(second!.mock.calls[0]![0]).toBe('/vouchers/_verify')
})

/**
 * Only the status matters to the code under test, so the rest of the error stays blank.
 */
const refusal = (status: number) =>
  new AxiosError('', undefined, undefined, undefined, { status } as AxiosResponse)
// Each row holds a name, the first answer and the expected outcome. An undefined answer and a 401
// both lead to a second request, while a 400 is passed on.
it.each<[string, () => Promise<unknown>, unknown]>([
  ['signed the customer out', async () => undefined, { voucherId: 'v' }],
  ['refused the login', () => Promise.reject(refusal(401)), { voucherId: 'v' }],
  ['refused the code', () => Promise.reject(refusal(400)), refusal(400)],
])('asks as a guest only after an answer that %s', async (_, first, expected) => {
  // The method may already be spied on from an earlier test; the reset drops its recorded calls,
  // which are counted below.
  const get = vi.spyOn(apiClient, 'get').mockReset()
  // The first call gets the row's answer, and later ones succeed.
  get.mockImplementationOnce(first as never).mockReturnValue(answer({ voucherId: 'v' }))
  expect(await voucherRepository.redeemVoucher('TEN').catch((failure: unknown) => failure)).toEqual(expected)
  const tokens = get.mock.calls.map(([, options]) => options?.headers?.Authorizationidp)
  // A refused code must end after the customer's attempt; the other rows add a second call with a
  // null token.
  expect(tokens).toEqual(expected instanceof Error ? ['customer'] : ['customer', null])
})

it('lists the last changed first and fills in what the staff form left out', async () => {
  const changed = (updatedAt: string) => ({ updatedAt })
  vi.spyOn(apiClient, 'get').mockReturnValue(
    answer([
      changed('2026-01-02T00:00:00Z'),
      changed('2026-03-01T00:00:00Z'),
      changed('2026-02-01T00:00:00Z'),
    ]),
  )
  // Keeps just the month: "2026-03-01T00:00:00Z" becomes "03".
  const months = (await voucherRepository.findAll()).map(({ updatedAt }) => updatedAt?.slice(5, 7))
  expect(months).toEqual(['03', '02', '01'])

  const post = vi.spyOn(apiClient, 'post').mockReturnValue(answer({}))
  await voucherRepository.insert({ voucherCode: 'TEN' })
  expect(post.mock.calls[0]![1]).toMatchObject({
    maxNumberOfUsages: null,
    usesPerTransaction: 1,
    onlinePosProductId: null,
  })
})
