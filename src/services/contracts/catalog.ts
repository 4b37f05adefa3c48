import type { PriceRule, ProductCatalogData } from '@/domains2/orders/types'
import type { ListReply, ServerData } from './settings'
import type { FeatureToggles } from './toggles'
import type { Holiday, Shop } from './shops'

export type {
  CategoryNode,
  Department,
  GroupNode,
  PickupDateTimeRule,
  PickupRange,
  PriceRule,
  ProductCatalogData,
  ProductNode,
} from '@/domains2/orders/types'

/** The catalog as the primary API sends it. */
export interface RawProductCatalog extends ProductCatalogData {
  /** Catalogs with the same key have the same content. */
  productCatalogCacheKey?: string
}

/** The catalog as the v2 API sends it. */
export interface ProductCatalogReply {
  productCatalog: RawProductCatalog
}

export interface ProductTag {
  id: string | number
  name: string
}

export interface ProductAssignedTag {
  productId: string
  productTagId: string | number
}

export interface GlobalVersion {
  id: number
  isActive: boolean
}

export interface UpsaleRule {
  id?: string | number
}

/** Products to offer with a basket. Maps a product id to the departments that it is offered with. */
export interface UpsellResult {
  products: Record<string, (number | string)[]>
  maximumNumber: number | null
}

/** A product from the recommendation engine. */
export interface RecommendationEntry {
  itemNumber: string
  type?: string
}

export interface RecommendationReply {
  recommendations?: RecommendationEntry[]
  /** Replacements for recommendations that the shop can't serve. */
  buffer?: RecommendationEntry[]
  experimentId?: string | number | null
}

/** The start-up data in one answer: the primary API's part. */
export interface LandingPageDataV1 {
  monitoring: ServerData
  featureToggles: FeatureToggles
  priceRules: ListReply<PriceRule>
  shops: Shop[]
}

/** The start-up data in one answer: the v2 API's part. */
export interface LandingPageDataV2 {
  globalVersions: ListReply<GlobalVersion>
  upsaleRules: ListReply<UpsaleRule>
  holidays: Holiday[]
}

export interface TargetGroupCell {
  template?: string
  locales?: Record<string, { template?: string }>
  productId?: string
  aspectRatio?: string
  action?: string
}

/** A marketing card and the customers who see it. */
export interface TargetGroup {
  id: string
  name?: string
  tenantId?: number
  isActive?: boolean
  priority?: number
  expressions?: string[]
  options?: {
    shops?: string[]
    grid?: { rows: TargetGroupCell[] }[]
  }
}

/** Fields that staff change in many products at once. */
export type MassProductEdit = Record<string, unknown>

export interface AssortmentRuleWrite {
  productId: string
  shopIds: string[]
}
