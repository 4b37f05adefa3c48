// Measures how much a customer's phone downloads and computes, and how long the customer waits, and prints one table.
import { chromium } from 'playwright-core'
import { preview } from 'vite'
import { measureOrders } from './orders.bench.ts'
import { feelVisits, hostBuild } from './slowPhone.ts'
import { weighHomePage } from '../tests/e2e/weight.ts'

const rows: { measured: string; result: string; aim: string }[] = []
/**
 * The digits round the measured value alone. The aim is printed as given, so 180.26 against 215
 * with one digit reads "180.3 KB" beside "215 KB".
 */
const row = (measured: string, value: number, aim: number | undefined, unit: string, digits = 0) =>
  rows.push({
    measured,
    result: `${value.toFixed(digits)} ${unit}`,
    aim: aim === undefined ? 'none' : `${aim} ${unit}`,
  })

/**
 * Port 0 lets the system pick a free port, so the real one has to be read from the server once it
 * listens.
 */
const server = await preview({ preview: { port: 0, host: 'localhost' }, logLevel: 'warn' })
const address = server.httpServer.address()
const port = typeof address === 'object' ? (address?.port ?? 0) : 0
/**
 * The pages weighed below have the preview server as their base; the slow visits go through this
 * host, which compresses and sets cache headers.
 */
const host = await hostBuild(port)
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH || undefined })

/** How many visits to each chain are measured. Fewer are faster, but less exact. */
const visits = Number(process.argv[2]) || 5
/**
 * The first pattern that matches decides, and a name that matches none has no aim. "whole
 * application" gets 2000 by its ending, while "whole application on the next visit" fits only the
 * third pattern and gets 1000.
 */
const feltAims: [name: RegExp, aim: number][] = [
  [/^first picture/, 1000],
  [/^order button|application$/, 2000],
  [/next visit$/, 1000],
  [/^layout shift/, 0],
  [/^from a tap/, 200],
  [/^slowest answer/, 100],
]

try {
  for (const tenantId of [100, 6, 2]) {
    const page = await browser.newPage({
      baseURL: `http://localhost:${port}`,
      viewport: { width: 390, height: 844 },
      isMobile: true,
    })
    const { scripts, styles } = await weighHomePage(page, tenantId)
    const until = `until the home page of tenant ${tenantId} can be used, compressed`
    row(`scripts ${until}`, scripts, 215, 'KB', 1)
    row(`styles ${until}`, styles, 25, 'KB', 1)
    await page.close()
    // Only the two chains have a measured order on a slow phone.
    if (tenantId === 2) continue

    const felt = await feelVisits(browser, host.origin, tenantId, visits)
    for (const [name, value] of Object.entries(felt)) {
      const aim = feltAims.find(([pattern]) => pattern.test(name))?.[1]
      row(`tenant ${tenantId} on a slow phone: ${name}`, value, aim, name.startsWith('layout') ? '' : 'ms')
    }
  }
} finally {
  await browser.close()
  host.close()
  await server.close()
}

/**
 * Matched by position with the list from measureOrders, so a measurement added or moved there
 * needs the same change here.
 */
const aims = [2, 50, 2]
for (const [index, { name, milliseconds }] of measureOrders().entries()) {
  row(name, milliseconds, aims[index] ?? 0, 'ms', 2)
}

const width = (column: keyof (typeof rows)[number]) => Math.max(...rows.map((line) => line[column].length))
for (const { measured, result, aim } of rows) {
  console.log(
    `${measured.padEnd(width('measured'))}  ${result.padStart(width('result'))}  (aim: ${aim.trim()})`,
  )
}
process.exit()
