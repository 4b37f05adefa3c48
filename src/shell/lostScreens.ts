import type { RouteLocationNormalized, Router } from 'vue-router'
import { sessionStore } from '@/config/browserStorage'
import { translator } from '@/i18n'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const triedKey = 'reloadedForScreen'

const isLostCode = (error: unknown): boolean =>
  /dynamically imported module|module script failed|preload/i.test(String((error as Error | null)?.message))

const isReachable = (): Promise<boolean> =>
  fetch(window.location.href, { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )

const noConnection = (): string =>
  ['da', 'no'].includes(translator.locale.value)
    ? 'Vi kan ikke få forbindelse. Tjek dit internet, og prøv igen.'
    : 'We cannot connect. Check your internet connection and try again.'

/** The code of a screen could not be fetched: the shop has a new version by now, or the network is gone. */
async function recover(to: RouteLocationNormalized, router: Router): Promise<void> {
  if (!(await isReachable())) {
    void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: noConnection(), skipLogging: true })
  } else if (sessionStore.read(triedKey) !== to.fullPath && sessionStore.write(triedKey, to.fullPath)) {
    // The new version is asked once for each page, so that a broken one cannot reload for ever.
    // A path that opens with "//" would lead to another site.
    window.location.assign(router.resolve(to.fullPath).href.replace(/^\/+/, '/'))
  }
}

export function recoverLostScreens(router: Router): void {
  router.onError((error, to) => {
    if (isLostCode(error)) void recover(to, router)
  })
  router.afterEach((to, _from, failure) => {
    if (!failure && sessionStore.read(triedKey) === to.fullPath) sessionStore.remove(triedKey)
  })
}
