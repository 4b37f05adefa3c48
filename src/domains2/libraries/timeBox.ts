import { DateTime, IANAZone } from 'luxon'
import type { DateObjectUnits, DurationLike } from 'luxon'
import { appClock } from './appClock'

/** The date library that the operations use. `runWithState` can replace it. */
const environment = { DateTime, IANAZone }

export interface TimeBoxState {
  environment: typeof environment
  instance?: DateTime
  timeZone?: string
  [field: string]: unknown
}

type Run<V> = (state: TimeBoxState) => [TimeBoxState, V]
type Zone = string | null | undefined
interface ZoneOptions {
  keepLocalTime?: boolean
}

export const Formats = Object.freeze({
  DD_MM_YYYY: 'dd-MM-yyyy',
  YYYY_MM_DD: 'yyyy-MM-dd',
  HH_mm: 'HH:mm',
  HH: 'HH',
  mm: 'mm',
  HH_mm_ss: 'HH:mm:ss',
  YYYY_MM_DD__HH_mm: 'yyyy-MM-dd HH:mm',
  YYYY_MM_DD__HH_mm_ss: 'yyyy-MM-dd HH:mm:ss',
})

/** A computation that has not run yet: it maps a state to a new state and a value. */
export class StateBox<V = unknown> {
  constructor(readonly runBox: Run<V>) {}
}

/**
 * A date-time computation. Every operation only describes a further step; `exec` runs them all,
 * so a box made by `now` reads the clock each time it is run. Operations keep their box when detached from it.
 */
export class TimeBox<V = DateTime> extends StateBox<V> {
  static now = (): TimeBox => now()
  static utcNow = (): TimeBox => utcNow()
  static realNow = (): TimeBox => realNow()
  static fromJsObject = (date: Date): TimeBox => fromJsObject(date)
  static fromISO = (text: string | DateTime | null | undefined): TimeBox => fromISO(text)
  static fromMillis = (milliseconds: number): TimeBox => fromMillis(milliseconds)
  static fromFormat = (text: string, pattern: string): TimeBox => fromFormat(text, pattern)
  static fromTimeString = (time: string, zone?: Zone): TimeBox => fromTimeString(time, zone)
  static fromDateString = (date: string, zone?: Zone): TimeBox => fromDateString(date, zone)
  static fromDateTimeString = (date: string, time: string, zone?: Zone): TimeBox =>
    fromDateTimeString(date, time, zone)

  /** Today at that time on the clocks of `from`, as the clocks of `to` show it. */
  static convertRelativeString = (time: string, from: Zone, to: Zone): TimeBox =>
    convertTimezones(fromTimeString(time, from ?? ''), to)

  static convertRelativeStringToUtc = (time: string, from: Zone): TimeBox =>
    TimeBox.convertRelativeString(time, from, 'UTC')

  /** That date, at the device's time of day on the clocks of `from`, as the clocks of `to` show it. */
  static convertRelativeStringDate = (date: string, from: Zone, to: Zone): TimeBox =>
    convertTimezones(
      construct((env) => wallClock(env, date, env.DateTime.now().toFormat(Formats.HH_mm), from ?? '')),
      to,
    )

  static get functional(): typeof operations {
    return operations
  }

  get run() {
    return () => run(this)
  }
  get exec() {
    return (): V => run(this)[1]
  }
  get eval() {
    return (): TimeBoxState => run(this)[0]
  }
  get execMapTupple() {
    return (boxes: (box: this) => StateBox[]): unknown[] => boxes(this).map((box) => run(box)[1])
  }
  get execMapObj() {
    return <R extends Record<string, StateBox>>(boxes: (box: this) => R): ValuesOf<R> =>
      Object.fromEntries(Object.entries(boxes(this)).map(([key, box]) => [key, run(box)[1]])) as ValuesOf<R>
  }

  get lt() {
    return (other: StateBox) => lt(this, other)
  }
  get lte() {
    return (other: StateBox) => lte(this, other)
  }
  get gt() {
    return (other: StateBox) => gt(this, other)
  }
  get gte() {
    return (other: StateBox) => gte(this, other)
  }
  get eq() {
    return (other: StateBox) => eq(this, other)
  }

