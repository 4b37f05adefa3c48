/*
 * Mounts the day choice shallowly, with a faked store and a faked answer for the offered days, and
 * reads what it hands to the calendar and to its status text. The first test covers pickup rules
 * that do not arrive, the second a basket whose dishes have no day in common. Both fix the clock,
 * because the month shown and the earliest day depend on today.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { apiClient } from '@/services/http'
import DayPicker from '@/ui/DayPicker.vue'
import { translator } from '@/i18n'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import DayChoice from './DayChoice.vue'

vi.hoisted(() => {
  window.TENANT_ID = 2
})

it('opens the calendar although the rules of the shops stay out, and at once when it is opened again', async () => {
  vi.useFakeTimers({ now: new Date('2027-12-10T12:00:00+01:00') })
  const { dispatch } = fakeStore({
    getShopData: { id: 'shop' },
    cartProducts: [],
    shopTimeZone: 'Europe/Copenhagen',
    tenantSpecificData: {},
  })
  // This promise stays pending, like a request without an answer. waitForRules then keeps its
  // shared wait, since only a settled request clears it.
  dispatch.mockReturnValue(new Promise(() => undefined))
  vi.spyOn(apiClient, 'get').mockResolvedValue({ data: ['2027-12-13'] } as never)
  const open = () => shallowMount(DayChoice, { props: { modelValue: null } })
  open().unmount()
  // Lets the wait begun by the first mount run out. The second mount gets no timer time, only
  // settled promises, so its calendar would be missing if the wait began anew.
  await vi.advanceTimersByTimeAsync(3000)
  const page = open()
  await flushPromises()
  expect(page.findComponent(DayPicker).props()).toMatchObject({ month: '2027-12', offered: ['2027-12-13'] })
})

it('names the dishes that share no day, in place of another day to try, and looks for them once', async () => {
  vi.useFakeTimers({ now: new Date('2027-03-10T12:00:00+01:00') })
  translator.setMessages('da', { common: { calendar: { noCommonDay: '{{first}} + {{second}}' } } })
  // A whitelist rule that allows one dish in one month only, in whatever year.
  const onlyIn = (month: string, dish: string) => ({
    isActive: true,
    isWhitelist: true,
    dateFilter: [`*-${month}-*`],
    productFilter: [dish],
  })
  const productCatalog = makeCatalog(['soup', 'goose', 'lamb'].map((id) => product(id, 100)))
  fakeStore({
    getShopData: { id: 'shop' },
    getPickupData: {},
    productCatalog,
    cachedPickupRules: [onlyIn('12', 'goose'), onlyIn('04', 'lamb')],
    cartProducts: ['soup', 'goose'].map((productId) => ({ productSelectionId: productId, productId })),
    shopTimeZone: 'Europe/Copenhagen',
    tenantSpecificData: {},
  })
  vi.spyOn(apiClient, 'get').mockResolvedValue({ data: [] } as never)
  const productSelection = { productSelectionId: 'lamb', productId: 'lamb', groups: [], configurations: [] }
  // Lamb is not in the basket yet, so basketWith appends it. Soup has no rule and fits both
  // others; goose (December) and lamb (April) are the first pair without a day, named in basket
  // order.
  const page = shallowMount(DayChoice, { props: { modelValue: null, productSelection } })
  await flushPromises()
  expect(page.get('[role=status]').text()).toBe('goose + lamb')

  // Spied on only after the first text is there, so that just the lookups caused by the change of
  // month count. dishesApart calls getProduct for the names, so a new search would show up here.
  const lookUp = vi.spyOn(productCatalog, 'getProduct')
  page.getComponent(DayPicker).vm.$emit('update:month', '2027-05')
  await flushPromises()
  expect(page.getComponent(DayPicker).props('month')).toBe('2027-05')
  expect(page.get('[role=status]').text()).toBe('goose + lamb')
  expect(lookUp).not.toHaveBeenCalled()
})
