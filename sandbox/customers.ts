/*
 * Keeps the sandbox's ready-made customers and turns an email address into a customer record that
 * lives in one world. The address is the key throughout: `customerNamed` looks it up in
 * `world.customers`, builds the record at first use and hands out the same object afterwards. A
 * token carries that address, so a request goes from its header through `customerOfToken` to
 * `customerNamed`, with `guestOrCustomer` and `signedInCustomer` adding stricter checks on top.
 * Account details and order tags then read the billing through `billingOf`, which brings in the
 * world's clock.
 */
import { randomUUID } from 'node:crypto'
import { buildMembershipOrderTags } from '@/domains2/orders/pricing/orderTags'
import type {
  ActiveSessions,
  AppUserMeta,
  CustomerAccountDetails,
  PersonData,
  TempOrder,
  UserNotification,
} from '@/services/contracts'
import { refusal, worldOf, type Call } from './http'
import {
  chargesBefore,
  hasMemberPrices,
  membershipIn,
  membershipRecord,
  newBilling,
  settle,
  type Billing,
  type PlanWord,
  type Situation,
} from './memberships'
import type { World } from './world'

export interface ReadyCustomer {
  key: string
  email: string
  firstName: string
  lastName: string
  /** The description on the sandbox's sign-in page. */
  about: string
  plan?: PlanWord
  situation?: Situation
  isEmployee?: boolean
  /**
   * Zero is not the same as absent. Any number, 0 included, makes `customerNamed` record the
   * points terms as accepted, so a customer with 0 points is a points member and one without the
   * field is not.
   */
  points?: number
  punches?: number
  /** Has an account at the billing service, but no membership. */
  hasAccount?: boolean
  age?: number
  /** Devices on which they are signed in already. */
  devices?: number
  /** There is no account with this address yet. */
  unknown?: boolean
  ordersBefore?: number
}

export const readyCustomers: ReadyCustomer[] = [
  {
    key: 'new',
    email: 'nora.new@sandbox.example',
    firstName: 'Nora',
    lastName: 'Ny',
    about: 'New here',
    unknown: true,
  },
  {
    key: 'basic',
    email: 'bo.basic@sandbox.example',
    firstName: 'Bo',
    lastName: 'Berg',
    about: 'Member, Basic',
    plan: 'Basic',
    ordersBefore: 3,
  },
  {
    key: 'premium',
    email: 'petra.premium@sandbox.example',
    firstName: 'Petra',
    lastName: 'Palm',
    about: 'Member, Premium',
    plan: 'Premium',
    ordersBefore: 2,
  },
  {
    key: 'exclusive',
    email: 'emil.exclusive@sandbox.example',
    firstName: 'Emil',
    lastName: 'Eng',
    about: 'Member, Exclusive',
    plan: 'Exclusive',
    ordersBefore: 1,
  },
  {
    key: 'employee',
    email: 'ella.employee@sandbox.example',
    firstName: 'Ella',
    lastName: 'Elm',
    about: 'Works in a restaurant',
    isEmployee: true,
  },
  ...(
    [
      ['renewing', 'Rie', 'Renews today'],
      ['grace', 'Gro', 'The card was refused'],
      ['paused', 'Poul', 'Has paused'],
      ['switching', 'Sif', 'Switches to Basic next time'],
      ['ending', 'Egon', 'Cancelled, some days left'],
      ['expired', 'Eva', 'Was a member'],
      ['cardExpires', 'Kaj', 'The card expires soon'],
    ] as const
  ).map(([key, firstName, about]): ReadyCustomer => ({
    key,
    email: `${firstName.toLowerCase()}.${key.toLowerCase()}@sandbox.example`,
    firstName,
    lastName: 'Holm',
    about: `${about}, Premium`,
    plan: 'Premium',
    situation: key,
  })),
  {
    key: 'failed',
    email: 'finn.failed@sandbox.example',
    firstName: 'Finn',
    lastName: 'Fisk',
    about: 'Wanted to be a member; the payment failed',
    hasAccount: true,
  },
  {
    key: 'young',
    email: 'ulla.young@sandbox.example',
    firstName: 'Ulla',
    lastName: 'Ung',
    about: 'Is 17, and collects points',
    points: 0,
    age: 17,
  },
  {
    key: 'points',
    email: 'poul.points@sandbox.example',
    firstName: 'Poul',
    lastName: 'Pil',
    about: 'Collects points',
    points: 640,
    ordersBefore: 4,
  },
  {
    key: 'punch',
    email: 'pia.punch@sandbox.example',
    firstName: 'Pia',
    lastName: 'Puk',
    about: 'Has a full punch card',
    punches: 6,
    ordersBefore: 2,
  },
  {
    key: 'devices',
    email: 'dan.devices@sandbox.example',
    firstName: 'Dan',
    lastName: 'Dal',
    about: 'Signed in on too many devices',
    points: 0,
    devices: 3,
  },
]

