/*
 * Starts the application on its channels and under trouble: failing requests, blocked storage, a
 * lost network, a new build and a closed shop. Most tests prepare a page, open an address and wait
 * until a first screen has replaced the still frame. Posts to the sandbox set toggles, faults and
 * tenant settings, and its record of requests shows which addresses the start used. Such settings
 * have to be in place before the load that they are meant to affect.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import type { App } from 'vue'
import { shellScript } from '../../sandbox/fakeShell'
import { expectNoPageErrors, picture, visit, type Visit } from './browser'

const kioskStart = '/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001'

const control = (page: Page, command: object) => page.request.post('/sandbox/control', { data: command })
/**
 * Returns the recorded requests for one path, so that tests can count them.
 */
const askedFor = async (page: Page, path: string): Promise<{ status: number }[]> =>
  (await page.request.get('/sandbox/requests', { params: { path } })).json()

/** The still frame has made way for a first screen. */
const started = (page: Page) => page.waitForSelector('#app .app-frame main, #app .app-frame [class]')

/**
 * Preparation runs between creating the page and loading the address, because init scripts and
 * faults must be there before the application's first line runs.
 */
async function open(address: string, options?: Visit, prepare?: (page: Page) => unknown) {
  const page = await visit(options)
  await prepare?.(page)
  await page.goto(address)
  await started(page)
  return page
}

async function openInApp(address = '/?tenantId=100', platform: 'ios' | 'android' = 'ios') {
  // The imitation of the phone's shell is injected as an init script, so that the application
  // finds it on starting and takes itself for the app.
  const script = { content: await shellScript(platform) }
  return open(address, {}, (page) => page.addInitScript(script))
}

it.each([
  ['mobileBrowser', '/?tenantId=100', 'phone', 'style-gt2'],
  ['desktopBrowser', '/?tenantId=100', 'desktop', 'style-gt3'],
  ['kiosk', kioskStart, 'kiosk', 'style-gt3'],
  ['mobileBrowser', '/?tenantId=6', 'phone', 'tid6-style'],
  ['desktopBrowser', '/?tenantId=2', 'desktop', 'tid2-style'],
] as const)('starts on the channel %s from %s', async (channel, address, size, style) => {
  const page = await open(address, { size })
  expect(await page.evaluate(() => window.CHANNEL_ALIAS)).toBe(channel)
  expect(await page.locator('#APPROOT').getAttribute('class')).toContain(style)
  expect(await page.locator('#reloadAppWrapper').isVisible()).toBe(false)
  await picture(page, `start-${channel}-${style}`)
  expectNoPageErrors()
})

