import { computed, ref } from 'vue'
import { getProductIdsFromProductSelections } from '@/domains2/orders/selection/contents'
import { useTexts } from '@/i18n'
import { REMOVE_FROM_CART_BULK } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { refusalOf } from './refusals'

interface RefusedProduct {
  productId?: string
  brokenRule?: { productId?: string }
}

const placeholder = /\{\{ ?productName ?\}\}/gi

/** Removes dishes from the basket that the shop has refused. The customer can go on without them. */
export function useRefusedProducts() {
  const { getters, commit } = store()
  const { t } = useTexts()
  const undefinedProductName = ref('')
  const isRefused = ref(false)
  const isMessageShown = ref(false)

  const message = computed(() => {
    const text = t('knownErrors.orderAssortmentRuleBrokenError')
    const name = undefinedProductName.value
    if (text.search(placeholder) >= 0) return text.replace(placeholder, () => name)
    return name ? `${name}: ${text}` : text
  })

  /** True when the failure was about a product. */
  function takeRefusedProduct(failure: unknown): boolean {
    const { errorCode, data } = refusalOf(failure) ?? {}
    const { productId, brokenRule } = (data ?? {}) as RefusedProduct
    const id =
      errorCode === 'ProductIsUndefinedError'
        ? productId
        : errorCode === 'OrderAssortmentRuleBrokenError'
          ? brokenRule?.productId
          : undefined
    if (!id) return false
    // A menu goes too when one of its parts is refused.
    const productSelections = getters.cartProducts.filter((selection) =>
      getProductIdsFromProductSelections([selection], true).includes(id),
    )
    undefinedProductName.value = getters.productCatalog?.productMap[id]?.name ?? ''
    isRefused.value = true
    isMessageShown.value = true
    commit(REMOVE_FROM_CART_BULK, { productSelections })
    return true
  }

  return { isRefused, isMessageShown, message, takeRefusedProduct }
}
