import type { RouteLocationNormalized, Router } from 'vue-router'
import { whenReachable } from '@/boot/reload'
import { sessionStore } from '@/config/browserStorage'
import { translator } from '@/i18n'
import { onFault } from '@/services/faults'
import { ADD_GLOBAL_ERROR, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { keepTypedText, restoreTypedText } from './typedText'

/** Each browser has its own words for it. */
const lostCode = /dynamically imported module|module script failed|preload|JavaScript MIME type/i

/** Told, with a button that loads the page anew, to whoever has the page of an earlier version open. */
export const newVersionText = 'common.newVersion'
const triedKey = 'reloadedForScreen'

const isLostCode = (error: unknown): boolean => lostCode.test(String((error as Error | null)?.message))

async function fetchPage(): Promise<string | undefined> {
  try {
    const answer = await fetch(window.location.href, { cache: 'no-store' })
    return answer.ok ? await answer.text() : undefined
  } catch {
    return undefined
  }
}

const noConnection = (): string =>
  ['da', 'no'].includes(translator.locale.value)
    ? 'Vi kan ikke få forbindelse. Tjek dit internet, og prøv igen.'
    : 'We cannot connect. Check your internet connection and try again.'

/** The code of a screen could not be fetched: the shop has a new version by now, or the network is gone. */
async function recover(to: RouteLocationNormalized, router: Router): Promise<void> {
  if ((await fetchPage()) === undefined) {
    void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: noConnection(), skipLogging: true })
  } else if (sessionStore.read(triedKey) !== to.fullPath && sessionStore.write(triedKey, to.fullPath)) {
    // The new version is asked once for each page, so that a broken one cannot reload for ever.
    // A path that opens with "//" would lead to another site.
    window.location.assign(router.resolve(to.fullPath).href.replace(/^\/+/, '/'))
  } else {
    store().commit(SET_GLOBAL_INFO_DIALOG, newVersionText)
  }
}

/** Each version's page asks for a main script of its own name. */
async function isNewVersionOut(): Promise<boolean> {
  const script = document.querySelector('script[type="module"][src]')?.getAttribute('src')
  const page = await fetchPage()
  return Boolean(script && page?.includes('<script') && !page.includes(script))
}

/** Loads the new version. The basket is stored in any case. */
export const loadNewVersion = (): Promise<void> =>
  whenReachable(() => {
    keepTypedText()
    window.location.reload()
  })

export function recoverLostCode(router: Router): void {
  restoreTypedText()
  const followed = new WeakSet<object>()
  router.onError((error, to) => {
    if (!isLostCode(error)) return
    followed.add(error)
    void recover(to, router)
  })
  router.afterEach((to, _from, failure) => {
    if (!failure && sessionStore.read(triedKey) === to.fullPath) sessionStore.remove(triedKey)
  })
  // A dialog, or what a button needs for its work: customers may have typed something, and go when they are ready.
  onFault(async (error) => {
    if (!isLostCode(error) || followed.has(error) || !(await isNewVersionOut())) return
    store().commit(SET_GLOBAL_INFO_DIALOG, newVersionText)
  })
}
