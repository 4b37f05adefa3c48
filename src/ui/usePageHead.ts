import { onScopeDispose, watchEffect } from 'vue'
import { useRoute } from 'vue-router'
import { describePage, forgetPage, type PageHead } from '@/services/appUtils/head'

/** Keeps title, canonical link and structured data true while a page is shown. Without a head nothing changes yet. */
export function usePageHead(read: () => PageHead | undefined): void {
  const route = useRoute()
  const owner = Symbol('page')
  watchEffect(() => {
    // The same page at another address says it anew.
    const head = route.path ? read() : undefined
    if (head) describePage(head, owner)
  })
  onScopeDispose(() => forgetPage(owner))
}
