import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { isSoldIn } from '@/domains2/orders/catalog/assortment'
import type { Product, ProductSelection } from '@/domains2/orders/types'
import { t } from '@/i18n'
import { shownPath, whereabouts } from '@/router/whereabouts'
import { selectKioskShop } from '@/store/kioskShop'
import { openAddress } from '@/services/links'
import { reportFault } from '@/services/faults'
import { productName } from '@/screens/catalog/productTexts'
import { store } from '@/store/storeInstance'
import { ADD_GLOBAL_ERROR, REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID } from '@/store/mutation-types'
import { useLeft, useStillHere } from '@/ui/useLeft'
import { lineInBasket, putIntoBasket } from '../kitchen'
import { basketItems, getCategoryInfo, reportAdded, reportQuantity, reportToPixel } from './dishReports'
import type { WorkingDish } from './useWorkingDish'

type LineId = ProductSelection['productSelectionId']

const texts = 'shopComponents.defaultGlobalTemplate.productDetails'

export const ORDER_STEPS = { shop: 0, date: 1 } as const

/**
 * Puts a dish into the basket: asks for a missing shop or day first, waits for the kitchen, and takes the customer to the
 * next page.
 */
export function useBasketRoad(
  dish: WorkingDish,
  editedLine: () => string | undefined,
  point: { toTop: () => void; toQuantity: () => void; toMissing: () => void },
) {
  const { getters, commit, dispatch } = store()
  const route = useRoute()
  const router = useRouter()

  const dialog = ref<'age' | 'added'>()
  const isQuantityMissing = ref(false)
  const isDateRefused = ref(false)
  /** The step at which the order's drawer stands open. */
  const drawerStep = ref<number>()
  /** The dish that the drawer treats as part of the basket, so that it offers only shops and days that have it. */
  const newProductSelection = shallowRef<ProductSelection>()

  const isLeft = useLeft()
  const isStillHere = useStillHere()

  const lineId = () => dish.selection.value.productSelectionId
  /** False also for a customer who is on the way to another page, and couldn't read what is said on this one. */
  const isShown = (id: LineId) => !isLeft() && id === lineId() && whereabouts() === shownPath()
  const isInTheCart = computed(() => lineInBasket(lineId()) !== undefined)

  /** Lines whose button was pressed, until the kitchen has answered and the customer was taken to the next page. */
  const adding = shallowReactive(new Set<LineId>())
  const isAdding = computed(() => adding.has(lineId()))

  const isSoldHere = computed(() => isSoldIn(dish.product.value, getters.chosenShop.id))

  /* ---------- What must be settled before ---------- */

  function addToBasketClick() {
    const { ageRestriction, advertisement } = dish.product.value.options ?? {}
    if (ageRestriction && !isInTheCart.value) dialog.value = 'age'
    else if (advertisement) openAddress(advertisement)
    else passGates()
  }

  function passGates() {
    dialog.value = undefined
    isQuantityMissing.value = dish.quantity.value === 0
    if (isQuantityMissing.value) point.toQuantity()
    else if (dish.foundError.value) point.toMissing()
    // The notice that this shop doesn't sell the dish stands at the top of the page.
    else if (!isSoldHere.value) point.toTop()
    else if (!getters.getShopData.id) void askForShop()
    else if (!getters.getPickupData.pickupDate) openDrawer(ORDER_STEPS.date)
    else void add()
  }
  watch(dish.changes, () => (isQuantityMissing.value = false))
  // Another dish: an answer in a dialog that was opened for the one before must not order this one.
  watch(lineId, () => {
    dialog.value = undefined
    isDateRefused.value = false
  })

  /** Customers of a kiosk aren't asked: their shop is the one in which the kiosk stands, even if that is still being loaded. */
  async function askForShop() {
    if (appconfig.channelAlias() === channelEnum.kiosk) {
      const id = lineId()
      if (adding.has(id)) return
      adding.add(id)
      await selectKioskShop().finally(() => adding.delete(id))
      if (!isShown(id)) return
      if (getters.getShopData.id) return passGates()
    }
    openDrawer(ORDER_STEPS.shop)
  }

  /** The page on which "add to basket" was pressed; undefined when the customer only changes shop or day. */
  let orderedAt: string | undefined
  function openDrawer(step: number) {
    isDateRefused.value = false
    newProductSelection.value = isInTheCart.value ? undefined : dish.complete.value
    drawerStep.value = step
    orderedAt = route.fullPath
  }
  function changeOrderData(step: number) {
    openDrawer(step)
    orderedAt = undefined
  }
  const turnDrawer = (step: number) => (drawerStep.value = step)
  /** One step of the drawer is done. */
  function submitData() {
    const isShopChosen = drawerStep.value === ORDER_STEPS.shop && orderedAt !== undefined
    if (isShopChosen && isSoldHere.value) drawerStep.value = ORDER_STEPS.date
    else closeDrawer()
  }
  function closeDrawer() {
    drawerStep.value = undefined
    // The drawer also closes when the customer goes to another page, and then the dish must not be ordered.
    if (route.fullPath !== orderedAt || !getters.getShopData.id) return
    if (isSoldHere.value) void add()
    else point.toTop()
  }

  /* ---------- Into the basket ---------- */

  /** False: the kitchen can't have it ready that day, and the customer is told so on whatever page they are by now. */
  async function put(): Promise<boolean> {
    const [item, product, totalPrice] = [dish.complete.value, dish.product.value, dish.totalPrice.value]
    const category = getCategoryInfo(product)
    const isPossible = await putIntoBasket({
      ...item,
      category: category && { id: category.id, name: category.name },
      forceNewInCart: true,
    })
    if (isPossible) reportToPixel(product, totalPrice)
    if (isShown(item.productSelectionId)) isDateRefused.value = !isPossible
    else if (!isPossible) tellElsewhere(product)
    return isPossible
  }

  function tellElsewhere(product: Product) {
    const reason = `${t('knownErrors.unavailableDate')} ${t(`${texts}.basketAsBefore`)}`
    const message = `${productName(product)}: ${reason}`
    // A message replaces the one before, which may be about another dish and still unread.
    const unread = getters.globalErrorMessage?.split('\n').filter((line) => line.endsWith(reason)) ?? []
    const friendlyMessage = [...new Set([...unread, message])].join('\n')
    commit(ADD_GLOBAL_ERROR, { friendlyMessage })
  }

  async function add() {
    const id = lineId()
    if (adding.has(id)) return
    const isNew = !isInTheCart.value
    const product = dish.product.value
    const items = basketItems(product, dish.complete.value, dish.quantity.value)
    const totalPrice = dish.totalPrice.value
    adding.add(id)
    try {
      if (!(await put())) return
      if (isNew) reportAdded(product, items, totalPrice)
      // A choice may have been taken back meanwhile.
      if (isShown(id) && !dish.foundError.value) await goOn(isNew)
    } finally {
      adding.delete(id)
    }
  }

  async function goOn(isNew: boolean) {
    if (isNew && !getters.orderEditMode && !editedLine()) dialog.value = 'added'
    else if (await isStillHere()) await router.push(getters.orderEditMode ? '/checkout-admin' : '/checkout')
  }

  function resetProductSelection() {
    dialog.value = undefined
    dish.start()
    if (getters.featureToggles.orderMoreBtnLeadsToHomepage) void router.push('/')
  }

  /* ---------- Changing a dish that is in the basket already ---------- */

  function follow() {
    if (isInTheCart.value && !dish.foundError.value) put().catch(reportFault)
  }
  // At once: the customer may be on their way to the basket, or to the payment.
  watch(dish.changes, follow, { flush: 'sync' })

  /** A quantity of 0 removes this line from the basket; other lines with the same dish stay. */
  function changeQuantity(after: number, removes = after === 0) {
    const { product, quantity } = dish
    const before = quantity.value
    if (isInTheCart.value && after >= 0 && !dish.openMainGroup.value) {
      reportQuantity(product.value, basketItems(product.value, dish.complete.value, before), {
        before,
        after,
      })
    }
    dish.setQuantity(after)
    if (removes && quantity.value === 0 && isInTheCart.value) {
      void dispatch(REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID, lineId())
    }
  }

  const decrementQuantity = () => changeQuantity(dish.quantity.value - 1, true)

  return {
    dialog,
    isInTheCart,
    isSoldHere,
    isQuantityMissing,
    isDateRefused,
    isAdding,
    drawerStep,
    newProductSelection,
    addToBasketClick,
    passGates,
    openDrawer,
    changeOrderData,
    turnDrawer,
    submitData,
    closeDrawer,
    closeDialog: () => (dialog.value = undefined),
    closeNotice: () => (isDateRefused.value = false),
    resetProductSelection,
    changeQuantity,
    decrementQuantity,
  }
}
export type BasketRoad = ReturnType<typeof useBasketRoad>
