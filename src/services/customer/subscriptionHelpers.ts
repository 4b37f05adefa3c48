type DatePart = string | number | null | undefined

/** Whether a person born on that day is an adult. False if the date is incomplete. */
export function isOver18(day: DatePart, month: DatePart, year: DatePart): boolean {
  if (!day || !month || !year) return false
  const birthday = new Date(Number(year) + 18, Number(month) - 1, Number(day))
  return birthday.getTime() <= Date.now()
}

const memberStates: Readonly<Record<string, 'activated' | 'inactive' | 'pending'>> = {
  active: 'activated',
  grace: 'activated',
  pendingEnding: 'activated',
  renewing: 'activated',
  cancelled: 'inactive',
  ended: 'inactive',
  expired: 'inactive',
  paused: 'inactive',
  draft: 'pending',
}

/** What a membership's state means for its customer. */
export const mapSubscriptionStatusText = (
  statusText: string | null | undefined,
): 'activated' | 'inactive' | 'pending' | 'failed' =>
  (statusText && Object.hasOwn(memberStates, statusText) && memberStates[statusText]) || 'failed'
