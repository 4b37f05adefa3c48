import { createRouter, createWebHashHistory, createWebHistory, type RouterScrollBehavior } from 'vue-router'
import appconfig from '@/config/appconfig'
import { afterAnswer } from '@/services/afterPaint'
import { globalGuard } from './guards'
import { prefetchNextScreens } from './nextScreens'
import { routeNames } from './routeNames'
import { setRouterInstance } from './routerInstance'
import { watchNextPage } from './whereabouts'

const businessModelId = appconfig.getBusinessModelId()
const isRetail = businessModelId === appconfig.businessModelsEnum.bm2.id

const top = { left: 0, top: 0 }

/**
 * The chains' catalog is one long list, and its tabs scroll to the sections. The router must not scroll to the top, and
 * neither when it only cleans the address of a page.
 */
const keepInList: RouterScrollBehavior = (to, from) => {
  const isSameList = to.name === from.name && to.name === routeNames.productCatalog
  return isSameList || to.path === from.path ? false : top
}

/** Going back restores the scroll position. Links within a page are scrolled to by the page itself. */
const returnToPlace: RouterScrollBehavior = (to, from, saved) =>
  saved ?? (to.path === from.path ? false : top)

export const router = createRouter({
  // The native shell serves one file only.
  history: appconfig.mobile.isMobileApp() ? createWebHashHistory() : createWebHistory(),
  routes: [],
  scrollBehavior: isRetail ? returnToPlace : keepInList,
})

let hasRoutes = false

/** The routes are in the same file as the brand's template. */
export async function loadRoutes(): Promise<void> {
  const { routes } = await (isRetail ? import('./retailRoutes') : import('./mainRoutes'))
  if (hasRoutes) return
  hasRoutes = true
  for (const route of routes) router.addRoute(route)
}

watchNextPage(router)
router.beforeEach(globalGuard)
// Building the next screen blocks a slow phone for a moment, so the tapped button is drawn as pressed first. There is no such
// button when the customer uses the browser's back and forward, which change the address before the page.
router.beforeResolve(({ fullPath }) => {
  if (router.options.history.location !== fullPath) return afterAnswer()
})
// A native app has its screens on the phone already.
if (!appconfig.mobile.isMobileApp()) prefetchNextScreens(router)
setRouterInstance(router)

const monitoring = appconfig.apmRumConfig[businessModelId]
if (monitoring?.enabled) {
  // Load the monitoring agent after the first screen, or once the start has failed.
  const firstScreenOrFailure = new Promise((resolve) => {
    void router.isReady().then(resolve, resolve)
    for (const type of ['error', 'unhandledrejection']) window.addEventListener(type, resolve, { once: true })
  })
  void firstScreenOrFailure
    .then(() => import('./monitoring'))
    .then(({ startMonitoring }) => startMonitoring(monitoring, router))
}
