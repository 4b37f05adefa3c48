/*
 * Builds the errors the client raises itself, with a code, a trace id and a message that grows as
 * details are added. `AppErrors` holds one factory for each code in the shared list, plus
 * `createNewError` for other codes. Both routes end in the `AppError` constructor, which passes an
 * inner error through `reduceHttpError` before keeping it. The add methods return the error
 * itself, so calls can be chained inside a `throw`.
 */
import { v1 as timeBasedUuid } from 'uuid'
import { mask } from './mask'

type Fields = Record<string, unknown>

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null

/** The value as JSON, or its entries one by one where JSON can't hold it. */
export const textOf = (value: unknown, separator = ','): string => {
  try {
    // `JSON.stringify` throws on a cycle or a bigint. For undefined or a function it returns
    // undefined, which `String` turns into the text "undefined".
    return String(JSON.stringify(value))
  } catch {
    // Opens one level only, so a cycle ends here: with `a.self = a` the text is "{self: [object
    // Object]}".
    const entries = Object.entries(value as Fields).map(([key, inner]) => `${key}: ${plainText(inner)}`)
    return `{${entries.join(separator)}}`
  }
}

const plainText = (value: unknown): string => {
  try {
    return String(value)
  } catch {
    // Reached by objects that `String` can't convert, such as one made with `Object.create(null)`.
    return Object.prototype.toString.call(value)
  }
}

/**
 * 5 reads as "number / Number"; null reads as "undefined", just like undefined. An object without
 * a prototype has no constructor, hence the fallback name.
 */
const typeText = (value: unknown): string =>
  value == null ? 'undefined' : `${typeof value} / ${value.constructor?.name ?? 'Object'}`

/** Cuts a failed HTTP call down to what a report needs, without its secrets. Anything else stays as it is. */
export const reduceHttpError = (failure: unknown): unknown => {
  if (!isFields(failure) || !isFields(failure.config)) return failure
  const { config, response } = failure
  // A call that got no answer, such as a timeout, has no response to reduce and comes back as the
  // same object.
  if (!isFields(response) || !response.data) return failure
  const inner = isFields(response.data) ? response.data.error : undefined
  // The order matters: fields of the server's own `error` object replace a config or status of the
  // same name, but the stack trace stays that of the failure.
  return mask({
    config,
    status: response.status,
    statusText: response.statusText,
    ...(isFields(inner) ? inner : {}),
    stackTrace: failure.stackTrace,
  })
}

/** An error that the client raises itself, with a stable code and a trace id. Added data appear in its message. */
export class AppError extends Error {
  traceId: string
  errorCode: string
  override name: string
  data: Fields = {}
  responseData: Fields = {}
  declare innerError?: unknown

  /** Error handlers set these: the text to show, and whether to log the error. */
  declare friendlyMessage?: string
  /**
   * Fields marked `declare` don't exist on the error until someone sets them.
   */
  declare skipLogging?: boolean
  declare suppressUserWarning?: boolean
  declare isLogged?: boolean

  /**
   * The code becomes error code, name and start of the message, as in "OrderEmptyError
   * (ERR-1A2B3C4D)". A falsy inner error leaves `innerError` absent.
   */
  constructor(code: unknown, innerError?: unknown) {
    const errorCode = String(code)
    const traceId = `ERR-${timeBasedUuid().split('-')[0]!.toUpperCase()}`
    super(`${errorCode} (${traceId})`)
    this.traceId = traceId
    this.errorCode = errorCode
    this.name = errorCode
    if (innerError) this.innerError = reduceHttpError(innerError)
  }

  /**
   * A record is added entry by entry, and `value` is then ignored. `addData('shop', 5)` appends "
   * , shop: 5 (number / Number)". Adding a key twice replaces its value in `data`, but both texts
   * stay in the message.
   */
  addData(key: string | Fields, value?: unknown): this {
    if (isFields(key)) {
      for (const [name, inner] of Object.entries(key)) this.addData(name, inner)
      return this
    }
    this.data[key] = value
    return this.addMessage(`, ${key}: ${textOf(value)} (${typeText(value)})`)
  }

  /**
   * Kept apart from `data` and, unlike it, not written into the message.
   */
  addResponseData(key: string, value: unknown): this {
    this.responseData[key] = value
    return this
  }

  /**
   * Empty text changes nothing, which lets the factories pass their default message.
   */
  addMessage(text?: string): this {
    if (text) this.message = `${this.message || ''} ${text}`
    return this
  }

  /**
   * The spread copies enumerable fields only. `message` isn't one of them, so added data reach
   * this text through `data`.
   */
  override toString(): string {
    return textOf(mask({ ...this }))
  }
}

