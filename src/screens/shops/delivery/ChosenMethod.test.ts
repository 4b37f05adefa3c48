/*
 * Checks which lines ChosenMethod shows for eating in: the way of ordering, followed by the shop's
 * name unless `isShopNamed` says that the page has it already.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { fakeStore } from '../../../../tests/fakeStore'
import ChosenMethod from './ChosenMethod.vue'

vi.hoisted(() => void (window.TENANT_ID = 100))
vi.mock('vue-router', () => ({ useRouter: () => ({}) }))

it.each([
  ['the restaurant, for which a customer may pay by mistake', {}, ['Spis i restaurant', 'Aarhus']],
  ['it once, where the page shows it already', { isShopNamed: true }, ['Spis i restaurant']],
])('names %s', (_case, props, lines) => {
  const shop = { id: 'shop', shopNameAlias: 'Aarhus' }
  const tenantSpecificData = { deliveryChoice: DeliveryChoice.EAT_IN }
  fakeStore({ tenantSpecificData, globalSelectedShop: shop, chosenShop: shop, getShopData: shop })
  const text = mount(ChosenMethod, { props }).get('.chosen-method__text')
  // Compares the complete list of child texts, so a shop name too many fails as well as a missing
  // one.
  expect([...text.element.children].map(({ textContent }) => textContent)).toEqual(lines)
})
