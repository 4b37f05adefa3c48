/*
 * Turns small yes-or-no tests into validators that return true or a message, and runs them over
 * records of values. A rule names a validator in the table or brings its own; the messages are
 * gathered by key, so one key can have several. The customer check at the end builds on this and
 * throws an application error for the first detail that fails.
 */
import { employeeCardPrefix } from '@/config/env'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { isEmailAddress, isPhoneNumber } from '@/domains2/libraries/contactFormats'

export interface ValidatorOptions {
  /** Replaces the default message. */
  errorText?: string
  /**
   * Read only by the min validator. If it is left out, the comparison is with NaN and no value
   * passes.
   */
  minValue?: number
}

/** True when the value passes, else the message: for logs and developers, never for customers. */
export type Validator = (value: unknown, fieldName: string, options?: ValidatorOptions) => true | string

type Values = Record<string, unknown>
type Test = (value: unknown, options: ValidatorOptions) => boolean

/**
 * Joins a test and a message into a validator. An empty errorText still replaces the default,
 * because only null and undefined fall through.
 */
const validator =
  (
    isValid: Test,
    message: (value: unknown, fieldName: string, options: ValidatorOptions) => string,
  ): Validator =>
  (value, fieldName, options = {}) =>
    isValid(value, options) || (options.errorText ?? message(value, fieldName, options))

/** A validator whose message is the quoted field name and this text. */
const field = (isValid: Test, text: string): Validator => validator(isValid, (_, name) => `'${name}${text}`)

const isText =
  (isValid: (text: string) => boolean): Test =>
  (value) =>
    typeof value === 'string' && isValid(value)
/**
 * The patterns are shared between calls, so they must not have the g or y flag: test would then
 * start where the last match ended.
 */
const matches = (pattern: RegExp): Test => isText((text) => pattern.test(text))

const isRecord = (value: unknown): value is Values =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Narrower than isEmpty: a text of spaces is not blank, so format rules still run on it.
 */
const isBlank = (value: unknown) => value === '' || value === null || value === undefined

/**
 * 0 and false count as filled, while NaN, infinite numbers, texts of spaces and empty arrays or
 * objects count as empty.
 */
function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined) return true
  if (typeof value === 'string') return value.trim() === ''
  if (typeof value === 'number') return !Number.isFinite(value)
  if (Array.isArray(value)) return value.length === 0
  return isRecord(value) && Object.keys(value).length === 0
}

/**
 * Number('') is 0, so texts without content have to be ruled out first.
 */
const isNumeric = (value: unknown) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')) &&
  Number.isFinite(Number(value))

const isInteger = (value: unknown): value is number => Number.isInteger(value)

/**
 * The last digit must bring the weighted sum of the other twelve to a multiple of ten. For
 * 2000000000008 the sum is 2, and 10 - 2 gives 8. The outer remainder turns 10 into 0 when the sum
 * already is such a multiple.
 */
function isEan13(value: unknown): boolean {
  if (typeof value !== 'string' || !/^\d{13}$/.test(value)) return false
  const digits = [...value].map(Number)
  // pop also removes the check digit from the list, so this must come before the sum.
  const check = digits.pop()
  const sum = digits.reduce((total, digit, index) => total + digit * (index % 2 ? 3 : 1), 0)
  return (10 - (sum % 10)) % 10 === check
}

const hasNoDuplicates = (items: string[]) => new Set(items).size === items.length

function isDateFilter(value: unknown): boolean {
  if (typeof value !== 'string') return false
  const parts = value.split('-')
  // The forms stand in the order year, month, day. Each part may list several values, as in
  // "2024,2026-12-24,31".
  const forms = [/^\d{4}$/, /^(0[1-9]|1[0-2])$/, /^(0[1-9]|[12]\d|3[01])$/]
  return (
    parts.length === forms.length &&
    forms.every((form, index) => {
      // The length check before this ensures that the part exists. A star is accepted only on its
      // own, not within a list.
      const items = parts[index]!.split(',')
      return parts[index] === '*' || (items.every((item) => form.test(item)) && hasNoDuplicates(items))
    })
  )
}

const isWeekFilter = (value: unknown) =>
  typeof value === 'string' && /^[1-7](,[1-7])*$/.test(value) && hasNoDuplicates(value.split(','))

/**
 * Hours always have two digits, so comparing two such texts as text also orders them by time.
 */
const isTimeOfDay = matches(/^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/)

/**
 * These pieces are strings, hence the doubled backslashes, and the code point escapes need the u
 * flag of the final pattern.
 */
