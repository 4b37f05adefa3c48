// What the first screen weighs and how long the sums take, as a table; no test asserts a time.
import { ensureBrowser, ensurePackages, root } from './setup.mjs'

ensurePackages()
const executablePath = await ensureBrowser()

const { build, createServer, preview } = await import('vite')
const { chromium } = await import('playwright-core')

console.log('Building …')
await build({ root, logLevel: 'error' })

const loader = await createServer({ root, logLevel: 'error', server: { middlewareMode: true, ws: false } })
const { weighHomePage } = await loader.ssrLoadModule('/tests/e2e/weight.ts')
const { measureOrders } = await loader.ssrLoadModule('/src/domains2/orders/orders.bench.ts')

const aims = ['under 2 ms', 'under 50 ms']
const rows = {}
measureOrders().forEach(({ name, milliseconds }, i) => {
  rows[name] = { measured: `${milliseconds.toFixed(1)} ms`, aim: aims[i] }
})
await loader.close()

const server = await preview({
  root,
  logLevel: 'error',
  preview: { port: 0, strictPort: false, host: 'localhost' },
})
const browser = await chromium.launch({ executablePath })
const baseURL = `http://localhost:${server.httpServer.address().port}`
for (const [shop, tenantId] of [
  ['Restaurant chain', 100],
  ['Burger chain', 6],
]) {
  const page = await browser.newPage({ baseURL, viewport: { width: 390, height: 844 } })
  const { scripts, styles } = await weighHomePage(page, tenantId)
  rows[`${shop}, first screen: scripts`] = { measured: `${scripts.toFixed(0)} KB`, aim: 'under 220 KB' }
  rows[`${shop}, first screen: styles`] = { measured: `${styles.toFixed(0)} KB`, aim: 'under 25 KB' }
  await page.close()
}
await browser.close()
await server.close()
console.table(rows)
