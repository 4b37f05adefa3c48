/*
 * Builds runtime type checks that also narrow types for TypeScript. `check` wraps one predicate in
 * a function that answers yes or no and carries an `orFail` variant, which hands a rejected value
 * to `fail` to word and throw the error. `checkTypesOrFail` collects these checks, and
 * `recordOrFail` borrows the object check's error while letting class instances through. No state
 * is kept between calls.
 */
import { textOf } from './AppErrors'

type Context = unknown | (() => unknown)

const isFunction = (value: unknown): value is (...args: never[]) => unknown => typeof value === 'function'

/**
 * Accepts literals and `Object.create(null)`; arrays, dates and class instances have another
 * prototype and are refused.
 */
const isPlainObject = (value: unknown): value is Record<string, unknown> => {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === null || prototype === Object.prototype
}

/**
 * Every falsy value reads 'undefined' here, so null, 0 and '' look alike in a message. 'Object'
 * covers objects without a constructor.
 */
const className = (value: unknown): string =>
  value ? ((value as object).constructor?.name ?? 'Object') : 'undefined'

const describe = (value: unknown): string => (value ? textOf(value) : 'undefined')

const fail = (typeName: string, value: unknown, name = 'UNKNOWN', context?: Context): never => {
  const found = `found type '${className(value)}' and value: ${describe(value)}`
  // A context function is called only here, after a check has failed, so callers can pass one that
  // is costly to compute.
  const given = isFunction(context) ? context() : context
  const tail = context === undefined ? '' : `, context:${textOf(given, ', ')}`
  throw new Error(`Expected variable ${name} to be of type ${typeName} but ${found}${tail}`)
}

/** Called as a function it returns whether the value passes; `orFail` throws an error that names the variable. */
interface Check<T> {
  (value: unknown): value is T
  orFail: (value: unknown, name?: string, context?: Context) => asserts value is T
}

/**
 * Nothing ties `T` to `test`: the caller must pass a predicate that really proves `T`, because
 * both the guard and the assertion narrow on its word.
 */
const check = <T>(typeName: string, test: (value: unknown) => boolean): Check<T> =>
  Object.assign((value: unknown): value is T => test(value), {
    orFail: (value: unknown, name?: string, context?: Context): asserts value is T => {
      if (!test(value)) fail(typeName, value, name, context)
    },
  })

/**
 * An empty array passes, whatever the item test.
 */
const listOf =
  (test: (value: unknown) => boolean) =>
  (value: unknown): boolean =>
    Array.isArray(value) && value.every(test)

/**
 * NaN is refused, but Infinity passes.
 */
const isNumber = (value: unknown): boolean => typeof value === 'number' && !Number.isNaN(value)
const isString = (value: unknown): boolean => typeof value === 'string'

interface TypeChecks {
  number: Check<number>
  function: Check<(...args: never[]) => unknown>
  boolean: Check<boolean>
  string: Check<string>
  object: Check<Record<string, unknown>>
  date: Check<Date>
  array: Check<unknown[]> & {
    of: { object: Check<Record<string, unknown>[]>; number: Check<number[]>; string: Check<string[]> }
  }
  undefined: Check<undefined>
  /** Accepts instances of exactly this class, not of its subclasses. */
  instanceOf: <T>(type: abstract new (...args: never[]) => T) => Pick<Check<T>, 'orFail'>
}

// TypeScript needs the explicit type here: only then do the assertions narrow their argument.
export const checkTypesOrFail: TypeChecks = {
  number: check('number', isNumber),
  function: check('function', isFunction),
  boolean: check('bool', (value) => typeof value === 'boolean'),
  string: check('string', isString),
  object: check('object', isPlainObject),
  date: check('date', (value) => value instanceof Date && !Number.isNaN(value.getTime())),
  array: Object.assign(check<unknown[]>('array', Array.isArray), {
    of: {
      object: check<Record<string, unknown>[]>('array.of.object', listOf(isPlainObject)),
      number: check<number[]>('array.of.number', listOf(isNumber)),
      string: check<string[]>('array.of.string', listOf(isString)),
    },
  }),
  undefined: check('undefined', (value) => value === undefined),
  // The null test must come first, since reading `constructor` of null or undefined throws.
  // Primitives have a constructor too, so 'a' passes for `String`.
  instanceOf: (type) => check(type.name, (value) => value != null && (value as object).constructor === type),
}

/** Like `checkTypesOrFail.record`, but also accepts instances of classes, such as catalog objects. */
export function recordOrFail(value: unknown, name: string): asserts value is object {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    checkTypesOrFail.object.orFail(value, name)
  }
}