const letters = 'a-z\\u{a1}-\\u{10ffff}'
const label = `[${letters}\\d]+(?:-[${letters}\\d]+)*`
const ipNumber = '(?:\\d|[1-9]\\d|1\\d\\d|2[0-4]\\d|25[0-5])'
/**
 * The first number runs from 1 to 223, and the last one may not be 255.
 */
const ipAddress = `(?:[1-9]|[1-9]\\d|1\\d\\d|2[01]\\d|22[0-3])(?:\\.${ipNumber}){2}\\.(?!255)${ipNumber}`
const urlForm = new RegExp(
  `^(?:https?|ftp)://(?:\\S+@)?(?:${ipAddress}|localhost|(?:${label}\\.)+[${letters}]{2,})(?::\\d{2,5})?(?:[/?#]\\S*)?$`,
  'u',
)

/**
 * An empty array passes. Messages of the entries are dropped; the caller supplies one for the
 * whole array.
 */
export const arrayHandler = (value: unknown, fieldName: string, validate: Validator): boolean =>
  Array.isArray(value) && value.every((entry) => validate(entry, fieldName, {}) === true)

const uuid = field(
  matches(/^[\da-f]{8}-[\da-f]{4}-[1-5][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i),
  "' must be valid UUID.",
)
/**
 * Looser than uuid in that any letter or digit is allowed and no version is checked, but capitals
 * fail.
 */
const uuidCustom = field(matches(/^[a-z\d]{8}(-[a-z\d]{4}){3}-[a-z\d]{12}$/), "' must be valid UUID.")

const dateFilter = validator(
  isDateFilter,
  (value, name) => `'${name}' ${String(value)} must be in yyyy-mm-dd format with no duplicate values`,
)

/**
 * Gives the message of the first entry that fails. An empty array passes, since find then returns
 * undefined.
 */
const dateFilters: Validator = (value, fieldName, options = {}) => {
  if (!Array.isArray(value)) return options.errorText ?? `'${fieldName}' must be array`
  return value.map((entry) => dateFilter(entry, fieldName, options)).find((result) => result !== true) ?? true
}

/**
 * A missing or malformed time passes here, so that only the hours rule reports it. Equal times
 * pass too.
 */
const isNotBefore = (value: unknown) => {
  const { from, to } = (value ?? {}) as Values
  return !isTimeOfDay(from, {}) || !isTimeOfDay(to, {}) || String(to) >= String(from)
}

/**
 * The keys are the names that rules use. With satisfies each entry is checked while the exact keys
 * stay known to the type system.
 */
export const inputValidators = {
  required: field((value) => !isEmpty(value), "' is missing."),
  atLeastOneRequired: validator(
    (value) => {
      // A wrong shape throws instead of giving a message. Keys holding undefined are counted, so
      // callers should list every field, filled or not.
      if (!isRecord(value) || Object.keys(value).length < 2) {
        throw new Error('Value must be object with multiple keys')
      }
      return Object.values(value).some((entry) => !isEmpty(entry))
    },
    (value) =>
      `At least one of the following fields must be filled: ${Object.keys(value as Values).join(', ')}`,
  ),
  number: field(isNumeric, "' must be number."),
  nonNegativeNumber: field(
    (value) => isNumeric(value) && Number(value) >= 0,
    "' must be non-negative number.",
  ),
  positiveNumber: field((value) => isNumeric(value) && Number(value) > 0, "' must be positive number."),
  integer: field(isInteger, "' must be integer."),
  nonNegativeInteger: field((value) => isInteger(value) && value >= 0, "' must be non-negative integer."),
  positiveInteger: field((value) => isInteger(value) && value > 0, "' must be positive integer."),
  min: validator(
    (value, { minValue = NaN }) => Number(value) >= minValue,
    (_, name, { minValue }) => `'${name}' must be equal or greater to ${minValue}.`,
  ),
  integers: field((value) => Array.isArray(value) && value.every(isInteger), "' must be array of integers."),
  string: field((value) => typeof value === 'string', "' must be a text."),
  object: field(isRecord, "' must be a object."),
  boolean: field((value) => typeof value === 'boolean', "' must be a boolean."),
  array: field(Array.isArray, "' must be a array."),
  url: field(matches(urlForm), "' must be valid url."),
  email: field(isText(isEmailAddress), "' must be valid email."),
  uuid,
  phone: field(isText(isPhoneNumber), "' must be valid telephone number."),
  employeeDiscountNumber: field(
    matches(new RegExp(`^${employeeCardPrefix}\\d{9}$`)),
    "' must be valid employee discount number.",
  ),
  ean: field(isEan13, "' must be valid ean."),
  dateFilter,
  // A single filter is wrapped in an array, and an array is taken as it is.
  dateFilterGeneric: (value: unknown, fieldName: string, options?: ValidatorOptions) =>
    dateFilters([value].flat(), fieldName, options),
  dateFilters,
  weekFilter: field(isWeekFilter, "' must be one or more values between 1 and 7 and can't have duplicates."),
  dateAndWeekFilterEmpty: field((value) => {
    const { weekDay, date } = (value ?? {}) as Values
    return !isBlank(weekDay) || !isBlank(date)
  }, "' there must be at least one of weekday/date filters populated"),
  hours: field(isTimeOfDay, "' time must be in hh:mm:ss format."),
  startBeforeEnd: field(isNotBefore, "' pickupFrom must be before pickupTo."),
  uuids: field((value) => arrayHandler(value, '', uuid), "' all UUIDS must be valid."),
  uuidsCustom: field((value) => arrayHandler(value, '', uuidCustom), "' all UUIDS must be valid."),
  uuidCustom,
} satisfies Record<string, Validator>

export interface RuleRecord {
  /** Name of a validator, or "custom". */
  name: string
  /**
   * The rule applies only if this returns exactly true; other truthy results skip it.
   */
  condition?: (values: Values) => unknown
  options?: ValidatorOptions
  /**
   * Used only when the name is "custom", and then required.
   */
  customValidator?: Validator
}
export type Rule = string | RuleRecord

/**
 * The wider type allows a lookup by any string.
 */
const validators: Record<string, Validator> = inputValidators

/**
 * The order of the steps matters: the condition can switch off any rule, and custom rules come
 * before the blank check, so they also see missing values.
 */
function applyRule(rule: Rule, key: string, values: Values): true | string {
  const {
    name,
    condition,
    options = {},
    customValidator,
  } = typeof rule === 'string' ? ({ name: rule } as RuleRecord) : rule
  if (condition && condition(values) !== true) return true
  const value = values[key]
  if (name === 'custom') {
    if (!customValidator) throw new Error('Custom validation rule must implement customValidator handler')
    return customValidator(value, key, options)
  }
  // Optional fields need no rule of their own: a blank value fails only under required.
  if (isBlank(value) && name !== 'required') return true
  // An unknown name passes. hasOwn keeps inherited names such as "toString" from being called as
  // validators.
  return Object.hasOwn(validators, name) ? validators[name]!(value, key, options) : true
}

/** The messages of every key that fails; an empty record when all pass. */
export function validateInputs(values: Values, rules: Record<string, Rule[]>): Record<string, string[]> {
  const failures = Object.entries(rules).map(([key, keyRules]): [string, string[]] => [
    key,
    keyRules
      .map((rule) => applyRule(rule, key, values))
      .filter((result): result is string => typeof result === 'string'),
  ])
  // Keys without messages are removed, so callers can test for a key's presence.
  return Object.fromEntries(failures.filter(([, messages]) => messages.length))
}

interface ContactOrder {
  customerDetails?: { name?: string; email?: string; telephone?: string } | null
}

/** Customers give name, e-mail and telephone; for an order by staff any one of them is enough. */
export function validateCustomerData(order: ContactOrder, isAdmin: boolean): void {
  const { name, email, telephone } = order.customerDetails ?? {}

  if (isAdmin) {
    // A rule sees only the value under its own key, so the three details are also grouped under
    // one key. With a name and telephone "123" the group passes and the phone rule fails.
    const failures = validateInputs(
      { hasAtLeastOne: { email, name, phone: telephone }, email, phone: telephone },
      { hasAtLeastOne: ['atLeastOneRequired'], email: ['email'], phone: ['phone'] },
    )
    if (failures.hasAtLeastOne) throw AppErrors.OrderCustomerDataUndefinedError()
    if (failures.email) throw AppErrors.OrderCustomerEmailUndefinedError()
    if (failures.phone) throw AppErrors.OrderCustomerTelUndefinedError()
    return
  }
  // Here required stands beside each format rule, because the format rules skip blank values.
  const failures = validateInputs(
    { name, email, telephone },
    { name: ['required'], email: ['required', 'email'], telephone: ['required', 'phone'] },
  )
  // Only one error can be thrown, so this order decides which one is reported when several details
  // fail.
  if (failures.name) throw AppErrors.OrderCustomerNameUndefinedError()
  if (failures.email) throw AppErrors.OrderCustomerEmailUndefinedError()
  if (failures.telephone) throw AppErrors.OrderCustomerTelUndefinedError()
}
