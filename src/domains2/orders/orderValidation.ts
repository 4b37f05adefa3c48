/*
 * Decides whether an order may be placed or changed: a check returns quietly or throws an error
 * built by AppErrors, so the caller learns of the first broken rule and not of the rest. One
 * Validation object, holding the caller's own order, passes through the checks. Basic data must
 * come first, because the pickup checks rely on a date and time being there. Assortment, pickup,
 * heating and the contents of selections are left unchecked for staff and for changed orders,
 * while the checks of single tenants come last and apply to everyone.
 */
import type { CateringTenantId } from '@/config/tenants/records'
import type { TenantConfig } from '@/config/tenants/types'
import { appClock } from '@/domains2/libraries/appClock'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { copyObject } from '@/domains2/libraries/Utils'
import type { Shop } from '@/services/contracts'
import { apmDecorator, ApmSpanType } from '@/services/monitoring'
import { getProductIdsFromProductSelections } from './selection/contents'
import { canBePickedUp, canBePickedUpAtShopOpeningHours, canBePickedUpAtTime } from './pickup/rules'
import { lacksSecondUnit } from './pricing/otherBrandsG1/discounts'
import { ProductSelection as ProductSelections } from './ProductSelection'
import type { AssortmentRule, PickupDateTimeRule, ProductCatalog, ProductSelection } from './types'
import { inputValidators, validateCustomerData, validateInputs } from './validators'

export interface OrderToValidate {
  shopId?: string | null
  pickupDate?: string | null
  pickupTime?: string | null
  pickupTimeZone?: string
  productSelections: ProductSelection[]
  customerDetails?: {
    name?: string
    email?: string
    telephone?: string
    /**
     * An empty string means "no number"; validateOrderOrFail then deletes the key from the order
     * it was given.
     */
    employeeDiscountNumber?: string | number | null
  } | null
  paymentStatus?: string
  orderOptions?: { deliveryChoice?: number; mustBeHeated?: boolean } | null
}

export interface OrderValidation {
  order: OrderToValidate
  tenantData: TenantConfig
  shopData: Shop
  pickupDateTimeRules: PickupDateTimeRule[]
  assortmentRules: AssortmentRule[]
  /**
   * May be absent in the question, but validateOrderOrFail then throws before it looks at the
   * order.
   */
  productCatalog?: ProductCatalog | null
  /** A change of an existing order. */
  isEditMode?: boolean
  /** Placed by staff. */
  isAdmin?: boolean
  logger?: {
    logEvent?: (message: string, name: string, category: string, domain: string, data: unknown) => unknown
  }
  /**
   * When set, the pickup time is tested against the shop's opening and closing times instead of
   * the pickup rules. The pickup date still follows those rules.
   */
  useShopOpeningHoursByWeekday?: boolean
}

/**
 * The question once its catalog is known to exist, so that no single check has to test for it
 * again.
 */
type Validation = OrderValidation & { productCatalog: ProductCatalog }

/** The data without which nothing else can be checked. */
export function validateOrderBasicDataOrFail({
  order,
  isAdmin,
}: {
  order: OrderToValidate
  isAdmin?: boolean
}): void {
  const { pickupDate, pickupTime, pickupTimeZone } = order
  // Staff may leave out the shop of the order; the later checks take their shop from shopData.
  if (!order.shopId && !isAdmin) throw AppErrors.OrderShopUndefinedError()
  if (!pickupDate) throw AppErrors.OrderPickupDateUndefinedError()
  if (!pickupTime) throw AppErrors.OrderPickupTimeUndefinedError()
  if (!order.productSelections.length) throw AppErrors.OrderEmptyError()
  // Two filled-in strings can still name no real moment, such as 2030-02-30. The pickup checks
  // build their own TimeBox from these strings and count on this test.
  if (!TimeBox.fromDateTimeString(pickupDate, pickupTime, pickupTimeZone).valid().exec()) {
    throw AppErrors.OrderPickupTimeInvalidError(`${pickupDate} ${pickupTime} ${pickupTimeZone}`)
  }
}

