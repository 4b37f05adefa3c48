import { onScopeDispose, watchEffect } from 'vue'
import { useRoute } from 'vue-router'
import { describePage, forgetPage, type PageHead } from '@/services/appUtils/head'

/** Updates the page's title, canonical link and structured data. Does nothing while `read` returns undefined. */
export function usePageHead(read: () => PageHead | undefined): void {
  const route = useRoute()
  const owner = Symbol('page')
  watchEffect(() => {
    // Reading the path makes this run again when the address changes.
    const head = route.path ? read() : undefined
    if (head) describePage(head, owner)
  })
  onScopeDispose(() => forgetPage(owner))
}