  get add() {
    return (duration: DurationLike) => add(this, duration)
  }
  get subtract() {
    return (duration: DurationLike) => subtract(this, duration)
  }
  get diff() {
    return (other: StateBox) => diff(this, other)
  }
  get set() {
    return (fields: DateObjectUnits) => set(this, fields)
  }
  get setLocale() {
    return (locale: string) => setLocale(this, locale)
  }

  /** Keeps the instant and changes only the zone. Some callers pass options, which are ignored. */
  get convertTimezones() {
    return (zone?: Zone, _options?: unknown) => convertTimezones(this, zone)
  }
  get convertRelative() {
    return (from: Zone, to: Zone) => convertRelative(this, from, to)
  }
  get convertRelativeToUtc() {
    return (from: Zone) => convertRelativeToUtc(this, from)
  }
  get toUtc() {
    return () => toUtc(this)
  }

  get format() {
    return (pattern: string) => format(this, pattern)
  }
  get toISO() {
    return () => toISO(this)
  }
  get toJSDate() {
    return () => toJSDate(this)
  }
  get toJsDate() {
    return () => toJSDate(this)
  }
  /** Milliseconds, not seconds. */
  get unix() {
    return () => unix(this)
  }
  get valid() {
    return () => valid(this)
  }

  get year() {
    return () => year(this)
  }
  get month() {
    return () => month(this)
  }
  get day() {
    return () => day(this)
  }
  get weekday() {
    return () => weekday(this)
  }
  get ordinal() {
    return () => ordinal(this)
  }
  get hour() {
    return () => hour(this)
  }
  get minute() {
    return () => minute(this)
  }
  get second() {
    return () => second(this)
  }
  get millisecond() {
    return () => millisecond(this)
  }
  get weekdayName() {
    return () => localeWeekDay(this)
  }
  get localeWeekDay() {
    return () => localeWeekDay(this)
  }

  get cond() {
    return <R>(decide: (state: TimeBoxState, value: V) => R) => cond(this, decide)
  }
}

type ValuesOf<R> = { [K in keyof R]: R[K] extends StateBox<infer V> ? V : never }

// Running

const run = <V>(box: StateBox<V>): [TimeBoxState, V] => box.runBox({ environment })

const runWithState = <V>(box: StateBox<V>, state: TimeBoxState): [TimeBoxState, V] => box.runBox({ ...state })

const result = <V>(pair: [TimeBoxState, V]): V => pair[1]

const dateTimeOf = (state: TimeBoxState): DateTime =>
  state.instance ?? state.environment.DateTime.invalid('no date-time')

// Zones

const offsetName = (minutes: number): string => {
  const hours = Math.trunc(minutes / 60)
  const rest = Math.abs(minutes % 60)
  const sign = minutes < 0 ? '-' : '+'
  return `UTC${sign}${Math.abs(hours)}${rest ? `:${String(rest).padStart(2, '0')}` : ''}`
}

/** Some callers pass unknown zone names. The device's current offset is used for them. */
const resolveTimeZone = ({ DateTime, IANAZone }: typeof environment, zone: Zone): string => {
  const name = zone || DateTime.now().zoneName || 'Europe/Copenhagen'
  if (IANAZone.create(name).isValid) return name
  if (name === 'America/Nuuk') return 'America/Godthab'
  return offsetName(DateTime.now().offset)
}

/** Reads the text directly in its zone: an hour that the device's clock skips may exist there. */
const wallClock = (env: typeof environment, date: string, time: string, zone?: Zone): DateTime =>
  env.DateTime.fromISO(`${date}T${time}`, zone == null ? {} : { zone: resolveTimeZone(env, zone) })

// Constructors

const construct = (make: (env: typeof environment) => DateTime): TimeBox =>
  new TimeBox((state) => {
    const instance = make(state.environment)
    return [{ ...state, instance }, instance]
  })

