import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'

export interface Weight {
  /** Kilobytes as they travel, compressed. */
  scripts: number
  styles: number
  files: { path: string; size: number }[]
}

declare global {
  interface Window {
    usableAt?: number
  }
}

/** What a new customer's browser fetches of our own code until the home page can be used. */
export async function weighHomePage(page: Page, tenantId: number): Promise<Weight> {
  await page.addInitScript(() => {
    new MutationObserver((_changes, observer) => {
      // The chains' way to the food, and the catering brands' first dishes.
      if (!document.querySelector('[data-testid=order], .catalog-page a')) return
      window.usableAt = performance.now()
      observer.disconnect()
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(`/?tenantId=${tenantId}`)
  await page.waitForFunction(() => window.usableAt)
  // A file is listed once it has come, and those still on their way hold the page up as well.
  await page.waitForLoadState('networkidle')
  const fetched = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ startTime }) => startTime <= window.usableAt!)
      .map(({ name }) => new URL(name).pathname),
  )
  const paths = new Set(fetched.filter((path) => /^\/assets\/.+\.(js|css)$/.test(path)))

  const files = await Promise.all(
    [...paths].map(async (path) => {
      const body = await (await page.request.get(path)).body()
      return { path, size: gzipSync(body).length / 1024 }
    }),
  )
  const sum = (type: string) =>
    files.filter(({ path }) => path.endsWith(type)).reduce((total, { size }) => total + size, 0)
  return { scripts: sum('.js'), styles: sum('.css'), files }
}
