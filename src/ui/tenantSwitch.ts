import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { tenantDataProvider } from '@/config/tenants'
import { loadAddress, safeAddress } from '@/services/links'
import { nativeShell } from '@/services/native'
import { CLEAR_LOCALIZATION_CACHE, SET_GLOBAL_INFO_DIALOG, SIGN_OUT } from '@/store/mutation-types'
import { stopPersistence } from '@/store/persistence'
import type { CountryInfo } from '@/store/tenants/restaurants'
import type { AppStore } from '@/store/types'

const orderFirstText = 'shopComponents.gt2.pendingOrder.closeBeforeCountrySwitch'
const permissionKey = 'notifications-permissionEnabled'
const dialogDatesKey = 'notifications-permissionDialogDates'

const signOut = async (store: AppStore) => {
  if (store.getters.applicationUserLoggedIn) await store.dispatch(SIGN_OUT)
}

/** The address of the country's site for the current environment and language. */
function addressOfCountry(target: CountryInfo, store: AppStore): string {
  const prefix = appconfig.envPrefix()
  // On a developer's machine, all countries share one host.
  const isLocal = prefix === 'a'
  const address = isLocal ? window.location.origin : safeAddress(target.url)
  if (!/^https?:/.test(address)) return ''
  const url = new URL(address)
  if (isLocal) url.searchParams.set('tenantId', String(target.tenantId))
  else if (appconfig.isNonProdZone()) url.hostname = `${prefix}-${url.hostname}`

  const { allTenantLanguages, lastLocale } = store.getters
  const isSpokenThere = allTenantLanguages.some(
    ({ tenantId, languageCode }) => tenantId === target.tenantId && languageCode === lastLocale,
  )
  if (isSpokenThere) url.searchParams.set('languageCode', lastLocale)
  return url.href
}

/** Restarts the app as the other country's, with an empty storage like after an installation. */
async function restartApp(tenantId: number, language: string): Promise<void> {
  const permission = localStore.read(permissionKey)
  const dialogDates = localStore.read(dialogDatesKey) ?? ''
  await nativeShell.splashScreen.show()
  if (nativeShell.platform() === 'android') {
    await nativeShell.statusBar.setOverlay(false)
    await nativeShell.statusBar.setBackgroundColor('#000000')
    await nativeShell.statusBar.setDarkStyle()
  }
  stopPersistence()
  localStore.clear()
  if (permission) localStore.write(permissionKey, permission)
  localStore.write('tenant', String(tenantId))
  localStore.write(dialogDatesKey, dialogDates)
  localStore.write('languageCode', language)
  localStore.write('hasAppDownloaded', '1')
  // Remove the query first: it may name the former tenant or ask for the country again.
  window.history.replaceState(null, '', window.location.pathname)
  window.location.reload()
}

/** Changes the app to another country. Shop and basket are lost, because they can't be used there. */
export async function switchInApp(tenantId: number, store: AppStore): Promise<void> {
  const current = appconfig.tenantConfig.tenantGroupSystemName
  const next = tenantDataProvider(tenantId).getTenantData().tenantGroupSystemName
  if (current !== next) {
    throw new Error(`Current (${current}) and next (${next}) tenant tenantGroupSystemName must be the same`)
  }
  if (localStore.read('tenant') === String(tenantId)) return
  if (store.getters.hasPendingOrder) return store.commit(SET_GLOBAL_INFO_DIALOG, orderFirstText)
  const language = store.getters.lastLocale
  await signOut(store)
  await restartApp(tenantId, language)
}

/** Changes to another country. Does nothing, and doesn't sign the customer out, if the country isn't known. */
export async function switchCountry(iso: string, store: AppStore): Promise<void> {
  const target = store.getters.countriesInfo?.find((country) => country.iso === iso)
  if (!target) return
  if (nativeShell.isNative()) return switchInApp(target.tenantId, store)
  if (target.tenantId === appconfig.tenantId) return
  const address = addressOfCountry(target, store)
  if (!address) return
  await signOut(store)
  store.commit(CLEAR_LOCALIZATION_CACHE)
  loadAddress(address)
}
