/*
 * Checks the choice of a pickup time for today in the order in which it is made: slots are cut
 * from a tenant's window, orders get their lead time, slots become choices and one of them is
 * preselected. The present time is passed in as an argument, so no clock has to be faked.
 */
import { describe, expect, it } from 'vitest'
import {
  allowedPickupTimes,
  clockTimeOf,
  initialPickupTime,
  minimumLeadMinutes,
  pickupTimeChoices,
  QUARTER_BEFORE_CLOSING,
  slotWindow,
  type TimeChoiceQuestion,
} from './slots'

const burgers = {
  defaultPickupStartTime: { hour: 10, minute: 0 },
  defaultPickupEndTime: { hour: 22, minute: 0 },
  pickupDateTimeMinutesRange: 5,
  offsetTimeMinutes: 14,
}
const restaurants = {
  defaultPickupStartTime: { hour: 0, minute: 0 },
  defaultPickupEndTime: { hour: 24, minute: 0 },
  pickupDateTimeMinutesRange: 5,
  offsetTimeMinutes: 9,
}
const at = (hour: number, minute = 0) => ({ hour, minute })
/**
 * Accepts any slot, so that the results show the arithmetic of the window alone.
 */
const always = () => true
/**
 * First and last time; an empty list gives undefined twice.
 */
const ends = (times: string[]) => [times[0], times.at(-1)]

describe('the pickup times of today', () => {
  const ofBurgers = { extraClosingMargin: QUARTER_BEFORE_CLOSING }
  // For burgers the last slot is 22:00 less the step of 5 and the extra 15 minutes, so 21:40. At
  // 12:03 the 14 minutes of preparation lead to 12:17, and the next slot is 12:20. An offset of 0
  // counts as given and removes both margins; the end is still held below 24:00, which leaves
  // 23:55 as the last step.
  it.each([
    ['burgers in the morning', slotWindow(burgers, at(8), ofBurgers), ['10:00', '21:40']],
    ['burgers at noon', slotWindow(burgers, at(12, 3), ofBurgers), ['12:20', '21:40']],
    ['restaurants', slotWindow(restaurants, at(12), {}), ['12:10', '23:55']],
    ['an own closing offset', slotWindow(burgers, at(12), { closingOffset: 10 }), ['12:10', '21:50']],
    ['no closing offset at all', slotWindow(burgers, at(12), { closingOffset: 0 }), ['12:00', '22:00']],
    ['never a time of tomorrow', slotWindow(restaurants, at(23), { closingOffset: 0 }), ['23:00', '23:55']],
    ['none after the last', slotWindow(burgers, at(21, 30), ofBurgers), [undefined, undefined]],
  ])('%s', (_, window, expected) => {
    expect(ends(allowedPickupTimes(window, always))).toEqual(expected)
  })

  it('leave the kitchen its time after the shop has opened', () => {
    const opensAtEleven = (time: string, minutesBefore: number) => {
      const { hour, minute } = clockTimeOf(time)
      return hour * 60 + minute - minutesBefore >= 11 * 60
    }
    // The kitchen would start on 11:10 at 10:56, before the shop opens, but on 11:15 at 11:01.
    expect(allowedPickupTimes(slotWindow(burgers, at(9)), opensAtEleven)[0]).toBe('11:15')
  })

  it('are not looked for without a step', () => {
    // A step of 0 would keep the slot loop from ever advancing, so it is refused before the loop
    // starts.
    const window = slotWindow({ ...burgers, pickupDateTimeMinutesRange: 0 }, at(9))
    expect(() => allowedPickupTimes(window, always)).toThrow('positive')
  })
})

// A threshold belongs to its own row: 5000 needs 60 minutes, 4999.99 still 35. A total below all
// thresholds takes the last row, and a model without a table needs 0 minutes.
it.each([
  ['bm100', 4999.99, 35],
  ['bm100', 5000, 60],
  ['bm100', 1500, 20],
  ['bm100', 499, 10],
  ['bm100', -1, 10],
  ['bm2', 500, 15],
  ['bm6', 9000, 0],
] as const)('%s needs for an order of %d at least %i minutes', (model, total, minutes) => {
  expect(minimumLeadMinutes(model, total)).toBe(minutes)
})

