/*
 * Holds back the server's answers and releases them in a chosen order, to check the composables
 * for days, times and pickup text. The faked get queues one resolver per request in the shared
 * answers array, so an index stands for the order in which the requests were made. Each test
 * therefore has to count the requests made so far. The composables run in an effect scope because
 * no component is mounted.
 */
import { flushPromises } from '@vue/test-utils'
import { effectScope, type Ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { translator } from '@/i18n'
import { fetchCatalog } from '@/i18n/catalogs'
import { apiClient } from '@/services/http'
import { fakeStore } from '../../../../tests/fakeStore'
import { useBasketPickupText } from './useBasketPickupText'
import { useOfferedDays } from './useOfferedDays'
import { useOfferedTimes } from './useOfferedTimes'

vi.hoisted(() => {
  window.TENANT_ID = 2
})

/* When customers quickly choose something else, the late answer for their first choice must not be shown. */

let answers: ((data: unknown) => void)[]
const known = (more = {}) =>
  fakeStore({
    getShopData: { id: 'shop' },
    getPickupData: {},
    cartProducts: [{ productId: 'soup', quantity: 4 }],
    shopTimeZone: 'Europe/Copenhagen',
    tenantSpecificData: {},
    ...more,
  }).getters

beforeEach(() => {
  // Only the date is faked. The timers stay real, so flushPromises can still finish.
  vi.useFakeTimers({ now: new Date('2027-12-10T12:00:00+01:00'), toFake: ['Date'] })
  answers = []
  // Leaves each request pending until its test calls the resolver with the data.
  vi.spyOn(apiClient, 'get').mockImplementation(
    () => new Promise((answer) => answers.push((data) => answer({ data } as never))),
  )
})

/**
 * Gives days and times the same shape, a result and a function to choose, so that one test serves
 * both.
 */
const days = (): [Ref<unknown>, (month: string) => unknown] => {
  const offered = useOfferedDays()
  return [offered.days, offered.showMonth]
}
const times = (): [Ref<unknown>, (day: string) => unknown] => {
  const offered = useOfferedTimes()
  return [offered.times, offered.showDay]
}
it.each([
  ['days of another month', days, ['2028-01', '2028-02'], [['2028-01-03'], ['2028-02-01']], ['2028-02-01']],
  [
    'times of another day',
    times,
    ['2027-12-20', '2027-12-21'],
    [[{ hour: 9, minute: 0 }], [{ hour: 17, minute: 30 }]],
    ['17:30'],
  ],
])('drops the %s', async (_, use, [first = '', second = ''], [late, fresh], expected) => {
  known()
  const [offered, show] = effectScope().run(use)!
  void show(first)
  void show(second)
  // The second choice is answered first. The late answer for the first must not overwrite it.
  answers[1]?.(fresh)
  answers[0]?.(late)
  await flushPromises()
  expect(offered.value).toEqual(expected)
})

it('offers no day on which nobody would bring the food to the car', async () => {
  // Delivery choice 2 is DRIVE_IN, which makes isDriveInClosed look at the closed dates. Of the
  // four days offered, the 24th and the 31st drop out.
  known({ tenantSpecificData: { deliveryChoice: 2 } })
  const [offered, show] = effectScope().run(days)!
  void show('2027-12')
  // The second begins in the shop while it is still the day before elsewhere.
  answers[0]?.(['2027-12-22', '2027-12-22T23:00:00.000Z', '2027-12-24', '2027-12-31'])
  await flushPromises()
  expect(offered.value).toEqual(['2027-12-22', '2027-12-23'])
})

it('says from when on all of the basket can be had, and means the basket as it is', async () => {
  translator.setMessages('da', await fetchCatalog('gt3-full_da'))
  translator.setLocale('da')
  const getters = known()
  const text = effectScope().run(useBasketPickupText)!
  getters.cartProducts = [{ productId: 'soup' }, { productId: 'roast' }, { productId: 'cake' }]
  await flushPromises()
  // Answer 0 belongs to the basket with soup alone, answers 1 to 3 to soup, roast and cake. The
  // latest of these three decides, the 19th, because the whole basket must be ready.
  for (const [index, day] of ['2027-12-13', '2027-12-14', '2027-12-19', '2027-12-15'].entries())
    answers[index]?.(day)
  await flushPromises()
  expect(text.value).toBe('Kan tidligst bestilles til søndag d. 19. december')

  getters.cartProducts = [{ productId: 'soup' }, { productId: 'gone' }]
  await flushPromises()
  answers[4]?.('2027-12-13')
  // One dish without a day is enough for the error text, although the soup has one.
  answers[5]?.(null)
  await flushPromises()
  expect(text.value).toBe('Bestillingsfejl!')

  // A chosen date goes before the error. It is read without a flush, so the text must follow from
  // the getters at once.
  getters.getPickupData = { pickupDate: '2027-12-24' }
  expect(text.value).toBe('Valgt afhentningsdato: fredag 24. december')
})
