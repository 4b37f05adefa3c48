/*
 * Checks the list of restaurants: its order, hours and search, what it does with links, and how it
 * recovers from failed answers. openList sets the sandbox's clock and the page's clock to the same
 * moment before it loads the list, because opening hours depend on both. Tests that skip it either
 * don't depend on the time or set the clocks themselves. The locators are evaluated anew at each
 * use, so polling them sees rows that have moved or changed.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'
import { noon } from './orderRoad'

const monday = '2030-06-03'
const tuesday = '2030-06-04'

const control = (page: Page, orders: object) =>
  page.context().request.post(`${origin}/sandbox/control`, { data: orders })
const shops = (page: Page) => page.locator('main li button')
const shop = (page: Page, name: string) => shops(page).filter({ hasText: name })

async function openList(page: Page, query: string, time: string) {
  await control(page, { clock: time })
  await page.clock.install({ time })
  await page.goto(`/shop-selection?${query}`)
  // Names can appear before the hours. A time such as 10:00 in the first row shows that the hours
  // have arrived, too.
  await expect.poll(() => shops(page).first().textContent()).toMatch(/\d\d:\d\d/)
}

// The first visit of a development server compiles the pages.
beforeAll(async () => {
  // This page is thrown away. Its long wait of 60 seconds fits into the 90 that the hook may take,
  // and spares the tests from needing such limits.
  const page = await visit()
  await page.goto('/shop-selection?tenantId=100')
  await shops(page).first().waitFor({ timeout: 60_000 })
}, 90_000)

it('lists the nearest restaurant first and leads on from there', async () => {
  const page = await visit({ position: { latitude: 56.15, longitude: 10.2 } })
  await openList(page, 'tenantId=100', `${monday}T12:00:00+02:00`)
  await expect.poll(() => shops(page).first().textContent()).toMatch(/Aarhus.*\d,\d km/)
  await picture(page, 'shops-near')
  await shops(page).first().click()
  await page.waitForURL('**/delivery-method')
  expectNoPageErrors()
})

it('moves nothing under the finger when the distances come late', async () => {
  const page = await visit({ position: { latitude: 56.15, longitude: 10.2 } })
  // The distances come 2.5 seconds late, which leaves time to read the names in their first order.
  await control(page, { faults: [{ path: '/api/v2/drummel-api/stores', delay: 2500 }] })
  await page.goto('/shop-selection?tenantId=6')
  await shops(page).first().waitFor()
  const names = () => page.locator('main li .shop__name').allInnerTexts()
  const before = await names()
  await shop(page, 'Aarhus').getByText('100 m').waitFor()
  // The customer is in Aarhus, so Amager on top proves that the names were read before any
  // distance was known. The "100 m" above proves that the distances have come since, and still no
  // row may move.
  expect(before[0]).toBe('Zeffan Amager')
  expect(await names()).toEqual(before)
})

it('lists the nearest restaurant first once a new customer lets the browser tell their place', async () => {
  const page = await visit()
  await page.addInitScript(() => {
    // The page gets this very object and puts its own handler on it. The listener below can
    // therefore change the state and call that handler.
    const question = { state: 'prompt', onchange: () => undefined }
    const place = { coords: { latitude: 56.15, longitude: 10.2 } }
    Object.assign(navigator.permissions, { query: () => Promise.resolve(question) })
    Object.assign(navigator.geolocation, {
      getCurrentPosition: (found: (position: typeof place) => void) =>
        window.addEventListener('allowed', () => {
          question.state = 'granted'
          question.onchange()
          // The position comes a little after the permission, so the page has to wait for it and
          // can't expect both at once.
          setTimeout(() => found(place), 200)
        }),
    })
  })
  await page.goto('/shop-selection?tenantId=100')
  await shops(page).first().waitFor()
  expect(await shops(page).first().textContent()).not.toContain('Aarhus')
  // Plays the customer who presses "allow" in the browser's question.
  await page.evaluate(() => window.dispatchEvent(new Event('allowed')))
  await expect.poll(() => shops(page).first().textContent()).toMatch(/Aarhus.*\d,\d km/)
})

it('finds restaurants without a position, and says when a closed one opens again', async () => {
  const page = await visit()
  await openList(page, 'tenantId=100', `${monday}T12:00:00+02:00`)
  const search = page.getByRole('textbox', { name: /postnr/i })
  // One digit already brings the area to the top, and the full 8210 moves Aarhus there. A name
  // filters instead: only one row is left.
  await search.fill('5')
  await expect.poll(() => shops(page).first().textContent()).toContain('Odense')
  await search.fill('8210')
  await expect.poll(() => shops(page).first().textContent()).toContain('Aarhus')
  await search.fill('odense')
  await expect.poll(() => shops(page).count()).toBe(1)
  expect(await shop(page, 'Odense').textContent()).toMatch(/Åbner kl\. \d\d:\d\d i morgen/)
  expect(await shop(page, 'Odense').isDisabled()).toBe(true)
  expectNoPageErrors()
})

