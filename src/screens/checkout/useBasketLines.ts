/*
 * Derives the basket's lines and discounts from the store as computed values, so they follow
 * changes to the order. Both build on the same translated receipt lines, which are mapped once for
 * the two of them.
 */
import { computed } from 'vue'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { basketLines, orderDiscounts } from '@/domains2/orders/receipt/restaurantBasket'
import type { ReceiptLineView } from '@/domains2/orders/types'
import { translator, useTexts } from '@/i18n'
import { store } from '@/store/storeInstance'

/** The lines of the restaurant chain's basket with translated texts. */
export function useBasketLines() {
  const { getters } = store()
  const { locale } = useTexts()

  const receiptLines = computed(() => {
    // Reading the locale in here makes the texts change with the language.
    const messages = { [locale.value]: translator.getMessages(locale.value) }
    return OrderHelperObject.mapToReceiptLines(getters.orderLines, {
      locale: locale.value,
      messages,
    }) as ReceiptLineView[]
  })
  const lines = computed(() => {
    const { productCatalog: catalog, orderLines, cartProducts: selections } = getters
    // The list stays empty until the product catalogue has been loaded.
    return catalog ? basketLines({ orderLines, receiptLines: receiptLines.value, selections, catalog }) : []
  })
  const discounts = computed(() =>
    orderDiscounts({ orderLines: getters.orderLines, receiptLines: receiptLines.value }),
  )
  return { receiptLines, lines, discounts }
}
