import { v4 as randomUuid } from 'uuid'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type {
  ConfigurationSelection,
  CreateSelectionOptions,
  GroupFields,
  GroupSelection,
  NestedSelection,
  Product,
  ProductExpirationSetting,
  ProductSelection,
  SelectionExpiration,
} from '@/domains2/orders/types'

const isSet = <T>(value: T | null | undefined): value is T => value !== undefined && value !== null

const hasValues = (setting?: ProductExpirationSetting | null): setting is ProductExpirationSetting =>
  Object.values(setting ?? {}).some((value) => isSet(value) && value !== '')

/** When the item is removed from the basket. Uses the real time, even if a support page has set another date. */
const expirationOf = (
  { options }: Pick<Product, 'options'>,
  { createdAtTimestamp, expiration }: CreateSelectionOptions,
): SelectionExpiration | undefined => {
  if (options?.expiration) {
    return {
      expirationTime: (createdAtTimestamp ?? Date.now()) + Number(options.expiration),
      expirationReason: 'productDefinedExpiration',
    }
  }
  if (!expiration || !options?.type) return undefined
  const { tenantSettings, tenantConfig } = expiration
  const lifetime = Number((hasValues(tenantSettings) ? tenantSettings : tenantConfig)?.[options.type])
  if (!lifetime) return undefined
  return {
    expirationTime: (expiration.createdAtTimestamp ?? Date.now()) + lifetime,
    expirationReason: `tenantDefinedExpiration-${options.type}`,
  }
}

/** Some groups are only shown for certain answers. Whether this one is shown for the default answer. */
const isShownByDefault = (product: Product, { options }: GroupFields): boolean => {
  const condition = options?.showIfConfigurationOptionSelected
  if (!condition) return true
  const parent = product.configurations?.find(({ id }) => id === condition.configurationId)
  if (!parent) throw AppErrors.ConditionalGroupMustHaveParent()
  const selected = parent.options?.defaultSelected
  if (!isSet(selected)) throw AppErrors.ConditionalGroupParentMustHaveSelected()
  if (!isSet(condition.optionIndex)) throw AppErrors.ConditionalGroupMustHaveParentIndex()
  return selected === condition.optionIndex
}

const defaultGroup = ({ id, options, appearance }: GroupFields): GroupSelection => ({
  id: randomUuid(),
  groupId: id,
  selectedProducts: options?.defaultSelected ? [options.defaultSelected] : [],
  // The basket must not hold the catalog's own record.
  options: options && { ...options },
  appearance,
})

/** A new basket item with all its defaults. */
export const createFromProduct = (
  product: Product,
  settings: CreateSelectionOptions = {},
): ProductSelection => {
  const expiration = expirationOf(product, settings)
  return {
    productSelectionId: randomUuid(),
    productId: product.id,
    price: product.price,
    configurations: (product.configurations ?? []).map(({ id, options }): ConfigurationSelection => {
      const selectedValue = options?.defaultSelected ?? options?.defaultSelectedArray ?? undefined
      return {
        configurationId: id,
        selectedValue: Array.isArray(selectedValue) ? [...selectedValue] : selectedValue,
      }
    }),
    groups: (product.groups ?? []).filter((group) => isShownByDefault(product, group)).map(defaultGroup),
    // Some products are sold as the choices in their groups, which have quantities of their own.
    ...(!product.options?.useProductsInGroup && { quantity: 0 }),
    ...(expiration && { expiration }),
  }
}

/** The main dish of a menu, with its usual ingredients and without add-ons. */
export const newMainProduct = (product: Product): NestedSelection => ({
  productId: product.id,
  groups: (product.groups ?? []).map(({ id }) => ({ groupId: id, selectedProducts: [] })),
  configurations: (product.configurations ?? [])
    .filter(({ appearance }) => appearance === 'checklist')
    .map(({ id, options }) => ({
      configurationId: id,
      selectedValue: [...(options?.defaultSelectedArray ?? [])],
    })),
})
