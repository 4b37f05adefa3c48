/*
 * Walks through whole orders and through the pages beside them, and checks at each named screen
 * that axe-core finds no violations and that doubled letters don't make a small phone scroll
 * sideways. The shared walks call back with a screen's name, and the callback runs both checks
 * there before the walk goes on. A last test uses the same callback to press Tab instead and to
 * see where the focus lands. The checks are soft, so a single run collects the failures of several
 * screens. They must leave the page as they found it, because the walk continues on it.
 */
import { source } from 'axe-core'
import type axe from 'axe-core'
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { picture, visit } from './browser'
import {
  brunch,
  completeOrder,
  fillBasket,
  lamb,
  linksOfOrder,
  orderNumber,
  payAtPickup,
  patient,
  roast,
} from './cateringRoad'
import { aarhus, followedOrder, sendOrder, walkToLastStep } from './orderRoad'

declare global {
  interface Window {
    axe: typeof axe
  }
}

/**
 * Axe is evaluated inside the page anew for each look, since a navigation discards it. A first
 * look with violations is repeated once after half a second, and the second result stands. The
 * answer has one entry per element, so a rule broken by two elements gives two strings of rule id
 * and selector.
 */
async function faults(page: Page, isSecondLook = false): Promise<string[]> {
  await page.evaluate(source)
  const { violations } = await page.evaluate(() => window.axe.run())
  // The text of a field that is just appearing may not have its final colour yet.
  if (violations.length && !isSecondLook) {
    await page.waitForTimeout(500)
    return faults(page, true)
  }
  return violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target.join(' ')}`))
}

const smallPhone = { width: 320, height: 700 }

/** The page's width on a small phone whose letters are twice as large as usual. */
async function widthWithLargeLetters(page: Page, name: string): Promise<number> {
  const browser = await page.context().newCDPSession(page)
  const setLetters = (standard: number) =>
    browser.send('Page.setFontSizes', { fontSizes: { standard, fixed: standard } })
  // Remembered because the order continues at the original size once the measurement is done.
  const size = page.viewportSize()!
  await page.setViewportSize(smallPhone)
  await setLetters(32)
  await picture(page, name)
  // The letters reach the page a moment later.
  await page.waitForTimeout(250)
  // Content that fits gives exactly 320, the width of the viewport. Anything that sticks out to
  // the right makes the number larger.
  const width = await page.evaluate(() => document.documentElement.scrollWidth)
  // Letters and viewport belong to the page, not to the measurement, so without this the following
  // steps would run with doubled letters.
  await setLetters(16)
  await page.setViewportSize(size)
  await browser.detach()
  return width
}

const lookAt = async (page: Page, tenantId: number, screen: string) => {
  // Comparing with an empty list prints the faults themselves when it fails. The order matters
  // little here, as each check ends at the normal size.
  expect.soft(await faults(page), screen).toEqual([])
  expect.soft(await widthWithLargeLetters(page, `large-${tenantId}-${screen}`), screen).toBe(smallPhone.width)
}

it.each([6, 100])('everybody can order from tenant %i, whatever they see and hear', async (tenantId) => {
  const page = await visit({ position: aarhus })
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const look = async (screen: string) => {
    await lookAt(page, tenantId, screen)
    // The dish dialog has no stop of its own in the walk, so it is visited from the menu. The
    // nested call passes "dish", which is not "menu", and so the recursion ends after one round.
    if (screen === 'menu') await lookAtDish()
  }
  const lookAtDish = async () => {
    await page
      .getByTestId(/^add-button-/)
      .first()
      .click()
    await page
      .getByRole('button', { name: /^Tilpas/ })
      .first()
      .click()
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /^Læg i kurv/ })
      .waitFor()
    await look('dish')
    await page.keyboard.press('Escape')
    // The walk clicks on in the menu next, which a dialog that is still closing could cover.
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  await walkToLastStep(page, tenantId, { look })
  await sendOrder(page)
  await page.getByTestId('pay').click()
  await followedOrder(page)
  await look('order')
  await page.getByRole('button', { name: 'Se kvittering' }).click()
  await page.getByText('Betalt i alt').last().waitFor()
  await look('receipt')
})

it.each([
  [100, ['/check-email', '/subscription-plans', '/user-profile', '/terms-conditions']],
  [6, ['/check-email', '/user-profile', '/terms-conditions']],
  [2, ['/', '/buffet/', '/product/tapasfad/', '/information/']],
  [3, ['/', '/product/tapasbraet/']],
  [5, ['/']],
  [1, ['/', '/user-profile']],
])('everybody can use what stands beside the order at tenant %i', async (tenantId, paths) => {
  const page = await visit()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  for (const path of paths) {
    await page.goto(`${path}?tenantId=${tenantId}`)
    // Being attached is enough, so a heading that is present but not visible counts too.
    await page.locator('h1').first().waitFor({ state: 'attached' })
    await page.waitForLoadState('networkidle')
    // Slashes can't stand in a picture's file name: "/user-profile" becomes "-user-profile".
    await lookAt(page, tenantId, path.replaceAll('/', '-'))
  }
})

it.each([roast, brunch, lamb])('every host can order from tenant $tenantId, too', async (host) => {
  const page = await fillBasket(host)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await lookAt(page, host.tenantId, 'basket')
  await completeOrder(page)
  await lookAt(page, host.tenantId, 'information')
  await payAtPickup(page).click()
  // Number and links are collected while the confirmation is open, because the visits below leave
  // it.
  const links = await linksOfOrder(page, await orderNumber(page))
  await lookAt(page, host.tenantId, 'sent')
  await page.goto(links.messages)
  await page.getByRole('heading', { name: 'Skriv en besked til os' }).waitFor(patient)
  await lookAt(page, host.tenantId, 'messages')
  await page.goto(links.invoice)
  await page.getByTestId('total').waitFor(patient)
  await lookAt(page, host.tenantId, 'invoice')
})

it.each([6, 100])('a keyboard finds the basket of tenant %i before the dishes', async (tenantId) => {
  const page = await visit({ size: 'desktop', position: aarhus })
  const look = async (screen: string) => {
    if (screen === 'basket') expect(await page.locator('h1:focus').innerText()).toMatch(/^din bestilling$/i)
    if (screen !== 'menu') return
    // Removes the focus that the walk has left behind and loads the page afresh, so that the first
    // Tab starts at the top. It must reach the skip link, and the next Tab after following that
    // link must reach the basket.
    await page.evaluate(() => (document.activeElement as HTMLElement).blur())
    await page.reload()
    await page.getByTestId('goToBasket').waitFor()
    await page.keyboard.press('Tab')
    expect(await page.locator(':focus').innerText()).toBe('Gå til indholdet')
    await page.keyboard.press('Enter')
    await page.keyboard.press('Tab')
    expect(await page.locator(':focus').getAttribute('data-testid')).toBe('goToBasket')
  }
  await walkToLastStep(page, tenantId, { look })
})