const now = (): TimeBox => construct(({ DateTime }) => DateTime.fromJSDate(appClock.getDate()))
const utcNow = (): TimeBox => construct(({ DateTime }) => DateTime.fromJSDate(appClock.getDate()).toUTC())
const realNow = (): TimeBox => construct(({ DateTime }) => DateTime.now())
const fromJsObject = (date: Date): TimeBox => construct(({ DateTime }) => DateTime.fromJSDate(date))
const fromMillis = (milliseconds: number): TimeBox =>
  construct(({ DateTime }) => DateTime.fromMillis(Number(milliseconds)))

const fromISO = (text: string | DateTime | null | undefined): TimeBox =>
  construct(({ DateTime }) => DateTime.fromISO(String(text ?? '')))

const fromFormat = (text: string, pattern: string): TimeBox =>
  construct(({ DateTime }) => DateTime.fromFormat(String(text ?? ''), pattern))

/** Today's date on the device, at that time in the zone. */
const fromTimeString = (time: string, zone?: Zone): TimeBox =>
  construct((env) => wallClock(env, env.DateTime.now().toFormat(Formats.YYYY_MM_DD), time, zone))

/** That date, at the current time of day in the zone. */
const fromDateString = (date: string, zone?: Zone): TimeBox =>
  construct((env) => {
    const current = env.DateTime.now()
    const there = zone == null ? current : current.setZone(resolveTimeZone(env, zone))
    return wallClock(env, date, there.toFormat(Formats.HH_mm), zone)
  })

const fromDateTimeString = (date: string, time: string, zone?: Zone): TimeBox =>
  construct((env) => wallClock(env, date, time, zone))

// Steps

/** A step that yields another date-time. */
const change = (box: StateBox, step: (value: DateTime, state: TimeBoxState) => DateTime): TimeBox =>
  new TimeBox((incoming) => {
    const [state] = box.runBox(incoming)
    const instance = step(dateTimeOf(state), state)
    return [{ ...state, instance }, instance]
  })

/** A step that reads something off the date-time and keeps it. */
const read = <R>(box: StateBox, step: (value: DateTime) => R): TimeBox<R> =>
  new TimeBox((incoming) => {
    const [state] = box.runBox(incoming)
    return [state, step(dateTimeOf(state))]
  })

/** Each side runs from the same incoming state, which is handed on untouched. */
const compare =
  (test: (left: DateTime, right: DateTime) => boolean) =>
  (box: StateBox, other: StateBox): TimeBox<boolean> =>
    new TimeBox((incoming) => [
      incoming,
      test(dateTimeOf(box.runBox(incoming)[0]), dateTimeOf(other.runBox(incoming)[0])),
    ])

const lt = compare((left, right) => left.toMillis() < right.toMillis())
const lte = compare((left, right) => left.toMillis() <= right.toMillis())
const gt = compare((left, right) => left.toMillis() > right.toMillis())
const gte = compare((left, right) => left.toMillis() >= right.toMillis())
// Two values in the same millisecond lie in the same period of every longer unit too.
const eq = compare((left, right) => left.hasSame(right, 'millisecond'))

const add = (box: StateBox, duration: DurationLike): TimeBox => change(box, (value) => value.plus(duration))
const subtract = (box: StateBox, duration: DurationLike): TimeBox =>
  change(box, (value) => value.minus(duration))
const set = (box: StateBox, fields: DateObjectUnits): TimeBox => change(box, (value) => value.set(fields))
const setLocale = (box: StateBox, locale: string): TimeBox => change(box, (value) => value.setLocale(locale))

const diff = (box: StateBox, other: StateBox): TimeBox<number> =>
  new TimeBox((incoming) => {
    const [state] = box.runBox(incoming)
    const milliseconds = dateTimeOf(state).toMillis() - dateTimeOf(other.runBox(incoming)[0]).toMillis()
    const { DateTime } = state.environment
    const instance = Number.isNaN(milliseconds)
      ? DateTime.invalid('no difference')
      : DateTime.fromMillis(milliseconds)
    return [{ ...state, instance }, milliseconds]
  })

const convertTimezones = (box: StateBox, zone?: Zone, { keepLocalTime = false }: ZoneOptions = {}): TimeBox =>
  new TimeBox((incoming) => {
    const [state] = box.runBox(incoming)
    const timeZone = resolveTimeZone(state.environment, zone)
    const instance = dateTimeOf(state).setZone(timeZone, { keepLocalTime })
    return [{ ...state, instance, timeZone }, instance]
  })

