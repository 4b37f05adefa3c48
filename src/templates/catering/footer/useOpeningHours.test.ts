/*
 * Checks that the hours react when holidays reach the store after the component has rendered.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { localDate } from '@/domains2/libraries/localDate'
import { fakeStore } from '../../../../tests/fakeStore'
import { useOpeningHours } from './useOpeningHours'

vi.hoisted(() => (window.TENANT_ID = 3))

it('tells a holiday of the start-up data, though they come after the page', async () => {
  // An empty array is truthy, so findHolidays sends no request and leaves the holidays undefined;
  // the computed then reads them from the getters and sees the later change.
  const { getters } = fakeStore({ featureToggles: { useLandingpageEndpoint: true }, ulvaneHolidays: [] })
  const footer = mount({ setup: () => ({ days: useOpeningHours() }), template: '<p>{{ days[0] }}</p>' })
  await flushPromises()
  expect(footer.text()).toMatch(/\d\d:\d\d - \d\d:\d\d/)
  getters.ulvaneHolidays = [{ date: localDate(new Date()), name: 'Helligdag' }]
  await flushPromises()
  expect(footer.text()).toContain('Lukket - Helligdag')
})
