import type { BusinessModelId } from '@/config/businessModels'
import type { ClockTime, TenantConfig } from '@/config/tenants/types'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { DeliveryTimePair, ShopDeliveryMethod } from '@/services/contracts'
import { momentsOf, type Moment } from './basics'

/*
 * Which times of today a customer can choose from. All clock times are the shop's own.
 */

/** "As soon as possible": stored in place of a time until the order is sent. */
export const ASAP = 'ASAP'

export interface PickupTimeChoice {
  text: string
  /** "HH:mm" or "ASAP" */
  value: string
}

const dayEnd = 24 * 60
const minuteOf = ({ hour, minute }: ClockTime) => hour * 60 + minute
const textOf = (minute: number) =>
  [Math.floor(minute / 60), minute % 60].map((part) => String(part).padStart(2, '0')).join(':')
export const clockTimeOf = (time: string): ClockTime => {
  const [hour = NaN, minute = NaN] = time.split(':').map(Number)
  return { hour, minute }
}

export interface SlotWindow {
  start: ClockTime
  end: ClockTime
  /** Minutes from one slot to the next. */
  step: number
  /** Minutes before the end at which the last slot may lie. */
  closingMargin: number
  /** Minutes that the kitchen needs. */
  preparation: number
  now: ClockTime
}

type SlotTenant = Pick<
  TenantConfig,
  'defaultPickupStartTime' | 'defaultPickupEndTime' | 'pickupDateTimeMinutesRange' | 'offsetTimeMinutes'
>

/** The last slots of the burger chain lie a quarter of an hour earlier than its step alone would leave them. */
export const QUARTER_BEFORE_CLOSING = 15

/** A tenant's window; a closing offset of its own, where there is one, replaces both margins. */
export function slotWindow(
  tenant: SlotTenant,
  now: ClockTime,
  { closingOffset, extraClosingMargin = 0 }: { closingOffset?: number; extraClosingMargin?: number } = {},
): SlotWindow {
  const step = tenant.pickupDateTimeMinutesRange ?? NaN
  return {
    start: tenant.defaultPickupStartTime ?? { hour: 0, minute: 0 },
    end: tenant.defaultPickupEndTime ?? { hour: 24, minute: 0 },
    step,
    closingMargin: closingOffset ?? step + extraClosingMargin,
    preparation: closingOffset ?? tenant.offsetTimeMinutes ?? 0,
    now,
  }
}

/** `canCollect` is asked for each slot, and for the moment at which the kitchen would have to start on it. */
export function allowedPickupTimes(
  { start, end, step, closingMargin, preparation, now }: SlotWindow,
  canCollect: (time: string, minutesBefore: number) => boolean,
): string[] {
  if (!(step > 0)) throw new Error('The minutes between two pickup times must be a positive number')
  const last = Math.min(minuteOf(end) - closingMargin, dayEnd - 1)
  const times: string[] = []
  for (let slot = minuteOf(start); slot <= last; slot += step) {
    if (slot - preparation < minuteOf(now)) continue
    const time = textOf(slot)
    if (canCollect(time, preparation) && canCollect(time, 0)) times.push(time)
  }
  return times
}

/** Asked of each slot, and of the moment that many minutes before it at which the kitchen would have to start on it. */
export type SlotTest = (moment: Moment, minutesBefore: number) => boolean

/** A day's slots by the shop's clocks; the night on which they go forward has an hour less. */
export function pickupTimesOfDay(
  { date, zone }: { date: string; zone: string },
  window: SlotWindow,
  canCollect: SlotTest,
): string[] {
  const momentOf = momentsOf(date, zone)
  return allowedPickupTimes(window, (time, minutesBefore) =>
    canCollect(momentOf(time, minutesBefore), minutesBefore),
  ).filter((time) => momentOf(time).time.startsWith(time))
}

const leadMinutes: Partial<Record<BusinessModelId, readonly (readonly [total: number, minutes: number])[]>> =
  {
    bm100: [
      [5000, 60],
      [3000, 35],
      [1500, 20],
      [1000, 15],
      [0, 10],
    ],
    bm2: [
      [1500, 25],
      [1000, 20],
      [500, 15],
      [0, 10],
    ],
  }

/** Large orders take the kitchen longer. */
export function minimumLeadMinutes(model: BusinessModelId, total: number): number {
  const rows = leadMinutes[model] ?? []
  return (rows.find(([threshold]) => total >= threshold) ?? rows.at(-1))?.[1] ?? 0
}

/** Whether the time has passed, or is too soon for the kitchen. */
export const isTooSoon = (time: string, now: ClockTime, leadMinutes: number): boolean =>
  minuteOf(clockTimeOf(time)) < minuteOf(now) + leadMinutes

export interface TimeChoiceQuestion {
  times: readonly string[]
  method?: DeliveryChoiceKey
  now: ClockTime
  /** Start of the tenant's day; before it, "as soon as possible" isn't offered. */
  start: ClockTime
  leadMinutes: number
  asapText: string
  /** The shop takes such orders, and is open. */
  takesAsap: boolean
  delivery?: Pick<ShopDeliveryMethod, 'startTime' | 'closingTime'>
  deliveryTimes?: readonly DeliveryTimePair[]
}

/** The choices as the customer reads them. For a delivery, the text says when the food arrives, and the value when it leaves. */
export function pickupTimeChoices(question: TimeChoiceQuestion): PickupTimeChoice[] {
  const { times, method, now, start, asapText, takesAsap } = question
  const soon = { text: asapText, value: ASAP }
  if (method === 'DRIVE_IN') return [soon]

  const choices = times
    .filter((time) => !isTooSoon(time, now, question.leadMinutes))
    .map((time) => ({ text: time, value: time }))
  const hasStarted = minuteOf(now) > minuteOf(start) || method === 'DELIVERY'
  if (takesAsap && hasStarted && method !== 'DRIVE_THROUGH') choices.unshift(soon)
  return method === 'DELIVERY' ? deliveryChoices(choices, question) : choices
}

function deliveryChoices(
  choices: PickupTimeChoice[],
  { delivery: { startTime, closingTime } = {}, deliveryTimes = [] }: TimeChoiceQuestion,
): PickupTimeChoice[] {
  return choices
    .filter(({ value }) => (!startTime || value >= startTime) && (!closingTime || value < closingTime))
    .flatMap(({ value }) =>
      deliveryTimes
        .filter(({ pickup }) => pickup === value)
        .map(({ pickup, delivery }) => ({ text: delivery, value: pickup })),
    )
}

/** What is chosen before the customer chooses: a real time, unless "as soon as possible" is preferred. */
export function initialPickupTime(
  choices: readonly PickupTimeChoice[],
  stored: string | null | undefined,
  {
    method,
    isAtTable,
    prefersAsap,
  }: { method?: DeliveryChoiceKey; isAtTable?: boolean; prefersAsap?: boolean } = {},
): string | null {
  const values = choices.map(({ value }) => value)
  if (method === 'DRIVE_THROUGH') return values.at(-1) ?? null
  if (isAtTable) return values[0] ?? null
  if (stored && values.includes(stored)) return stored
  return (values[0] === ASAP && !prefersAsap ? values[1] : undefined) ?? values[0] ?? null
}
