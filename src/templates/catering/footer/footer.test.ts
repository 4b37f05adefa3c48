// @vitest-environment jsdom
import { enableAutoUnmount, flushPromises, mount, RouterLinkStub } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import appconfig from '@/config/appconfig'
import type { Category } from '@/domains2/orders/types'
import { fakeStore } from '../../../../tests/fakeStore'
import CateringFooter from './CateringFooter.vue'

// Runs before the imports, so modules that read the tenant while they load already find tenant 2.
vi.hoisted(() => {
  window.TENANT_ID = 2
})
// A narrow screen for this whole file, which is why the hours are expected first and mobileColumns
// are the ones read.
vi.mock('@/ui/useWideScreen', () => ({ useWideScreen: () => ({ value: false }) }))
const getHolidays = vi.hoisted(() => vi.fn(async () => ({ data: [] })))
vi.mock('@/services/repositories/storeLocatorService', () => ({ storeLocatorService: { getHolidays } }))
enableAutoUnmount(afterEach)
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Makes a shop with one 'store' entry from 09:00 to 20:00 for each date. It bears the configured
 * name, by which useOpeningHours can find it.
 */
const shopFrom = (...dates: string[]) => ({
  id: '1',
  shopName: appconfig.tenantConfig.openingHoursShopName,
  shopWorkingHours: dates.map((date) => ({
    type: 'store',
    date,
    open: `${date}T09:00`,
    close: `${date}T20:00`,
  })),
})

async function show(page?: object) {
  const { dispatch } = fakeStore()
  dispatch.mockResolvedValue([shopFrom('2027-03-10', '2027-03-11')])
  const footer = mount(CateringFooter, {
    props: { page: page as Category },
    global: { stubs: { RouterLink: RouterLinkStub } },
  })
  // The hours arrive through promises, so the list is empty until these have settled.
  await flushPromises()
  return { footer, dispatch }
}

it.each([
  ['answers', () => Promise.resolve([shopFrom('2027-03-11', '2027-03-12')]), ['Torsdag', 'Fredag']],
  ['fails', () => Promise.reject(new Error('offline')), ['Torsdag']],
])('begins the hours with the new day after midnight, when the server %s', async (_how, answer, expected) => {
  // One minute before midnight on Wednesday 10 March 2027; months count from 0. Timers other than
  // the interval stay real, so that flushPromises can still finish.
  vi.useFakeTimers({ now: new Date(2027, 2, 10, 23, 59), toFake: ['Date', 'setInterval', 'clearInterval'] })
  const { footer, dispatch } = await show()
  const days = () => footer.findAll('li').map((line) => line.text().split(' ')[0])
  expect(days()).toEqual(['Onsdag', 'Torsdag'])
  // The plain request still gives the list from the 10th. As that day has passed, useOpeningHours
  // asks again with a query, and that second request gets the answer under test.
  dispatch.mockImplementation(async (_type, query) =>
    query ? answer() : [shopFrom('2027-03-10', '2027-03-11')],
  )
  // Two minutes lead from 23:59 to 00:01, so the local date changes and the week is looked up
  // again.
  vi.advanceTimersByTime(120_000)
  await flushPromises()
  // After a failure the old list stays in use, but the 10th is filtered out, which leaves just
  // Torsdag.
  expect(days()).toEqual(expected)
  expect(getHolidays).toHaveBeenLastCalledWith('2027-03-11', '2027-03-17')
})

it('has the hours first on a phone, unless staff have put them elsewhere', async () => {
  const placeOfHours = async (page?: object) =>
    (await show(page)).footer.findAll('.footer__column').findIndex((column) => column.find('.hours').exists())
  const mobileColumns = [[{ name: 'Om os' }], { showOpeningHoursColumn: true }]
  expect(await placeOfHours()).toBe(0)
  expect(await placeOfHours({ elements: [{ objType: 'FooterDefinition', mobileColumns }] })).toBe(1)
})

it.each([
  ['browser', 2],
  ['kiosk', 0],
])('links telephone and e-mail where they can be used: %s', async (channel, links) => {
  // Must come before the mount, so that the footer is rendered for this channel; the afterEach
  // above takes the stub away again.
  vi.stubGlobal('CHANNEL_ALIAS', channel)
  const { footer } = await show()
  expect(footer.get('.hours').text()).toContain(appconfig.tenantConfig.customerService!.email)
  expect(footer.findAll('.hours a')).toHaveLength(links)
})
