/*
 * Declares the shapes that receipt data takes on its way to the screen. G1 lines have a flat shape
 * of their own. Generation 5 lines start as ReceiptLine with ReceiptDescriptionLine entries and
 * are then turned into ReceiptLineView with ReceiptDisplayEntry entries. The VAT fields recur on
 * lines and entries so that amounts can be summed by category.
 */
import type {
  ConfigurationOption,
  GroupOptions,
  ProductDiscount,
  ProductOptions,
} from '@/domains2/orders/catalog/types'
import type { OrderLineDescriptionEntry } from '@/domains2/orders/pricing/types'

export type ReceiptLineTypeG1 = 'Section' | 'ReturnableItem' | 'Product' | 'Delivery'

export interface ReceiptLineG1Fields {
  /**
   * Position of the top order line this came from. Several receipt lines can share it.
   */
  orderIndex: number
  type: ReceiptLineTypeG1
  groupStart?: boolean
  productId?: string
  rootProductId?: string
  absoluteRootProductId?: string
  quantity?: number
  name?: string
  amount?: string
  price?: number
  ean?: string
  plu?: string
  unitType?: string
  options?: (ProductOptions & GroupOptions) | null
  totalPrice?: number
  configPriceModifier?: number
  /**
   * Can be an empty string instead of a list, so test it before calling array methods.
   */
  description?: OrderLineDescriptionEntry[] | ''
  discount?: ProductDiscount | null
  productConfigurations?: {
    name?: string
    selectedOption?: ConfigurationOption | ConfigurationOption[]
  }[]
  addedByGame?: boolean
  /** Prices before a discount. */
  oldPrice?: number
  oldTotalPrice?: number
}

export interface ReceiptDescriptionLine {
  type: 'Product' | 'UnselectedOption' | 'ReturnableItem' | 'Discount' | 'Voucher'
  text: string
  /**
   * Starts at 1 directly below a receipt line and grows by one with each level. Combined products
   * and returnable items use 0.
   */
  indent: number
  totalPrice?: number
  quantity?: number
  price?: number
  productId?: string
  productIds?: string[]
  isAddon?: boolean
  includePriceToken?: boolean
  isUnselectedOption?: boolean
  isDiscount?: boolean
  optionIndex?: number
  configId?: string
  voucherId?: string
  vatCategoryId?: string | number
  vatCategoryName?: string
  /**
   * In thousandths, so 250 means 25 %.
   */
  vatRatePerMille?: number
  vatReference?: string
  totalVat?: number
}

export interface ReceiptLine {
  objectType: 'ReceiptLine'
  generation: 5
  type: 'Product' | 'CombinatorLine' | 'FreeMeal' | 'Discount' | 'Delivery'
  name: string
  totalPrice?: number
  totalPriceAccum?: number
  totalPriceBefore?: number
  price?: number
  priceBefore?: number
  quantity?: number
  /**
   * Set when the price was gathered from the included choices. Such a line carries no VAT fields,
   * as its choices have them.
   */
  usesMenuPrice?: boolean
  showPriceBefore?: boolean
  description?: ReceiptDescriptionLine[]
  menuSize?: string
  productId?: string
  tags?: string[]
  vatRatePerMille?: number
  vatCategoryId?: string | number
  vatCategoryName?: string
  vatReference?: string
  totalVat?: number
}

export interface ReceiptDisplayEntry {
  text: string
  textRaw?: string
  type?: string
  format?: string
  indent?: number
  quantity?: number
  price?: number
  productId?: string
  productIds?: string[]
  voucherId?: string
  isDiscount?: boolean
  vatCategoryId?: string | number
  vatCategoryName?: string
  vatReference?: string
  vatRatePerMille?: number
  totalVat?: number
}

/**
 * The two omitted fields are declared anew: objectType has another literal, and description is
 * required here.
 */
export interface ReceiptLineView extends Omit<ReceiptLine, 'objectType' | 'description'> {
  objectType: 'ReceiptLineView'
  description: ReceiptDisplayEntry[]
  highlightDescription: ReceiptDisplayEntry[]
}

export interface VatSummaryEntry {
  vatCategoryId: string | number
  vatCategoryName: string
  vatReference: string
  vatRatePerMille: number
  totalVat: number
  vats: { totalVat: number }[]
}

/**
 * The rate here is in percent, unlike the per mille fields above.
 */
export interface VatRate {
  countryName: string
  countryCode: string
  /** Percent. */
  vatRate: number
}