/** Codes shared with the backend. Some are only ever sent by the backend. */
const codes = [
  'OrluneDemoError',
  'CategoryIsDuplicatedError',
  'CategoryIsUndefinedError',
  'CodingError',
  'ConfigurationGroupNotFoundError',
  'InvalidDataError',
  'InvalidProductDeleteError',
  'ImageUndefinedError',
  'MainProductMissingError',
  'MethodNotImplementedError',
  'NotAllDepartmentsConfirmedError',
  'OrderShopUndefinedError',
  'OrderCustomerDetailsUndefinedError',
  'OrderCustomerNameUndefinedError',
  'OrderCustomerEmailUndefinedError',
  'OrderCustomerTelUndefinedError',
  'OrderCustomerDataUndefinedError',
  'OrderEmployeeDiscountNumberInvalidError',
  'OrderPickupDateUndefinedError',
  'OrderPickupTimeUndefinedError',
  'OrderPickupDateInvalidError',
  'OrderPickupDateInvalidErrorForBM100',
  'OrderPickupTimeInvalidError',
  'OrderAssortmentRuleBrokenError',
  'OrderEmptyError',
  'OrderInvalidProductSelection',
  'OrderCapacityLimitReachedError',
  'OrderDepartmentConfirmationsInputUndefined',
  'ProductCatalogInvalid',
  'ProductIsDuplicatedError',
  'ProductInvalidEan',
  'ProductReferenceError',
  'ProductBelongsToMultipleRootProducts',
  'ProductIsUndefinedError',
  'ProductCannotBeHeatedError',
  'ProductIsInactive',
  'ProductCannotBeRootProductSelection',
  'UploadedImageRatioInvalid',
  'UploadedImageMinimumSizeInvalid',
  'PunchCardNumberOfPunches',
  'PickupRulesRequiredFields',
  'PickupRulesInvalidInput',
  'PickupRulesTimeIntervalsMissed',
  'PickupRulesDatesMissed',
  'PickupRulesShopUndefined',
  'CapacityRulesDateWeekdayUndefined',
  'CapacityRulesLimitUndefined',
  'PickupRulesDepartmentUndefined',
  'PickupRulesProductUndefined',
  'PickupRulesDuplicateRule',
  'CapacityRulesInvalidInput',
  'CapacityRulesShopUndefined',
  'CapacityRulesDepartmentUndefined',
  'CapacityRulesProductUndefined',
  'PriceRulesInvalidInput',
  'PriceRulesShopUndefined',
  'PriceRulesProductError',
  'PriceRulesProductUndefined',
  'PriceRulesDiscountAmountInvalid',
  'TwoForOneOddProductNumberError',
  'InvoiceSnapshotMissing',
  'ConditionalGroupMustHaveParent',
  'ConditionalGroupMustHaveParentIndex',
  'ConditionalGroupParentMustHaveSelected',
  'ProductCannotBeInRelationWithItself',
  'ResendEmailFailedError',
  'ReceiptLineSchemaError',
  'ScheduledTaskSpillOverError',
  'PrepaidPaymentsDisabledForShop',
  'PostpaidPaymentsDisabledForShop',
  'PaymentProviderNotFound',
  'MailchimpApiError',
  'SubscriptionPaymentMethodError',
  'SubscriptionUpdatePaymentMethodError',
  'SubscriptionInvoiceError',
  'SubscriptionCustomerError',
  'MaximumNumberOfAllowedDevicesExceeded',
  'UpsellRulesInvalidInput',
  'UpsellRulesShopUndefined',
  'TermsAndConditionsInput',
  'TypeError',
  'PriceRulesVoucherExistsRule',
  'VouchersOnlinePosProductIdExistsRule',
] as const

/**
 * Derived from the list, so a code added there gets its type and its factory together.
 */
export type AppErrorCode = (typeof codes)[number]
type ErrorFactory = (message?: string, innerError?: unknown) => AppError

/**
 * The error's code differs from the factory's name here: test for 'ShopUndefinedError' after
 * raising `OrderShopUndefinedError`.
 */
const codeOf = (name: AppErrorCode): string =>
  name === 'OrderShopUndefinedError' ? 'ShopUndefinedError' : name

/**
 * `Object.fromEntries` forgets the exact keys, so the cast restores them.
 */
const factories = Object.fromEntries(
  codes.map((name): [string, ErrorFactory] => [
    name,
    (message = '', innerError) => new AppError(codeOf(name), innerError).addMessage(message),
  ]),
) as Record<AppErrorCode, ErrorFactory>

export const AppErrors = Object.freeze({
  Constructor: AppError,
  // Takes codes outside the list too, without a check by the compiler.
  createNewError: (code: unknown, innerError?: unknown): AppError => new AppError(code, innerError),
  ...factories,
})
