/*
 * Checks which ways of paying useStepPayments offers, depending on the brand's toggles, the shop's
 * own options, the pickup day and the drive-in. The shop's options come from a spied apiClient, so
 * each test awaits the pending promises before it reads the result.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { appClock } from '@/domains2/libraries/appClock'
import { apiClient } from '@/services/http'
import { fakeStore } from '../../../../tests/fakeStore'
import { useStepPayments } from './useStepPayments'

vi.hoisted(() => {
  window.TENANT_ID = 2
})

const both = 'now, at pickup'
/**
 * With shopPaymentOptionBypass set, a shop without prepaidOrdersEnabled refuses payment now. The
 * same flag in the next constant comes with prepaidOrdersEnabled, so payment now stays possible
 * there.
 */
const refusesCards = { shopPaymentOptionBypass: true, postpaidOrdersEnabled: true }
const takesCardsOnly = { shopPaymentOptionBypass: true, prepaidOrdersEnabled: true }

it.each<[string, string, object, { toggles?: object; day?: string; deliveryChoice?: number }]>([
  ['both as a rule', both, {}, {}],
  ['now where the brand sends no bills', 'now', {}, { toggles: { postpaidOrdersEnabled: false } }],
  ['at pickup where the shop takes no cards', 'at pickup', refusesCards, {}],
  ['now where the shop sends no bills', 'now', takesCardsOnly, {}],
  ['now from the car', 'now', {}, { deliveryChoice: 2 }],
  ['both up to the last day that cards are good for', both, {}, { toggles: { limitToLeadTime: 6 } }],
  ['at pickup after that', 'at pickup', {}, { toggles: { limitToLeadTime: 6 }, day: '2027-12-25' }],
])('offers to pay %s', async (_, ways, paymentOptions, { toggles, day = '2027-12-24', deliveryChoice }) => {
  // It is still the 19th in the shop's time zone. With limitToLeadTime 6 the limit is the 25th: a
  // pickup on the 24th lies before it and can be paid now, one on the 25th has reached it and
  // can't.
  appClock.setDateWithoutCache(Date.parse('2027-12-19T23:30:00+01:00'))
  fakeStore({
    featureToggles: { postpaidOrdersEnabled: true, ...toggles },
    getShopData: { id: 'shop' },
    getPickupData: { pickupDate: day },
    shopTimeZone: 'Europe/Copenhagen',
    tenantSpecificData: { deliveryChoice },
  })
  vi.spyOn(apiClient, 'get').mockResolvedValue({ data: { paymentOptions } } as never)
  const { isPayNowOffered, isPayAtPickupOffered } = useStepPayments()
  await flushPromises()
  // A way that isn't offered leaves false in the list, which the filter drops before the names are
  // joined.
  const offered = [isPayNowOffered.value && 'now', isPayAtPickupOffered.value && 'at pickup']
  expect(offered.filter(Boolean).join(', ')).toBe(ways)
})

it('follows the shop, though the former one answers last', async () => {
  const { getters } = fakeStore({ getShopData: { id: 'former' }, getPickupData: {}, tenantSpecificData: {} })
  // Holds one resolver for each request, in the order asked: first the former shop's, then the
  // chosen one's. The test can so answer them in reverse.
  const answers: ((paymentOptions: object) => void)[] = []
  vi.spyOn(apiClient, 'get').mockImplementation(
    () =>
      new Promise((resolve) =>
        answers.push((paymentOptions) => resolve({ data: { paymentOptions } } as never)),
      ),
  )
  const { isPayNowOffered } = useStepPayments()
  getters.getShopData = { id: 'chosen' }
  await flushPromises()
  answers[1]?.(refusesCards)
  answers[0]?.(takesCardsOnly)
  await flushPromises()
  // The chosen shop refuses cards and the former one takes them, so true would mean that the late
  // answer had replaced the right one.
  expect(isPayNowOffered.value).toBe(false)
})
