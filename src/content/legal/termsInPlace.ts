import { onBeforeUnmount } from 'vue'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useCloseOnBack } from '@/ui/closeOnBack'

/** For terms that are shown instead of a page, without an address. The browser's back button returns to that page. */
export function useTermsInPlace(): void {
  const { getters, commit } = store()
  if (!getters.termsAgreementShown) return
  useCloseOnBack(() => commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS))
  onBeforeUnmount(() => {
    if (getters.termsAgreementShown) commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS)
  })
}
