const MAX_ENTRIES = 150
const LIFETIME_MS = 3_600_000

/** Keeps the objects used last; each for one hour from the moment it was stored. */
export class CatalogObjectCache<T> {
  // A Map keeps insertion order: the first entry is the one unused for longest.
  private readonly entries = new Map<string, { value: T; until: number }>()

  get(key: string): T | undefined {
    const entry = this.entries.get(key)
    if (!entry) return undefined
    this.entries.delete(key)
    if (entry.until <= Date.now()) return undefined
    this.entries.set(key, entry)
    return entry.value
  }

  set(key: string, value: T): void {
    this.entries.delete(key)
    this.entries.set(key, { value, until: Date.now() + LIFETIME_MS })
    if (this.entries.size > MAX_ENTRIES) {
      const oldest = this.entries.keys().next().value
      if (oldest !== undefined) this.entries.delete(oldest)
    }
  }
}
