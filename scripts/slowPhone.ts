// Measures visits to the production build on an emulated ordinary phone with a weak signal.
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Readable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { createGzip } from 'node:zlib'
import type { Browser, Page } from 'playwright-core'
import sharp from 'sharp'
import { hostWords } from '../src/config/env.ts'
import { fillIn } from '../tests/e2e/contactData.ts'

const network = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
}
const processorSlowdown = 4
const noon = '2030-06-03T12:00:00+02:00'
/** How long a customer looks at a screen before the next tap. */
const lookMs = 3000

/** Converts the sandbox's drawings to photos, because SVG files are slower to draw than a real host's photos. */
const drawnPixels = new Map<string, Promise<Buffer>>()
function pixelsOf(path: string, drawing: Readable): Promise<Buffer> {
  const known = drawnPixels.get(path)
  if (known) {
    drawing.resume()
    return known
  }
  const pixels = buffer(drawing).then((svg) =>
    path.includes('.png')
      ? sharp(svg).png({ palette: true }).toBuffer()
      : sharp(svg).flatten({ background: '#fff' }).jpeg().toBuffer(),
  )
  drawnPixels.set(path, pixels)
  return pixels
}

const packs = /^(text\/|application\/json|image\/svg)|javascript/

/** Serves the build like a real web host: compressed, and with cache headers for files that never change. */
export async function hostBuild(buildPort: number): Promise<{ origin: string; close: () => void }> {
  const host = createServer((asked, answer) => {
    const { url: path = '/', method, headers } = asked
    const passedOn = request(
      { port: buildPort, path, method, headers: { ...headers, 'accept-encoding': 'identity' } },
      (built) => {
        const sent = { ...built.headers }
        if (path.startsWith('/assets/')) sent['cache-control'] = 'max-age=31536000, immutable'
        if (/\.(png|jpg)\b/.test(path) && sent['content-type'] === 'image/svg+xml') {
          delete sent['content-length']
          sent['content-type'] = path.includes('.png') ? 'image/png' : 'image/jpeg'
          void pixelsOf(path, built).then((pixels) => answer.writeHead(200, sent).end(pixels))
          return
        }
        const isPacked = built.statusCode === 200 && packs.test(sent['content-type'] ?? '')
        if (isPacked) {
          delete sent['content-length']
          sent['content-encoding'] = 'gzip'
        }
        answer.writeHead(built.statusCode ?? 500, sent)
        ;(isPacked ? built.pipe(createGzip()) : built).pipe(answer)
      },
    )
    passedOn.on('error', () => answer.destroy())
    asked.pipe(passedOn)
  })
  await new Promise<void>((resolve) => void host.listen(0, resolve))
  const { port } = host.address() as AddressInfo
  return { origin: `http://localhost:${port}`, close: () => void host.close() }
}

declare global {
  interface Window {
    felt: {
      picture: number
      /** On the start page already, where it takes a tap for the application. */
      orderButton: number
      application: number
      layoutShift: number
    }
    /** Milliseconds from the tap until it is drawn. */
    nextScreen: Promise<number>
  }
}

/** At noon every shop is open. */
function moveClock(noon: number) {
  const ahead = noon - Date.now()
  const RealDate = Date
  window.Date = class extends RealDate {
    constructor(...values: []) {
      super(...((values.length ? values : [RealDate.now() + ahead]) as []))
    }
    static override now = () => RealDate.now() + ahead
  } as DateConstructor
}

