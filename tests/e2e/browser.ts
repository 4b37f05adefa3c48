import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { setTimeout as sleep } from 'node:timers/promises'
import {
  chromium,
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  type Page,
  type Response,
} from 'playwright-core'
import { afterAll, afterEach, expect, inject } from 'vitest'
import { actAsOldSafari } from './oldSafari'

export const origin = inject('origin')

export const sizes = {
  phone: { width: 390, height: 844 },
  desktop: { width: 1280, height: 800 },
  kiosk: { width: 1080, height: 1920 },
} as const

const { CHROMIUM_PATH, HEADLESS_SHELL_PATH } = process.env

const browsers = new Map<string | undefined, Promise<Browser>>()
const contexts: BrowserContext[] = []

function browserAt(executablePath: string | undefined) {
  const browser = browsers.get(executablePath) ?? chromium.launch({ executablePath })
  browsers.set(executablePath, browser)
  return browser
}

async function closeBrowsers() {
  const open = [...browsers.values()]
  browsers.clear()
  for (const browser of open) await (await browser).close()
}

afterEach(async () => {
  const closed = Promise.all(contexts.splice(0).map((context) => context.close())).then(() => true)
  if (await Promise.race([closed, sleep(10_000, false, { ref: false })])) return
  // Chromium sometimes doesn't close a page that is just reloading. The next test gets a new browser.
  console.warn('The browser did not close its pages and is started anew.')
  await closeBrowsers()
})
afterAll(closeBrowsers)

/** Every test fails if a page requests a picture that is missing in the build. */
const missingFiles = new Set<string>()

function noteMissingFile(response: Response) {
  const { pathname } = new URL(response.url())
  // Web servers answer unknown paths with the start page. Only a deployment writes the version file.
  const isMissing = response.status() === 404 || response.headers()['content-type']?.includes('text/html')
  if (isMissing && /^\/static\/(?!version\.json)/.test(pathname)) missingFiles.add(pathname)
}

afterEach(() => {
  const paths = [...missingFiles]
  missingFiles.clear()
  expect.soft(paths, 'missing in public/static').toEqual([])
})

export interface Visit {
  size?: keyof typeof sizes
  /** The server to visit, where it is not the client's own. */
  at?: string
  /** Two visits that name the same world see the same orders, baskets and shops. */
  world?: string
  locale?: string
  timezoneId?: string
  position?: { latitude: number; longitude: number }
  /** For swipes and long presses, which only the full, slower browser treats as a phone does. */
  gestures?: boolean
  isOldSafari?: boolean
  /** The customer has told the browser to block all cookies, which refuses every other kind of storage too. */
  blocksCookies?: boolean
}

const profiles: string[] = []
afterAll(async () => {
  // The browser writes into its profile until it has ended, which is a moment after its pages.
  for (const profile of profiles.splice(0))
    await rm(profile, { recursive: true, force: true, maxRetries: 20 })
})

/** The setting belongs to a browser's profile, and only the full browser obeys it. */
async function openBlockingCookies(options: BrowserContextOptions): Promise<BrowserContext> {
  const profile = mkdtempSync(`${tmpdir()}/profile-`)
  profiles.push(profile)
  mkdirSync(`${profile}/Default`)
  const settings = { profile: { default_content_setting_values: { cookies: 2 } } }
  writeFileSync(`${profile}/Default/Preferences`, JSON.stringify(settings))
  return chromium.launchPersistentContext(profile, { executablePath: CHROMIUM_PATH || undefined, ...options })
}

/** A new customer's browser in a sandbox world of its own. */
export async function visit({
  size = 'phone',
  at = origin,
  world,
  position,
  gestures = false,
  ...options
}: Visit = {}): Promise<Page> {
  const ownWorld = world ?? crypto.randomUUID()
  const settings: BrowserContextOptions = {
    baseURL: at,
    viewport: sizes[size],
    locale: options.locale ?? 'da-DK',
    timezoneId: options.timezoneId ?? 'Europe/Copenhagen',
    isMobile: size === 'phone',
    hasTouch: size !== 'desktop',
    ...(position ? { geolocation: position, permissions: ['geolocation'] } : {}),
  }
  const context = options.blocksCookies
    ? await openBlockingCookies({ ...settings, extraHTTPHeaders: { 'x-sandbox-world': ownWorld } })
    : await (
        await browserAt((!gestures && HEADLESS_SHELL_PATH) || CHROMIUM_PATH || undefined)
      ).newContext(settings)
  contexts.push(context)
  context.on('response', noteMissingFile)
  await context.addCookies([{ name: 'sandbox-world', value: ownWorld, url: at }])
  if (options.isOldSafari) await actAsOldSafari(context)
  const page = await context.newPage()
  page.on('pageerror', (error) => pageErrors.push(error))
  return page
}

/** Disconnects the page after it has loaded the code that shows a lost connection. */
export async function goOffline(page: Page) {
  await page.waitForFunction(async () => {
    const files = [...document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')]
    await Promise.all(files.map(async ({ href }) => (await fetch(href)).text()))
    return [...document.styleSheets].some(({ href }) => href?.includes('GlobalMessages'))
  })
  await page.context().setOffline(true)
  await page.waitForFunction(() => !navigator.onLine)
}

/** Delays matching requests until the returned function is called. */
export async function holdBack(page: Page, pattern: string): Promise<() => void> {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route(pattern, (route) => held.then(() => route.continue()))
  return release
}

/** Uncaught errors of all pages. Tests check them with `expectNoPageErrors`. */
const pageErrors: Error[] = []
afterEach(() => {
  pageErrors.length = 0
})
export const expectNoPageErrors = () => expect(pageErrors.map((error) => error.message)).toEqual([])

/** Saves a screenshot if SCREENSHOTS names a folder. */
export async function picture(page: Page, name: string) {
  const folder = process.env.SCREENSHOTS
  if (!folder) return
  mkdirSync(folder, { recursive: true })
  await page.screenshot({ path: `${folder}/${name}.png` })
}