/**
 * The live, mutable state of one customer. `email` must equal the key in `world.customers`, so
 * change it through `renameCustomer`.
 */
export interface Customer {
  id: string
  email: string
  person: PersonData
  isEmployee: boolean
  billing: Billing
  points?: number
  punches: number
  /** How much of each day's orders has had the member's discount. */
  dailySpending: Record<string, number>
  ordersBefore: number
  hasSignedIn: boolean
  sessions: ActiveSessions
  /** Devices that were signed out remotely. */
  signedOutDevices: Set<string>
  meta: AppUserMeta & Required<Pick<AppUserMeta, 'favoriteRestaurants' | 'favoriteProducts'>>
  tempOrder?: TempOrder
  notifications: Map<string, UserNotification>
}

/**
 * Compares the address as given, so pass it trimmed and in lower case. Ask before calling
 * `customerNamed`, which stores a record for whatever address it gets and thereby makes it known.
 */
export const isKnownEmail = (world: World, email: string): boolean =>
  world.customers.has(email) || readyCustomers.some((ready) => ready.email === email && !ready.unknown)

/**
 * Gives 1 January, in UTC, of the year that lies `age` years back, so this year's birthday has
 * already passed. In a world set to June 2030, age 17 gives 1 January 2013.
 */
const birthdayOf = (world: World, age: number) => {
  const birthday = new Date(world.now())
  birthday.setUTCFullYear(birthday.getUTCFullYear() - age, 0, 1)
  return birthday.toISOString()
}

/**
 * Finds or creates: a call with an address that the world hasn't met adds a customer, also when
 * the caller only wanted to look.
 */
export function customerNamed(world: World, address: string): Customer {
  const email = address.trim().toLowerCase()
  const known = world.customers.get(email)
  if (known) return known
  const ready = readyCustomers.find((entry) => entry.email === email)
  const [name = 'Customer'] = email.split('@')
  // A situation counts only together with a plan; without a plan there is no membership, and the
  // billing below keeps what `newBilling` gave.
  const membership = ready?.plan && membershipIn(world, ready.plan, ready.situation)
  const device = { model: 'Phone', browser: 'Chrome', platform: 'Android', version: '15' }
  // Ready customers get a fixed id such as `customer-basic`, the same in each world, while
  // strangers get a random one. `devices: 3` becomes the sessions `device-1` to `device-3`.
  // Someone marked `unknown` has a ready name but no birthday, and counts as never signed in.
  const customer: Customer = {
    id: `customer-${ready?.key ?? randomUUID()}`,
    email,
    person: {
      firstName: ready?.firstName ?? name.charAt(0).toUpperCase() + name.slice(1),
      lastName: ready?.lastName ?? '',
      email,
      phone: ready ? '20123456' : '',
      countryCode: 'dk',
      // Others tell their birthday when they sign up.
      ...(ready && !ready.unknown && { dateOfBirth: birthdayOf(world, ready.age ?? 34) }),
      address: { address: '', doorFloor: '' },
      consents: { acceptCorvanePointsTerms: ready?.points !== undefined, emailNewsletter: false },
    },
    isEmployee: Boolean(ready?.isEmployee),
    billing: {
      ...newBilling(),
      hasAccount: Boolean(ready?.plan || ready?.hasAccount),
      ...(membership && { membership, earlierCharges: chargesBefore(membership) }),
    },
    points: ready?.points,
    punches: ready?.punches ?? 0,
    dailySpending: {},
    ordersBefore: ready?.ordersBefore ?? 0,
    hasSignedIn: ready !== undefined && !ready.unknown,
    sessions: Object.fromEntries(
      Array.from({ length: ready?.devices ?? 0 }, (_, index) => [`device-${index + 1}`, { device }]),
    ),
    signedOutDevices: new Set(),
    meta: { favoriteRestaurants: [], favoriteProducts: [] },
    notifications: new Map(),
  }
  // Stored under the normalised address, so that later calls find this very object and changes to
  // it last.
  world.customers.set(email, customer)
  return customer
}

/**
 * Moves the same record to a new key, so id, billing and sessions follow along. `to` becomes the
 * key unchanged, so it must be normalised and not in use by another customer.
 */
export function renameCustomer(world: World, from: string, to: string) {
  const customer = customerNamed(world, from)
  // Must come before the new address is set, because the old key is read from the record itself.
  world.customers.delete(customer.email)
  customer.email = to
  world.customers.set(to, customer)
}

/**
 * In seconds, like the token's own times.
 */
const tokenLifetime = 3600

/**
 * Base64url has no dots and no padding, so the parts can be joined with dots and split again.
 */