/** Checks every rule that an order must meet, in a fixed order; the first that is broken is thrown. */
export const validateOrderOrFail = apmDecorator(
  (question: OrderValidation): void => {
    const { productCatalog, order, isAdmin = false, isEditMode = false } = question
    if (!productCatalog) throw AppErrors.ProductCatalogInvalid()
    // The spread stands first so that the proven catalog and the filled-in flags replace an
    // undefined in the question.
    const validation: Validation = { ...question, productCatalog, isAdmin, isEditMode }

    validateOrderBasicDataOrFail({ order, isAdmin })
    checkExpiry(validation)
    checkProducts(validation)
    checkPaymentKind(validation)
    checkTwoForOne(validation)
    checkEmployeeDiscountNumber(validation)
    // An edited order can keep a pickup date that would be refused for a new one. Edit mode alone
    // doesn't lift the checks above, so an inactive product still stops a customer's change.
    if (!isAdmin && !isEditMode) {
      checkAssortment(validation)
      checkPickupDate(validation)
      checkPickupTime(validation)
      checkHeating(validation)
      checkSelections(validation)
    }
    // Building the table runs nothing, as its entries are functions. Tenant 6 gives the key "tid6"
    // and runs two checks in turn; a tenant without an entry gives undefined, and nothing more is
    // checked.
    const ofTenant = tenantOrderValidators(validation)[`tid${question.tenantData.tenantId}`]
    ofTenant?.forEach((check) => check())
  },
  { apmLabel: 'OrderHelperValidateOrderOrFail', apmType: ApmSpanType.PURE_FUNCTION },
)

function checkExpiry({ order }: Validation) {
  const now = appClock.realNowTimestamp()
  // An item without an expiration time, or with 0, doesn't expire, and one whose time equals now
  // still passes.
  const hasExpired = ({ expiration }: ProductSelection) =>
    !!expiration?.expirationTime && expiration.expirationTime < now
  if (order.productSelections.some(hasExpired)) {
    throw AppErrors.createNewError('ProductSelectionExpiredError')
  }
}

function checkProducts({ order, productCatalog, isAdmin }: Validation) {
  const products = order.productSelections.map(({ productId }) => productCatalog.getProduct(productId, true))
  // Staff may order inactive products, but the rule on what can stand at the root of an order
  // binds them too.
  if (!isAdmin && !products.every((product) => product.isActive)) throw AppErrors.ProductIsInactive()
  if (!products.every((product) => product.canBeInRootOfProductSelection)) {
    throw AppErrors.ProductCannotBeRootProductSelection()
  }
  if (!order.customerDetails) throw AppErrors.OrderCustomerDetailsUndefinedError()
}

function checkPaymentKind({ order: { paymentStatus }, shopData }: Validation) {
  const options = shopData.shopOptions?.paymentOptions
  // Without shopPaymentOptionBypass the two flags below have no effect. With it, a missing flag
  // counts as disabled, and a status other than "prepaid" or "postpaid" passes.
  if (!options?.shopPaymentOptionBypass) return
  if (paymentStatus === 'prepaid' && !options.prepaidOrdersEnabled) {
    throw AppErrors.PrepaidPaymentsDisabledForShop()
  }
  if (paymentStatus === 'postpaid' && !options.postpaidOrdersEnabled) {
    throw AppErrors.PostpaidPaymentsDisabledForShop()
  }
}

function checkTwoForOne({ order, productCatalog, isAdmin }: Validation) {
  // For customers, disabled products are taken out before the two-for-one question is asked; for
  // staff they stay in.
  const sold = order.productSelections.filter(
    ({ productId }) => isAdmin || productCatalog.getProduct(productId, true).disabled !== true,
  )
  if (lacksSecondUnit(sold, productCatalog, isAdmin)) throw AppErrors.TwoForOneOddProductNumberError()
}

