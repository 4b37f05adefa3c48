/*
 * Checks useConfiguration without mounting a dialog. Each test builds a small catalog, puts it
 * into a fake store, wraps one new unit in a request and runs the composable in an effect scope.
 * The first test follows confirm to its result, the second reads what was settled when the request
 * was taken in. The store has to be filled before the composable runs, because it reads the
 * getters at once.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { rulesForHelpers } from '@/domains2/orders/OrderHelperObject'
import { newUnit } from '@/screens/catalog/newUnit'
import { provideOrderRules } from '@/services/appUtils/orderRules'
import { useConfiguration } from './configuration'

// Hoisted above the imports, so that the tenant is set before an imported module is evaluated.
vi.hoisted(() => (window.TENANT_ID = 100))
provideOrderRules(rulesForHelpers)

it.each([
  ['shown', {}, { unit: 0, groupId: 'dips' }],
  ['hidden by staff', { isHidden: true }, undefined],
])('asks for a choice in a mandatory group that is %s', async (_, options, expected) => {
  const productCatalog = makeCatalog([
    part('none', 0, { options: { isNoThanks: true } }),
    product('nuggets', 50, { groups: [group('dips', ['none'], options, { appearance: 'amount' })] }),
  ])
  const nuggets = productCatalog.getProduct('nuggets')
  const dips = nuggets.groups![0]!
  // The missing choice is given here rather than worked out: confirm only filters this list. With
  // isHidden the filter leaves [[]], no unit has a missing group, and confirm goes on to the
  // basket and returns undefined.
  fakeStore({
    productCatalog,
    selections: [],
    cachedPickupRules: [],
    groupsWithMandatoryProductSelection: { dips },
    groupsWithMissingSelections: [[{ groupId: 'dips', selectedProducts: [] }]],
  })
  const item = { product: nuggets, productPrice: { basePrice: 50, discountPrice: 50 } }
  const request = { item, category: {}, productSelections: [newUnit(nuggets)] }
  const { confirm } = effectScope().run(() => useConfiguration(() => request as never))!
  expect(await confirm()).toEqual(expected)
})

it.each([
  ['in the basket', true, ['bacon']],
  ['new, where nobody chose it', false, []],
])('tells what a dish has lost that is %s', (_, isInBasket, expected) => {
  const bacon = part('bacon', 12, { isActive: false })
  const extras = group('extras', ['bacon'], { defaultSelected: 'bacon' })
  const productCatalog = makeCatalog([bacon, product('burger', 60, { groups: [extras] })])
  const burger = productCatalog.getProduct('burger')
  const unit = newUnit(burger)
  // Only a unit that the store's selections contain counts as chosen by the customer, so this line
  // alone makes the difference between ['bacon'] and [].
  fakeStore({ productCatalog, selections: isInBasket ? [unit] : [], cachedPickupRules: [] })
  const item = { product: burger, productPrice: { basePrice: 60, discountPrice: 60 } }
  const request = { item, category: {}, productSelections: [unit] }
  const { gone, totalPrice } = effectScope().run(() => useConfiguration(() => request as never))!
  expect(gone.value).toEqual(expected)
  // Bacon's 12 is not charged in either case: the total is 60, not 72.
  expect(totalPrice.value).toBe(60)
})
