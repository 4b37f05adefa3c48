/*
 * Answers the client's questions about products, prices, tags, pickup rules and upsells from the
 * seed and the world behind the request. The handlers here change nothing, so a reply depends on
 * the seed, the world and the query or basket sent.
 */
import type { ProductCatalogReply, UpsellResult } from '@/services/contracts'
import { catalogNow } from '../catalog'
import { page, routes, seedOf, worldOf } from '../http'

export const catalogV1 = routes()
  .get('/product-catalog', (c) => c.json(catalogNow(worldOf(c), seedOf(c))))
  .get('/price-rules', (c) => c.json(page(seedOf(c).priceRules)))
  .get('/target-groups', (c) => c.json(seedOf(c).targetGroups))

export const catalogV2 = routes()
  .get('/intusr/productCatalog/:version{v-current|v-next}', (c) =>
    c.json({
      productCatalog: catalogNow(worldOf(c), seedOf(c), c.req.query('shopId')),
    } satisfies ProductCatalogReply),
  )
  .get('/product-tags', (c) => c.json(seedOf(c).productTags))
  .get('/product-assigned-tags', (c) => c.json(seedOf(c).productAssignedTags))
  .get('/pickup-date-time-rules', (c) => c.json(page(seedOf(c).pickupRules)))
  .get('/upsale-rules', (c) => c.json(page(seedOf(c).upsellRules)))
  .get('/upsale-rules/results/upsell', (c) => {
    // Each upsell product is offered in all departments, so every id maps to the same list.
    const { upsellProductIds, departments } = seedOf(c)
    const everywhere = departments.map((department) => department.id)
    return c.json({
      products: Object.fromEntries(upsellProductIds.map((id) => [id, everywhere])),
      maximumNumber: 4,
    } satisfies UpsellResult)
  })
  .post('/recommendation-engine/_obtain', async (c) => {
    const { data } = (await c.req.json()) as { data?: { products?: { itemNumber: string }[] } }
    // A body without data or products gives an empty set, and then no offer is left out.
    const inBasket = new Set(data?.products?.map((product) => product.itemNumber))
    const offers = seedOf(c)
      .upsellProductIds.filter((id) => !inBasket.has(id))
      .map((itemNumber) => ({ itemNumber, type: 'CrossSell' }))
    // With five offers left, three are recommended and two go to the buffer.
    return c.json({ recommendations: offers.slice(0, 3), buffer: offers.slice(3), experimentId: 'sandbox' })
  })
  .post('/recommendation-engine/feedback', (c) => c.json({}))
