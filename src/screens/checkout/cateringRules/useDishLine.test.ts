import { expect, it, vi } from 'vitest'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { useDishLine } from './useDishLine'

vi.hoisted(() => {
  window.TENANT_ID = 2
})

const extras = group('extra', ['pesto', 'bread'], { countPerAmount: true }, { appearance: 'amount' })
const productCatalog = makeCatalog([
  part('pesto', 25),
  part('bread', 10),
  product('tapas', 129, { minQuantity: 4, groups: [extras], canBeInRootOfProductSelection: true }),
])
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
  expect(dispatch).not.toHaveBeenCalled()
  line.remove()
  expect(dispatch.mock.lastCall).toMatchObject([
    'ADD_PRODUCT_SELECTION_TO_CART',
    { groups: [{ selectedProducts: [{ productId: 'bread' }] }] },
  ])

  line.setQuantity(3)
  expect([line.isAskingToRemove.value, line.nameToRemove.value]).toEqual([true, 'tapas'])
  line.remove()
  expect(dispatch.mock.lastCall).toEqual(['REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID', 'line'])
})
