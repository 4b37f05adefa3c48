/*
 * Checks what the page settles before and around the start of the application: tenant, channel,
 * shop, payment, icon and background. The values are read from the window and the document after a
 * load, often after a second one without parameters, to see what was remembered. The other tests
 * spoil the start through unknown names, refused storage or missing scripts, and expect a usable
 * page or a button that reloads it.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, sizes, visit } from './browser'

/**
 * Runs inside the page through evaluate, so it can use the browser's globals but no variable of
 * this file.
 */
const facts = () => ({
  tenant: window.TENANT_ID,
  channel: window.CHANNEL_ALIAS,
  shop: window.SHOP_NUMBER,
  payment: window.PAYMENT_PROCESSING_LOGIC_HANDLE,
  icon: document.querySelector('link[rel=icon]')?.getAttribute('href'),
  background: document.body.style.backgroundColor,
})
const icon = (tenantId: number) => `/static/tid${tenantId}/favicon/android-icon-192x192.png`

/** A tenant named in the address is stored, and the page loads once more before the application starts. */
async function open(page: Page, address: string) {
  await page.goto(address)
  await page.waitForFunction(() => window.APP_INITIALIZED)
}

it.each([
  [1, 'rgb(247, 249, 252)'],
  [2, 'rgb(248, 248, 245)'],
  [3, 'rgb(250, 247, 246)'],
  [5, 'rgb(249, 248, 242)'],
  [6, 'rgb(251, 245, 233)'],
  [100, 'rgb(255, 255, 255)'],
  [101, 'rgb(255, 255, 255)'],
])('dresses the page for tenant %i, and follows the width on the next load', async (tenantId, background) => {
  const page = await visit()
  await open(page, `/?tenantId=${tenantId}`)
  const expected = { tenant: tenantId, icon: icon(tenantId), background, shop: '', payment: 'web' }
  expect(await page.evaluate(facts)).toEqual({ ...expected, channel: 'mobileBrowser' })

  // Resizing alone is not expected to change the channel. It is the load after it that must turn
  // mobileBrowser into desktopBrowser.
  await page.setViewportSize(sizes.desktop)
  await open(page, '/')
  expect(await page.evaluate(facts)).toEqual({ ...expected, channel: 'desktopBrowser' })
})

it('sets up a kiosk once and for all', async () => {
  const page = await visit({ size: 'kiosk' })
  await open(page, '/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001')
  // The second address carries no parameters, so all four values must come from what the first
  // visit stored.
  await open(page, '/')
  expect(await page.evaluate(facts)).toMatchObject({
    tenant: 100,
    channel: 'kiosk',
    shop: '10001',
    payment: 'terminal',
  })
})

it('starts again after a link that names a channel nobody knows', async () => {
  const page = await visit()
  await open(page, '/?tenantId=100')
  await page.goto('/checkout?channelAlias=tv')
  await page.getByRole('button', { name: 'Reload application' }).click()
  await page.waitForFunction(() => window.APP_INITIALIZED)
  expect(await page.evaluate(() => window.CHANNEL_ALIAS)).not.toBe('tv')
})

it('takes a tenant that does not exist for the restaurant chain', async () => {
  const page = await visit()
  await open(page, '/?tenantId=7777')
  expect(await page.evaluate(() => window.TENANT_ID)).toBe(100)
  expectNoPageErrors()
})

it('works where the browser refuses storage', async () => {
  const page = await visit()
  // Runs ahead of the page's own scripts on each load. The getter throws as soon as the property
  // is touched, so even asking whether storage exists fails unless the page catches it.
  await page.addInitScript(() => {
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, {
        get() {
          throw new DOMException('refused', 'SecurityError')
        },
      })
    }
  })
  await page.goto('/?tenantId=6')
  expect(await page.evaluate(facts)).toMatchObject({ tenant: 6, channel: 'mobileBrowser' })
})

it('offers a way out when the application does not come', async () => {
  const page = await visit()
  const files = '**/assets/*.js'
  await page.route(files, (route) => route.abort())
  await page.goto('/?tenantId=100')
  await page.getByText('Tjek din forbindelse').waitFor()
  // The scripts have to be reachable again before the click, or the reload would end at the same
  // message.
  await page.unroute(files)
  await page.getByRole('button', { name: 'Reload application' }).click()
  await page.waitForFunction(() => document.getElementById('app')?.childNodes.length)
  expect(await page.locator('#reloadAppWrapper').isVisible()).toBe(false)
})

it('offers it as well when the application comes and draws nothing', async () => {
  const page = await visit()
  await page.addInitScript(() => {
    // The mark outlives the reload in session storage and switches the sabotage off, so that the
    // second start can succeed.
    if (sessionStorage.getItem('isMended')) return
    // The root component fails while it is set up, which Vue keeps from the page's own listeners.
    const listen = document.addEventListener.bind(document)
    // Listeners are accepted until the application reports itself initialized, and from then on
    // registering one throws. The failure thus falls after the scripts have loaded, at a point
    // where the page seems to have started.
    document.addEventListener = (...given: Parameters<typeof listen>) => {
      if (window.APP_INITIALIZED) throw new Error('Broken')
      listen(...given)
    }
  })
  await page.goto('/')
  const reload = page.getByRole('button', { name: 'Reload application' })
  // The value false, as opposed to undefined, shows that the page has taken back its report of a
  // successful start.
  await page.waitForFunction(() => window.APP_INITIALIZED === false)
  await picture(page, 'start-blank')
  await page.evaluate(() => sessionStorage.setItem('isMended', 'yes'))
  await reload.click()
  await page.getByTestId('order').waitFor()
})
