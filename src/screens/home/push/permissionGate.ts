/*
 * Decides whether a permission dialog may be shown, from what local storage holds under the
 * dialog's name: a switch and the dates of earlier showings.
 */
import { DateTime } from 'luxon'
import { localStore } from '@/config/browserStorage'

type Policy = 'only_once' | 'once_per_month' | 'fibonacci_day' | 'fibonacci_weekly'

/** 1, 1, 2, 3, 5, 8 ... */
function fibonacci(position: number): number {
  let [current, next] = [1, 1]
  for (let index = 1; index < position; index++) [current, next] = [next, current + next]
  return current
}

const enabledKey = (name: string) => `${name}-permissionEnabled`
const datesKey = (name: string) => `${name}-permissionDialogDates`

function isDue(policy: Policy, dates: readonly string[], now: DateTime): boolean {
  const last = dates.at(-1)
  if (last === undefined) return true
  // An unreadable date gives NaN, so the result is false.
  const passed = (unit: 'days' | 'months') => now.diff(DateTime.fromISO(last, { zone: 'utc' }), unit).as(unit)
  // One showing so far gives fibonacci(2) = 1, two give 2, three 3, four 5. The weekly policy
  // multiplies this by 7 days.
  const wait = fibonacci(dates.length + 1)
  if (policy === 'once_per_month') return passed('months') >= 1
  if (policy === 'fibonacci_day') return passed('days') >= wait
  // 'only_once' ends here too: it gets false as soon as one date is stored.
  return policy === 'fibonacci_weekly' && passed('days') >= 7 * wait
}

/** Whether a dialog may be shown again. The pauses get longer. Returning true counts as showing it. */
export function shouldShowPermissionDialog(policy: Policy, name: string): boolean {
  const now = DateTime.utc()
  const enabled = localStore.read(enabledKey(name)) ?? 'true'
  localStore.write(enabledKey(name), enabled)
  // With nothing stored, the split still yields one blank entry. Left in, it would count as an
  // unreadable last date, and the first showing would never be due.
  const dates = (localStore.read(datesKey(name)) ?? '').split(',').filter(Boolean)
  if (enabled !== 'true' || !isDue(policy, dates, now)) return false
  localStore.write(datesKey(name), [...dates, now.toISO()].join(','))
  return true
}

export const neverAskAgain = (name: string): boolean => localStore.write(enabledKey(name), 'false')
