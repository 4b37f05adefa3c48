/** Opening times by shop, kept for the life of the page; an entry may hold null ("not today"). */
export function createShopTimesCache() {
  const entries = new Map<string, string | null>()
  return {
    get: (key: string): { value: string | null } | undefined =>
      entries.has(key) ? { value: entries.get(key) ?? null } : undefined,
    set: (key: string, value: string | null): void => void entries.set(key, value),
    remove: (...keys: string[]): void => keys.forEach((key) => entries.delete(key)),
  }
}

export type ShopTimesCache = ReturnType<typeof createShopTimesCache>

/** Every shop picker of the page shares it. */
export const shopTimesCache: ShopTimesCache = createShopTimesCache()
