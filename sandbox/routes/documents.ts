/*
 * Serves two kinds of documents that are made on request: heating guides as PDF files, and
 * invoices as JSON. Guides exist just for products whose options have heating instructions, while
 * invoices are derived from the orders in the world.
 */
import { guideTo, invoiceOf } from '../documents'
import { bodyOf, refusal, routes, seedOf, staffOnly, tenantOf, worldOf, type Call } from '../http'
import { pdfOf } from '../pdf'

/**
 * The list and the download both build names here, so a file is found by comparing names and the
 * id needn't be parsed out of one.
 */
const guideName = (id: string) => `heating_instructions_${id}.pdf`
const withGuide = (c: Call) => seedOf(c).products.filter(({ options }) => options?.heatingInstructions)

function orderWith(c: Call, id: string | undefined) {
  // Callers may use either of an order's two ids.
  const order = [...worldOf(c).orders.values()].find((entry) => entry.id === id || entry.extId === id)
  if (!order) throw refusal(404, 'invoice-not-found')
  return order
}

/** Files that a tenant keeps for its products, and the bills of its orders. */
export const documents = routes()
  .get('/file-static', (c) => c.json(withGuide(c).map(({ id }) => guideName(id))))
  .get('/file-static/:name', (c) => {
    const name = c.req.param('name')
    const product = withGuide(c).find(({ id }) => guideName(id) === name)
    if (!product) throw refusal(404, 'file-not-found', { errorCode: 'FileNotFoundError' })
    return c.body(pdfOf(guideTo(product, seedOf(c).brandName)), 200, {
      'content-type': 'application/pdf',
      'content-disposition': `attachment; filename="${name}"`,
      'access-control-expose-headers': 'content-disposition',
    })
  })
  .get('/invoices', (c) => {
    const { orderId } = c.req.query()
    // Orders that aren't confirmed or belong to another tenant are left out, so no match gives an
    // empty list, not a 404.
    const orders = [...worldOf(c).orders.values()].filter(
      ({ id, extId, confirmedAt, submission }) =>
        confirmedAt !== undefined &&
        submission.tenantId === tenantOf(c) &&
        [id, extId].includes(orderId ?? ''),
    )
    return c.json(orders.map(invoiceOf))
  })
  .get('/invoices/:id', (c) => {
    const invoice = invoiceOf(orderWith(c, c.req.param('id')))
    // The flag is added to the reply; this handler sends no message itself.
    return c.json(c.req.query('sendEmail') === '1' ? { ...invoice, emailSent: true } : invoice)
  })
  .post('/invoices', async (c) => {
    staffOnly(c)
    return c.json(invoiceOf(orderWith(c, (await bodyOf<{ orderId: string }>(c)).orderId)), 201)
  })
