/*
 * Keeps the device's push topics in step with the customer's membership and punch card. Each
 * subscription or cancellation goes through `change`, which queues it behind the ones before it,
 * so callers don't wait for the push service. The store remembers which card reminders have been
 * asked for, and that entry is removed when the reminder arrives.
 */
import { firebaseTopicsEnum as topics } from '@/config/appconfig'
import { appClock } from '@/domains2/libraries/appClock'
import { pushNotificationSubscription } from '@/services/appUtils/links'
import { mapSubscriptionStatusText } from '@/services/customer/subscriptionHelpers'
import { nativeShell } from '@/services/native'
import { mainTid6MutationTypes as types } from '@/store/mutation-types'
import { planTopics } from '@/screens/membership/planTopics'
import type { AppStore } from '@/store/types'

// Changes of the same topic must reach the push service in the right order.
let lastChange = Promise.resolve()
const change = (topic: string, unsubscribe = false) => {
  lastChange = lastChange.then(() => pushNotificationSubscription({ topic, unsubscribe }))
}

/**
 * Anything that is neither iOS nor Android or Linux, such as 'web', gets the general topic.
 */
function platformTopic(platform: string): string {
  const name = platform.toLowerCase()
  if (name.includes('ios')) return topics.ios
  return /android|linux/.test(name) ? topics.android : topics.general
}

/** Subscribes the device to the topics that match the customer's membership. */
export function subscribeCorvaneUserOnTopic({ getters }: Pick<AppStore, 'getters'>): void {
  change(platformTopic(nativeShell.platform()))
  change(topics.allNonMembers)
  // Clears what an earlier membership or plan may have left behind. Everyone starts as a
  // non-member, and the lines below change that where it applies.
  for (const topic of [topics.allMembers, ...Object.values(planTopics), topics.corvanePoints])
    change(topic, true)

  const { isSubscribed, isCorvanePointsMember, subscriptionDetails } = getters
  const isActive = mapSubscriptionStatusText(subscriptionDetails?.statusText) === 'activated'
  // Subscribers need an active subscription, and others need to collect points. Whoever has
  // neither stays a non-member.
  if (isSubscribed ? !isActive : !isCorvanePointsMember) return
  change(topics.allNonMembers, true)
  change(topics.allMembers)
  const special = isSubscribed
    ? planTopics[subscriptionDetails?.subscriptionPlanName ?? '']
    : topics.corvanePoints
  // A plan without a topic of its own leaves the customer with the topic for all members.
  if (special) change(special)
}

export type PunchCardReminder = 'punchCardComplete' | 'punchCardIncomplete'

const reminderMinute: Record<PunchCardReminder, number> = { punchCardComplete: 0, punchCardIncomplete: 30 }
/**
 * Before the reminder's time, today's topic is joined only 30 seconds after that time, once
 * today's message should be out. On Wednesday at 11:00 that means 'OddDay' after 3,630,000 ms.
 */
const graceMs = 30_000

const dayTopic = (kind: PunchCardReminder, weekday: number) =>
  `${kind}${weekday % 2 === 0 ? 'EvenDay' : 'OddDay'}`

/** Subscribes to a reminder. There are two topics for alternate days, sent at noon, so the time decides which one fits. */
export function addTopic(
  kind: PunchCardReminder,
  { getters, commit }: Pick<AppStore, 'getters' | 'commit'>,
): void {
  if (!nativeShell.isNative() || getters.firebaseNotificationSubscriptions?.[kind]) return
  const now = appClock.getDate()
  const reminder = new Date(now)
  reminder.setHours(12, reminderMinute[kind], 0, 0)
  const weekday = now.getDay() || 7
  const wait = reminder.getTime() - now.getTime()
  if (wait < 0) change(dayTopic(kind, (weekday + 1) % 7))
  else setTimeout(() => change(dayTopic(kind, weekday)), wait + graceMs)
  // Recorded at once, not after the wait, so a second call in the meantime doesn't start another
  // timer.
  commit(types.ADD_FIREBASE_SUBSCRIPTION, kind)
}

export const endOldReminder = (): void => change('punchCardIncomplete_1200', true)

/** Unsubscribes from a reminder that has arrived. Other topics stay. */
export function endReceivedReminder(from: unknown, { commit }: Pick<AppStore, 'commit'>): void {
  // For '/topics/punchCardIncompleteOddDay', `topic` is the name with its day and `kind` is
  // 'punchCardIncomplete', the key in the store. Without a match both stay unset, and nothing is
  // changed.
  const [, topic = '', kind] =
    /^\/topics\/((punchCard(?:Incomplete|Complete))(?:Even|Odd)Day)$/.exec(String(from)) ?? []
  if (!kind) return
  change(topic, true)
  commit(types.REMOVE_FIREBASE_SUBSCRIPTION, kind)
}
