import { onBeforeUnmount, onMounted } from 'vue'
import { routerInstance } from '@/router/routerInstance'

/** Closes a dialog; true: the page below it is left as well. */
type Close = () => boolean | void

/** The open dialogs, the topmost last. */
const open: Close[] = []
let stop: (() => void) | undefined

// The router numbers its entries. When it asks its guards, the browser's own buttons have moved on already.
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
 * The browser's back button closes the topmost dialog; the page below it stays. The kit's own way fails at entries
 * that were replaced, such as the first page of a visit.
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
