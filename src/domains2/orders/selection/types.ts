import type { GroupAppearance, GroupOptions } from '@/domains2/orders/catalog/types'

/** What a basket consists of. */

export interface SelectionExpiration {
  /** Epoch milliseconds. */
  expirationTime: number
  expirationReason: string
}

export interface ConfigurationSelection {
  configurationId: string
  /** An option's id or index, several of them, a text that the customer wrote, or a tick. */
  selectedValue?: number | string | boolean | number[] | null
  warning?: string
}

/** A product chosen inside a group: configured itself, or a product id with a quantity. */
export interface NestedSelection {
  productId: string
  quantity?: number
  price?: number
  productSelectionId?: string
  configurations?: ConfigurationSelection[]
  groups?: GroupSelection[]
  /** The catalog page that the item was taken from. */
  category?: { id?: string | number; name?: string }
  voucherId?: string
  addedByGame?: boolean
}

export type SelectedProduct = string | NestedSelection

export interface GroupWarning {
  type?: 'invalidMinQuantity' | 'invalidMaxQuantity'
  warningMessage?: string
}

export interface GroupSelection {
  id?: string
  groupId: string
  name?: string
  description?: string
  /** Product ids, or selections; never both in one list. */
  selectedProducts: SelectedProduct[]
  options?: GroupOptions | null
  appearance?: GroupAppearance
  warning?: string
  warningObject?: GroupWarning
}

/** One basket item as the customer configured it. */
export interface ProductSelection extends NestedSelection {
  productSelectionId: string
  configurations: ConfigurationSelection[]
  groups: GroupSelection[]
  expiration?: SelectionExpiration
  warning?: string
  name?: string
  /** Adds a second item of a product that the basket already holds. */
  forceNewInCart?: boolean
  subOrderLines?: unknown
}

export type ProductExpirationSetting = Record<string, number | string | null | undefined>

export interface CreateSelectionOptions {
  createdAtTimestamp?: number
  expiration?: {
    tenantSettings?: ProductExpirationSetting | null
    tenantConfig?: ProductExpirationSetting | null
    createdAtTimestamp?: number
  }
}
