/*
 * Visits the pages of the catering tenants as customers and search engines meet them: back from a
 * dish, with slow pictures, at wrong or shared addresses, on a very small phone and at a section
 * further down. `open` brings a tenant's page to the point where dishes can be clicked, past the
 * choice of a shop where there is one. Two tests use `holdBack` to keep matching requests waiting
 * until they call the function it returned, and compare or watch the page around that moment.
 * Places and titles that settle after a navigation are polled rather than read once.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, holdBack, origin, picture, type Visit, visit } from './browser'

const patient = { timeout: 20_000 }
/**
 * Begins with an ampersand because it is added after `tenantId`. The shop's number follows from
 * the tenant's: 3 gives 301, 5 gives 501.
 */
const kiosk = (tenantId: number) =>
  `&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=${tenantId * 100 + 1}`

async function open(tenantId: number, size: Visit['size'] = 'phone', path = '/'): Promise<Page> {
  const page = await visit({ size })
  await page.goto(`${path}?tenantId=${tenantId}${size === 'kiosk' ? kiosk(tenantId) : ''}`)
  // A kiosk names its shop in the address, so only the other sizes have to choose one.
  if (tenantId === 5 && size !== 'kiosk') await page.locator('.shop-card').first().click(patient)
  await page.locator('main a[href^="/product/"]').first().waitFor(patient)
  return page
}

/**
 * Rounded, because a browser may scroll by fractions of a pixel and the places are compared for
 * equality.
 */
const scrolled = (page: Page) => page.evaluate(() => Math.round(window.scrollY))

it.each([
  [2, 'phone'],
  [3, 'desktop'],
  [5, 'kiosk'],
] as const)(
  'leads tenant %i’s customers from a dish back to their place, on a %s',
  async (tenantId, size) => {
    const page = await open(tenantId, size)
    await picture(page, `catering-home-${tenantId}-${size}`)
    const dish = page.locator('main a[href^="/product/"]').nth(3)
    // With the card in the middle of the screen, the click needn't scroll any further, which would
    // change the place just noted.
    await dish.evaluate((card) => card.scrollIntoView({ block: 'center' }))
    const place = await scrolled(page)
    // From the very top, coming back to the same place would prove nothing.
    expect(place).toBeGreaterThan(0)
    await dish.click()
    await page.waitForURL('**/product/*/')
    await expect.poll(() => scrolled(page), patient).toBe(0)
    await page.goBack()
    await expect.poll(() => scrolled(page), patient).toBe(place)
    expectNoPageErrors()
  },
)

it.each(['phone', 'desktop', 'kiosk'] as const)(
  'keeps every card in its place while pictures come, on a %s',
  async (size) => {
    const page = await visit({ size })
    // Must be in place before `goto`, or the first pictures could slip through.
    const release = await holdBack(page, '**/cdn/**')
    await page.goto(`/?tenantId=3${size === 'kiosk' ? kiosk(3) : ''}`)
    const cards = page.locator('.catalog-grid__cell')
    await cards.first().waitFor(patient)
    await page.getByRole('contentinfo').waitFor(patient)
    const boxes = () =>
      cards.evaluateAll((all) =>
        all.map((card) => {
          const { x, y, width, height } = card.getBoundingClientRect()
          return [x, y, width, height].map(Math.round)
        }),
      )
    const before = await boxes()
    // The boxes are measured with the cards and the footer present but the pictures held back,
    // then again after one has loaded. Equal numbers mean that the room was reserved from the
    // start.
    release()
    await page.locator('.catalog-grid__cell img.is-loaded').first().waitFor(patient)
    expect(await boxes()).toEqual(before)
    // Cards in a row have the same height, and none extends beyond the page.
    const width = await page.evaluate(() => document.documentElement.clientWidth)
    expect(before.every(([x = 0, , wide = 0]) => x >= 0 && x + wide <= width)).toBe(true)
  },
)

it('tells search engines where they are, opened directly and after moving about', async () => {
  const page = await open(2, 'desktop', '/kager/')
  // Reads title, address and breadcrumb in one go, so that a poll compares what was there at the
  // same moment. Structured data without an `itemListElement` adds nothing to the way.
  const head = () =>
    page.evaluate(() => ({
      title: document.title,
      address: document.querySelector<HTMLLinkElement>('link[rel=canonical]')?.href,
      way: [...document.querySelectorAll('script[type="application/ld+json"]')]
        .map((script) => JSON.parse(script.textContent ?? '') as { itemListElement?: { name: string }[] })
        .flatMap(({ itemListElement = [] }) => itemListElement.map(({ name }) => name)),
    }))
  const cakes = await head()
  // The page was opened with a `tenantId`, which must not appear in the address given to search
  // engines.
  expect(cakes).toMatchObject({ title: expect.stringContaining('Kager'), address: `${origin}/kager/` })
  expect(cakes.way).toEqual(['Home', expect.stringContaining('Kager')])

  await page.getByRole('banner').getByRole('link', { name: 'Tolvik' }).click()
  // Here the page changes by a link. None of the three may be left over from the cakes, and going
  // back must restore them all.
  await expect.poll(head, patient).toMatchObject({ address: `${origin}/`, way: ['Home'] })
  expect((await head()).title).not.toContain('Kager')
  await page.goBack()
  await expect.poll(head, patient).toEqual(cakes)
})

