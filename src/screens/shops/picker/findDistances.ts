/*
 * Gives each shop's distance from a position, either from data the shops already carry or from one
 * store locator request whose entries are matched to the shops by id.
 */
import type { SelectableShop } from '@/domains2/orders/shops/shop'
import { distanceTo, type Position } from '@/domains2/orders/shops/search'
import { storeLocatorService } from '@/services/repositories/storeLocatorService'

/** Kilometres by shop id. They are calculated for the restaurant chain, and loaded from the store locator for others. */
export async function findDistances(
  shops: readonly SelectableShop[],
  { latitude, longitude }: Position,
  isChain: boolean,
): Promise<ReadonlyMap<string, number>> {
  if (isChain) {
    // A known distance wins over a calculated one. A distance of 0 counts as unknown and is
    // calculated, and a shop without coordinates is left out of the map.
    return new Map(
      shops.flatMap(({ id, distance, shopCoordinates }) => {
        if (distance) return [[id, distance]]
        return shopCoordinates ? [[id, distanceTo(shopCoordinates, { latitude, longitude })]] : []
      }),
    )
  }
  const reply = await storeLocatorService.getShopsWithCoordinates('zeffan', `${latitude},${longitude}`)
  // Ids become text on both sides, so 12 and '12' match. Without a reply the map is empty and
  // every shop gets Infinity.
  const byStore = new Map(reply?.data.map((entry) => [String(entry.id), entry.distance_km]))
  return new Map(
    shops.map(({ id, uvWebApiStoreId }) => [id, byStore.get(String(uvWebApiStoreId)) ?? Infinity]),
  )
}
