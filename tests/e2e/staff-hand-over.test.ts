/*
 * Embeds the client in an iframe on another host's page and talks to it by postMessage. One test
 * hands over a token from the API and expects the requested page without a stop at the login, then
 * logs out and in again by message. The other checks that the client's top bar loses its plain
 * links and buttons.
 */
import type { Page } from 'playwright-core'
import { expect, inject, it } from 'vitest'
import { expectNoPageErrors, picture, visit } from './browser'
import { prepareStaffPages } from './staff'

prepareStaffPages()

const at = inject('staffOrigin')
const hosts = inject('hosts')

/** Opens the client in a frame of another origin, which sends a message as soon as the frame has loaded. */
async function frameClient(page: Page, host: string, path: string, message: object, name = '') {
  const body = `<meta name="viewport" content="width=device-width"><body style="margin: 0">
    <iframe name="${name}" src="${at}${path}" style="width: 100vw; height: 100vh; border: 0"
      onload='this.contentWindow.postMessage(${JSON.stringify(message)}, "${at}")'></iframe>`
  // The visit to the host comes first because setContent replaces the document but keeps its
  // address. The messages to the frame therefore carry the host's origin.
  await page.goto(host)
  await page.setContent(body)
  const tell = (later: object) =>
    page.evaluate(([data, to]) => frames[0]?.postMessage(data, to), [later, at] as const)
  return { client: page.frameLocator('iframe'), tell }
}

it('lets staff whom the back office hands over arrive at the page that was asked for', async () => {
  const page = await visit({ size: 'desktop', at })
  const shops = await (await page.request.get('/api/shops?tenantId=2')).json()
  const data = { shopNumber: `2_${shops[0].shopNumber}`, password: 'staff', strategy: 'local' }
  const { accessToken } = await (await page.request.post('/api/v2/authentication/local', { data })).json()
  const handOver = { jwtToken: accessToken, tenantId: 2 }
  const visited: string[] = []
  // Registered before the frame exists, so that even a brief detour of the frame through the login
  // page is recorded.
  page.on('framenavigated', (frame) => visited.push(new URL(frame.url()).pathname))

  const { client, tell } = await frameClient(
    page,
    hosts.backOffice,
    '/admin/newOrder?tenantId=2',
    handOver,
    'iframe_qel',
  )
  await client.getByRole('heading', { name: 'Opret ny ordre' }).waitFor()
  expect(visited).not.toContain('/admin/login')
  expect(await client.locator('.top-menu-admin').isVisible()).toBe(false)

  // From the login page, a second message with the same token must be enough to get in again.
  await tell({ logout: true })
  await client.getByLabel('Adgangskode').waitFor()
  await tell(handOver)
  await client.getByRole('button', { name: 'Add shortcut' }).waitFor()
  expectNoPageErrors()
})

it.each([
  [100, 'phone'],
  [100, 'desktop'],
  [6, 'phone'],
] as const)(
  'hides logo and profile of tenant %i on a %s inside the loyalty application',
  async (tenantId, size) => {
    const page = await visit({ size, at })
    const { client } = await frameClient(page, hosts.loyalty, `/?tenantId=${tenantId}`, { tenantId })
    const bar = client.locator('.top-bar__row')
    await bar.waitFor()
    // The choice of country and language stays.
    const shown = bar.locator(':is(a, button):not([aria-expanded]):visible')
    // Elements with aria-expanded are left out of the locator, so this waits until no other link
    // or button is visible in the bar.
    await shown.first().waitFor({ state: 'detached' })
    await picture(page, `loyalty-${tenantId}-${size}`)
  },
)
