import { localStore } from '@/config/browserStorage'
import type { StoredOrder } from '@/services/contracts'
import { appUserRepository } from '@/services/repositories'
import { store } from '@/store/storeInstance'

/** After so long no server is still working on a request. */
const longestWorkMs = 5 * 60_000
const ordersLookedAt = 20

interface Redemption {
  /** What the card held before. */
  stars: number
  since: number
}

async function latestOrders(): Promise<StoredOrder[]> {
  const token = store().getters.applicationUserIdpToken
  const answer = await appUserRepository.getOrdersOfLastYear(token, ordersLookedAt)
  if (!Array.isArray(answer?.data)) throw new Error('Nobody could say what the customer has ordered')
  return answer.data
}

/**
 * A full card that the customer is spending. Kept until it is certain whether the stars are gone: the answer may be
 * lost, or the page left before it comes.
 */
export function openRedemption(customer: string | null | undefined) {
  const key = `punchCardRedemption.${customer ?? ''}`
  const read = (): Redemption | undefined => {
    const stored = localStore.read(key)
    return stored === undefined ? undefined : (JSON.parse(stored) as Redemption)
  }
  const end = () => localStore.remove(key)
  return {
    begin: (stars: number) => localStore.write(key, JSON.stringify({ stars, since: Date.now() })),
    end,
    /** Whether the card was spent without an answer, as the number tells that the server has now. */
    isSpent(stars: number): boolean {
      const redemption = read()
      if (!redemption) return false
      if (stars < redemption.stars) return true
      if (Date.now() - redemption.since > longestWorkMs) end()
      return false
    },
    /** Another device may have spent the card since, and its gift may have been ordered there. */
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