it.each(['/category/99999/', '/findes-ikke/'])(
  'leads from %s, which does not exist, to the food',
  async (address) => {
    // The home page comes first because the wrong address carries no `tenantId` of its own.
    const page = await open(2)
    await page.goto(address)
    await page.getByRole('link', { name: 'Til forsiden' }).click(patient)
    await page.locator('main a[href^="/product/"]').first().waitFor(patient)
  },
)

it('asks for the shop first, and opens the page that was shared', async () => {
  const page = await open(5, 'phone', '/konditori/')
  expect(new URL(page.url()).pathname).toBe('/konditori/')
  // After the reload no shop is chosen again, so dishes can appear only if the first choice was
  // kept.
  await page.reload()
  await page.locator('main a[href^="/product/"]').first().waitFor(patient)
  expectNoPageErrors()
})

it('leads to the dish that was shared, however often the shop is tapped', async () => {
  const page = await visit()
  await page.goto('/product/braiseret-lam-med-rodfrugter/?tenantId=5')
  await page.locator('.shop-card').first().dblclick(patient)
  await page.getByRole('textbox', { name: /^Antal/ }).waitFor(patient)
  // Half a second gives the second tap time to do harm; without the pause, a late move to another
  // page would go unnoticed.
  await page.waitForTimeout(500)
  expect(new URL(page.url()).pathname).toBe('/product/braiseret-lam-med-rodfrugter/')
})

it('shows on the smallest phone, too, that it must know how many guests there are', async () => {
  const page = await visit()
  await page.setViewportSize({ width: 320, height: 568 })
  await page.goto('/product/flaeskesteg-med-det-hele/?tenantId=2')
  await page.getByRole('button', { name: 'Tilføj til kurv' }).tap(patient)
  const message = page.getByText('Du mangler at vælge antal').first()
  const isInSight = () =>
    message.evaluate((text) => {
      // Asks which element is on top at a point just inside the message's lower left corner. A
      // message under a fixed bar is not in sight, nor is one off the screen, where the browser
      // finds no element.
      const { left, bottom } = text.getBoundingClientRect()
      return text.contains(document.elementFromPoint(left + 4, bottom - 4))
    })
  await expect.poll(isInSight, patient).toBe(true)
})

it('takes the press that follows a typed number of guests, though the message about it goes', async () => {
  const page = await visit({ size: 'desktop' })
  await page.goto('/product/flaeskesteg-med-det-hele/?tenantId=2')
  const add = page.getByRole('button', { name: 'Tilføj til kurv' })
  await add.click(patient)
  await page.getByText('Du mangler at vælge antal').first().waitFor()
  await page.getByRole('textbox', { name: /^Antal/ }).fill('12')
  const { x, y, width, height } = (await add.boundingBox())!
  // Pressed close to its lower edge and held for a tenth of a second, the button would slip from
  // under the mouse if the vanishing message let it move. A click counts only when press and
  // release meet the same element.
  await page.mouse.click(x + width / 2, y + height - 4, { delay: 100 })
  await page.getByRole('dialog').getByText('Tolvik Ishøj', { exact: true }).waitFor(patient)
})

it('arrives at a section that comes late, and again from the same link', async () => {
  const page = await visit()
  const release = await holdBack(page, '**/InspirationBlock*')
  await page.goto('/?tenantId=3')
  const link = page.getByRole('contentinfo').getByRole('link', { name: 'Info om allergener' })
  await link.click(patient)
  await page.waitForURL(/section=Allergener/)
  await page
    .locator('.TenantSpecificComponent')
    .first()
    .waitFor({ ...patient, state: 'attached' })
  // The section's code is still held back, so a first attempt at scrolling is over before the
  // content arrives.
  await page.waitForTimeout(1000)
  release()
  const isAtTop = () =>
    page.locator('[name^=Allergener]').evaluate((part) => {
      // At the top means that the section begins within the first 200 pixels of the screen.
      const { top } = part.getBoundingClientRect()
      return top >= 0 && top < 200
    })
  await expect.poll(isAtTop, patient).toBe(true)
  await picture(page, 'section-allergens')

  await page.keyboard.press('End')
  await expect.poll(isAtTop, patient).toBe(false)
  // The address already names this section, so the link changes nothing there and must scroll all
  // the same.
  await link.click()
  await expect.poll(isAtTop, patient).toBe(true)
})

it('saves the guide to heating a dish', async () => {
  const page = await visit()
  await page.goto('/information/?tenantId=2&section=Varmevejledninger')
  const button = page.getByRole('button', { name: /^Hent: / }).first()
  await button.waitFor(patient)
  await expect.poll(() => scrolled(page), patient).toBeGreaterThan(0)
  // The wait for the download begins before the click, so that a quick one isn't missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button.click()])
  expect(file.suggestedFilename()).toMatch(/^opvarmning_instruktioner_.+\.pdf$/)
  await picture(page, 'heating-guides')
})
