import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { createFromProduct } from '@/domains2/orders/selection/create'
import { changeQuantity, validate, validateConfig, validateGroup } from '@/domains2/orders/selection/limits'
import {
  extractQuantityFromProductSelection,
  getTotalProductSelectionsQuantity,
} from '@/domains2/orders/selection/quantity'
import { productIdOf } from '@/domains2/orders/selection/units'
import type { GroupWarning, Product, ProductSelection, SelectedProduct } from '@/domains2/orders/types'
import { store } from '@/store/storeInstance'
import { ticksOf, withTicks, type Ticks } from './answers'
import { isMandatory, openedSteps, sortedConfigurations, sortedGroups, stepKinds } from './guidance'

type Answer = ProductSelection['configurations'][number]['selectedValue']

/** Removes choices that their group no longer offers: they have no price any more. */
function dropGoneChoices({ groups }: ProductSelection, product: Product): void {
  for (const entry of groups) {
    const offered = product.groups?.find(({ id }) => id === entry.groupId)?.products ?? []
    const isOffered = (chosen: SelectedProduct) =>
      offered.some(({ id, isActive }) => id === productIdOf(chosen) && isActive !== false)
    if (!entry.selectedProducts.every(isOffered)) {
      entry.selectedProducts = entry.selectedProducts.filter(isOffered)
    }
  }
}

/** A new selection of a dish, or a copy of the basket's line that the customer came to change. */
function startSelection(product: Product, editedLine?: string): ProductSelection {
  const { selections, tenantSettings } = store().getters
  const line = selections.find(({ productSelectionId }) => productSelectionId === editedLine)
  if (editedLine && line?.productId === product.id) return copyObject(line)
  return createFromProduct(product, {
    expiration: {
      tenantSettings: tenantSettings?.productSelectionExpiration,
      tenantConfig: appconfig.tenantConfig.productSelectionExpiration,
    },
  })
}

