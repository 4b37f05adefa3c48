import { computed, ref, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import type {
  CatalogProductGroup,
  GroupSelection,
  ProductSelection,
  SelectedProduct,
} from '@/domains2/orders/types'
import * as questions from '@/domains2/orders/selection/questions'
import { separateUnits } from '@/domains2/orders/selection/newUnits'
import * as units from '@/domains2/orders/selection/units'
import type { Place } from '@/domains2/orders/selection/units'
import {
  BusinessModelStoreTypes,
  HIGHLIGHT_GROUPS_WITH_MISSING_SELECTION,
  REMOVE_FROM_CART_BULK,
  SAVE_PRODUCT,
  UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID,
  UPDATE_PRODUCT_SELECTIONS,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import type { CatalogTileItem } from '@/screens/catalog/menu/catalogSections'
import { getIncreaseDecreaseAmount, newUnits, type CategoryReference } from '@/screens/catalog/newUnit'
import { useOffer } from './offer'
import { quantityOf, reportProduct, withoutLast } from '@/screens/catalog/tileBasket'

/** What the details dialog should configure. */
export interface DetailsRequest {
  item: CatalogTileItem
  category: CategoryReference
  /** The initial units. The dialog changes copies of them. */
  productSelections: readonly ProductSelection[]
  /** Basket items that are replaced, if single dishes are changed to menus. */
  singleToMenuUpgradeSelections?: readonly ProductSelection[]
  /** The unit that the customer wants to change. */
  unitToChange?: string
  /** The page was only opened for this dialog. */
  isOwnPage?: boolean
}

/** Functions with which components report the customer's choices for a unit. */
export interface UnitChanges {
  changeGroupProductSelection: (
    group: CatalogProductGroup,
    choices: readonly SelectedProduct[],
    place?: Place,
  ) => void
  changeConfigSelection: (configurationId: string, options: number[], place?: Place) => void
  changeMainSelection: (configurationId: string, option: number) => void
}

export interface MissingGroup {
  unit: number
  groupId: string
}

const totalOf = (selections: readonly ProductSelection[]): number =>
  OrderHelperObject.getTotalPrice(selections, store().getters.productCatalog, {
    generation: ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId()),
  })

/** The state of the dialog: the units of a product, until they are added to the basket or discarded. */
export function useConfiguration(request: () => DetailsRequest) {
  const { getters, commit, dispatch } = store()
  const offer = useOffer()
  const { forceUpdateCart, showAnimationOnQuantityIncrease } = appconfig.tenantConfig

  const productSelections = ref<ProductSelection[]>([])
  /** Choices in the basket that the shop can't serve now. */
  const gone = ref<string[]>([])
  const product = computed(() => request().item.product)
  const quantity = computed(() => quantityOf(productSelections.value))
  let quantityAtOpening = 0

  const copies = () => copyObject(productSelections.value)
  // The store's getters check this copy for missing choices.
  const mirror = () => commit(UPDATE_PRODUCT_SELECTIONS, copies())

  function take({ item, productSelections: given }: DetailsRequest) {
    commit(SAVE_PRODUCT, item.product.id)
    commit(HIGHLIGHT_GROUPS_WITH_MISSING_SELECTION, [])
    productSelections.value = separateUnits(given, item.product)
    gone.value = []
    quantityAtOpening = getters.selections
      .filter(({ productId }) => productId === item.product.id)
      .reduce((sum, unit) => sum + (unit.quantity ?? 0), 0)
    settle()
  }
  function settle() {
    const isInBasket = ({ productSelectionId: id }: ProductSelection) =>
      getters.selections.some(({ productSelectionId }) => productSelectionId === id)
    for (const unit of productSelections.value) {
      const missing = questions.settleChoices(unit, product.value, offer.value)
      // Don't mention missing default choices of a new unit, because the customer hasn't chosen them.
      if (isInBasket(unit)) gone.value = [...new Set([...gone.value, ...missing])]
    }
    mirror()
  }
  watch(request, take, { immediate: true })

  async function updateCart() {
    const { singleToMenuUpgradeSelections: replaced } = request()
    for (const unit of productSelections.value) units.sortGroups(unit, product.value)
    const isMore = quantity.value > quantityAtOpening
    await dispatch(UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID, {
      productId: product.value.id,
      productSelections: copies(),
    })
    if (replaced?.length) await dispatch(REMOVE_FROM_CART_BULK, [...replaced])
    if (showAnimationOnQuantityIncrease && isMore) {
      await dispatch(BusinessModelStoreTypes.INDICATE_ADD_TO_BASKET, true)
    }
  }

  /** Hidden groups don't count, because customers can't choose in them. */
  const isShown = (groupId: string) => {
    const group = getters.groupsWithMandatoryProductSelection[groupId]
    return !group || (group.options?.isHidden !== true && offer.value(group).products.length > 0)
  }
  /** For each unit, the groups in which a choice is missing. */
  const missingGroups = (): string[][] => {
    const missing = appconfig.isBM100() ? getters.groupsWithMissingSelections : []
    if (!Array.isArray(missing)) return []
    return missing.map((groups: GroupSelection[]) =>
      groups.map(({ groupId, id }) => groupId || (id ?? '')).filter(isShown),
    )
  }
  const highlightMissing = () => commit(HIGHLIGHT_GROUPS_WITH_MISSING_SELECTION, missingGroups())

  function changed() {
    mirror()
    // Remove the outline of groups that are complete now.
    if (getters.highlightedGroupsWithMissingSelection.length > 0) highlightMissing()
    if (forceUpdateCart) void updateCart()
  }

  function addQuantity() {
    productSelections.value.push(...newUnits(product.value, request().category))
    settle()
    changed()
  }
  function removeQuantity() {
    productSelections.value = withoutLast(productSelections.value, getIncreaseDecreaseAmount(product.value))
    changed()
  }

  const changesOf = (index: number): UnitChanges => {
    const change = (write: (unit: ProductSelection) => void) => {
      const unit = productSelections.value[index]
      if (!unit) return
      write(unit)
      changed()
    }
    return {
      changeGroupProductSelection: (group, choices, place) =>
        change((unit) => units.changeChoices(unit, group, choices, place)),
      changeConfigSelection: (configurationId, options, place) =>
        change((unit) => units.changeAnswer(unit, configurationId, options, place)),
      changeMainSelection: (configurationId, option) =>
        change((unit) => {
          units.changeMainOption(unit, product.value, configurationId, option)
          questions.settleChoices(unit, product.value, offer.value)
        }),
    }
  }

  const isBreadChosen = computed(() =>
    questions.isBreadChosen(productSelections.value[0], product.value, offer.value),
  )

  /** Adds the units to the basket, or returns the first group with a missing choice. */
  async function confirm(): Promise<MissingGroup | undefined> {
    const missing = missingGroups()
    const unit = missing.findIndex((groups) => groups.length > 0)
    if (unit !== -1) return { unit, groupId: missing[unit]![0]! }

    const difference = quantity.value - quantityAtOpening
    if (difference !== 0) {
      reportProduct(
        difference > 0 ? 'add_to_cart' : 'remove_from_cart',
        { ...request() },
        Math.abs(difference),
      )
    }
    await updateCart()
    return undefined
  }

  return {
    productSelections,
    product,
    quantity,
    gone,
    offer,
    isBreadChosen,
    totalPrice: computed(() => (productSelections.value.length ? totalOf(copies()) : 0)),
    isInBasket: computed(
      () =>
        quantityAtOpening > 0 || getters.selections.some(({ productId }) => productId === product.value.id),
    ),
    addQuantity,
    removeQuantity,
    changesOf,
    confirm,
    highlightMissing,
    forget: () => commit(UPDATE_PRODUCT_SELECTIONS, []),
  }
}

/** How much more an option costs than the default one, including other choices that change with it. */
export function optionSurcharge(
  unit: ProductSelection,
  request: Pick<DetailsRequest, 'item'>,
  configurationId: string,
  option: number,
): number {
  const { product } = request.item
  const usual =
    product.configurations?.find(({ id }) => id === configurationId)?.options?.defaultSelected ?? 0
  const priceWith = (index: number) => {
    const copy = copyObject(unit)
    units.changeMainOption(copy, product, configurationId, index)
    return totalOf([copy])
  }
  return option === usual ? 0 : Math.round((priceWith(option) - priceWith(usual)) * 100) / 100
}
