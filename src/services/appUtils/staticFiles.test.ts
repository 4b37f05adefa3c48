/*
 * Compares the static files on disk with the paths the app asks for. A table pairs picture names
 * with conditions on a tenant's configuration, and the first test turns it into paths for each
 * tenant and channel and looks them up under "public". The second searches the sources for
 * written-out names that the table lacks. The last compares how files begin with their extension.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { setIcons } from '@/boot/dress'
import { tenantMapData } from '@/boot/tenantMapData'
import type { TenantConfig } from '@/config/tenants'

/**
 * Only truthiness counts, so a condition may return an optional setting as it is; undefined means
 * not shown.
 */
type Shown = (tenant: TenantConfig, template: string) => unknown

const catering: Shown = ({ businessModelId }) => businessModelId === 'bm2'
const burgers: Shown = ({ businessModelId }) => businessModelId === 'bm6'
const restaurants: Shown = ({ businessModelId }) => businessModelId === 'bm100'
const chains: Shown = ({ businessModelId }) => businessModelId !== 'bm2'

/** File names in the folder "images" of a tenant's static files, and which tenants show them. */
const pictures: [Shown, ...names: string[]][] = [
  [catering, 'logo.svg'],
  [({ cateringFrame }) => cateringFrame?.hasColouredBars, 'logo-white.svg'],
  [({ cateringFrame }) => cateringFrame?.footerHours?.hasContacts, 'tolvikNewLogo.svg'],
  [({ outsideLinks }) => outsideLinks?.reviews, 'trustpilot-icon.svg'],
  [({ productDetails }) => productDetails?.showBackgroundImage, 'Surface1.png'],
  [chains, 'modalTopLogo.png', 'notifications-mobile.svg', 'failed_order_flames.png'],
  [chains, 'icons/zeffan_star_no_deal.png', 'icons/ZeffanStaronly@3x.png'],
  [restaurants, 'logo-corvane-hq.svg'],
  [({ tenantId }) => tenantId === 100, 'icons/checkmark-icon.png'],
  [(_tenant, template) => template === 'gtDemo', 'logo-dark-blue.svg'],
  [burgers, 'topLogoNeg.png', 'tenantLogo.png', 'flamesBackground.png', 'icons/flames_bg_background.png'],
  [burgers, 'test_burger.png', 'icons/gratis-burger-big.png', 'icons/star_empty.png'],
  [burgers, ...Array.from({ length: 12 }, (_, index) => `icons/star_${index + 1}.png`)],
]

const filesIn = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => ending.test(file))
    .map((file) => `${folder}/${file}`)

async function askedFor(tenantId: number, channel: string): Promise<string[]> {
  // Without an empty module cache, the imports below would return the modules loaded for the
  // previous tenant. The globals must be set before those imports run.
  vi.resetModules()
  Object.assign(window, { TENANT_ID: tenantId, CHANNEL_ALIAS: channel })
  const { default: appconfig } = await import('@/config/appconfig')
  const { getStaticPath } = await import('./images')
  document.head.replaceChildren()
  setIcons(tenantId)
  return [
    ...(document.head.innerHTML.match(/\/static\/[^"]+/g) ?? []),
    ...pictures
      .filter(([isShown]) => isShown(appconfig.tenantConfig, appconfig.globalTemplateName))
      .flatMap(([, ...names]) => names.map((name) => `${getStaticPath()}images/${name}`)),
  ]
}

test('every tenant finds its icons and pictures in the build', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  // The calls that fill this set run one after another, because they share the window, the module
  // cache and the document head.
  const asked = new Set<string>()
  for (const { tid } of Object.values(tenantMapData.tenantsData))
    for (const channel of ['mobileBrowser', 'desktopBrowser'])
      for (const path of await askedFor(tid, channel)) asked.add(path)

  // A known path proves that something was collected; an empty set would pass the next check.
  expect(asked).toContain('/static/tid3/favicon/manifest.json')
  expect([...asked].filter((path) => !existsSync(`public${path}`))).toEqual([])
})

test('the list above knows every name that a screen spells out', () => {
  // Finds "icons/a.png" after the static path, but not "icons/star_${n}.png", since "$" ends the
  // match. Such computed names must be added to the table by hand.
  const spelled = filesIn('src', /(?<!\.test)\.(vue|ts)$/).flatMap(
    (file) => readFileSync(file, 'utf8').match(/(?<=getStaticPath\(\)\}images\/)[\w@/-]+\.\w+/g) ?? [],
  )
  const listed = pictures.flatMap(([, ...names]) => names)
  expect(spelled).toContain('logo.svg')
  expect(spelled.filter((name) => !listed.includes(name))).toEqual([])
})

// Web servers send a file's type according to its extension, so both must match.
test.each([
  [/\.png$/, '\x89PNG'],
  [/\.svg$/, '<svg'],
])('files that end in %s are of that format', (ending, start) => {
  const files = filesIn('public/static', ending)
  // Latin-1 maps each byte to one character, so the PNG byte 0x89 survives, which UTF-8 decoding
  // would replace. An SVG must start with its tag, without an XML declaration or a blank before
  // it.
  expect(files.filter((file) => !readFileSync(file, 'latin1').startsWith(start))).toEqual([])
})
