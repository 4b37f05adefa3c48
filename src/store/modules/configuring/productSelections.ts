/*
 * Finds out which mandatory choices are still open for the product being configured. The state
 * holds just the root product's id and the selections; the catalogue turns the id into
 * `productInfo`, that product and the channel give the mandatory groups, and each selection is
 * then checked against them.
 */
import appconfig, { type Channel } from '@/config/appconfig'
import type {
  CatalogProductGroup,
  GroupSelection,
  NestedSelection,
  Product,
  ProductSelection,
} from '@/domains2/orders/types'
import { SAVE_PRODUCT, UPDATE_PRODUCT_SELECTIONS } from '@/store/mutation-types'
import type { Getters } from '@/store/types'

interface ProductSelectionsState {
  activeProductSelections: ProductSelection[]
  rootProductId: string | null
}

/**
 * `subProduct` is the first product of `mainGroup`. When it exists, the mandatory groups are taken
 * from it and not from `mainProduct`.
 */
export interface ConfiguredProductInfo {
  mainProduct: Product
  mainGroup?: CatalogProductGroup
  subProduct?: Product
}

type GroupsById = Record<string, CatalogProductGroup>

/**
 * `||` also passes over an empty `groupId`.
 */
const groupIdOf = (group: GroupSelection): string | undefined => group.groupId || group.id

/** A group with a "No thanks" choice is mandatory, except for groups of extra offers on small screens. */
function isMandatory(group: CatalogProductGroup, channel: Channel): boolean {
  // An inactive "No thanks" product doesn't count.
  if (!group.products.some((product) => product.isActive && product.options?.isNoThanks)) return false
  if (channel === 'kiosk' || channel === 'desktopBrowser') return true
  if (channel !== 'mobileBrowser' && channel !== 'mobileApp') return false
  // One extra offer is enough to make the whole group optional here.
  return !group.products.some(
    (product) => product.productGroupDetails?.[group.id]?.additionalDetails?.upsellProduct,
  )
}

/** The product that the customer is configuring, and its missing choices. */
export const productSelections = {
  state: (): ProductSelectionsState => ({ activeProductSelections: [], rootProductId: null }),
  getters: {
    activeProductSelections: (state: ProductSelectionsState): ProductSelection[] =>
      state.activeProductSelections,
    rootProductId: (state: ProductSelectionsState): string | null => state.rootProductId,
    // `null` while no product is set, the catalogue is absent, or it doesn't hold the id.
    productInfo: (state: ProductSelectionsState, getters: Getters): ConfiguredProductInfo | null => {
      const mainProduct = state.rootProductId
        ? getters.productCatalog?.productMap[state.rootProductId]
        : undefined
      if (!mainProduct) return null
      const mainGroup = mainProduct.groups?.find((group) => group.appearance === 'single')
      return { mainProduct, mainGroup, subProduct: mainGroup?.products[0] }
    },
    groupsWithMandatoryProductSelection: (_state: ProductSelectionsState, getters: Getters): GroupsById => {
      const info = getters.productInfo
      const product = info?.subProduct ?? info?.mainProduct
      const channel = appconfig.channelAlias()
      const mandatory = (product?.groups ?? []).filter((group) => isMandatory(group, channel))
      return Object.fromEntries(mandatory.map((group) => [group.id, group]))
    },
    /** For each configured selection, the mandatory groups without a choice. */
    groupsWithMissingSelections: (
      state: ProductSelectionsState,
      getters: Getters,
    ): GroupSelection[][] | Record<string, never> => {
      // The two empty answers differ: a list without selections, but an object when the product is
      // unknown. Check which one it is before using list methods.
      if (!state.activeProductSelections.length) return []
      const info = getters.productInfo
      if (!info) return {}
      const mandatory = getters.groupsWithMandatoryProductSelection

      // The result has one entry per selection, in the same order, and a complete selection gives
      // an empty list. If only the second of two lacks a choice, the result is `[[], [group]]`, so
      // the outer length says nothing about missing choices.
      return state.activeProductSelections.map((selection) => {
        let inspected: NestedSelection | undefined = selection
        if (info.subProduct) {
          const mainGroup = selection.groups.find((group) => groupIdOf(group) === info.mainGroup?.id)
          const chosen = mainGroup?.selectedProducts[0]
          // The choices sit inside the product chosen in the main group. If nothing is chosen, or
          // the entry isn't an object, there are no groups to look into and nothing is reported.
          inspected = typeof chosen === 'object' ? chosen : undefined
        }
        return (inspected?.groups ?? []).filter((group) => {
          const id = groupIdOf(group)
          // `Object.hasOwn` keeps an id such as `constructor` from matching an inherited property.
          return id !== undefined && Object.hasOwn(mandatory, id) && !group.selectedProducts?.length
        })
      })
    },
  },
  mutations: {
    [UPDATE_PRODUCT_SELECTIONS](state: ProductSelectionsState, selections: ProductSelection[]): void {
      state.activeProductSelections = selections
    },
    [SAVE_PRODUCT](state: ProductSelectionsState, productId: string | null): void {
      state.rootProductId = productId
    },
  },
}