/** An empty number counts as none and is taken off the order. */
function checkEmployeeDiscountNumber({ order: { customerDetails } }: Validation) {
  const number = customerDetails?.employeeDiscountNumber
  // Only an exact true from the validator is accepted. Undefined, null, 0 and an empty string
  // don't reach it.
  if (number && inputValidators.employeeDiscountNumber(number, 'employeeDiscountNumber') !== true) {
    throw AppErrors.OrderEmployeeDiscountNumberInvalidError()
  }
  if (number === '') delete customerDetails?.employeeDiscountNumber
}

/**
 * Decides whether products inside groups count in the assortment and date checks, and which error
 * a refused date gives.
 */
const isRestaurantChain = ({ tenantData }: OrderValidation) => tenantData.businessModelId === 'bm100'

function checkAssortment(validation: Validation) {
  const brokenRule = assortmentRuleValidation({
    assortmentRules: validation.assortmentRules,
    productSelections: validation.order.productSelections,
    shopId: validation.shopData.id,
    tenantId: validation.tenantData.tenantId,
    shouldAddProductIdsInsideGroups: isRestaurantChain(validation),
  })
  // The answer is true or a rule, and a rule is truthy as well, hence the comparison with true.
  if (brokenRule !== true) throw AppErrors.OrderAssortmentRuleBrokenError().addData({ brokenRule })
}

/** Every product is asked for by itself, with its own lead time and rules. */
function checkPickupDate(validation: Validation) {
  const { order, tenantData, shopData, pickupDateTimeRules, productCatalog } = validation
  const boxDate = TimeBox.fromDateTimeString(order.pickupDate!, order.pickupTime!, shopData.shopTimeZone)
  // Stays false when the order has no options, and for take-out from a tenant of another business
  // model.
  const useQMVOption =
    tenantData.businessModelId === 'bm2' && order.orderOptions?.deliveryChoice === DeliveryChoice.TAKE_OUT
  const productIds = getProductIdsFromProductSelections(
    order.productSelections,
    isRestaurantChain(validation),
  )
  // The selection is made afresh from the product, so what the customer chose in the item doesn't
  // reach the rules.
  const isLegal = (productId: string) =>
    canBePickedUp({
      boxDate,
      productSelections: [ProductSelections.createFromProduct(productCatalog.getProduct(productId, true))],
      tenantData,
      shopId: shopData.id,
      pickupDateTimeRules,
      productCatalog,
      extraRules: { useQMVOption },
    })
  if (productIds.every(isLegal)) return
  const error = isRestaurantChain(validation)
    ? AppErrors.OrderPickupDateInvalidErrorForBM100()
    : AppErrors.OrderPickupDateInvalidError()
  throw error.addData('requested pickup date', order.pickupDate)
}

/**
 * Unlike the date check, this asks about all items in one go. By opening hours, neither the items
 * nor the pickup rules are consulted.
 */
function checkPickupTime({
  order,
  tenantData,
  shopData,
  pickupDateTimeRules,
  productCatalog,
  useShopOpeningHoursByWeekday,
}: Validation) {
  const boxDate = TimeBox.fromDateTimeString(order.pickupDate!, order.pickupTime!, order.pickupTimeZone)
  const isLegal = useShopOpeningHoursByWeekday
    ? canBePickedUpAtShopOpeningHours({
        boxDate,
        tenantData,
        timezoneUsed: shopData.shopTimeZone!,
        shopOpeningTime: shopData.openingTime!,
        shopClosingTime: shopData.closingTime!,
      })
    : canBePickedUpAtTime({
        boxDate,
        productSelections: order.productSelections,
        tenantData,
        shopData,
        pickupDateTimeRules,
        productCatalog,
      })
  if (!isLegal) {
    throw AppErrors.OrderPickupTimeInvalidError().addData(
      'requested pickup date/time',
      `${order.pickupDate} ${order.pickupTime}`,
    )
  }
}

