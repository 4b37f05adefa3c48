/*
 * Checks the addresses built for pictures and static files, depending on tenant, channel and
 * native app. Tenant and channel are globals of the window, so `pageOf` sets them, loads the
 * modules afresh and gives them a small fake store. Each test then calls the helpers of the page
 * it has loaded.
 */
import { beforeEach, expect, test, vi } from 'vitest'

const cdn = 'https://cdn.test'

/** Loads the helpers for a tenant and channel. */
const pageOf = async (tenantId: number, channel = 'desktopBrowser') => {
  // Drops loaded modules, so that nothing they hold from an earlier tenant carries over.
  vi.resetModules()
  Object.assign(window, { TENANT_ID: tenantId, CHANNEL_ALIAS: channel })
  // Imported after the reset, so that it is the same module instance `images` gets. An import at
  // the top of the file would fill a store holder that the helpers don't see.
  const { setStoreInstance } = await import('@/store/storeInstance')
  setStoreInstance({ getters: { imageCDNRoot: cdn, rootTenantId: 1 } } as never)
  return import('./images')
}

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  // The native shell set by one test would otherwise make static paths relative in the next.
  delete window.Capacitor
})

test('pictures of a tenant', async () => {
  const { imageLoader, imageLoaderNew, getMiscImageUrl, getStaticPath, getAwsStaticPath } = await pageOf(2)
  const root = `${cdn}/dynamic/tid2/images`
  expect(imageLoader('8T5', 'b c.png', null, 'dynamic')).toBe(`${root}/8T5/b%20c.jpg`)
  // The dot belongs to the directory v1.2 and not to an extension, so .jpg is appended and nothing
  // is cut off.
  expect(imageLoader('8T5', 'v1.2/plain', null, 'dynamic')).toBe(`${root}/8T5/v1.2/plain.jpg`)
  // A missing height is sent as 0.
  expect(imageLoaderNew({ imageLink: 'x.png', type: 'dynamic', allowOriginalFormat: true, width: 320 })).toBe(
    `${root}/x.png?d=320x0`,
  )
  expect(getMiscImageUrl('x.svg')).toBe(`${cdn}/static/tid2/images/misc/x.svg`)
  expect(getStaticPath()).toBe('/static/tid2/')
  expect(getAwsStaticPath()).toBe(`${cdn}/static/tid2/`)
})

test('shared pictures of the restaurant chain, and the native app beside its start page', async () => {
  const { getIconsImageUrl, getStaticPath } = await pageOf(100)
  expect(getIconsImageUrl('images/icons/web-favorite.svg')).toBe(
    `${cdn}/static/bm100/images/icons/web-favorite.svg`,
  )
  // Set after loading: the helper asks for the platform at each call.
  window.Capacitor = { isNativePlatform: () => true, getPlatform: () => 'ios', Plugins: {} }
  expect(getStaticPath()).toMatch(/^static\//)
})

test('a missing picture is reported and filled', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { imageLoader } = await pageOf(2)
  // The filler is taken from the folder that was asked for.
  expect(imageLoader('8T5', '', { id: 7, name: 'Soup' })).toBe(`${cdn}/static/tid2/images/8T5/filler.jpg`)
  expect(warn.mock.calls[0]?.[0]).toContain('object: 7, name "Soup"')
  expect(error).toHaveBeenCalledTimes(1)
})

test('the folder of a catalog picture', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { getImageFolder } = await pageOf(2)
  const folderOf = (imgUrl: string) => getImageFolder({ bmId: 'bm2', imgUrl, bmFolderMap: { bm2: '8T5' } })
  // A known folder in the link gives an empty text. A plain name and the unknown folder foo both
  // fall back to the map, but foo is also reported as an error.
  expect(['8T5/x.png', 'x.png', 'foo/x.png'].map(folderOf)).toEqual(['', '8T5', '8T5'])
  expect(error.mock.calls).toEqual([[new Error('foo')]])
})

test('the main picture of a product', async () => {
  const web = await pageOf(2)
  // Keeps what follows the root: the folder and the file.
  const tail = ({ mainProductImage }: typeof web, link: string, fullHeightImage = false) =>
    mainProductImage({ imageLinks: [link], UIHint: { fullHeightImage } }).split('/images/')[1]
  expect(tail(web, 'x.png')).toBe('8T5/x.jpg')
  expect(tail(web, 'x.png', true)).toBe('8T7/x.jpg')
  // The folder in the link comes first.
  expect(tail(web, '1T1/x.png')).toBe('1T1/x.jpg')
  const kiosk = await pageOf(2, 'kiosk')
  expect(tail(kiosk, 'x.png')).toBe('KIOSK/x.jpg')
  // Even on a kiosk the folder in the link wins.
  expect(tail(kiosk, '8T5/x.png')).toBe('8T5/x.jpg')
})

test('all pictures of a product', async () => {
  const product = { imageLinks: ['8T5/a.png', 'kiosk/b.png'] }
  // The root belongs to tenant 1, the store's `rootTenantId`, although the page is loaded for
  // tenant 2.
  const root = `${cdn}/dynamic/tid1/images`
  // A kiosk that asks for its own pictures gets them first and in full size.
  expect((await pageOf(2, 'kiosk')).getBackImages(product, true)).toEqual([
    `${root}/KIOSK/b.png`,
    `${root}/8T5/a.png`,
  ])
  // Elsewhere the order is turned round, and `_thumb` goes in front of the extension.
  expect((await pageOf(2)).getBackImages(product, false, true)).toEqual([
    `"${root}/8T5/a_thumb.png"`,
    `"${root}/KIOSK/b_thumb.png"`,
  ])
})