it('shows the restaurant’s own hours abroad, and the next day’s in a tab left open overnight', async () => {
  const page = await visit({ timezoneId: 'America/New_York' })
  // In New York it is 14:30 at this moment. The hours shown must still be those of the
  // restaurant's own time zone.
  await openList(page, 'tenantId=100', `${monday}T20:30:00+02:00`)
  const hours = () => shop(page, 'København').first().textContent()
  await expect.poll(hours).toContain('10:00 - 23:30')
  await control(page, { clock: `${tuesday}T11:30:00+02:00` })
  // Fifteen hours after 20:30 it is 11:30 the next day, the same moment that the sandbox was just
  // given. There is no reload: the open tab has to find Tuesday's hours, which end at 22:00 and
  // not at 23:30, by itself.
  await page.clock.fastForward('15:00:00')
  await expect.poll(hours).toContain('10:00 - 22:00')
  expectNoPageErrors()
})

it('keeps the staff discount that the link to the list has brought', async () => {
  const page = await visit()
  await page.goto('/shop-selection?tenantId=100&token=employee')
  await page.getByText('PERSONALERABAT ER NU AKTIVERET').waitFor()
  // The token is taken out of the address, so after the reload it can only come from the stored
  // state.
  expect(new URL(page.url()).search).toBe('')
  const token = () =>
    page.evaluate(() => /"employeeDiscountToken":\{"token":"employee"/.test(localStorage.persistedState))
  await expect.poll(token).toBe(true)
  await page.reload()
  await shops(page).first().waitFor()
  expect(await token()).toBe(true)
})

it('offers another try when the restaurants, or the menu of one, cannot be fetched', async () => {
  const page = await visit()
  await page.clock.install({ time: noon })
  // Fails just once, so that the button for another try succeeds.
  const listFails = { path: '/api/shops', status: 500, times: 1 }
  await control(page, { clock: noon, faults: [listFails], toggles: { useNewProductCatalog: true } })
  await page.goto('/shop-selection?tenantId=6')
  await page.getByRole('button', { name: 'Prøv igen' }).click()
  await shops(page).first().waitFor()
  await control(page, { faults: [{ path: '*/productCatalog/*', status: 500 }] })
  await shops(page).first().click()
  await page.getByRole('dialog').getByText('uventet fejl').waitFor()
  await picture(page, 'shops-menu-failed')
  // A restaurant whose menu couldn't be fetched must not stay chosen.
  expect(await shops(page).first().getAttribute('aria-pressed')).toBe('false')
  await control(page, { faults: [] })
  await page.getByRole('dialog').getByRole('button').last().click()
  await shops(page).first().click()
  await page.waitForURL('**/category/*')
})

it('chooses the restaurant that a link names once, and leaves the next choice to whoever comes back', async () => {
  const page = await visit()
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/shop-selection?tenantId=100')
  await shops(page).first().waitFor()
  // The link names no tenant. The visit before it has settled that.
  await page.goto('/shop-selection?wpShopNumber=00000000-0000-0000-0000-000000000002')
  await page.waitForURL('**/delivery-method')
  await page.goBack()
  await shops(page).first().waitFor()
  // The number of the restaurant is gone from the address. If it were still there, going back
  // would choose the same restaurant again and lead away from the list.
  expect(new URL(page.url()).search).toBe('')
})

it('says on a closed day that the restaurant is closed, and leads to the others', async () => {
  const page = await visit()
  await openList(page, 'tenantId=100', noon)
  await shop(page, 'Aarhus').click()
  await page.getByRole('button', { name: /^Næste/ }).click()
  await page.waitForURL('**/category/1')
  // Added only now, so that the walk to the menu met the usual rules; the reload fetches the
  // changed ones.
  await page.route('**/pickup-date-time-rules?*', async (route) => {
    const response = await route.fetch()
    const { data, ...rest } = await response.json()
    // The added rule is a copy of the first one, so it has all the fields the client expects, but
    // has no product or shop filter. At least one rule must exist to copy from.
    const closed = { ...data[0], id: 'closed', name: 'Closed', productFilter: null, shopFilter: null }
    await route.fulfill({ response, json: { ...rest, data: [...data, closed] } })
  })
  await page.reload()
  await page.getByRole('heading', { name: /Denne her er lukket/ }).waitFor()
  await page.getByRole('button', { name: 'Skift restaurant' }).click()
  await shops(page).first().waitFor()
})
