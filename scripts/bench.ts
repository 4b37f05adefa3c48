// What a customer's phone has to fetch and to work out, as one table.
import { chromium } from 'playwright-core'
import { preview } from 'vite'
import { measureOrders } from './orders.bench.ts'
import { weighHomePage } from '../tests/e2e/weight.ts'

const rows: { measured: string; result: string; aim: string }[] = []

const server = await preview({ preview: { port: 0, host: 'localhost' }, logLevel: 'warn' })
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH || undefined })
try {
  const address = server.httpServer.address()
  const port = typeof address === 'object' ? address?.port : undefined
  for (const tenantId of [100, 6]) {
    const page = await browser.newPage({
      baseURL: `http://localhost:${port}`,
      viewport: { width: 390, height: 844 },
      isMobile: true,
    })
    const { scripts, styles } = await weighHomePage(page, tenantId)
    const row = (kind: string, size: number, aim: number) =>
      rows.push({
        measured: `${kind} until the home page of tenant ${tenantId} can be used, compressed`,
        result: `${size.toFixed(1)} KB`,
        aim: `${aim} KB`,
      })
    row('scripts', scripts, 220)
    row('styles', styles, 25)
    await page.close()
  }
} finally {
  await browser.close()
  await server.close()
}

const aims = [2, 50]
for (const [index, { name, milliseconds }] of measureOrders().entries()) {
  rows.push({ measured: name, result: `${milliseconds.toFixed(2)} ms`, aim: `${aims[index]} ms` })
}

const width = (column: keyof (typeof rows)[number]) => Math.max(...rows.map((row) => row[column].length))
for (const { measured, result, aim } of rows) {
  console.log(`${measured.padEnd(width('measured'))}  ${result.padStart(width('result'))}  (aim: ${aim})`)
}
process.exit()
