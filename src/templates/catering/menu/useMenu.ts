import { computed, type ComputedRef } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import type { Visitor } from '@/domains2/orders/catalog/menu'
import type { Category, MenuReferenceNode } from '@/domains2/orders/types'
import { safeAddress } from '@/services/links'
import { store } from '@/store/storeInstance'
import { entryAddress, menuEntries } from './entries'

export interface MenuLine {
  name: string
  /** A path of the application. */
  address?: string
  /** Another site. */
  outsideAddress?: string
}

export interface MenuItem extends MenuLine {
  /** Hidden in the bar. The menu of small screens still shows it if it is a list. */
  isHidden: boolean
  /** An entry that opens a list instead of a page. */
  lines?: MenuLine[]
}

const isKiosk = appconfig.channelAlias() === channelEnum.kiosk

export const currentVisitor = (): Visitor => ({
  shopId: store().getters.globalSelectedShop?.id,
  channel: appconfig.channelAlias(),
})

/** The entries of the menu. A preview has only the entry that staff are editing. */
export function useMenu(preview: () => Category | undefined = () => undefined): ComputedRef<MenuItem[]> {
  return computed(() => {
    const catalog = store().getters.productCatalog
    if (!catalog) return []
    const line = (entry: MenuReferenceNode): MenuLine => {
      const outsideAddress = safeAddress(entry.link)
      return {
        name: entry.name ?? '',
        ...(outsideAddress ? { outsideAddress } : { address: entryAddress(entry, catalog) }),
      }
    }
    const previewed = preview()
    return (previewed ? [previewed] : menuEntries(catalog, currentVisitor()))
      .filter(({ objType, hideOnKiosk }) => objType !== 'DropDownMenuElement' && !(isKiosk && hideOnKiosk))
      .map((entry) => ({
        name: entry.name ?? '',
        address: entryAddress(entry, catalog),
        isHidden: Boolean(entry.isHidden),
        lines:
          entry.objType === 'DropdownMenu'
            ? entry.elements.filter((element) => element.objType === 'DropDownMenuElementReference').map(line)
            : undefined,
      }))
  })
}
