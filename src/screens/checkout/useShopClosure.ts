import { computed, shallowRef } from 'vue'
import type { Shop } from '@/services/contracts'
import { shopRepository } from '@/services/repositories'
import { store } from '@/store/storeInstance'

/** The shop as the server has it now: it may have closed since it was chosen. */
export function useShopClosure({ closedText, jwtToken }: { closedText: () => string; jwtToken?: string }) {
  const { getters } = store()
  const updatedShop = shallowRef<Shop>()
  /** Why nothing can be ordered here; empty while the shop is open. */
  const closure = computed(() => {
    const { closed, message } = updatedShop.value?.shopOptions?.temporarilyClosedOptions ?? {}
    return closed ? message || closedText() : ''
  })

  async function reloadShop() {
    const { id } = getters.chosenShop
    if (!id) return
    try {
      updatedShop.value = (await shopRepository.findOne(id, { authToken: jwtToken }))?.data
    } catch {
      // The request layer has reported it, and the server checks the order once more.
    }
  }
  return { updatedShop, closure, reloadShop }
}
