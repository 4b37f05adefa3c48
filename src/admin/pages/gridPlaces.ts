import { store } from '@/store/storeInstance'

interface Entry {
  disabled?: boolean
}

/** The indexes of the visible entries. Disabled ones are hidden from staff too. */
export const indexesOfSeen = (entries: readonly Entry[]): number[] =>
  entries.flatMap(({ disabled }, index) => (disabled ? [] : [index]))

/** The index for a new entry that should follow `order` visible ones. */
export const indexOfNew = (entries: readonly Entry[], order: number): number =>
  order <= 0 ? 0 : (indexesOfSeen(entries)[order - 1] ?? entries.length) + 1

/** The same for a grid on the edited page. */
export function placeInGrid(section: number | undefined, order: number): number {
  const element = store().getters.selectedCatalog?.elements[section ?? -1]
  return element?.objType === 'GridBlockElement' ? indexOfNew(element.items, order) : order
}
