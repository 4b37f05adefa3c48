/** The records of the order domain, whichever room they belong to. */
export type { CatalogProductGroup, Product, ProductCatalog, ProductMapper } from './catalog/ProductCatalog'
export type { Category, GridBlockElement, SectionHeaderElement } from './catalog/pages'
export type * from './catalog/types'
export type * from './pickup/types'
export type { OrderLine, ReceiptLineG1 } from './pricing/otherBrandsG1/OrderLine'
export type * from './pricing/types'
export type * from './receipt/types'
export type * from './selection/types'

/* ---------- Marketing ---------- */

export interface CustomerEvaluationFlags {
  guest: boolean
  signedIn: boolean
  mobileApp: boolean
  mobileWeb: boolean
  desktopWeb: boolean
  kiosk: boolean
  defaultProductCatalog: boolean
  isSubscribed: boolean
  subscribed: boolean
  freeMeal: boolean
  isEmployee: boolean
  subscribedBasic: boolean
  subscribedPremium: boolean
  showCorvanePointsInfo?: boolean
  home: boolean
  subscriptionPlans: boolean
  pendingOrder: boolean
  productCatalog: boolean
}
