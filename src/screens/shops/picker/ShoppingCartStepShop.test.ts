/*
 * Chooses a shop in the cart's step and presses the button, first for a shop that sells the whole
 * basket and then for one that lacks a dish. The second must open the dialog and store nothing
 * until the customer confirms.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import ConfirmationDialog from '@/ui/ConfirmationDialog.vue'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import ShopSelection from './ShopSelection-gt2.vue'
import ShoppingCartStepShop from './ShoppingCartStepShop-gt2.vue'

vi.hoisted(() => (window.TENANT_ID = 6))

const beer = product('beer', 45, { assortmentRules: [{ shopId: 'shop', productId: 'beer', tenantId: 6 }] })

it('asks before it takes a shop that does not sell a dish of the basket', async () => {
  const { dispatch } = fakeStore({
    cartProducts: [{ productId: 'beer' }, { productId: 'fries' }],
    productCatalog: makeCatalog([product('fries', 30), beer]),
    getShopData: { id: 'shop' },
    totalPrice: 75,
  })
  const page = shallowMount(ShoppingCartStepShop)
  // Returns whether the dialog is open and whether the shop was stored. Clearing the calls at the
  // end keeps one choice from counting for the next.
  const next = async (id: string) => {
    page.findComponent(ShopSelection).props('shopSelectedHandler')({ id } as never)
    await page.findComponent({ name: 'VBtn' }).trigger('click')
    await flushPromises()
    const isTaken = dispatch.mock.calls.some(([type]) => type === 'setGlobalSelectedShop')
    dispatch.mockClear()
    return [page.findComponent(ConfirmationDialog).props('dialogOpened'), isTaken]
  }
  expect(await next('other')).toEqual([false, true])
  expect(await next('shop')).toEqual([true, false])
  // The calls were cleared before this, so the expected one can only come from the confirmation.
  await page.findComponent(ConfirmationDialog).props('onConfirm')!()
  expect(dispatch).toHaveBeenCalledWith('setGlobalSelectedShop', { id: 'shop' })
})