/** A dish while the customer is choosing: keeps the choices, and works out from them everything that the page shows. */
export function useWorkingDish(product: Readonly<Ref<Product>>, editedLine: () => string | undefined) {
  const selection = ref(startSelection(product.value, editedLine()))
  const ticks = shallowRef<Ticks>(new Map())
  const isTooFew = ref(false)
  /** Steps that were open once stay open, so that choices made in them can always be seen. */
  const opened = ref(new Set<string>())

  function start(line?: string) {
    selection.value = startSelection(product.value, line)
    ticks.value = ticksOf(product.value.configurations ?? [], selection.value)
    isTooFew.value = false
    opened.value = new Set()
    dropGoneChoices(selection.value, product.value)
  }
  watch([() => product.value.id, editedLine], () => start(editedLine()), { immediate: true })
  // After a change of shop the catalog is another one: choices that the new shop has, too, are kept.
  watch(product, (now) => dropGoneChoices(selection.value, now))

  const complete = computed(() => withTicks(selection.value, ticks.value))
  const quantity = computed(() => extractQuantityFromProductSelection(selection.value))
  const groups = computed(() => sortedGroups(product.value, selection.value))
  const questions = computed(() => sortedConfigurations(product.value, selection.value))
  /** Whether the page asks for a quantity. It doesn't where the choices themselves are the dish, and have the quantities. */
  const asksHowMany = computed(() => {
    const { quantityControlOverride, noMainProduct } = product.value.options ?? {}
    return Boolean(quantityControlOverride) || noMainProduct !== true
  })
  const mandatoryGroupExists = computed(() => Boolean(product.value.groups?.some(isMandatory)))

  /* ---------- What is missing ---------- */

  /** In some dishes, one group has the main product. This is that group while nothing is chosen in it, and no price known. */
  const openMainGroup = computed(() => {
    const id = product.value.options?.mainProductFromGroupId
    const entry = selection.value.groups.find(({ groupId }) => groupId === id)
    return entry?.selectedProducts.length === 1 ? undefined : id
  })
  const foundError = computed(
    () =>
      quantity.value === 0 ||
      Boolean(openMainGroup.value) ||
      // A copy, because `validate` writes its warnings into the selection.
      validate(product.value, copyObject(complete.value)),
  )
  const warnings = computed(() => {
    const productSelection = copyObject(complete.value)
    const found = new Map<string, GroupWarning>()
    for (const { group } of groups.value) {
      const isValid = validateGroup({ group, productSelection, product: product.value })
      if (isValid && group.id !== openMainGroup.value) continue
      const entry = productSelection.groups.find(({ groupId }) => groupId === group.id)
      found.set(group.id, entry?.warningObject ?? {})
    }
    return found
  })
  const unanswered = computed(
    () =>
      new Set(
        questions.value
          .map(({ question }) => question)
          .filter(
            (config) => !validateConfig({ config, productSelection: complete.value, product: product.value }),
          )
          .map(({ id }) => id),
      ),
  )

  /* ---------- Steps ---------- */

  const hasSteps = computed(
    () =>
      mandatoryGroupExists.value &&
      Boolean(product.value.options?.stepByStepSubproductSelection) &&
      quantity.value > 0 &&
      !editedLine(),
  )
  const steps = computed(() => stepKinds(groups.value))
  watch(
    () => openedSteps(groups.value, quantity.value),
    (ids) => ids.forEach((id) => opened.value.add(id)),
    { immediate: true },
  )
  const isClosed = (groupId: string) =>
    hasSteps.value && steps.value.has(groupId) && !opened.value.has(groupId)

  /* ---------- Changes ---------- */

  /** Counts the customer's changes, so that `useBasketRoad` can watch it and write each change into the basket. */
  const changes = ref(0)

  function setQuantity(value: number) {
    if (value < 0 || !Number.isFinite(value)) return
    isTooFew.value = changeQuantity(selection.value, product.value, value) === true
    changes.value += 1
  }
  function choose(groupId: string, choices: readonly SelectedProduct[]) {
    const entry = selection.value.groups.find((group) => group.groupId === groupId)
    if (!entry) return
    entry.selectedProducts = [...choices]
    opened.value.add(groupId)
    changes.value += 1
  }
  function answer(configurationId: string, value: Answer) {
    const entry = selection.value.configurations.find((each) => each.configurationId === configurationId)
    if (!entry) return
    entry.selectedValue = value
    changes.value += 1
  }
  function tick(configurationId: string, options: readonly number[]) {
    ticks.value = new Map([...ticks.value, [configurationId, options]])
    changes.value += 1
  }

  /* ---------- Price ---------- */

  const priceOf = (item: ProductSelection): number => {
    const generation = ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId())
    const { productCatalog } = store().getters
    return getTotalPrice([item], productCatalog, { generation, options: { includeDisabledProducts: true } })
  }
  const totalPrice = computed(() => {
    const { options, price = 0 } = product.value
    if (openMainGroup.value) return -1
    // Questions without an answer are left out: the price is looked up by the chosen option.
    const configurations = complete.value.configurations.filter(
      ({ selectedValue }) => selectedValue !== undefined && selectedValue !== null,
    )
    const item = { ...complete.value, configurations }
    if (!options?.noMainProduct || !options.quantityControlOverride) return priceOf(item)
    const counted = item.groups.filter(
      (group) => !group.options?.subproductCountPerGroup && !group.options?.isHidden,
    )
    return priceOf({ ...item, groups: counted }) + price * quantity.value
  })

  /** Only questions with options count, because texts such as a greeting may be left empty. */
  const isNothingAnswered = computed(() => {
    const { size } = unanswered.value
    return (
      size > 0 && size === questions.value.filter(({ question }) => configurationOptions(question)).length
    )
  })
  /** Whether enough is chosen for showing a total. */
  const selectionReady = computed(() => {
    if (openMainGroup.value) return false
    if (!mandatoryGroupExists.value) return true
    const groupSelected = complete.value.groups.some(({ selectedProducts }) => selectedProducts.some(Boolean))
    return (!groups.value.length || groupSelected) && !isNothingAnswered.value
  })
  const totalAmount = computed(() =>
    selectionReady.value ? getTotalProductSelectionsQuantity([complete.value]) : -1,
  )

  return {
    product,
    selection,
    ticks,
    complete,
    quantity,
    asksHowMany,
    groups,
    questions,
    openMainGroup,
    foundError,
    warnings,
    unanswered,
    isTooFew,
    hasSteps,
    steps,
    isClosed,
    changes,
    setQuantity,
    choose,
    answer,
    tick,
    start,
    totalPrice,
    totalAmount,
  }
}
export type WorkingDish = ReturnType<typeof useWorkingDish>
