import { onBeforeUnmount } from 'vue'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useCloseOnBack } from '@/ui/closeOnBack'

/** Terms that stand in their page's place: the browser's back button leads to that page, and so does every way on. */
export function useTermsInPlace(): void {
  const { getters, commit } = store()
  if (!getters.termsAgreementShown) return
  useCloseOnBack(() => commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS))
  onBeforeUnmount(() => {
    if (getters.termsAgreementShown) commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS)
  })
}