function checkHeating({ order, shopData }: Validation) {
  // A shop that doesn't state whether it offers heatable food counts as one that doesn't.
  if (order.orderOptions?.mustBeHeated && shopData.offersHeatableFood !== true) {
    throw AppErrors.ProductCannotBeHeatedError()
  }
}

function checkSelections({ order, productCatalog, logger }: Validation) {
  // The check writes its warnings onto the items: those of the order stay as they are.
  const productSelections = copyObject(order.productSelections)
  const isInvalid = (selection: ProductSelection) =>
    ProductSelections.validate(productCatalog.getProduct(selection.productId, true), selection)
  // The search stops at the first invalid item, so items after it carry no warnings in the log or
  // the error.
  if (!productSelections.some(isInvalid)) return
  // Logging is optional and comes before the throw, which ends the check.
  logger?.logEvent?.(
    'OrderInvalidProductSelection',
    'OrderValidation',
    'OrderValidation',
    'OrdersDomain',
    productSelections,
  )
  throw AppErrors.OrderInvalidProductSelection().addData({ productSelection: productSelections })
}

/**
 * The undefined makes callers handle a tenant that has no checks of its own.
 */
type TenantValidators = Readonly<Record<string, readonly (() => void)[] | undefined>>

/** Checks of single tenants, made for staff and changed orders too. */
export function tenantOrderValidators({
  order,
  isAdmin = false,
}: Pick<OrderValidation, 'order' | 'isAdmin'> & Partial<OrderValidation>): TenantValidators {
  const checkCustomer = () => validateCustomerData(order, isAdmin)
  const checkSameDay = () => {
    const currentDate = TimeBox.now().format(Formats.YYYY_MM_DD).exec()
    const { pickupDate } = order
    // Both are compared as text, so on 2030-06-03 an order for 2030-06-02 is refused just as one
    // for 2030-06-04.
    if (currentDate === pickupDate) return
    throw AppErrors.OrderPickupTimeInvalidError(
      'Pickup day of the order must be same day as ordering day',
    ).addData({ currentDate, pickupDate })
  }
  const checkEmail = () => {
    // A missing address and a malformed one end in the same error.
    const failures = validateInputs({ email: order.customerDetails?.email }, { email: ['required', 'email'] })
    if (failures.email) throw AppErrors.OrderCustomerEmailUndefinedError()
  }
  // The type after "satisfies" demands an entry for each CateringTenantId and for 6, so a tenant
  // added there fails to compile until it has a list here.
  return Object.freeze({
    tid2: [checkCustomer],
    tid3: [checkCustomer],
    tid5: [checkCustomer],
    tid6: [checkSameDay, checkEmail],
  } satisfies Record<`tid${CateringTenantId | 6}`, (() => void)[]>)
}

/**
 * Shop and tenant are compared strictly: a question without a shopId matches only rules that have
 * none either.
 */
export interface AssortmentQuestion {
  assortmentRules: readonly AssortmentRule[]
  productSelections: readonly ProductSelection[]
  shopId?: string
  tenantId?: number
  shouldAddProductIdsInsideGroups?: boolean
}

/** True, or the first rule that names a product of the order as not sold in the shop. */
export function assortmentRuleValidation({
  assortmentRules,
  productSelections,
  shopId,
  tenantId,
  shouldAddProductIdsInsideGroups = false,
}: AssortmentQuestion): true | AssortmentRule {
  checkTypesOrFail.array.orFail(productSelections, 'productSelections')
  checkTypesOrFail.array.orFail(assortmentRules, 'assortmentRules')
  const ordered = new Set(
    getProductIdsFromProductSelections(productSelections, shouldAddProductIdsInsideGroups),
  )
  // Shop, tenant and product must all match. A rule for product p1 in shop A is returned for an
  // order of p1 there, but not in shop B. With several matches, the order of the list decides.
  const broken = assortmentRules.find(
    (rule) => rule.shopId === shopId && rule.tenantId === tenantId && ordered.has(rule.productId!),
  )
  return broken ?? true
}
