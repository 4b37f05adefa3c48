import appconfig, { channelEnum } from '@/config/appconfig'
import { nativeShell } from './native'

const webProtocols = ['http:', 'https:', 'mailto:', 'tel:']
const storeProtocols = ['itms-apps:', 'itms:', 'market:']

// Only a stand-in to resolve in-app paths against; the native app has no web address of its own.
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

/** The address when it may be opened or bound: web, mail, phone and in-app paths; otherwise the empty text. */
export const safeAddress = (address: unknown): string => clean(address, webProtocols)

/** As `safeAddress`, and the app stores' own schemes, which only the native app can open. */
export const safeStoreAddress = (address: unknown): string =>
  clean(address, [...webProtocols, ...storeProtocols])

/** A kiosk has neither a second window nor a way back from another site. */
const isKiosk = (): boolean => appconfig.channelAlias() === channelEnum.kiosk

/** As `safeAddress`, for what customers press: the empty text where this device doesn't open the address. */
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
 * Opens an address beside the page, in the native app in the device's browser; tells whether it was let through.
 * A kiosk opens the shop's own pages only, in place.
 */
export const openAddress = (address: unknown, target = '_blank'): boolean =>
  open(safeAddress(address), target)

/** As `openAddress`, for links to the app stores. */
export const openStoreAddress = (address: unknown): boolean => open(safeStoreAddress(address), '_blank')

/** Leaves the page for an address; tells whether it was let through. */
export const loadAddress = (address: unknown): boolean => {
  const allowed = safeAddress(address)
  if (allowed) window.location.assign(allowed)
  return Boolean(allowed)
}