const convertRelative = (box: StateBox, from: Zone, to: Zone): TimeBox =>
  convertTimezones(convertTimezones(box, from, { keepLocalTime: true }), to)

const convertRelativeToUtc = (box: StateBox, from: Zone): TimeBox => convertRelative(box, from, 'utc')

const toUtc = <V>(box: StateBox<V>): TimeBox<V> =>
  new TimeBox((incoming) => {
    const [state, value] = box.runBox(incoming)
    return [{ ...state, instance: dateTimeOf(state).toUTC() }, value]
  })

const format = (box: StateBox, pattern: string): TimeBox<string> =>
  read(box, (value) => value.toFormat(pattern))
const unix = (box: StateBox): TimeBox<number> => read(box, (value) => value.toMillis())
const valid = (box: StateBox): TimeBox<boolean> => read(box, (value) => value.isValid)
const year = (box: StateBox): TimeBox<number> => read(box, (value) => value.year)
const month = (box: StateBox): TimeBox<number> => read(box, (value) => value.month)
const day = (box: StateBox): TimeBox<number> => read(box, (value) => value.day)
const weekday = (box: StateBox): TimeBox<number> => read(box, (value) => value.weekday)
const ordinal = (box: StateBox): TimeBox<number> => read(box, (value) => value.ordinal)
const hour = (box: StateBox): TimeBox<number> => read(box, (value) => value.hour)
const minute = (box: StateBox): TimeBox<number> => read(box, (value) => value.minute)
const second = (box: StateBox): TimeBox<number> => read(box, (value) => value.second)
const millisecond = (box: StateBox): TimeBox<number> => read(box, (value) => value.millisecond)

/** English names, whatever the user's language: they are the keys of a shop's opening hours. */
const localeWeekDay = (box: StateBox, ownLocale = false): TimeBox<string> =>
  read(box, (value) => (ownLocale ? value : value.setLocale('en-US')).weekdayLong ?? '')

const toISO = (box: StateBox): TimeBox<string> => withIncoming(box, (value) => value.toISO() ?? '')
const toJSDate = (box: StateBox): TimeBox<Date> => withIncoming(box, (value) => value.toJSDate())

const withIncoming = <R>(box: StateBox, step: (value: DateTime) => R): TimeBox<R> =>
  new TimeBox((incoming) => [incoming, step(dateTimeOf(box.runBox(incoming)[0]))])

// Combinators

const map = <V, R>(box: StateBox<V>, step: (value: V) => R): TimeBox<R> =>
  new TimeBox((incoming) => [incoming, step(box.runBox(incoming)[1])])

const chain = <V, R>(box: StateBox<V>, step: (value: V) => StateBox<R>): StateBox<R> =>
  new StateBox((incoming) => [incoming, step(box.runBox(incoming)[1]).runBox(incoming)[1]])

const mapState = <V, R>(box: StateBox<V>, step: (state: TimeBoxState, value: V) => R): StateBox<R> =>
  new StateBox((incoming) => {
    const [state, value] = box.runBox(incoming)
    return [state, step(state, value)]
  })

const cond = <V, R>(box: StateBox<V>, step: (state: TimeBoxState, value: V) => R): TimeBox<R> =>
  new TimeBox(mapState(box, step).runBox)

type Branches<B extends StateBox> = Record<string, (box: B) => StateBox>
type Combined<R> = { [K in keyof R]: R[K] extends (box: never) => StateBox<infer V> ? V : never }

const combine = <B extends StateBox, R extends Branches<B>>(box: B, branches: R): StateBox<Combined<R>> =>
  new StateBox((incoming) => {
    const [state] = box.runBox(incoming)
    const values = Object.entries(branches).map(([key, branch]) => [key, branch(box).runBox(incoming)[1]])
    return [state, Object.fromEntries(values) as Combined<R>]
  })

