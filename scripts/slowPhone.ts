// The production build as an ordinary phone with a weak signal gets it: what a visit feels like, in milliseconds.
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Readable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { createGzip } from 'node:zlib'
import type { Browser, Page } from 'playwright-core'
import sharp from 'sharp'
import { hostWords } from '../src/config/env.ts'

const network = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
}
const processorSlowdown = 4
const noon = '2030-06-03T12:00:00+02:00'
/** What a customer takes to look at a screen. */
const lookMs = 3000

/** The sandbox draws its pictures, and a page works longer on a drawing than on the pixels that it gets elsewhere. */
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

/** Serves the build as every web host does: compressed, and kept by the browser where a file never changes. */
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
      slowestAnswer: number
    }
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

/** Runs in the page before its own scripts, and notes what its customer sees. */
function watchPage() {
  const felt = (window.felt = {
    picture: 0,
    orderButton: 0,
    application: 0,
    layoutShift: 0,
    slowestAnswer: 0,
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
    if (name === 'click') felt.slowestAnswer = Math.max(felt.slowestAnswer, duration)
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

/** Taps, and gives the time until the next screen is drawn. */
async function tapThrough(page: Page, tapped: string, next: string): Promise<number> {
  // Closes what the step before may have opened.
  await page.keyboard.press('Escape')
  const target = page.locator(tapped).first()
  await target.waitFor()
  await target.scrollIntoViewIfNeeded()
  await page.waitForTimeout(lookMs)
  const shown = page.evaluate(
    (selector) =>
      new Promise<number>((resolve) => {
        let tappedAt = 0
        addEventListener('click', ({ timeStamp }) => (tappedAt ||= timeStamp), { capture: true, once: true })
        const look = () => {
          if (tappedAt && document.querySelector(selector)) resolve(performance.now() - tappedAt)
          else requestAnimationFrame(look)
        }
        look()
      }),
    next,
  )
  // The runner's own tap looks first what lies under the finger, and the page would pay for it.
  const { x, y, width, height } = (await target.boundingBox())!
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  return shown
}

/** The way to an order: what is tapped, and what the next screen shows first. */
type Step = [name: string, tapped: string, next: string]

const add: Step = ['dish in the basket', '[data-product] .add-button', '[data-testid=goToBasket]']
const basket: Step = ['basket', '[data-testid=goToBasket]', '.checkout h1']

const screens: Record<number, Step[]> = {
  100: [
    ['shops', '[data-testid=order]', '.picker'],
    ['delivery method', '.shop:enabled', '.main-action'],
    ['menu', '.main-action button', '[data-product]'],
    add,
    ["dish's choices", '.customise', '[role=dialog]'],
    basket,
  ],
  6: [
    ['shops', '[data-testid=order]', '.picker'],
    ['menu', '.shop:enabled', '[data-product]'],
    add,
    basket,
    ['contact data', 'button:has-text("Næste")', '.checkout input[type=email]'],
  ],
}

interface Visit {
  [measured: string]: number
}

/** One customer's first visit, the way to the menu, and their next visit. */
async function visit(browser: Browser, origin: string, tenantId: number): Promise<Visit> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'da-DK',
  })
  await context.addCookies([{ name: 'sandbox-world', value: crypto.randomUUID(), url: origin }])
  await context.request.post(`${origin}/sandbox/control`, { data: { clock: noon } })
  // The script runner marks functions with a helper that pages don't have.
  await context.addInitScript('globalThis.__name = (marked) => marked')
  await context.addInitScript(moveClock, Date.parse(noon))
  await context.addInitScript(watchPage)
  // While a page is measured, every message costs it a look at where it came from.
  await context.addInitScript(() => {
    for (const level of ['info', 'log', 'warn', 'error'] as const) console[level] = () => {}
  })
  const open = async () => {
    const page = await context.newPage()
    const session = await context.newCDPSession(page)
    await session.send('Network.enable')
    await session.send('Network.emulateNetworkConditions', network)
    await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown })
    // In production the host's name tells whose shop it is.
    await page.goto(tenantId === 100 ? origin : `${origin}/?${hostWords.zeffanWeb}`, { waitUntil: 'commit' })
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
    for (const [name, tapped, next] of screens[tenantId] ?? [])
      measured[`from a tap to the ${name}`] = await tapThrough(page, tapped, next)
    measured['slowest answer to a tap'] = (await page.evaluate(() => window.felt)).slowestAnswer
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
  times = 5,
): Promise<Visit> {
  const visits: Visit[] = []
  for (let index = 0; index < times; index += 1) visits.push(await visit(browser, origin, tenantId))
  const names = Object.keys(visits[0] ?? {})
  return Object.fromEntries(
    names.map((name) => [name, median(visits.map((measured) => measured[name] ?? NaN))]),
  )
}
