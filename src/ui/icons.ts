import { shallowRef } from 'vue'
import {
  mdiAccount,
  mdiCardAccountDetails,
  mdiChevronDown,
  mdiChevronLeft,
  mdiChevronRight,
  mdiCogOutline,
  mdiHome,
  mdiMagnify,
  mdiMapMarker,
  mdiMenu,
  mdiShoppingOutline,
  mdiSilverwareForkKnife,
  mdiWeb,
} from '@mdi/js'

/** The icons of the front pages; all others stand in `moreIcons`. */
const firstIcons = {
  account: mdiAccount,
  membership: mdiCardAccountDetails,
  'chevron-down': mdiChevronDown,
  'chevron-left': mdiChevronLeft,
  'chevron-right': mdiChevronRight,
  home: mdiHome,
  search: mdiMagnify,
  marker: mdiMapMarker,
  menu: mdiMenu,
  bag: mdiShoppingOutline,
  restaurant: mdiSilverwareForkKnife,
  globe: mdiWeb,
  settings: mdiCogOutline,
} as const

/** Every icon of the customer pages by its name; the names that come with data are among them. */
export type IconName = keyof typeof firstIcons | keyof typeof import('./moreIcons').moreIcons

const icons = shallowRef<Record<string, string>>(firstIcons)
let underWay: Promise<void> | undefined

/** Fetched behind the front page, and before any other opens. */
export const loadAllIcons = (): Promise<void> =>
  (underWay ??= import('./moreIcons').then(
    ({ moreIcons }) => void (icons.value = { ...firstIcons, ...moreIcons }),
    // The next icon that is missing asks again, and all are drawn.
    () => void (underWay = undefined),
  ))

/** Nothing until the icon is here; an unknown name that came with data shows a dish. */
export function iconPath(name: string): string | undefined {
  if (Object.hasOwn(icons.value, name)) return icons.value[name]
  void loadAllIcons()
  return icons.value.food
}
