import appconfig, { channelEnum } from '@/config/appconfig'
import { nativeShell } from './native'

const webProtocols = ['http:', 'https:', 'mailto:', 'tel:']
const storeProtocols = ['itms-apps:', 'itms:', 'market:']

// A placeholder for resolving in-app paths, because the native app has no web address.
const here = 'https://in-app.invalid'

const clean = (address: unknown, protocols: readonly string[]): string => {
  if (typeof address !== 'string' || !address.trim()) return ''
  let url: URL
  try {
    url = new URL(address.trim(), here)
  } catch {
    return ''
  }
  if (url.origin === here) {
    // A bare word such as "menu" is a mistake, not a path.
    return /^[/?#]/.test(address.trim()) ? address.trim().replace(/[\t\r\n]/g, '') : ''
  }
  return protocols.includes(url.protocol) ? url.href : ''
}

/** Returns web, mail and phone addresses and in-app paths unchanged, and an empty text for everything else. */
export const safeAddress = (address: unknown): string => clean(address, webProtocols)

/** Like `safeAddress`, but also allows the app stores' schemes, which only the native app can open. */
export const safeStoreAddress = (address: unknown): string =>
  clean(address, [...webProtocols, ...storeProtocols])

/** Kiosks must not open other sites, because customers couldn't return. */
const isKiosk = (): boolean => appconfig.channelAlias() === channelEnum.kiosk

/** Like `safeAddress`, but also returns an empty text for addresses that this device doesn't open. */
export const linkAddress = (address: unknown): string => {
  const allowed = safeAddress(address)
  return isKiosk() && !/^[/?#]/.test(allowed) ? '' : allowed
}

const open = (allowed: string, target: string): boolean => {
  if (isKiosk()) return loadAddress(linkAddress(allowed))
  if (allowed && !nativeShell.browser.openInSystem(allowed))
    window.open(allowed, target, 'noopener,noreferrer')
  return Boolean(allowed)
}

/**
 * Opens an address in a new tab, or from the native app in the device's browser. Kiosks only open the shop's own pages, in
 * the same tab. Returns false if the address isn't allowed.
 */
export const openAddress = (address: unknown, target = '_blank'): boolean =>
  open(safeAddress(address), target)

/** As `openAddress`, for links to the app stores. */
export const openStoreAddress = (address: unknown): boolean => open(safeStoreAddress(address), '_blank')

/** Opens an address in the same tab. Returns false if it isn't allowed. */
export const loadAddress = (address: unknown): boolean => {
  const allowed = safeAddress(address)
  if (allowed) window.location.assign(allowed)
  return Boolean(allowed)
}
