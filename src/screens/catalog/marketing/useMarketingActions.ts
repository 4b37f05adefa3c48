/*
 * Decides what a tap on a promotion does: follow a link, open a menu's choices or put a dish into
 * the basket. With a chosen shop, setup starts loading the order code and then the pickup rules,
 * and canBeOrdered has no answer until that code is there. addToBasket waits for the same code,
 * asks canBeOrdered again and only then touches the basket or the route. It returns 'added' only
 * when the basket has changed.
 */
import { useRouter } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { differentiateUpsellGroups } from '@/domains2/orders/catalog/upsellGroups'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { Product } from '@/domains2/orders/types'
import { mainGroupOf } from '@/domains2/orders/selection/units'
import { routeNames } from '@/router/routeNames'
import { canBePickedUp } from '@/services/appUtils'
import { reportFault } from '@/services/faults'
import { openAddress } from '@/services/links'
import { ADD_PRODUCT_SELECTION_TO_CART, FETCH_AND_CACHE_PICKUP_RULES } from '@/store/mutation-types'
import { loadOrderDomain, orderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'
import { useOneMore, type PricedBasket } from '@/screens/catalog/useBasketLine'
import { useLeft } from '@/ui/useLeft'

/** Carries out a tap on a promotion. */
export function useMarketingActions(basket: PricedBasket) {
  const { getters, dispatch } = store()
  const router = useRouter()
  const isLeft = useLeft()

  const addOneMore = useOneMore(() => basket)

  /** A link of the shop's own stays in the app, any other opens beside it. A kiosk never leaves the shop. */
  function goTo(url: string) {
    if (appconfig.channelAlias() === channelEnum.kiosk || !url) return undefined
    const base = appconfig.mobile.isMobileApp() ? appconfig.getBaseUrl() : window.location.origin
    // The slash after the base matters: without it, a different host whose name merely begins with
    // the same characters would count as the shop's own. An empty base makes no address its own.
    const isOwn = base !== '' && (url === base || url.startsWith(`${base}/`))
    const path = isOwn ? url.slice(base.length) || '/' : url
    // Outside are schemes other than http(s), such as mailto:, full or protocol-relative addresses
    // that kept their host, and paths starting with /api, which the router doesn't handle.
    // openAddress gets the whole url, because path may have lost its origin.
    const isOutside = /^(?!https?:)[a-z][a-z\d+.-]*:|^(https?:)?\/\/|^\/api/i.test(path)
    return isOutside ? openAddress(url) : router.push(path)
  }

  const catalogPagesOf = (productId: string) =>
    getters.productCatalog?.getAllCategoriesOfProduct(productId) ?? []

  // The front page opens without the catalog's code and the pickup rules, which decide what the shop sells.
  if (getters.globalSelectedShop)
    loadOrderDomain()
      .then(() => dispatch(FETCH_AND_CACHE_PICKUP_RULES, {}))
      .catch(reportFault)

  /** Whether the chosen shop sells the dish here and now; undefined until that can be told. */
  function canBeOrdered(productId: string): boolean | undefined {
    if (!orderDomain()) return undefined
    const { productCatalog, globalSelectedShop, cachedPickupRules } = getters
    if (!productCatalog || !globalSelectedShop) return false
    const { id } = globalSelectedShop
    const channel = appconfig.channelAlias()
    try {
      // A page without a list of shops doesn't count as sold here, whereas a page without channels
      // is open to every channel. An error while looking up the dish ends in false as well.
      const pages = catalogPagesOf(productId)
      return (
        pages.some(({ isSpecificForShops: shops }) => Array.isArray(shops) && shops.includes(id)) &&
        pages.some(({ channels }) => !channels || channels.includes(channel)) &&
        canBePickedUp(productCatalog.getProduct(productId), productCatalog, cachedPickupRules, id)
      )
    } catch {
      return false
    }
  }

  function splitAddOns(menu: Product) {
    const { featureToggles, globalSelectedShop: shop, cachedPickupRules } = getters
    const catalog = getters.productCatalog!
    // Changes the groups of the catalog's own product and returns nothing, so it has to run before
    // the page with the menu's choices is opened.
    differentiateUpsellGroups(menu, {
      catalog,
      canBePickedUp: (addOn) => canBePickedUp(addOn, catalog, cachedPickupRules, shop?.id ?? null),
      hasNewAddonsDesign: Boolean(
        featureToggles.newAddonsDesignAndFlow && shop?.shopOptions?.newAddonsDesign,
      ),
    })
  }

  async function addToBasket(productId: string): Promise<'added' | undefined> {
    await loadOrderDomain()
    // Asked after the wait, since the customer may have gone elsewhere and the shop may have
    // changed meanwhile. An undefined answer stops here just like false.
    if (isLeft() || !canBeOrdered(productId)) return undefined
    const product = getters.productCatalog!.getProduct(productId)
    // A product with something in its main group needs choices first, so it is opened for
    // configuration and nothing is reported as added.
    if (mainGroupOf(product)?.products[0]) {
      splitAddOns(product)
      // canBeOrdered has just found a page that names the shop, so the list isn't empty here.
      const categoryId = catalogPagesOf(productId)[0]?.extId
      await router.push({
        name: routeNames.productCatalog,
        params: { categoryId: String(categoryId) },
        state: { configureProductId: productId },
        // The card may stand on that very page.
        force: true,
      })
      return undefined
    }

    // A new selection is only created when addOneMore hasn't dealt with the product.
    if (await addOneMore(product)) return 'added'

    const selection = ProductSelection.createFromProduct(product, {
      expiration: {
        tenantSettings: getters.tenantSettings?.productSelectionExpiration,
        tenantConfig: appconfig.tenantConfig.productSelectionExpiration,
      },
    })
    // A missing or zero quantity becomes 1, so that a tap adds at least one dish.
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, { ...selection, quantity: selection.quantity || 1 })
    return 'added'
  }

  return { goTo, canBeOrdered, addToBasket }
}
