import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { apiClient } from '@/services/http'
import DayPicker from '@/ui/DayPicker.vue'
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
  dispatch.mockReturnValue(new Promise(() => undefined))
  vi.spyOn(apiClient, 'get').mockResolvedValue({ data: ['2027-12-13'] } as never)
  const open = () => shallowMount(DayChoice, { props: { modelValue: null } })
  open().unmount()
  await vi.advanceTimersByTimeAsync(3000)
  const page = open()
  await flushPromises()
  expect(page.findComponent(DayPicker).props()).toMatchObject({ month: '2027-12', offered: ['2027-12-13'] })
})
