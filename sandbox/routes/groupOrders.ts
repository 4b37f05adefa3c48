/*
 * Lets several people fill one order that lives in the world under a random id. The owner creates
 * it and shares its address, others add items with the id, and the owner can read, trim, finish or
 * delete it. Two lookups guard the handlers, the stricter one built on the other.
 */
import { randomUUID } from 'node:crypto'
import type { GroupOrder, GroupOrderInvitation, GroupOrderItem } from '@/services/contracts'
import { signedInCustomer } from '../customers'
import { bodyOf, originOf, refusal, routes, worldOf, type Call } from '../http'

/**
 * These two fields are for the server and are removed before a reply.
 */
export interface GroupOrderRecord extends Required<GroupOrder> {
  owner: string
  isFinished: boolean
}

/**
 * A finished order is refused here, so after finishing even its owner can no longer read or delete
 * it.
 */
function openGroupOrder(c: Call): GroupOrderRecord {
  const order = worldOf(c).groupOrders.get(c.req.param('id') ?? '')
  if (!order) throw refusal(404, 'order_not_found')
  if (order.isFinished) throw refusal(400, 'order_finished')
  return order
}

/**
 * Ownership is compared by email address, after the order is known to exist and be open.
 */
function ownGroupOrder(c: Call): GroupOrderRecord {
  const order = openGroupOrder(c)
  if (order.owner !== signedInCustomer(c).email) throw refusal(403, 'not-the-owner')
  return order
}

const shown = ({ owner: _, isFinished: __, ...order }: GroupOrderRecord): GroupOrder => order

export const groupOrders = routes()
  .post('/group-orders', async (c) => {
    const { email } = signedInCustomer(c)
    const { shopId = '', deliveryMethod = 0 } = await bodyOf<{ shopId: string; deliveryMethod: number }>(c)
    const id = randomUUID()
    const url = `${originOf(c)}/group-order?groupOrderId=${id}`
    const order = { id, url, shopId, deliveryMethod, orderItems: [], owner: email, isFinished: false }
    worldOf(c).groupOrders.set(id, order)
    return c.json(shown(order))
  })
  .get('/group-orders/:id/validate', (c) => {
    const { shopId, deliveryMethod } = openGroupOrder(c)
    return c.json<GroupOrderInvitation>({ shopId, deliveryMethod })
  })
  .get('/group-orders/:id', (c) => c.json(shown(ownGroupOrder(c))))
  .put('/group-orders/:id', async (c) => {
    const order = openGroupOrder(c)
    const { productSelections = [], userData } = await bodyOf<GroupOrderItem>(c)
    // Each call adds a new entry with its own id, which the owner needs to remove it.
    order.orderItems.push({ id: randomUUID(), productSelections, userData })
    return c.json({ success: true })
  })
  .put('/group-orders/:id/remove-items/:itemId', (c) => {
    const order = ownGroupOrder(c)
    // An unknown item id leaves the list as it was.
    order.orderItems = order.orderItems.filter((item) => item.id !== c.req.param('itemId'))
    return c.json(shown(order))
  })
  .patch('/group-orders/:id', (c) => {
    ownGroupOrder(c).isFinished = true
    return c.json({ success: true })
  })
  .delete('/group-orders/:id', (c) => {
    worldOf(c).groupOrders.delete(ownGroupOrder(c).id)
    return c.json({ success: true })
  })