it('starts in the phone app, and follows the links that open it', async () => {
  const page = await openInApp()
  expect(await page.locator('.app-frame.mobile-app').count()).toBe(1)
  // Shadows the outer open within this test: it loads nothing itself, but sends the event by which
  // the shell reports a link.
  const open = (url: string) =>
    page.evaluate((link) => window.fakeShell?.emit('App', 'appUrlOpen', { url: link }), url)

  await open('https://app.corvane-burgers.example/terms-conditions?from=mail')
  // The path stands behind a hash in the app, and the query of the link must survive.
  await page.waitForURL(/#\/terms-conditions\?from=mail$/)

  // Another country of the chain: the app starts anew there, without this one's basket, and then opens the page.
  await page.evaluate(() => localStorage.setItem('basket', 'full'))
  // The host alone tells the country: this one belongs to tenant 103, so the app has to switch
  // before it opens the page.
  await open('https://corvane-no.example/about-corvane-to-go?from=mail')
  await page.waitForFunction(() => window.TENANT_ID === 103)
  await page.waitForURL(/#\/about-corvane-to-go\?from=mail$/)
  expect(await page.evaluate(() => localStorage.getItem('basket'))).toBeNull()
  expectNoPageErrors()
})

it.each([200, 500])(
  'asks a new app once for country and language; the search for it gives %i',
  async (status) => {
    const page = await visit()
    await control(page, {
      toggles: { enableCountryLanguageSelection: true, countrySwitch: true },
      faults: status === 500 ? [{ path: '/api/v2/detect-country', status }] : [],
    })
    await page.addInitScript({ content: await shellScript('ios') })
    await page.goto('/?tenantId=100')
    await page.getByRole('button', { name: 'Danmark' }).click()
    await page.getByRole('button', { name: 'Norge' }).click()
    await page.getByRole('button', { name: 'Norsk' }).waitFor()
    await picture(page, 'start-country')
    await page.locator('.main-action button').click()
    await page.waitForFunction(() => window.TENANT_ID === 103)
    await page.getByTestId('order').waitFor()
    expectNoPageErrors()
  },
)

it('signs a phone that may show messages up for its topics', async () => {
  const page = await openInApp()
  await page.locator('.ask button').last().click()
  await page.waitForFunction(() => window.fakeShell?.topics.has('non-members'))
  expect(await page.evaluate(() => [...window.fakeShell!.topics])).toEqual(['ios', 'non-members'])
})

it('starts from the landing-page answers, and from the single ones when they fail', async () => {
  const page = await open('/?tenantId=100')
  await control(page, { toggles: { useLandingpageEndpoint: true } })
  await page.reload()
  await started(page)

  // Empties the record, so that the counts below concern the next load alone and not the two
  // before it.
  await page.request.delete('/sandbox/requests')
  await page.reload()
  await started(page)
  expect(await askedFor(page, '/api/landingpagedata')).toHaveLength(1)
  // The joint answer has to make the single request for toggles unnecessary.
  expect(await askedFor(page, '/api/feature-toggles')).toHaveLength(0)

  await control(page, { faults: [{ path: '/api/landingpagedata', status: 503 }] })
  await page.reload()
  await started(page)
  // The record was not emptied again, but it held no such request before. The one found now stems
  // from the fallback.
  expect(await askedFor(page, '/api/feature-toggles')).toHaveLength(1)
  expectNoPageErrors()
})

it('asks the server while the application is still on its way', async () => {
  const page = await visit()
  // A handler that neither answers nor aborts keeps the application's script pending for the whole
  // test.
  await page.route('**/assets/application-*.js', () => undefined)
  const asked = page.waitForRequest('**/api/monitoring*')
  // Waiting for the load event would never end with that script pending, so the visit counts as
  // done once the server's answer begins to arrive.
  await page.goto('/', { waitUntil: 'commit' })
  await asked
})

it('starts although the first request fails', async () => {
  const page = await visit()
  await control(page, { faults: [{ path: '/api/monitoring', offline: true, times: 1 }] })
  await page.goto('/')
  await started(page)
  // The first attempt fails and is the only one to do so. More than one recorded request means
  // that the page tried again.
  expect((await askedFor(page, '/api/monitoring')).length).toBeGreaterThan(1)
  expectNoPageErrors()
})

it.each(['blocked', 'full'])('starts where the browser storage is %s', async (state) => {
  const page = await open('/?tenantId=100', {}, (fresh) =>
    fresh.addInitScript((how) => {
      const refuse = () => {
        throw new DOMException('No storage', how === 'full' ? 'QuotaExceededError' : 'SecurityError')
      }
      // Full storage can still be read and fails on writing, so setItem alone is replaced. Blocked
      // storage already throws when the window's property is read.
      if (how === 'full') Storage.prototype.setItem = refuse
      else
        for (const name of ['localStorage', 'sessionStorage'])
          Object.defineProperty(window, name, { get: refuse })
    }, state),
  )
  expect(await page.evaluate(() => window.TENANT_ID)).toBe(100)
  expectNoPageErrors()
})

it('offers to load the page again when the server is away, and a kiosk finds back by itself', async () => {
  const away = { faults: [{ path: '/api', offline: true }] }
  const phone = await visit()
  await control(phone, away)
  await phone.goto('/')
  await phone.getByRole('button', { name: 'Reload application' }).waitFor()

  // The kiosk starts normally first, because its address sets it up. Only then does the server go
  // away.
  const kiosk = await open(kioskStart, { size: 'kiosk' })
  await control(kiosk, away)
  await kiosk.reload()
  await kiosk.getByRole('button', { name: 'Reload application' }).waitFor()
  // Nobody presses the button here: as soon as the server answers again, the kiosk has to start
  // without help.
  await control(kiosk, { faults: [] })
  await started(kiosk)
})

it('reloads a kiosk on its own event only, also after the network was gone', async () => {
  const kiosk = await visit({ size: 'kiosk' })
  await control(kiosk, { toggles: { refreshKioskUsingSse: true } })
  await kiosk.goto(kioskStart)
  await started(kiosk)
  // Leaves a mark on the window object, which a reload replaces. Its absence therefore shows that
  // the page has been loaded anew.
  const mark = () => kiosk.evaluate(() => Object.assign(window, { isSamePage: true }))
  const isSamePage = () => kiosk.evaluate(() => 'isSamePage' in window)
  // Sends an event and returns how many listeners the server had for it, which also tells whether
  // the kiosk is connected.
  const order = async (event: object) =>
    (await (await kiosk.request.post('/sandbox/events', { data: event })).json()).listeners as number
  const forOther = { tenantId: 100, shopNumber: '10002' }
  const forThis = { tenantId: 100, shopNumber: '10001', channelAlias: 'kiosk' }

  await mark()
  // Repeats the event for the other shop until the kiosk listens. That is harmless, since this
  // event must not reload it anyway.
  await expect.poll(() => order(forOther)).toBe(1)
  // Gives a mistaken reload time to happen, as the check after it would otherwise pass too soon.
  await kiosk.waitForTimeout(500)
  expect(await isSamePage()).toBe(true)
  await order(forThis)
  await expect.poll(isSamePage).toBe(false)
  await started(kiosk)

  await mark()
  await kiosk.context().setOffline(true)
  await kiosk.waitForTimeout(500)
  await kiosk.context().setOffline(false)
  // The connection must come back by itself. Until a listener is there, an event for this kiosk
  // would be lost.
  await expect.poll(() => order(forOther), { timeout: 20_000 }).toBeGreaterThan(0)
  await order(forThis)
  await expect.poll(isSamePage, { timeout: 20_000 }).toBe(false)
})

it('says so when a screen cannot be fetched, and opens it once the network is back', async () => {
  const page = await open('/?tenantId=100')
  // This script has to arrive while the network is still there, since it could not be fetched
  // afterwards.
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /GlobalMessages.*js$/.test(name)),
  )
  const go = () =>
    page.evaluate(() => {
      // Goes through the router of the running application, because following an address offline
      // would replace the page with the browser's own error.
      const app = (document.getElementById('app') as unknown as { __vue_app__: App }).__vue_app__
      void app.config.globalProperties.$router.push('/checkout')
    })
  await page.context().setOffline(true)
  await go()
  await page.getByText('Tjek dit internet').first().waitFor()
  await page.context().setOffline(false)
  // The same step again: the earlier failure must not be remembered as the screen's final state.
  await go()
  await page.waitForURL('**/checkout')
})

