/*
 * Drives useDishLine with a fake store and a small catalog, and checks what it dispatches and what
 * reaches the tag manager's data layer. "tapas" has a quantity of its own, while "mix" is sold
 * only as its choices. The selections are fixed objects, so a dispatch doesn't change what the
 * line reads afterwards.
 */
import { expect, it, vi } from 'vitest'
import appconfig from '@/config/appconfig'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { useDishLine } from './useDishLine'

// Runs before the imports are evaluated, so that the modules already find the tenant when they
// load.
vi.hoisted(() => {
  window.TENANT_ID = 2
})

const extras = group('extra', ['pesto', 'bread'], { countPerAmount: true }, { appearance: 'amount' })
const productCatalog = makeCatalog([
  part('pesto', 25),
  part('bread', 10),
  product('tapas', 129, { minQuantity: 4, groups: [extras], canBeInRootOfProductSelection: true }),
  product('mix', 10, { groups: [extras], options: { noMainProduct: true, useProductsInGroup: true } }),
])
/**
 * The quantity of 4 is exactly the minimum of "tapas", so one less must lead to the question.
 */
const selection = {
  productSelectionId: 'line',
  productId: 'tapas',
  quantity: 4,
  configurations: [],
  groups: [
    {
      groupId: 'extra',
      selectedProducts: [
        { productId: 'pesto', quantity: 3 },
        { productId: 'bread', quantity: 1 },
      ],
    },
  ],
}

it('asks before a dish or a part of it leaves the basket, and takes no more than was asked for', () => {
  const { dispatch } = fakeStore({ productCatalog, cartOrderTags: [], cartProducts: [selection] })
  const line = useDishLine(() => selection as never)
  const pesto = line.dish.value!.choices.find(({ productId }) => productId === 'pesto')!
  line.askToRemove(pesto)
  expect([line.isAskingToRemove.value, line.nameToRemove.value]).toEqual([true, '3 x pesto'])
  // Asking alone must leave the basket as it is.
  expect(dispatch).not.toHaveBeenCalled()
  line.remove()
  // Arrays must match in length here, so this also proves that "pesto" is gone.
  expect(dispatch.mock.lastCall).toMatchObject([
    'ADD_PRODUCT_SELECTION_TO_CART',
    { groups: [{ selectedProducts: [{ productId: 'bread' }] }] },
  ])

  // Now the whole dish is meant: the choice of the question before must not linger, hence the name
  // "tapas".
  line.setQuantity(3)
  expect([line.isAskingToRemove.value, line.nameToRemove.value]).toEqual([true, 'tapas'])
  line.remove()
  expect(dispatch.mock.lastCall).toEqual(['REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID', 'line'])
})

/**
 * Reports pile up in the data layer, so the last one is read.
 */
const lastReport = () => appconfig.googleTagManagerDataLayer.at(-1)

it('reports a changed quantity as one of the basket, and a part that is taken out', () => {
  fakeStore({ productCatalog, cartOrderTags: [], cartProducts: [selection] })
  const line = useDishLine(() => selection as never)
  // One more than the 4 in the basket, hence an addition.
  line.setQuantity(5)
  expect(lastReport()).toMatchObject({ event: 'add_to_cart', ecommerce: { item_list_name: 'basket' } })
  // 3 x 25 makes 75 with VAT, which is 60 without it, or 20 for each piece.
  line.askToRemove(line.dish.value!.choices.find(({ productId }) => productId === 'pesto'))
  line.remove()
  // Without VAT
  expect(lastReport()).toMatchObject({
    event: 'remove_from_cart',
    ecommerce: { value: 60, items: [{ item_id: 'pesto', quantity: 3, price: 20 }] },
  })
})

it('counts a dish that is sold as its choices in them, and lets it go with the last one', () => {
  const groups = [{ groupId: 'extra', selectedProducts: [{ productId: 'pesto', quantity: 3 }] }]
  // No quantity at the top: the 3 of "pesto" is what counts for the line.
  const mix = { productSelectionId: 'line', productId: 'mix', configurations: [], groups }
  const { dispatch } = fakeStore({ productCatalog, cartOrderTags: [], cartProducts: [mix] })
  const line = useDishLine(() => mix as never)
  expect([line.quantity.value, line.hasOwnQuantity.value]).toEqual([3, false])
  line.askToRemove(line.dish.value!.choices.find(({ productId }) => productId === 'pesto'))
  line.remove()
  // The complete list of calls shows that the emptied dish isn't also put back into the basket.
  expect(dispatch.mock.calls).toEqual([['REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID', 'line']])
  // "mix" must not show up as an item, nor its price of 10 in the value.
  expect(lastReport()).toMatchObject({ ecommerce: { value: 60, items: [{ item_id: 'pesto', quantity: 3 }] } })
})
