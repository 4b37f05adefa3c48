/*
 * Describes one line of the basket and carries out its changes. The selection comes in as a
 * function and is read afresh each time, so the store stays the one source; only the error and the
 * pending question are kept here. A removal takes two steps: askToRemove notes what is to go, and
 * remove carries it out. Changes are reported to the statistics first and then dispatched.
 */
import { computed, ref } from 'vue'
import { useRouter } from 'vue-router'
import { ProductSelection as ProductSelections } from '@/domains2/orders/ProductSelection'
import { orderedDishes, type DishChoice } from '@/domains2/orders/receipt/cateringReceipt'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import { extractQuantityFromProductSelection } from '@/domains2/orders/selection/quantity'
import { productIdOf } from '@/domains2/orders/selection/units'
import type { ProductSelection, ReceiptLineG1 } from '@/domains2/orders/types'
import { useTexts } from '@/i18n'
import { translateUnit } from '@/services/appUtils'
import {
  ADD_PRODUCT_SELECTION_TO_CART,
  REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID,
  UPDATE_CART_QUANTITY_BY_ID,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { reportDish, reportRemoval } from './orderReports'

/** One dish of the basket: what it is, and how it is changed. */
export function useDishLine(selection: () => ProductSelection) {
  const { getters, dispatch } = store()
  const { t } = useTexts()
  const router = useRouter()

  const product = computed(() => getters.productCatalog?.productMap[selection().productId])
  // Prices the single selection by way of order lines and receipt lines, so the first dish is the
  // only one of interest. Undefined while there is no catalog, or if the product isn't in it.
  const dish = computed(() => {
    const { productCatalog, cartOrderTags } = getters
    if (!productCatalog || !product.value) return undefined
    const toOrderLines = ProductSelections.mapToOrderLinesGen(1)
    const lines = toOrderLines(productCatalog, [selection()], false, {}, cartOrderTags)
    return orderedDishes(mapToReceiptLines(lines) as ReceiptLineG1[])[0]
  })

  const quantity = computed(() => extractQuantityFromProductSelection(selection()))
  /** Where the choices have the quantities, these are changed on the dish's page. */
  const hasOwnQuantity = computed(() => selection().quantity !== undefined && !dish.value?.isSection)
  const productionList = computed((): string[] => {
    const { options, additionalInformation } = product.value ?? {}
    // Whatever isn't a list made up of strings is shown as an empty one.
    const list = options?.displayProductionList && additionalInformation?.productionList
    return Array.isArray(list) && list.every((entry) => typeof entry === 'string') ? list : []
  })

  const error = ref('')
  const isAskingToRemove = ref(false)
  /** Only this part of the dish is to go. */
  const choiceToRemove = ref<DishChoice>()
  // While an order is being edited, the product's own minimum doesn't apply.
  const least = () => (getters.orderEditMode ? 1 : (product.value?.minQuantity ?? 1))

  function setQuantity(quantity: number) {
    error.value = ''
    const { productSelectionId, quantity: before = 0 } = selection()
    // Half-typed input such as NaN, 2.5 or -1 changes nothing.
    if (!productSelectionId || !Number.isInteger(quantity) || quantity < 0) return
    if (quantity < least()) {
      // With a minimum of 4, entering 3 asks whether the dish should go and names the minimum,
      // while 0 only asks. This call has to come before the error is set, because it clears it.
      askToRemove()
      if (quantity === 0) return
      const [minAmount, unit] = [least(), product.value?.unit ?? '']
      const measureUnit = translateUnit(unit, minAmount)
      error.value = t('globalSharedComponents.shop.orderPresentation.minUnitError', {
        minAmount,
        measureUnit,
      })
      return
    }
    // Reported before the dispatch, because reportDish takes its share from the dish at its old
    // quantity and total.
    if (dish.value) reportDish(dish.value, quantity - before)
    void dispatch(UPDATE_CART_QUANTITY_BY_ID, { productSelectionId, quantity })
  }

  function askToRemove(choice?: DishChoice) {
    error.value = ''
    // Without a choice the whole dish is meant, which also overwrites a choice from an earlier
    // question.
    choiceToRemove.value = choice
    isAskingToRemove.value = true
  }
  function remove() {
    isAskingToRemove.value = false
    if (choiceToRemove.value) removeChoice(choiceToRemove.value)
    else removeDish()
  }
  function removeDish() {
    const { productSelectionId } = selection()
    // The dish is computed from the selection, so it is read while the line is still in the
    // basket.
    if (dish.value) reportRemoval(dish.value)
    if (productSelectionId) void dispatch(REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID, productSelectionId)
  }

  /** The first group that holds the choice, and can do without it. */
  const groupOf = ({ productId }: DishChoice) =>
    selection().groups?.find(({ groupId, selectedProducts }) => {
      const options = product.value?.groups?.find(({ id }) => id === groupId)?.options
      // A group with a minimum keeps all its choices, even if more than the minimum are chosen,
      // and so does the group that supplies the main product.
      const isNeeded =
        Boolean(options?.minQuantity) || product.value?.options?.mainProductFromGroupId === groupId
      return productId && !isNeeded && selectedProducts.some((chosen) => productIdOf(chosen) === productId)
    })
  const canRemoveChoice = (choice: DishChoice): boolean => Boolean(groupOf(choice))
  /** Other lines of the same dish keep theirs. */
  function removeChoice(choice: DishChoice) {
    const changed = groupOf(choice)
    // Only the group found above loses the choice; the same product in another group stays. Groups
    // are compared by identity, so selection() has to return the same objects on both calls. The
    // copies leave the stored selection untouched.
    const groups = selection().groups?.map((group) =>
      group === changed
        ? {
            ...group,
            selectedProducts: group.selectedProducts.filter(
              (chosen) => productIdOf(chosen) !== choice.productId,
            ),
          }
        : group,
    )
    const rest = { ...selection(), groups }
    // Nothing is left of a dish that is sold as its choices.
    if (extractQuantityFromProductSelection(rest) === 0) return removeDish()

    const { productId = '' } = choice
    const { name = '', price = 0 } = getters.productCatalog?.productMap[productId] ?? {}
    const entry = changed?.selectedProducts.find((chosen) => productIdOf(chosen) === productId)
    // An entry may be a bare id without a quantity; then the quantity of the dish counts. Three
    // "pesto" at 25 are reported with a total of 75.
    const units = (typeof entry === 'object' && entry.quantity) || quantity.value
    reportRemoval({ productId, name, quantity: units, total: price * units, choices: [] })
    void dispatch(ADD_PRODUCT_SELECTION_TO_CART, rest)
  }

  const page = computed(() => {
    // The readable name makes the address, or the id if there is none; encoding keeps a slash in
    // it from splitting the path.
    const { seoOptimizedName, id } = product.value ?? {}
    return {
      path: `/product/${encodeURIComponent(seoOptimizedName ?? id ?? '')}/`,
      query: { productSelectionId: selection().productSelectionId },
    }
  })

  return {
    product,
    dish,
    quantity,
    hasOwnQuantity,
    productionList,
    error,
    isAskingToRemove,
    nameToRemove: computed(() => choiceToRemove.value?.text ?? dish.value?.name ?? ''),
    askToRemove,
    setQuantity,
    remove,
    canRemoveChoice,
    page,
    edit: () => void router.push(page.value),
  }
}
