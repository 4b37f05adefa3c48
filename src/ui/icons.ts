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

/** The icons of the front pages. All others are in `moreIcons`. */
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

/** The names of all icons on customers' pages, including names that the server uses. */
export type IconName = keyof typeof firstIcons | keyof typeof import('./moreIcons').moreIcons

const icons = shallowRef<Record<string, string>>(firstIcons)
let underWay: Promise<void> | undefined

/** Called after the front page has been drawn, and before any other page opens. */
export const loadAllIcons = (): Promise<void> =>
  (underWay ??= import('./moreIcons').then(
    ({ moreIcons }) => void (icons.value = { ...firstIcons, ...moreIcons }),
    // After a failure, the next missing icon tries again.
    () => void (underWay = undefined),
  ))

/** Returns undefined until the icon has loaded. Unknown names from the server get the icon of a dish. */
export function iconPath(name: string): string | undefined {
  if (Object.hasOwn(icons.value, name)) return icons.value[name]
  void loadAllIcons()
  return icons.value.food
}
