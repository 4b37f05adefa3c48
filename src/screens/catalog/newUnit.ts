import appconfig from '@/config/appconfig'
import type { CreateSelectionOptions, Product, ProductSelection } from '@/domains2/orders/types'
import { createUnit } from '@/domains2/orders/selection/newUnits'
import { store } from '@/store/storeInstance'

export interface CategoryReference {
  id?: string | number
  name?: string
}

/** The settings for the expiry of items such as prizes. */
export const unitSettings = (): CreateSelectionOptions => ({
  expiration: {
    tenantSettings: store().getters.tenantSettings?.productSelectionExpiration,
    tenantConfig: appconfig.tenantConfig.productSelectionExpiration,
  },
})

/** Creates a unit of a product for the basket. */
export function newUnit(product: Product, category?: CategoryReference): ProductSelection {
  const unit = createUnit(product, unitSettings())
  if (category) unit.category = { id: category.id, name: category.name }
  if (appconfig.isNonProdZone() && product.options?.isPrize?.fromGame) unit.addedByGame = true
  return unit
}

/** How many units one press adds or removes. */
export const getIncreaseDecreaseAmount = ({ discount }: Pick<Product, 'discount'>): number =>
  discount?.discountType === 'twoForOne' ? 2 : 1

/** Creates the units that one press adds to the basket. */
export const newUnits = (product: Product, category?: CategoryReference): ProductSelection[] =>
  Array.from({ length: getIncreaseDecreaseAmount(product) }, () => newUnit(product, category))
