/*
 * Lets staff list, answer, delete and create orders, and count the products in them. The orders
 * live in the world's `orders`, while what staff do with them is kept in a handling record under
 * the same `extId`; `staffRecord` joins the two for the list. Most routes find orders through
 * `received`, so one that is unconfirmed, deleted or another tenant's is out of their reach.
 * Generated orders are stored first and confirmed afterwards, which is when they appear in the
 * list.
 */
import type { OrderSubmission } from '@/services/contracts'
import { bodyOf, page, refusal, routes, seedOf, staffOnly, worldOf, type Call } from '../http'
import { confirmOrder, orderRecord, storeOrder, type OrderEntry } from '../orders'
import { listAsked } from '../query'

/** Orders that shops can see. Unpaid ones are left out. */
const received = (c: Call) => {
  // Deleting an order only marks its handling record. The entry stays in the world, and this
  // filter is what hides it.
  const world = worldOf(c)
  const { tenantId } = seedOf(c)
  return [...world.orders.values()].filter(
    ({ extId, confirmedAt, submission }) =>
      confirmedAt !== undefined && submission.tenantId === tenantId && !world.handlingOf(extId).isDeleted,
  )
}

function staffRecord(c: Call, order: OrderEntry) {
  // An order nobody has answered has no `answer` yet and counts as pending. The status token goes
  // out with the record because the client must send it back to change the status.
  const { answer = 'pending', hasNewMessage = false, statusToken } = worldOf(c).handlingOf(order.extId)
  return {
    ...orderRecord(order),
    status: answer,
    paymentStatus: order.submission.isPrepaid ? 'prepaid' : 'postpaid',
    createdBy: order.submission.isAdmin ? 'manager' : 'customer',
    newOrderMessageFlag: hasNewMessage,
    changeStatusToken: statusToken,
    // Overdue if the shop hasn't answered within an hour.
    pendingOverdue: answer === 'pending' && worldOf(c).now() - order.createdAt > 3_600_000,
  }
}

function receivedOrder(c: Call): OrderEntry {
  const order = received(c).find(({ extId }) => extId === c.req.param('id'))
  if (!order) throw refusal(404, 'order_not_found')
  return order
}

/**
 * The form groups the pickup date and time under `pickupData`, while a submission has them at the
 * top level.
 */
type OrderForm = Partial<OrderSubmission> & { pickupData?: { pickupDate?: string; pickupTime?: string } }

/** Creates all orders or none. After a failure staff send the whole batch again, which would duplicate some. */
async function generateOrders(c: Call, forms: OrderForm[]) {
  const { orders } = worldOf(c)
  // Holds exactly the orders stored so far, since they are stored one after another. That is what
  // makes it possible to undo them.
  const made: OrderEntry[] = []
  try {
    for (const { pickupData, ...form } of forms) {
      // Later entries win: fields of the form override `pickupData`, and the tenant and `isAdmin`
      // come last so that a form can't set them.
      const submission = { ...pickupData, ...form, tenantId: seedOf(c).tenantId, isAdmin: true }
      made.push(await storeOrder(c, { ...submission, orderOptions: { mustBeHeated: false } }, undefined))
    }
  } catch (failure) {
    // Takes back what was stored, then passes the failure on, so that the client sees the original
    // reason.
    for (const { extId } of made) orders.delete(extId)
    throw failure
  }
  // Confirming waits until the whole batch is stored, so the undo above never has to deal with a
  // confirmed order.
  for (const order of made) confirmOrder(worldOf(c), order)
  return made.length
}

/**
 * Adds up quantities by product, over all shops if no shop is given. A line without a quantity
 * counts as one: a line with 2 and a line without give 3.
 */
function countProducts(c: Call, shopId: string | undefined): Map<string, number> {
  const counts = new Map<string, number>()
  for (const { submission } of received(c)) {
    if (shopId && submission.shopId !== shopId) continue
    for (const { productId, quantity = 1 } of submission.productSelections ?? [])
      counts.set(productId, (counts.get(productId) ?? 0) + quantity)
  }
  return counts
}

/** What staff do with the orders of their customers. */
export const staffOrders = routes()
  .get('/orders', (c) => {
    staffOnly(c)
    return c.json(
      page(
        listAsked(
          c,
          received(c).map((order) => staffRecord(c, order)),
        ),
      ),
    )
  })
  .delete('/orders/:id', (c) => {
    staffOnly(c)
    worldOf(c).handlingOf(receivedOrder(c).extId).isDeleted = true
    return c.json({})
  })
  .put('/change-order-status/:id', async (c) => {
    const order = receivedOrder(c)
    const { token, status } = await bodyOf<{ token: string; status: string }>(c)
    const handling = worldOf(c).handlingOf(order.extId)
    // The order's own token is what this route asks for in place of a staff login.
    if (token !== handling.statusToken) throw refusal(401, 'not-authenticated')
    // An order can be confirmed or rejected, but not set back to pending.
    if (status !== 'confirmed' && status !== 'rejected') throw refusal(400, 'invalid-status')
    handling.answer = status
    return c.json({ extId: order.extId, status })
  })
  .patch('/change-order-data/:id', async (c) => {
    staffOnly(c)
    // Looks in the world's orders directly, not through `received`, so an order that isn't
    // confirmed yet can be given notes too.
    const { extId } = worldOf(c).orders.get(c.req.param('id')) ?? {}
    if (!extId) throw refusal(404, 'order_not_found')
    const handling = worldOf(c).handlingOf(extId)
    // New fields are merged over the earlier ones: notes `{ a: 1 }` followed by `{ b: 2 }` leave
    // both.
    handling.notes = { ...handling.notes, ...(await bodyOf(c)) }
    return c.json({ extId, ...handling.notes })
  })
  .patch('/order-correspondence/:id', async (c) => {
    staffOnly(c)
    if ((await bodyOf(c)).action !== 'setMessageAsRead') throw refusal(400, 'invalid-action')
    worldOf(c).handlingOf(receivedOrder(c).extId).hasNewMessage = false
    return c.json({})
  })
  .post('/orders-generate', async (c) => {
    staffOnly(c)
    const { data = [] } = await bodyOf<{ data: OrderForm[] }>(c)
    if (!data.length) throw refusal(400, 'OrderEmptyError', { errorCode: 'OrderEmptyError' })
    return c.json({ generated: await generateOrders(c, data) }, 201)
  })
  .get('/product-order-count', (c) => {
    staffOnly(c)
    // Falls back to the id for a product that the seed doesn't have, so that its count still
    // shows.
    const nameOf = (id: string) => seedOf(c).products.find((product) => product.id === id)?.name ?? id
    const counts = countProducts(c, c.req.query('shopId'))
    return c.json([...counts].map(([id, count]) => ({ productName: nameOf(id), count })))
  })
