import { localStore } from '@/config/browserStorage'
import { lastingEntries } from '@/config/lastingEntries'
import { latestOrders } from '@/store/latestOrders'

/** After this time, a request without an answer can't be carried out any more. */
const longestWorkMs = 5 * 60_000

interface Redemption {
  /** How many stars the card had before. */
  stars: number
  since: number
}

/**
 * Remembers that the customer is exchanging a full card for a gift. Kept until it is certain whether the stars were taken,
 * because the answer may get lost, or arrive after the page was left.
 */
export function openRedemption(customer: string | null | undefined) {
  const key = `${lastingEntries.cardRedemption}.${customer ?? ''}`
  const read = (): Redemption | undefined => {
    const stored = localStore.read(key)
    return stored === undefined ? undefined : (JSON.parse(stored) as Redemption)
  }
  const end = () => localStore.remove(key)
  return {
    begin: (stars: number) => localStore.write(key, JSON.stringify({ stars, since: Date.now() })),
    end,
    /** Whether the stars were taken although no answer came. `stars` is their number on the server now. */
    isSpent(stars: number): boolean {
      const redemption = read()
      if (!redemption) return false
      if (stars < redemption.stars) return true
      if (Date.now() - redemption.since > longestWorkMs) end()
      return false
    },
    /** Whether an order since then has the gift already: the card may have been exchanged on another device. */
    async isGiftOrdered(isGift: (productId: string) => boolean): Promise<boolean> {
      const { since = Infinity } = read() ?? {}
      return (await latestOrders()).some(
        ({ createdAt, productSelections = [] }) =>
          Date.parse(createdAt ?? '') >= since &&
          productSelections.some(({ productId }) => isGift(productId)),
      )
    },
  }
}
