/*
 * Keeps the selected shop and answers what that shop offers. Selecting a shop is more than a
 * commit: the action first adapts the basket and the checkout, then stores the shop, and finally
 * ends a group order that belongs elsewhere. It compares with both globalSelectedShop and
 * chosenShop, because the checkout can choose a shop too.
 */
import { toSelectedShop, type SelectedShop } from '@/domains2/orders/shops/shop'
import type { Shop, ShopOptionKey } from '@/services/contracts'
import { apmFacade } from '@/services/monitoring'
import { copyObject } from '@/domains2/libraries/Utils'
import {
  REMOVE_FROM_CART,
  SET_GLOBAL_SELECTED_SHOP,
  SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN,
  SET_REDIRECT_URL,
  SET_SHOP_HOURS,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import { openForShopChange } from '@/store/orderDomain'
import type { ActionContext, Getters } from '@/store/types'

/**
 * Carries the id along with the hours, so that SET_SHOP_HOURS can tell whose hours they are.
 */
export type ShopHours = Pick<SelectedShop, 'id' | 'shopWorkingHours' | 'openingTime' | 'closingTime'>

interface ShopState {
  persistedData: {
    globalSelectedShop: SelectedShop | null
    globalSelectedShopRefreshToken: string | null
  }
  shopRedirectUrl: string | null
}

/**
 * No shop, no options and an unset option all give false.
 */
const hasOption = (shop: SelectedShop | null, option: ShopOptionKey): boolean =>
  Boolean(shop?.shopOptions?.[option])

const recommendationsOn = (getters: Getters): boolean => Boolean(getters.featureToggles.recommendationEngine)

/**
 * The short id is the fifth part between hyphens: 'a-b-c-d-aarhus' gives 'aarhus'. An empty or
 * shorter id gives an empty label, which is how a reset blanks both.
 */
function labelShop(id: string): void {
  apmFacade.addLabel('shopId', id)
  apmFacade.addLabel('shortShopId', id.split('-')[4] ?? '')
}

/** The shop that the customer orders from. */
export const shop = {
  state: (): ShopState => ({
    persistedData: { globalSelectedShop: null, globalSelectedShopRefreshToken: null },
    shopRedirectUrl: null,
  }),
  getters: {
    globalSelectedShop: (state: ShopState): SelectedShop | null => state.persistedData.globalSelectedShop,
    shopRedirectUrl: (state: ShopState): string | null => state.shopRedirectUrl,
    deliveryMethods: (state: ShopState): NonNullable<Shop['deliveryMethods']> =>
      state.persistedData.globalSelectedShop?.deliveryMethods ?? [],
    globalSelectedShopRefreshToken: (state: ShopState): string | null =>
      state.persistedData.globalSelectedShopRefreshToken,
    // Needs the shop's own option and the global toggle; either one can switch it off. The two
    // carousel getters follow the same rule with their own options.
    useRecommendations: (state: ShopState, getters: Getters): boolean =>
      hasOption(state.persistedData.globalSelectedShop, 'recommendationEngineEnabled') &&
      recommendationsOn(getters),
    useCarousel: (state: ShopState, getters: Getters): boolean =>
      hasOption(state.persistedData.globalSelectedShop, 'recommendationEngineEnabledCarousel') &&
      recommendationsOn(getters),
    useCarouselDesktop: (state: ShopState, getters: Getters): boolean =>
      hasOption(state.persistedData.globalSelectedShop, 'recommendationEngineEnabledCarouselDesktop') &&
      recommendationsOn(getters),
  },
  mutations: {
    [SET_GLOBAL_SELECTED_SHOP](state: ShopState, selected: Shop | SelectedShop | null): void {
      state.persistedData.globalSelectedShop = selected && toSelectedShop(copyObject(selected))
    },
    [UNSET_GLOBAL_SELECTED_SHOP](state: ShopState): void {
      state.persistedData.globalSelectedShop = null
    },
    /** The shop may have been chosen on another day, or have changed its hours since. */
    [SET_SHOP_HOURS](state: ShopState, { id, ...hours }: ShopHours): void {
      // Hours that arrive after the customer has moved to another shop are dropped. Otherwise the
      // other fields stay and a new object is assigned.
      const selected = state.persistedData.globalSelectedShop
      if (selected?.id === id) state.persistedData.globalSelectedShop = { ...selected, ...hours }
    },
    [SET_REDIRECT_URL](state: ShopState, url: string | null): void {
      state.shopRedirectUrl = url
    },
    [SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN](state: ShopState, token: string | null): void {
      state.persistedData.globalSelectedShopRefreshToken = token
    },
  },
  actions: {
    /** Selects a shop, and first removes dishes from the basket that it doesn't sell. */
    async setGlobalSelectedShop(
      { getters, commit, dispatch }: ActionContext<ShopState>,
      selected: Shop | SelectedShop,
    ): Promise<void> {
      // Awaited before the getters are read, so the comparisons below see the state after the
      // wait.
      await openForShopChange(getters)
      // Both must match. If Odense is selected globally but the checkout has chosen Aarhus,
      // selecting Odense again still has work to do.
      if (getters.globalSelectedShop?.id === selected.id && getters.chosenShop.id === selected.id) return

      // A product that is missing from the catalog, or has no rules, isn't put on this list and
      // stays in the basket.
      const notSoldThere = getters.cartProducts
        .map(({ productId }) => productId)
        .filter((id) => {
          // The product may no longer be in the catalog.
          const known = getters.productCatalog?.productMap[id]
          return known?.assortmentRules?.some((rule) => rule.shopId === selected.id)
        })
      // Also resets the checkout, whose pickup time belongs to the former shop. Not if the checkout itself chose the shop.
      if (notSoldThere.length || getters.chosenShop.id !== selected.id)
        await dispatch(REMOVE_FROM_CART, notSoldThere)

      // Has to follow the comparison with chosenShop above. This commit changes chosenShop as
      // well, so the ids would then match and the checkout wouldn't be reset.
      commit(SET_GLOBAL_SELECTED_SHOP, selected)
      const { groupOrderId, newOrder } = getters
      if (groupOrderId && newOrder.groupOrderShopId !== selected.id) {
        // A group order belongs to one restaurant.
        const { groupOrderService } = await import('@/store/groupOrder/groupOrderService')
        groupOrderService.cancelGroupOrder()
      }
      labelShop(selected.id)
    },
    // Leaves the basket and the checkout alone; it clears the selection and the monitoring labels.
    async resetGlobalSelectedShop({ commit }: ActionContext<ShopState>): Promise<void> {
      commit(SET_GLOBAL_SELECTED_SHOP, null)
      labelShop('')
    },
  },
}
