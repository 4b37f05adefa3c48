import type { ProductCatalogReply, UpsellResult } from '@/services/contracts'
import { catalogNow } from '../catalog'
import { page, refusal, routes, seedOf, worldOf } from '../http'
import { pdfOf } from '../pdf'

export const catalogV1 = routes()
  .get('/product-catalog', (c) => c.json(catalogNow(worldOf(c), seedOf(c))))
  .get('/price-rules', (c) => c.json(page(seedOf(c).priceRules)))
  .get('/target-groups', (c) => c.json(seedOf(c).targetGroups))
  .get('/file-static/:name', (c) => {
    const id = /^heating_instructions_(.+)\.pdf$/.exec(c.req.param('name'))?.[1]
    const dish = seedOf(c).products.find((product) => product.id === id)
    if (!dish?.options?.heatingInstructions) throw refusal(404, 'file-not-found')
    const steps = ['1. Tænd ovnen på 160 grader.', '2. Varm maden i 40 minuter.', '3. Lad den hvile i 10.']
    return c.body(pdfOf([dish.name ?? '', ...steps]), 200, {
      'content-type': 'application/pdf',
      'content-disposition': `attachment; filename="${c.req.param('name')}"`,
    })
  })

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
    const { upsellProductIds, departments } = seedOf(c)
    const everywhere = departments.map((department) => department.id)
    return c.json({
      products: Object.fromEntries(upsellProductIds.map((id) => [id, everywhere])),
      maximumNumber: 4,
    } satisfies UpsellResult)
  })
  .post('/recommendation-engine/_obtain', async (c) => {
    const { data } = (await c.req.json()) as { data?: { products?: { itemNumber: string }[] } }
    const inBasket = new Set(data?.products?.map((product) => product.itemNumber))
    const offers = seedOf(c)
      .upsellProductIds.filter((id) => !inBasket.has(id))
      .map((itemNumber) => ({ itemNumber, type: 'CrossSell' }))
    return c.json({ recommendations: offers.slice(0, 3), buffer: offers.slice(3), experimentId: 'sandbox' })
  })
  .post('/recommendation-engine/feedback', (c) => c.json({}))