it('offers the new version to whoever opens a dialog that it has taken along', async () => {
  const page = await open('/?tenantId=2')
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /GlobalMessages.*js$/.test(name)),
  )
  // Imitates a new release on the server: the old scripts are gone, and the page's address names a
  // script that the running page does not know.
  await page.route(/\/assets\/.*\.js$/, (route) => route.fulfill({ status: 404 }))
  const newPage = { contentType: 'text/html', body: '<script type="module" src="/assets/new.js"></script>' }
  await page.route('/?tenantId=2', (route) => route.fulfill(newPage))
  const search = page.getByRole('button', { name: 'Søg' }).first()
  await search.click()
  const offer = page.getByRole('button', { name: 'Hent ny version' })
  await offer.waitFor()

  // Taken away before the click, so that the reload gets the real page and the dialog can be
  // opened in it.
  await page.unrouteAll()
  await offer.click()
  await search.click()
  await page.getByRole('dialog', { name: 'Søg' }).waitFor()
})

it('closes the shop where staff have switched it off, and opens it again', async () => {
  const page = await visit()
  await control(page, { tenantSettings: { isTenantUnavailableMobileBrowser: true } })
  await page.goto('/?tenantId=100')
  await page.getByRole('heading', { name: 'Midlertidigt ude af drift' }).waitFor()
  await picture(page, 'start-unavailable')
  // Lifting the setting takes effect with the next load, after which the notice must be gone.
  await control(page, { tenantSettings: { isTenantUnavailableMobileBrowser: false } })
  await page.reload()
  await page.waitForSelector('.unavailable', { state: 'detached' })
  expectNoPageErrors()
})
