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
import type { World } from './world'

export type PlanName = 'Basic' | 'Premium' | 'Exclusive' | 'Employee'

export interface ReadyCustomer {
  key: string
  email: string
  firstName: string
  lastName: string
  /** What the sign-in page says about them. */
  about: string
  plan?: PlanName
  points?: number
  punches?: number
  /** Devices on which they are signed in already. */
  devices?: number
  /** Nobody with this address has an account yet. */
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
    plan: 'Employee',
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
    devices: 3,
  },
]

export interface Customer {
  id: string
  email: string
  person: PersonData
  plan?: PlanName
  points?: number
  punches: number
  ordersBefore: number
  hasSignedIn: boolean
  sessions: ActiveSessions
  /** Devices that were signed out from elsewhere. */
  signedOutDevices: Set<string>
  meta: AppUserMeta & Required<Pick<AppUserMeta, 'favoriteRestaurants' | 'favoriteProducts'>>
  tempOrder?: TempOrder
  notifications: Map<string, UserNotification>
}

export const isKnownEmail = (world: World, email: string): boolean =>
  world.customers.has(email) || readyCustomers.some((ready) => ready.email === email && !ready.unknown)

export function customerNamed(world: World, address: string): Customer {
  const email = address.trim().toLowerCase()
  const known = world.customers.get(email)
  if (known) return known
  const ready = readyCustomers.find((entry) => entry.email === email)
  const [name = 'Customer'] = email.split('@')
  const device = { model: 'Phone', browser: 'Chrome', platform: 'Android', version: '15' }
  const customer: Customer = {
    id: `customer-${ready?.key ?? randomUUID()}`,
    email,
    person: {
      firstName: ready?.firstName ?? name.charAt(0).toUpperCase() + name.slice(1),
      lastName: ready?.lastName ?? '',
      email,
      phone: ready ? '20123456' : '',
      countryCode: 'dk',
      address: { address: '', doorFloor: '' },
      consents: { acceptCorvanePointsTerms: ready?.points !== undefined, emailNewsletter: false },
    },
    plan: ready?.plan,
    points: ready?.points,
    punches: ready?.punches ?? 0,
    ordersBefore: ready?.ordersBefore ?? 0,
    hasSignedIn: ready !== undefined && !ready.unknown,
    sessions: Object.fromEntries(
      Array.from({ length: ready?.devices ?? 0 }, (_, index) => [`device-${index + 1}`, { device }]),
    ),
    signedOutDevices: new Set(),
    meta: { favoriteRestaurants: [], favoriteProducts: [] },
    notifications: new Map(),
  }
  world.customers.set(email, customer)
  return customer
}

export function renameCustomer(world: World, from: string, to: string) {
  const customer = customerNamed(world, from)
  world.customers.delete(customer.email)
  customer.email = to
  world.customers.set(to, customer)
}

const tokenLifetime = 3600

const part = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')

/** An identity token. It is not signed: there is nothing in the sandbox to protect. */
export function identityToken(
  world: World,
  email: string,
  more: { nonce?: string; provider?: string } = {},
): string {
  const { id } = customerNamed(world, email)
  const issued = Math.floor(world.now() / 1000)
  const payload = {
    sub: more.provider === 'Auth0' ? `auth0|${id}` : id,
    email,
    iat: issued,
    exp: issued + tokenLifetime,
    ...(more.nonce && { nonce: more.nonce }),
  }
  return `${part({ alg: 'none', typ: 'JWT' })}.${part(payload)}.${part('sandbox')}`
}

const readToken = (token: string): { email?: string; exp?: number } => {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString()) ?? {}
  } catch {
    return {}
  }
}

export const deviceOf = (c: Call): string => c.req.header('x-client-traceid') ?? 'this-device'

/** The customer that a request's token names, or nobody when it has none. */
export function customerOfToken(c: Call): Customer | undefined {
  const token = c.req.header('authorizationidp')
  if (!token) return undefined
  const world = worldOf(c)
  const { email, exp = 0 } = readToken(token)
  if (!email || exp * 1000 <= world.now()) throw refusal(401, 'token-expired')
  return customerNamed(world, email)
}

export function guestOrCustomer(c: Call): Customer | undefined {
  const customer = customerOfToken(c)
  if (customer?.signedOutDevices.has(deviceOf(c))) throw refusal(401, 'user-logged-out')
  return customer
}

export function signedInCustomer(c: Call): Customer {
  const customer = guestOrCustomer(c)
  if (!customer) throw refusal(403, 'missing-customer-token')
  return customer
}

export const isPointsMember = (customer: Customer): boolean =>
  customer.person.consents?.acceptCorvanePointsTerms === true

/** The account record of the membership service. */
export function accountDetails(c: Call, customer: Customer): CustomerAccountDetails {
  const { plan, person, points = 0, meta } = customer
  const name = [person.firstName, person.lastName].filter(Boolean).join(' ')
  const day = (shift: number) => new Date(worldOf(c).now() + shift * 86_400_000).toISOString()
  const price = { Basic: 29, Premium: 49, Exclusive: 79, Employee: 0 }
  return {
    id: customer.id,
    email: customer.email,
    fullName: name,
    phone: person.phone ?? '',
    consents: person.consents,
    corvanePoints: { totalPoints: points, friendInvite: { pointsToGrant: 100 } },
    meta: { ...meta, dailySpending: {} },
    ...(plan && {
      subscriptionDetails: {
        id: `membership-${customer.id}`,
        subscriptionPlanName: `ZuzovovOROD ${plan}`,
        productPlanID: `plan-${plan.toLowerCase()}`,
        status: 1,
        statusText: 'active',
        subscriptionPrice: price[plan],
        createdDate: day(-90),
        activationDate: day(-90),
        nextChargeDate: day(12),
        cardDetails: { cardNumber: '**** **** **** 4242', expiryDate: '0931' },
        reference: { freeMeal: false },
      },
    }),
  }
}

/** The order tags by which price rules know a member. */
export async function membershipTags(c: Call, customer: Customer | undefined): Promise<string[]> {
  return customer ? buildMembershipOrderTags(accountDetails(c, customer).subscriptionDetails, true) : []
}
