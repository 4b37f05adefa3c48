/*
 * Runs useCatalogSections against a fake store and a small catalog, and reads the sections it
 * computes. The first case follows a menu whose default drink is inactive, both to the price on
 * its tile and to the total of a unit made from that tile's product. The second puts an inactive
 * dish in front of an active one to pin down how the limit counts.
 */
import { expect, it, vi } from 'vitest'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import type { Category } from '@/domains2/orders/types'
import { newUnit } from '@/screens/catalog/newUnit'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { useCatalogSections } from './catalogSections'

// For the burger chain, products that are no longer sold have no price.
vi.hoisted(() => (window.TENANT_ID = 6))

it('sells a menu whose usual drink is sold out with the next one', () => {
  const productCatalog = makeCatalog([
    part('burger', 50),
    part('cola', 20, { isActive: false }),
    part('lemonade', 22),
    product('menu', undefined, {
      groups: [
        group('main', ['burger'], { defaultSelected: 'burger' }, { appearance: 'single' }),
        group('drink', ['cola', 'lemonade'], { defaultSelected: 'cola' }),
      ],
    }),
  ])
  fakeStore({ productCatalog, productAssignedTagsData: [] })
  const page = { extId: 1, elements: [{ props: { products: ['menu'] } }] } as unknown as Category
  const { sections } = useCatalogSections(() => [page], { isPreview: false })

  const { product: menu, productPrice } = sections.value[0]!.items[0]!
  const price = getTotalPrice([newUnit(menu)], productCatalog, { generation: 1 })
  // The burger at 50 and the lemonade at 22 make 72. With the inactive cola at 20, either price
  // would be 70.
  expect([price, productPrice.basePrice]).toEqual([72, 72])
})

it('fills the screen with dishes that can be had', () => {
  const productCatalog = makeCatalog([product('soldOut', 50, { isActive: false }), product('burger', 50)])
  fakeStore({ productCatalog, productAssignedTagsData: [] })
  const page = { extId: 1, elements: [{ props: { products: ['soldOut', 'burger'] } }] } as unknown as Category
  const { sections } = useCatalogSections(() => [page], { isPreview: false, limit: () => 1 })
  // The limit counts dishes that are kept, so the inactive one doesn't use up the single place.
  // The index still counts it, which makes the burger 1 and not 0.
  expect(sections.value[0]?.items).toMatchObject([{ product: { id: 'burger' }, index: 1 }])
})