const part = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')

/** An identity token. It isn't signed, because the sandbox has nothing to protect. */
export function identityToken(
  world: World,
  email: string,
  more: { nonce?: string; provider?: string } = {},
): string {
  const { id } = customerNamed(world, email)
  // The world counts in milliseconds and a JWT in whole seconds. With the world's clock,
  // travelling forward more than an hour makes a token expire.
  const issued = Math.floor(world.now() / 1000)
  const payload = {
    sub: more.provider === 'Auth0' ? `auth0|${id}` : id,
    email,
    iat: issued,
    exp: issued + tokenLifetime,
    ...(more.nonce && { nonce: more.nonce }),
  }
  // Three parts keep the usual shape of a JWT. `readToken` looks only at the middle one.
  return `${part({ alg: 'none', typ: 'JWT' })}.${part(payload)}.${part('sandbox')}`
}

/**
 * Never throws. A token without a dot gives an empty text, which isn't JSON, and ends as `{}` like
 * other unreadable ones; `customerOfToken` then answers 401.
 */
const readToken = (token: string): { email?: string; exp?: number } => {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString()) ?? {}
  } catch {
    return {}
  }
}

export const deviceOf = (c: Call): string => c.req.header('x-client-traceid') ?? 'this-device'

/** The customer named by the request's token, if it has one. */
export function customerOfToken(c: Call): Customer | undefined {
  const token = c.req.header('authorizationidp')
  if (!token) return undefined
  const world = worldOf(c)
  const { email, exp = 0 } = readToken(token)
  // Without `exp` the default 0 makes the token expired. The end is exclusive: a token issued at
  // 12:00:00 is refused from 13:00:00 on.
  if (!email || exp * 1000 <= world.now()) throw refusal(401, 'token-expired')
  return customerNamed(world, email)
}

export function guestOrCustomer(c: Call): Customer | undefined {
  const customer = customerOfToken(c)
  // A token that is still valid doesn't help on a device that was signed out remotely. Guests have
  // no record to check and pass as `undefined`.
  if (customer?.signedOutDevices.has(deviceOf(c))) throw refusal(401, 'user-logged-out')
  return customer
}

export function signedInCustomer(c: Call): Customer {
  const customer = guestOrCustomer(c)
  // No token at all gives 403, unlike the 401 for a token that has expired or a device that was
  // signed out.
  if (!customer) throw refusal(403, 'missing-customer-token')
  return customer
}

export const isPointsMember = (customer: Customer): boolean =>
  customer.person.consents?.acceptCorvanePointsTerms === true

/**
 * Read the billing through this rather than from `customer.billing`, so that it is settled up to
 * the world's present time first.
 */
export const billingOf = (c: Call, customer: Customer): Billing => settle(customer.billing, worldOf(c).now())

/** The record of the membership service. Customers without a membership get one too, with a status that says so. */
export function accountDetails(c: Call, customer: Customer): CustomerAccountDetails {
  const { person, points = 0, meta, isEmployee, dailySpending } = customer
  const billing = billingOf(c, customer)
  // An account, a job or the points terms is enough for a record. The 404 is a field in the
  // returned details; nothing is thrown, so callers must look at `status`.
  if (!billing.hasAccount && !isEmployee && !isPointsMember(customer)) return { status: 404 }
  const { membership } = billing
  // Dropping empty parts avoids a trailing space for customers without a last name.
  const name = [person.firstName, person.lastName].filter(Boolean).join(' ')
  const subscription = {
    ...(membership?.switchedAt && { planSwitchDate: new Date(membership.switchedAt).toISOString() }),
    errors: membership?.cardIsRefused ? { card: 'refused' } : {},
    selectedSubscriptionProviderConfig: { providerName: membership?.provider },
  }
  // Employment goes first, so an employee who also has a membership is shown with the employee
  // plan.
  const record = isEmployee
    ? { subscriptionPlanName: 'ZuzovovOROD Employee', statusText: 'active' }
    : membershipRecord(billing)
  return {
    id: customer.id,
    email: customer.email,
    fullName: name,
    phone: person.phone ?? '',
    consents: person.consents,
    corvanePoints: { totalPoints: points, friendInvite: { pointsToGrant: 100 } },
    meta: { ...meta, dailySpending, subscription },
    ...(record && { subscriptionDetails: record }),
  }
}

/** The order tags by which price rules know a member. */
export async function membershipTags(c: Call, customer: Customer | undefined): Promise<string[]> {
  // Guests and customers without member prices get no tags. For employees the billing isn't
  // consulted here.
  if (!customer || !(customer.isEmployee || hasMemberPrices(billingOf(c, customer)))) return []
  return buildMembershipOrderTags(accountDetails(c, customer).subscriptionDetails, true)
}
