import { createApp, watchEffect, type App as VueApp, type ComponentPublicInstance, type Plugin } from 'vue'
import appconfig from '@/config/appconfig'
import { textsPlugin } from '@/i18n'
import { allTexts } from '@/i18n/loader'
import { afterPaint } from '@/services/afterPaint'
import { mask } from '@/services/mask'
import { setIsFrontend } from '@/services/monitoring'
import { nativeShell } from '@/services/native'
import { getStore } from '@/store'
import { dropExpiredGifts } from '@/store/modules/cart/belongings'
import type { AppStore } from '@/store/types'
import { preloadOrderDomain } from '@/store/orderDomain'
import { loadRoutes, router } from '@/router'
import { needsOrderDomain } from '@/router/guards'
import { brandUi } from '@/ui/brandUi'
import { loadAllIcons } from '@/ui/icons'
import App from './App.vue'
import { giveUpIfBlank } from './blankPage'
import { tellFailedPress } from './failedPress'
import { applyHandOverData, forgetHandOvers, listenForHandOvers } from './handOver'
import { recoverLostCode } from './lostCode'
import { clearOutdatedBasket, isAboutOutdatedBasket } from './outdatedBasket'
import { loadTemplateRoot } from './templateRoots'
import { reportFault, reportUnhandledFaults } from '@/services/faults'

/** The window's name inside the back office, which says who is signed in before anything starts. */
const backOfficeFrame = 'iframe_qel'

type ComponentError = Error & { errorCode?: string; componentName?: string; componentHook?: string }

const handleComponentError =
  (app: VueApp, store: AppStore) =>
  (value: unknown, component: ComponentPublicInstance | null, hook: string) => {
    const error = (typeof value === 'object' && value ? value : new Error(String(value))) as ComponentError
    giveUpIfBlank(app)
    if (isAboutOutdatedBasket(error)) {
      console.error(mask(error))
      clearOutdatedBasket(error, store)
      return
    }
    try {
      error.componentName = component?.$options.__name ?? component?.$options.name
      error.componentHook = hook
    } catch {
      console.warn('An error could not be told where it happened')
    }
    console.error(mask(error))
    void reportFault(error)
    tellFailedPress(error, hook, store)
  }

/** Fetches the code of the first screen while the server still works on the first answers. */
async function preloadFirstScreen(): Promise<void> {
  const loads: Promise<unknown>[] = [loadTemplateRoot()]
  await loadRoutes()
  const { hash, pathname, search } = window.location
  const address = nativeShell.isNative() ? hash.slice(1) || '/' : pathname + search
  const target = router.resolve(address)
  if (needsOrderDomain(target)) loads.push(preloadOrderDomain(), loadAllIcons())
  for (const { components } of target.matched) {
    const screen = components?.default as (() => Promise<never>) | undefined
    if (typeof screen === 'function') loads.push(screen())
  }
  await Promise.all(loads)
}

async function mount(store: AppStore): Promise<VueApp> {
  const app = createApp(App)
  app.config.errorHandler = handleComponentError(app, store)
  dropExpiredGifts(store)
  await loadRoutes()
  if (nativeShell.isNative()) {
    const { followUniversalLinks } = await import('./universalLinks')
    followUniversalLinks(router)
  } else {
    recoverLostCode(router)
  }
  if (window.FORCE_WHITE_SCREEN) {
    forgetHandOvers()
    throw new Error('Force white screen error initiated')
  }
  // Not awaited: it stores the staff's token at once, which the first page's guard needs, and then waits for the server.
  void applyHandOverData(store)
  app
    .use(brandUi)
    .use(textsPlugin)
    .use(store as unknown as Plugin)
    .use(router)
  // The still frame of the start page stays until there is a screen to take its place.
  await Promise.all([router.isReady(), loadTemplateRoot()])
  // The front page carries out the still frame's tap, but not on a later visit to it.
  watchEffect(() => {
    if (router.currentRoute.value.path !== '/') window.ORDER_TAPPED = false
  })
  app.mount('#app')
  void afterPaint().then(() => Promise.all([allTexts(), loadAllIcons()]))
  return app
}

let mounted: Promise<VueApp> | undefined

async function boot(): Promise<void> {
  await appconfig.cacheAppInfo()
  const store = await getStore()
  if (!mounted) return void (mounted = mount(store))
  await mounted
  await applyHandOverData(store)
}

/** Starts the application. If it is running already, only takes over a login that has been handed over since. */
export const bootApplication = (): void => void boot()

async function startInNativeShell(): Promise<void> {
  const { startAttribution, startSocialTracking } = await import('./nativeStart')
  nativeShell.onReady(bootApplication)
  nativeShell.onReady(startAttribution)
  nativeShell.onReady(startSocialTracking)
}

export function startApplication(): void {
  setIsFrontend(true)
  reportUnhandledFaults()
  if (nativeShell.isNative()) void startInNativeShell()
  else if (window.name !== backOfficeFrame) bootApplication()
  // A failure is reported where the code is imported again.
  preloadFirstScreen().catch(() => undefined)

  if (appconfig.isBM100()) document.querySelector('meta[name="apple-mobile-web-app-capable"]')?.remove()
  listenForHandOvers(bootApplication)
}
