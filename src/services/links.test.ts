/*
 * Checks which addresses the link helpers let through and where they open them. Table rows pair an
 * input with the expected text, empty meaning refused; the kiosk test replaces the browser's two
 * ways of opening an address with spies, so that nothing really navigates.
 */
import { expect, it, vi } from 'vitest'
import { openAddress, openStoreAddress, safeAddress, safeStoreAddress } from './links'

// The URL parser drops tabs, so a slash, a tab and a slash lead to another site, not to a path.
// "menu" resolves inside the app but lacks a leading /, ? or #.
it.each([
  ['https://a.example/x', 'https://a.example/x'],
  [' http://a.example ', 'http://a.example/'],
  ['mailto:a@b.example', 'mailto:a@b.example'],
  ['tel:+4512345678', 'tel:+4512345678'],
  ['/category/1?x=1#top', '/category/1?x=1#top'],
  ['#top', '#top'],
  ['javascript:alert(1)', ''],
  ['JaVa\nScript:alert(1)', ''],
  ['data:text/html,x', ''],
  ['itms-apps://store', ''],
  ['//a.example/x', 'https://a.example/x'],
  ['/\t/a.example', 'https://a.example/'],
  ['menu', ''],
  ['', ''],
  [null, ''],
])('lets %s through as %s', (address, allowed) => {
  expect(safeAddress(address)).toBe(allowed)
})

it('knows the app stores where the native app asks for them', () => {
  expect(safeStoreAddress('market://details?id=x')).toBe('market://details?id=x')
  expect(safeStoreAddress('javascript:alert(1)')).toBe('')
})

it('never lets a kiosk leave the shop', () => {
  const inWindow = vi.spyOn(window, 'open').mockReturnValue(null)
  const inPlace = vi.spyOn(window.location, 'assign').mockReturnValue()
  vi.stubGlobal('CHANNEL_ALIAS', 'kiosk')
  expect(
    ['https://a.example', 'tel:+4512345678', '/terms-conditions'].map((link) => openAddress(link)),
  ).toEqual([false, false, true])
  expect(openStoreAddress('market://details?id=x')).toBe(false)
  // The refused links became empty texts, for which loadAddress doesn't call assign.
  expect(inPlace.mock.calls).toEqual([['/terms-conditions']])
  expect(inWindow).not.toHaveBeenCalled()

  vi.stubGlobal('CHANNEL_ALIAS', 'desktopBrowser')
  expect(openAddress('https://a.example')).toBe(true)
  expect(inWindow).toHaveBeenCalledOnce()
  vi.unstubAllGlobals()
})
