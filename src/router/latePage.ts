import { readonly, ref } from 'vue'
import { isNavigationFailure, NavigationFailureType, type Router } from 'vue-router'

/** So long the tapped button's own answer is enough. */
const patienceMs = 600

const isLate = ref(false)
/** The next page takes its time, as on a weak line: a tap on the way there must not look as if it had missed. */
export const isNextPageLate = readonly(isLate)

/** Guards run in turn: this one has to be the first. */
export function watchForLatePages(router: Router): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = () => {
    clearTimeout(timer)
    isLate.value = false
  }
  router.beforeEach(() => {
    clearTimeout(timer)
    timer = setTimeout(() => (isLate.value = true), patienceMs)
  })
  router.afterEach((_to, _from, failure) => {
    // Another page is on its way instead.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) end()
  })
  router.onError(end)
}
