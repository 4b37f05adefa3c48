import type { RouteLocationNormalized, Router } from 'vue-router'
import { whenReachable } from '@/boot/reload'
import { sessionStore } from '@/config/browserStorage'
import { translator } from '@/i18n'
import { shownPath, staysAt } from '@/router/whereabouts'
import { onFault } from '@/services/faults'
import { patience } from '@/services/waits'
import { ADD_GLOBAL_ERROR, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { keepTypedText, restoreTypedText } from './typedText'

/** The browsers' messages for a script that could not be loaded. */
const lostCode = /dynamically imported module|module script failed|preload|JavaScript MIME type/i

/** Tells customers that there is a new version. The dialog has a button that reloads the page. */
export const newVersionText = 'common.newVersion'
const triedKey = 'reloadedForScreen'

const isLostCode = (error: unknown): boolean => lostCode.test(String((error as Error | null)?.message))

async function fetchPage(): Promise<string | undefined> {
  try {
    const answer = await fetch(window.location.href, {
      cache: 'no-store',
      signal: AbortSignal.timeout(patience.answer),
    })
    return answer.ok ? await answer.text() : undefined
  } catch {
    return undefined
  }
}

const noConnection = (): string =>
  ['da', 'no'].includes(translator.locale.value)
    ? 'Vi kan ikke få forbindelse. Tjek dit internet, og prøv igen.'
    : 'We cannot connect. Check your internet connection and try again.'

/** Called when a screen's code can't be loaded, because there is a new version or no network. */
async function recover(to: RouteLocationNormalized, router: Router): Promise<void> {
  const path = shownPath()
  const page = await fetchPage()
  if (!(await staysAt(path))) return
  if (page === undefined) {
    void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: noConnection(), skipLogging: true })
  } else if (sessionStore.read(triedKey) !== to.fullPath && sessionStore.write(triedKey, to.fullPath)) {
    // Reload only once for each page, so that a broken version doesn't reload endlessly.
    // A path that opens with "//" would lead to another site.
    window.location.assign(router.resolve(to.fullPath).href.replace(/^\/+/, '/'))
  } else {
    store().commit(SET_GLOBAL_INFO_DIALOG, newVersionText)
  }
}

/** The main script has another name in each version, so the server's start page is compared with this one. */
async function isNewVersionOut(): Promise<boolean> {
  const script = document.querySelector('script[type="module"][src]')?.getAttribute('src')
  const page = await fetchPage()
  return Boolean(script && page?.includes('<script') && !page.includes(script))
}

/** Loads the new version. The basket is stored and not lost. */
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
  // A dialog or other part of a page can't be loaded. Don't reload at once: customers may have typed something.
  onFault(async (error) => {
    if (!isLostCode(error) || followed.has(error) || !(await isNewVersionOut())) return
    store().commit(SET_GLOBAL_INFO_DIALOG, newVersionText)
  })
}
