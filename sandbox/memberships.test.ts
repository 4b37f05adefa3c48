// @vitest-environment node
import { expect, it } from 'vitest'
import {
  agree,
  cancel,
  confirm,
  isMember,
  membershipIn,
  membershipRecord,
  newBilling,
  pause,
  resume,
  settle,
  switchPlan,
} from './memberships'
import { World } from './world'

const world = new World('memberships')
const day = 86_400_000
/**
 * Without a situation the membership is active, with its next charge in 12 days.
 */
const member = (...terms: [Parameters<typeof membershipIn>[1], Parameters<typeof membershipIn>[2]?]) => ({
  ...newBilling(),
  membership: membershipIn(world, ...terms),
})
const amounts = ({ charges }: ReturnType<typeof newBilling>) => charges.map(({ amount }) => amount)

it('charges once for what was agreed, however often it is told', () => {
  const billing = newBilling()
  const terms = {
    tenantId: 100,
    createdAt: world.now(),
    purpose: 'join',
    plan: 'Premium',
    provider: 'upodiWithNets',
    urlAccept: '',
    urlCancel: '',
  } as const
  // The second call replaces this agreement, so a single charge is expected in the end.
  agree(billing, terms)
  const agreement = agree(billing, terms)
  const now = world.now()
  // Two missing authorizations would be equal, so `confirm` must also see that the agreement has
  // one at all.
  expect(confirm(billing, now, { authorization: undefined, paymentId: agreement.id })).toBe(false)
  expect(membershipRecord(billing)?.statusText).toBe('draft')
  agreement.authorization = 'paid'
  const handed = { authorization: 'paid', paymentId: agreement.id }
  // Repeating the confirmation still succeeds, because a `join` agreement stays in place until
  // `settle` activates it.
  expect([confirm(billing, now, handed), confirm(billing, now, handed)]).toEqual([true, true])
  settle(billing, now)
  settle(billing, now + day)
  expect([amounts(billing), isMember(billing)]).toEqual([[129], true])
})

it('charges every month what the member has then, and nobody who paused or cancelled', () => {
  const now = world.now()
  const later = (billing: ReturnType<typeof member>, days: number) =>
    amounts(settle(billing, now + days * day))
  // Charges fall due on day 12 and a month later, which is day 43 at the latest.
  expect(later(member('Exclusive'), 44)).toEqual([249, 249])
  expect(later(member('Premium', 'switching'), 13)).toEqual([49])
  const [paused, ending] = [member('Premium'), member('Premium')]
  pause(paused)
  cancel(ending, now)
  expect([later(paused, 400), later(ending, 400)]).toEqual([[], []])
  expect(ending.membership.status).toBe('ended')
  // Moves the next charge from day 12 to day 400. Otherwise the months of the pause would be
  // charged as well.
  resume(paused, now + 400 * day)
  expect(later(paused, 401)).toEqual([129])

  // The refused card fails again on day 4, which turns `grace` into `expired` without a charge.
  const refused = member('Basic', 'grace')
  expect([later(refused, 60), refused.membership.status]).toEqual([[], 'expired'])
})

it('takes the difference for the rest of the month at once, and gives the lower plan later', () => {
  const billing = member('Basic')
  const now = world.now()
  billing.membership.nextChargeAt = now + 15 * day
  // Half of a 30-day month is left, so the upgrade costs (129 - 49) * 15 / 30 = 40.
  expect(switchPlan(billing, billing.membership, 'Premium', now)?.amount).toBe(40)
  expect(switchPlan(billing, billing.membership, 'Basic', now)).toBeUndefined()
  expect(membershipRecord(billing)).toMatchObject({
    productPlanID: 'plan-premium',
    switchToPlanID: 'plan-basic',
  })
})
