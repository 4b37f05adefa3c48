import { isRecord, parseEntry, valueAt, withValueAt, type Tree } from './stateTree'

/** Raise it with every change of the stored entry's form, and let `readEntry` turn former entries into the new form. */
export const entryVersion = 2

const sentOrdersPath = ['cart', 'persistedData', 'sentOrders']

/** Version 1 had other names for two fields of a sent order. */
const withPresentNames = ({ fate, isTold, ...order }: Tree): Tree => ({
  ...(fate !== undefined && { status: fate }),
  ...(isTold !== undefined && { isNumberSeen: isTold }),
  ...order,
})

/**
 * Version 1 kept the order that the customer follows apart from the list of sent ones. A tab that was opened before the
 * update goes on writing that form, so an order that was closed since must not come back.
 */
function withFollowedOrder(orders: Tree[], { pendingOrder, lastOrderCreatedTime }: Tree): Tree[] {
  if (!isRecord(pendingOrder)) return orders
  const { orderNumber, ...record } = pendingOrder
  const known = orders.find((order) => order.orderNumber === orderNumber)
  const since = Date.parse(String(lastOrderCreatedTime)) || Date.now()
  const placed = { id: String(orderNumber), orderNumber, status: 'placed', since, isFollowed: true }
  return [{ ...placed, ...known, record }, ...orders.filter((order) => order !== known)]
}

function fromVersion1(saved: Tree): Tree {
  const stored = valueAt(saved, sentOrdersPath)
  let orders = Array.isArray(stored) ? stored.filter(isRecord).map(withPresentNames) : []
  let renewed = saved
  for (const [name, module] of Object.entries(saved)) {
    const persistedData = valueAt(module, ['persistedData'])
    if (!isRecord(persistedData) || !('pendingOrder' in persistedData)) continue
    const { pendingOrder: _order, lastOrderCreatedTime: _time, ...others } = persistedData
    renewed = withValueAt(renewed, [name, 'persistedData'], others) as Tree
    orders = withFollowedOrder(orders, persistedData)
  }
  return orders.length ? (withValueAt(renewed, sentOrdersPath, orders) as Tree) : renewed
}

/** The stored entry in its present form; null when there is none, or none that can be read. */
export function readEntry(text: string | null | undefined): Tree | null {
  const saved = parseEntry(text)
  return saved && saved.version !== entryVersion ? fromVersion1(saved) : saved
}