/** Runs in the page before its own scripts, and records when things become visible. */
function watchPage() {
  const felt = (window.felt = {
    picture: 0,
    orderButton: 0,
    application: 0,
    layoutShift: 0,
  })
  const observe = (type: string, note: (entry: PerformanceEntry) => void) =>
    new PerformanceObserver((list) => list.getEntries().forEach(note)).observe({
      type,
      buffered: true,
      durationThreshold: 16,
    } as PerformanceObserverInit)
  observe('largest-contentful-paint', (entry) => {
    const { url, startTime } = entry as PerformanceEntry & { url: string }
    if (url) felt.picture ||= startTime
  })
  observe('layout-shift', (entry) => {
    const { value, hadRecentInput } = entry as PerformanceEntry & { value: number; hadRecentInput: boolean }
    if (!hadRecentInput) felt.layoutShift += value
  })
  observe('event', ({ name, duration }) => {
    // In the session storage, because the last tap leaves the page.
    if (name === 'click' && duration > Number(sessionStorage.slowestAnswer ?? 0))
      sessionStorage.slowestAnswer = duration
  })
  const look = () => {
    const hasWord = (selector: string) =>
      Boolean(document.querySelector<HTMLElement>(selector)?.innerText.trim())
    if (hasWord('#app [data-testid=order]')) felt.application = performance.now()
    if (felt.application || hasWord('#stillOrder')) felt.orderButton ||= performance.now()
    if (!felt.application) requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
}

/** The element to tap, the first element of the next screen, and what the customer does before the tap. */
type Step = [name: string, tapped: string, next: string, before?: (page: Page) => Promise<unknown>]

/** Waits like a customer who looks at the screen, and returns a function that taps. */
async function aimAt(page: Page, tapped: string): Promise<() => Promise<void>> {
  const target = page.locator(tapped).first()
  await target.waitFor()
  await target.scrollIntoViewIfNeeded()
  await page.waitForTimeout(lookMs)
  // Playwright's own tap first checks what is at that point, which would slow the page down.
  const { x, y, width, height } = (await target.boundingBox())!
  return () => page.touchscreen.tap(x + width / 2, y + height / 2)
}

/** Taps, and returns the time until the next screen is drawn. */
async function tapThrough(page: Page, [, tapped, next, before]: Step): Promise<number> {
  await before?.(page)
  const tap = await aimAt(page, tapped)
  // Start watching before the tap, or the next screen might appear first.
  await page.evaluate((selector) => {
    window.nextScreen = new Promise<number>((resolve, reject) => {
      setTimeout(() => reject(new Error(`${selector} did not come`)), 30_000)
      let tappedAt = 0
      addEventListener('click', ({ timeStamp }) => (tappedAt ||= timeStamp), { capture: true, once: true })
      const look = () => {
        if (tappedAt && document.querySelector(selector)) resolve(performance.now() - tappedAt)
        else requestAnimationFrame(look)
      }
      look()
    })
  }, next)
  await tap()
  return page.evaluate(() => window.nextScreen)
}

const nextButton = 'button:has-text("Næste")'
const contactField = '.checkout input[type=email]'

/** Sends the order. The payment page is another document, so the time is measured outside the page. */
async function tapToPayment(page: Page): Promise<number> {
  if (await page.locator(contactField).count()) await fillIn(page)
  await page.getByRole('checkbox', { name: /handelsbetingelser/i }).check()
  const tap = await aimAt(page, nextButton)
  const tappedAt = performance.now()
  await tap()
  await page.getByTestId('pay').waitFor()
  return performance.now() - tappedAt
}

const closeDialog = (page: Page) => page.keyboard.press('Escape')

const add: Step = ['dish in the basket', '[data-testid^=add-button-]', '[data-testid=goToBasket]']
const basket: Step = ['basket', '[data-testid=goToBasket]', '.checkout h1', closeDialog]

/** The way to the button that sends the order. */
const screens: Record<number, Step[]> = {
  100: [
    ['shops', '[data-testid=order]', '.picker .shop'],
    ['delivery method', '.shop:enabled', '.main-action'],
    ['menu', '.main-action button', '[data-product]'],
    add,
    ["dish's choices", '.customise', '[role=dialog] .segment', closeDialog],
    ['chosen size', '[role=dialog] button:has-text("Stor")', '.segment:last-child[aria-pressed=true]'],
    basket,
    ['offers', '.checkout button:has-text("Betal")', '[role=dialog]'],
    ['contact data', 'button:has-text("Nej tak, gå til betaling")', contactField],
  ],
  6: [
    ['shops', '[data-testid=order]', '.picker .shop'],
    ['menu', '.shop:enabled', '[data-product]'],
    add,
    basket,
    ['contact data', nextButton, contactField],
    ['time', nextButton, '[data-testid=pickup-time] option', fillIn],
    ['chosen method', 'button:has-text("Tag med")', '.methods [aria-pressed=true]:last-child'],
  ],
}

interface Visit {
  [measured: string]: number
}

/** One customer's first visit, the way to the payment, and their next visit. */
async function visit(browser: Browser, origin: string, tenantId: number): Promise<Visit> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'da-DK',
  })
  // As in production, the host's name tells whose shop it is.
  const home = tenantId === 100 ? origin : origin.replace('localhost', `${hostWords.zeffanWeb}.localhost`)
  const world = crypto.randomUUID()
  await context.addCookies([{ name: 'sandbox-world', value: world, url: home }])
  const headers = { 'x-sandbox-world': world }
  await context.request.post(`${origin}/sandbox/control`, { headers, data: { clock: noon } })
  // The script runner marks functions with a helper that pages don't have.
  await context.addInitScript('globalThis.__name = (marked) => marked')
  await context.addInitScript(moveClock, Date.parse(noon))
  await context.addInitScript(watchPage)
  // Console messages are slow while a page is being measured.
  await context.addInitScript(() => {
    for (const level of ['info', 'log', 'warn', 'error'] as const) console[level] = () => {}
  })
  const open = async () => {
    const page = await context.newPage()
    const session = await context.newCDPSession(page)
    await session.send('Network.enable')
    await session.send('Network.emulateNetworkConditions', network)
    await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown })
    await page.goto(home, { waitUntil: 'commit' })
    await page.waitForFunction(() => window.felt?.application, undefined, { polling: 250, timeout: 60_000 })
    await page.waitForTimeout(lookMs)
    return page
  }
  try {
    const page = await open()
    const { picture, orderButton, application, layoutShift } = await page.evaluate(() => window.felt)
    const measured: Visit = {
      'first picture': picture,
      'order button with its word': orderButton,
      'whole application': application,
    }
    for (const step of screens[tenantId] ?? [])
      measured[`from a tap to the ${step[0]}`] = await tapThrough(page, step)
    measured['sending the order, until the payment page'] = await tapToPayment(page)
    measured['slowest answer to a tap'] = await page.evaluate(() => Number(sessionStorage.slowestAnswer ?? 0))
    await page.close()
    measured['whole application on the next visit'] = (
      await (await open()).evaluate(() => window.felt)
    ).application
    // In thousandths, so that all figures are whole.
    measured['layout shift, in thousandths'] = layoutShift * 1000
    return measured
  } finally {
    await context.close()
  }
}

const median = (values: number[]): number =>
  values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN

/** The median of several visits: other work on the machine disturbs each of them differently. */
export async function feelVisits(
  browser: Browser,
  origin: string,
  tenantId: number,
  times: number,
): Promise<Visit> {
  const visits: Visit[] = []
  for (let index = 0; index < times; index += 1) visits.push(await visit(browser, origin, tenantId))
  const names = Object.keys(visits[0] ?? {})
  return Object.fromEntries(
    names.map((name) => [name, median(visits.map((measured) => measured[name] ?? NaN))]),
  )
}
