import { store } from '@/store/storeInstance'

interface Entry {
  disabled?: boolean
}

/** Staff see, and count, only what isn't disabled. */
export const indexesOfSeen = (entries: readonly Entry[]): number[] =>
  entries.flatMap(({ disabled }, index) => (disabled ? [] : [index]))

/** The index at which a new entry becomes number `order` of those that are seen. */
export const indexOfNew = (entries: readonly Entry[], order: number): number =>
  order <= 0 ? 0 : (indexesOfSeen(entries)[order - 1] ?? entries.length) + 1

/** The same in a grid of the page that staff edit. */
export function placeInGrid(section: number | undefined, order: number): number {
  const element = store().getters.selectedCatalog?.elements[section ?? -1]
  return element?.objType === 'GridBlockElement' ? indexOfNew(element.items, order) : order
}