describe('the choices', () => {
  // With 15 minutes of lead at 12:00, 12:10 is dropped while 12:15 is just late enough. The value
  // is shown in brackets where it differs from the text.
  const values = (question: Partial<TimeChoiceQuestion>) =>
    pickupTimeChoices({
      times: ['12:10', '12:15', '12:20'],
      now: at(12),
      start: at(0),
      leadMinutes: 15,
      asapText: 'Soon',
      takesAsap: true,
      ...question,
    }).map(({ text, value }) => (text === value ? value : `${text} (${value})`))

  // The day has begun only once now is later than its start, so equal times leave out "soon". The
  // drive-in returns before the times are looked at.
  it.each<[string, Partial<TimeChoiceQuestion>, string[]]>([
    ['start with "soon"', {}, ['Soon (ASAP)', '12:15', '12:20']],
    ['lack it where the shop does', { takesAsap: false }, ['12:15', '12:20']],
    ['lack it until the day has begun', { start: at(12) }, ['12:15', '12:20']],
    ['lack it in the drive-through', { method: 'DRIVE_THROUGH' }, ['12:15', '12:20']],
    ['are nothing else in the drive-in', { method: 'DRIVE_IN', times: [] }, ['Soon (ASAP)']],
  ])('%s', (_, question, expected) => {
    expect(values(question)).toEqual(expected)
  })

  it('of a delivery tell when the food arrives, within the hours of the couriers', () => {
    const delivery = { startTime: '12:15', closingTime: '12:20' }
    const deliveryTimes = [
      { pickup: '12:10', delivery: '12:30' },
      { pickup: '12:15', delivery: '12:35' },
      { pickup: '12:15', delivery: '12:40' },
      { pickup: '12:20', delivery: '12:45' },
      { pickup: 'ASAP', delivery: 'at once' },
    ]
    const question = { method: 'DELIVERY', leadMinutes: 10, deliveryTimes } as const
    // The opening time of the couriers is included and the closing time is not, which drops 12:20.
    // "ASAP" sorts after the digits and so fails the comparison with the closing time. Two
    // arrivals for 12:15 make two choices with the same value.
    expect(values({ ...question, delivery })).toEqual(['12:35 (12:15)', '12:40 (12:15)'])
    // Without courier hours all five pairs stay, "ASAP" among them.
    expect(values(question)).toHaveLength(5)
    expect(values({ ...question, deliveryTimes: [] })).toEqual([])
  })

  const choices = (...times: string[]) => times.map((value) => ({ text: value, value }))
  // The method and the table are looked at before the stored time, so the drive-through takes
  // 12:45 although 12:40 is stored and offered. A stored time that is no longer offered is
  // ignored.
  it.each([
    ['the stored time', choices('ASAP', '12:40', '12:45'), '12:45', {}, '12:45'],
    ['the first real time', choices('ASAP', '12:40'), '12:30', {}, '12:40'],
    ['the only choice', choices('ASAP'), null, {}, 'ASAP'],
    [
      'the last time at the drive-through',
      choices('12:40', '12:45'),
      '12:40',
      { method: 'DRIVE_THROUGH' },
      '12:45',
    ],
    ['the first choice at a table', choices('ASAP', '12:40'), '12:40', { isAtTable: true }, 'ASAP'],
    [
      'what is soonest where that is preferred',
      choices('ASAP', '12:40'),
      null,
      { prefersAsap: true },
      'ASAP',
    ],
    ['nothing', choices(), '12:40', {}, null],
  ] as const)('begin with %s', (_, offered, stored, circumstances, expected) => {
    expect(initialPickupTime(offered, stored, circumstances)).toBe(expected)
  })
})