interface Pipe {
  <A>(start: A): A
  <A, B>(start: A, f1: (value: A) => B): B
  <A, B, C>(start: A, f1: (value: A) => B, f2: (value: B) => C): C
  <A, B, C, D>(start: A, f1: (value: A) => B, f2: (value: B) => C, f3: (value: C) => D): D
  <A, B, C, D, E>(start: A, f1: (a: A) => B, f2: (b: B) => C, f3: (c: C) => D, f4: (d: D) => E): E
  (...steps: unknown[]): unknown
}

const maximumPipeSteps = 20

const pipe = ((...steps: unknown[]): unknown => {
  if (steps.length > maximumPipeSteps) return undefined
  const [start, ...functions] = steps
  return functions.reduce((value, step) => (step as (value: unknown) => unknown)(value), start)
}) as Pipe

export const operations = Object.freeze({
  now,
  utcNow,
  realNow,
  fromJsObject,
  fromISO,
  fromMillis,
  fromTimeString,
  fromDateString,
  fromDateTimeString,

  run,
  runWithState,
  result,
  exec: <V>(box: StateBox<V>): V => run(box)[1],
  eval: (box: StateBox): TimeBoxState => run(box)[0],
  execMapTupple: (box: TimeBox<unknown>, boxes: (box: TimeBox<unknown>) => StateBox[]) =>
    box.execMapTupple(boxes),
  execMapObj: (box: TimeBox<unknown>, boxes: (box: TimeBox<unknown>) => Record<string, StateBox>) =>
    box.execMapObj(boxes),

  lt,
  lte,
  gt,
  gte,
  eq,
  add,
  subtract,
  diff,
  set,
  setLocale,
  convertTimezones,
  convertRelative,
  convertRelativeToUtc,
  toUtc,
  format,
  toISO,
  toJSDate,
  toJsDate: toJSDate,
  unix,
  valid,
  year,
  month,
  day,
  weekday,
  ordinal,
  hour,
  minute,
  second,
  millisecond,
  weekdayName: (box: StateBox) => localeWeekDay(box),
  localeWeekDay,

  pipe,
  map,
  mapC:
    <V, R>(step: (value: V) => R) =>
    (box: StateBox<V>): StateBox<R> =>
      new StateBox(map(box, step).runBox),
  chain,
  chainC:
    <V, R>(step: (value: V) => StateBox<R>) =>
    (box: StateBox<V>) =>
      chain(box, step),
  mapState,
  mapStateC:
    <V, R>(step: (state: TimeBoxState, value: V) => R) =>
    (box: StateBox<V>) =>
      mapState(box, step),
  cond,
  condC:
    <V, R>(step: (state: TimeBoxState, value: V) => R) =>
    (box: StateBox<V>) =>
      cond(box, step),
  combine,
  combineC:
    <B extends StateBox, R extends Branches<B>>(branches: R) =>
    (box: B) =>
      combine(box, branches),
  convertTimezonesC: (zone: Zone, options?: ZoneOptions) => (box: StateBox) =>
    convertTimezones(box, zone, options),
  formatC: (pattern: string) => (box: StateBox) => format(box, pattern),
})

/** Operations bound to one zone, such as the selected shop's. */
const helper = (zone?: Zone) => ({
  nowInTimeZone: (other?: Zone, _options?: unknown): TimeBox => convertTimezones(now(), other || zone),
  relativeNowInTimeZone: (from?: Zone, to?: Zone): TimeBox =>
    convertTimezones(convertTimezones(now(), from || zone), to || zone),
  exec: <V>(box: StateBox<V>): V => run(box)[1],
  isValidDateTime: (box: StateBox): boolean => run(valid(box))[1],
  convertRelativeString: TimeBox.convertRelativeString,
  convertRelativeStringToUtc: TimeBox.convertRelativeStringToUtc,
  createDateTime: (source?: { value: string; format: string }): TimeBox =>
    source ? fromFormat(source.value, source.format) : now(),
})

export type TimeZoneHelper = ReturnType<typeof helper>

export const createTimeBoxImpl = () => ({
  impl: operations,
  box: TimeBox,
  timebox: TimeBox,
  Formats,
  helper,
})

export const isValidIsoDate = (text: string): boolean => TimeBox.fromISO(text).valid().exec()
