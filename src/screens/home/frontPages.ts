import type { Component } from 'vue'
import appconfig from '@/config/appconfig'
import { storeInstance } from '@/store/storeInstance'
import { lateComponent } from '@/ui/lateComponent'

/** A page that is loaded on demand, and appears at once if it was loaded before. */
function page(load: () => Promise<{ default: Component }>) {
  let fetched: Component | undefined
  const fetch = async () => (fetched ??= (await load()).default)
  const later = lateComponent(fetch)
  return { fetch, component: () => fetched ?? later }
}

export const landingPage = page(() =>
  appconfig.isBM100() ? import('./RestaurantWelcome.vue') : import('./BurgerWelcome.vue'),
)
export const loginLandingPage = page(() => import('./LoginLandingPage-gt2.vue'))

/** Loads the page that will probably be shown. */
export const fetchFrontPage = (): Promise<Component> =>
  (appconfig.isBM6() && !storeInstance()?.getters.userIdpToken ? loginLandingPage : landingPage).fetch()
