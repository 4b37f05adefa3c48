import { onBeforeUnmount, onMounted } from 'vue'
import { routerInstance } from '@/router/routerInstance'

/** Closes a dialog. Returns true if the browser should also leave the page. */
type Close = () => boolean | void

/** The open dialogs, the topmost last. */
const open: Close[] = []
let stop: (() => void) | undefined

// The router numbers the entries of the history. When guards run after a press on the browser's back button, the
// browser has already changed the entry.
const entry = (): unknown => (window.history.state as { position?: number } | null)?.position

function watchBackButton(): (() => void) | undefined {
  const router = routerInstance()
  let current = entry()
  const removeGuard = router?.beforeEach(() => {
    if (entry() === current) return true
    return open.at(-1)?.() === true
  })
  const removeUpdate = router?.afterEach((_to, _from, failure) => {
    if (!failure) current = entry()
  })
  return () => {
    removeGuard?.()
    removeUpdate?.()
  }
}

/**
 * Lets the browser's back button close the topmost dialog instead of leaving the page. Vuetify can do this too, but fails
 * for history entries that were replaced, such as the first page of a visit.
 */
export function useCloseOnBack(close: Close): void {
  onMounted(() => {
    open.push(close)
    stop ??= watchBackButton()
  })
  onBeforeUnmount(() => {
    const index = open.indexOf(close)
    if (index !== -1) open.splice(index, 1)
    if (open.length > 0) return
    stop?.()
    stop = undefined
  })
}
