/**
 * Entries of the browser's storage that stay when a customer signs out. Names may go on after a dot, as with the customer's
 * id. All others are removed by `startAfresh`.
 */
export const lastingEntries = {
  /** Not every address contains the shop's number. */
  tenant: 'tenant',
  /** Without it, `oneTabAtATime` would let customers wait for seconds. */
  lastTurn: 'lastTurn',
  // What belongs to accounts rather than to this visit: an exchanged card, and gifts that the server doesn't know of yet.
  cardRedemption: 'punchCardRedemption',
  giftsOnTheWay: 'giftsOnTheWay',
  orderedGifts: 'giftsOrdered',
}
