import { isRecord, parseEntry, valueAt, withValueAt, type Tree } from './stateTree'

/** Of the stored entry's form. Whoever changes that raises it, and lets `renewed` turn former entries into the new form. */
export const entryVersion = 2

const sentOrdersPath = ['cart', 'persistedData', 'sentOrders']

/**
 * Version 1 kept the order that the customer follows apart from the list of sent ones. A tab that was opened before the
 * update goes on writing that form, so an order that was closed since must not come back.
 */
function withFollowedOrderInList(saved: Tree): Tree {
  let renewed = saved
  for (const [name, module] of Object.entries(saved)) {
    const persistedData = valueAt(module, ['persistedData'])
    if (!isRecord(persistedData) || !('pendingOrder' in persistedData)) continue
    const { pendingOrder, lastOrderCreatedTime, ...others } = persistedData
    renewed = withValueAt(renewed, [name, 'persistedData'], others) as Tree
    if (!isRecord(pendingOrder)) continue
    const { orderNumber, ...record } = pendingOrder
    const stored = valueAt(saved, sentOrdersPath)
    const orders: unknown[] = Array.isArray(stored) ? stored : []
    const known = orders.find((order) => valueAt(order, ['orderNumber']) === orderNumber)
    const since = Date.parse(String(lastOrderCreatedTime)) || Date.now()
    const followed = {
      ...{ id: String(orderNumber), orderNumber, fate: 'placed', since, isFollowed: true },
      ...(isRecord(known) && known),
      record,
    }
    const list = [followed, ...orders.filter((order) => order !== known)]
    renewed = withValueAt(renewed, sentOrdersPath, list) as Tree
  }
  return renewed
}

/** The stored entry in its present form; null when there is none, or none that can be read. */
export function readEntry(text: string | null | undefined): Tree | null {
  const saved = parseEntry(text)
  return saved && saved.version !== entryVersion ? withFollowedOrderInList(saved) : saved
}
