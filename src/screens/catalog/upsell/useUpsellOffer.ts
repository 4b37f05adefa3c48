/*
 * Decides which products are offered beside the basket and carries out the customer's choices.
 * Candidates come from the recommendation engine or from the upsell rules, and both pass the same
 * filter before they are shown with a price. Loading starts as soon as the function is called.
 * After that, `pick`, `addSelected` and `leave` work on the shared list and the selected ids, and
 * lead to `close` when there is nothing more to ask. The recommendations and picks are kept in the
 * store, so that leaving can report them to the engine.
 */
import { ref, shallowRef } from 'vue'
import appconfig from '@/config/appconfig'
import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { copyObject } from '@/domains2/libraries/Utils'
import { collectProductIds } from '@/domains2/orders/selection/contents'
import type { Product } from '@/domains2/orders/types'
import { offerBesideBasket, pickAtRandom, type UpsellCandidates } from '@/domains2/orders/catalog/upsell'
import { canBePickedUp, pushGTMeCommerceData } from '@/services/appUtils'
import type { RecommendationEntry } from '@/services/contracts'
import { recommendationEngineService } from '@/services/repositories/recommendationEngineService'
import {
  ADD_TO_CART_SINGLE_ITEM,
  CHECKOUT_RESET_WITH_LAST_UPDATE_TIME,
  SET_EXPERIMENT_ID,
  SET_PICKED_RECOMMENDED_PRODUCTS,
  SET_RECOMMENDED_PRODUCTS,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { priceNow } from '@/domains2/orders/pricing/tilePrices'
import { priceOf } from '@/screens/catalog/prices'
import { useLeft } from '@/ui/useLeft'
import { newUnit } from '../newUnit'

/**
 * Applies to the engine's offers if the tenant has set no maximum, or 0.
 */
const usualMaximum = 6
const takenShownMs = 500

/**
 * The price is worked out once when the list is shown, and the same number is reported when the
 * product is added.
 */
interface UpsellItem {
  product: Product
  price: number
}

/** The products that are offered with the basket, and the functions for choosing them. */
export function useUpsellOffer({ close, onAdd }: { close: () => void; onAdd: () => void }) {
  const { getters, commit, dispatch } = store()
  const isBM100 = appconfig.isBM100()
  const channel = appconfig.channelAlias()
  const shop = getters.globalSelectedShop
  const staysOpen = Boolean(getters.featureToggles.verticalKioskBasket)

  // Shallow, so a change is noticed only when the list is replaced. Changing an item in place
  // would not update the screen.
  const products = shallowRef<UpsellItem[]>([])
  const selectedIds = ref<string[]>([])
  const isLoading = ref(true)
  const hasAdded = ref(false)

  // An answer that arrives after the customer has left must not close anything, nor lead anywhere.
  const isLeft = useLeft()

  async function askEngine(): Promise<RecommendationEntry[]> {
    // The catalog must be loaded before the offer opens.
    const catalog = getters.productCatalog!
    const reply = await recommendationEngineService.getRecommendations(
      {
        deliveryMethod: getDeliveryChoiceKey(getters.tenantSpecificData.deliveryChoice),
        products: collectProductIds(getters.orderLines).map((itemNumber) => ({
          itemNumber,
          name: catalog.productMap[itemNumber]?.name,
        })),
        shopName: shop?.shopNameAlias,
        channel,
        experimentType: 'CrossSell',
      },
      appconfig.tenantId,
    )
    // Copes with an empty reply and with missing lists, which both end as no entries.
    const { experimentId, recommendations = [], buffer = [] } = reply ?? {}
    // The loose comparison covers null and undefined, while an id of 0 is kept as `'0'`.
    commit(SET_EXPERIMENT_ID, experimentId == null ? null : String(experimentId))
    return [...recommendations, ...buffer]
  }

  // The common filter for both sources. Candidates are first matched with basket, shop, channel
  // and delivery choice, then products that cannot be picked up are dropped.
  function offer(candidates: UpsellCandidates) {
    const catalog = getters.productCatalog!
    return offerBesideBasket(candidates, {
      catalog,
      productIds: getters.cartProducts.map(({ productId }) => productId),
      shopId: shop?.id,
      channel,
      deliveryChoice: getters.tenantSpecificData.deliveryChoice,
    }).filter((product) => canBePickedUp(product, catalog, getters.cachedPickupRules, shop?.id ?? null))
  }

  function offerByRules(): Product[] {
    const items = offer(getters.upsellRulesProducts)
    const maximum = getters.upsellRulesMaximumNumber
    // A maximum of 0 or none means no limit. With a maximum of 4, seven products are cut to four
    // at random, and three are shown as they are.
    return maximum && items.length > maximum ? pickAtRandom(items, maximum) : items
  }

  function offerOfEngine(entries: RecommendationEntry[]): Product[] {
    // Gives the engine's ids the shape of the rule candidates, with an empty list for each, so
    // that `offer` can treat both alike.
    const candidates = entries.map(({ itemNumber }) => [itemNumber, []])
    const items = offer(Object.fromEntries(candidates) as UpsellCandidates)
    // The cut comes after the filter, so a product that cannot be served takes no place. Of nine
    // that pass, six are shown if the tenant has no maximum.
    const shown = items.slice(0, getters.tenantSettings?.maxRecommendedProducts || usualMaximum)
    // Stores the entries that are really shown and not the full answer, so the feedback speaks of
    // what the customer could see.
    commit(
      SET_RECOMMENDED_PRODUCTS,
      shown.flatMap(({ id }) => entries.find(({ itemNumber }) => itemNumber === id) ?? []),
    )
    return shown
  }

  const show = (offered: Product[]) => {
    const catalog = getters.productCatalog!
    products.value = offered.map((product) => ({
      product,
      price: priceNow(product, priceOf(product, catalog)),
    }))
  }

  async function load() {
    if (getters.useRecommendations) {
      // Whatever is wrong with the engine, the customer came here to pay. The request layer has reported it.
      const entries = await askEngine().catch(() => [])
      // This check has to come before the line that closes, because the customer may have moved on
      // during the request.
      if (isLeft()) return
      // `isLoading` stays true here, as the dialog is on its way out.
      if (entries.length === 0) return close()
      show(offerOfEngine(entries))
    } else {
      show(offerByRules())
    }
    isLoading.value = false
  }
  // With the rules there is no waiting inside `load`, so the list is filled before this call
  // returns. That is why it stands below the definition of `show`.
  void load()

  async function addToBasket(ids: readonly string[]) {
    onAdd()
    // Ids that are no longer in the list are skipped.
    const added = ids.flatMap((id) => products.value.find(({ product }) => product.id === id) ?? [])
    for (const { product, price } of added) {
      const reported = [{ product, productPrice: { discountPrice: price } }]
      pushGTMeCommerceData({ eventName: 'add_to_cart', products: reported, value: price, category: null })
      const { productId, groups, configurations, productSelectionId } = newUnit(product)
      const entry = {
        productId,
        quantity: 1,
        groups,
        configurations,
        forceNewInCart: true,
        productSelectionId,
      }
      // One at a time, so the products reach the basket in the order of the ids.
      await dispatch(ADD_TO_CART_SINGLE_ITEM, copyObject(entry))
    }
    // Without an added product the checkout stays as it is. This is the path of the add button
    // when nothing is selected.
    if (added.length === 0) return
    await dispatch(CHECKOUT_RESET_WITH_LAST_UPDATE_TIME)
    hasAdded.value = true
  }

  function reportPick(id: string) {
    // Looks among the shown recommendations, so a product that did not come from the engine is not
    // counted as a pick.
    const entry = getters.recommendedProducts.find(({ itemNumber }) => itemNumber === id)
    if (!getters.useRecommendations || !entry) return
    commit(SET_PICKED_RECOMMENDED_PRODUCTS, [...getters.pickedRecommendedProducts, entry])
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  /** Removes chosen products from the list. Waits until the customer has stopped tapping, because the others move. */
  function removeTaken() {
    // Each new pick starts the pause again, so the list moves once, half a second after the last
    // one.
    clearTimeout(timer)
    timer = setTimeout(() => {
      products.value = products.value.filter(({ product }) => !selectedIds.value.includes(product.id))
      // Cleared together with the removal. Before that, the ids keep a second tap on the same
      // product from adding it again.
      selectedIds.value = []
    }, takenShownMs)
  }

  /** For the restaurant chain, a tap adds the product at once. For other brands it only selects it for the button. */
  async function pick(id: string) {
    const isSelected = selectedIds.value.includes(id)
    if (isSelected && (isBM100 || staysOpen)) return
    if (isSelected) {
      selectedIds.value = selectedIds.value.filter((selected) => selected !== id)
      return
    }
    // Marked before anything is awaited, so a quick second tap already finds the product selected
    // and stops above.
    selectedIds.value = [...selectedIds.value, id]
    if (!isBM100) return

    reportPick(id)
    await addToBasket([id])
    // Closes once the list holds nothing but picked products. With two on offer, the first pick
    // leaves one open and the second closes.
    if (products.value.every(({ product }) => selectedIds.value.includes(product.id))) close()
    else if (!staysOpen) removeTaken()
  }

  async function addSelected() {
    await addToBasket(selectedIds.value)
    close()
  }

  function leave() {
    // Read before the commits below, which empty the same values in the store.
    const { recommendedProducts: recommendations, pickedRecommendedProducts: picks, experimentId } = getters
    if (getters.useRecommendations && recommendations.length > 0 && experimentId) {
      const feedback = { recommendations, picks, channel, shopName: shop?.shopNameAlias, experimentId }
      // Not awaited, so the customer does not wait for the engine on the way to paying.
      void recommendationEngineService.sendFeedback(feedback, appconfig.tenantId)
      commit(SET_RECOMMENDED_PRODUCTS)
      commit(SET_PICKED_RECOMMENDED_PRODUCTS)
      commit(SET_EXPERIMENT_ID)
    }
    close()
  }

  return { products, selectedIds, isLoading, hasAdded, pick, addSelected, leave }
}
