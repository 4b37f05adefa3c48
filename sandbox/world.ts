import { randomUUID } from 'node:crypto'
import { DateTime } from 'luxon'
import type { CapacityRule, FeedbackSubmission, OrderMessage } from '@/services/contracts'
import type { AdminHomePageLink } from '@/services/staff/adminHomeLinks'
import type { Customer } from './customers'
import type { GroupOrderRecord } from './routes/groupOrders'
import type { OrderEntry } from './orders'

export interface Fault {
  method?: string
  /** The beginning of a path, or a pattern in which "*" stands for any text. */
  path: string
  status?: number
  /** A text is sent as an HTML page, like that of a proxy. */
  body?: unknown
  /** Milliseconds before the answer. */
  delay?: number
  malformed?: boolean
  /** The connection is cut, as on a phone without signal. */
  offline?: boolean
  /** The request is carried out, but its answer is lost. */
  isDone?: boolean
  /** How many requests it hits; absent: all. */
  times?: number
}

export interface RecordedRequest {
  method: string
  path: string
  query: Record<string, string | string[]>
  headers: Record<string, string>
  body: unknown
  status: number
}

/** How the shop has answered an order. */
export interface Handling {
  /** The link in the shop's e-mail has this token, which allows answering the order. */
  statusToken: string
  answer?: 'confirmed' | 'rejected'
  hasNewMessage?: boolean
  isDeleted?: boolean
  notes?: object
}

export type IdpProvider = 'TavrinIdp' | 'Auth0' | 'Gigya'

/** A login that the client hasn't exchanged for a token yet. */
export interface LoginGrant {
  email: string
  challenge: string
  clientId: string
  redirectUri: string
}

export interface RefreshEvent {
  tenantId: number
  shopNumber?: string | number
  channelAlias?: string
  uuid: string
}

const keptRequests = 2000

/** Everything that one caller, or several that share a name, can change. */
export class World {
  clockShift = 0
  faults: Fault[] = []
  requests: RecordedRequest[] = []
  toggles: Record<string, unknown> = {}
  tenantSettings: Record<string, unknown> = {}
  serverData: Record<string, unknown> = {}
  idpProvider: IdpProvider | undefined
  readonly customers = new Map<string, Customer>()
  readonly loginGrants = new Map<string, LoginGrant>()
  readonly refreshTokens = new Map<string, string>()
  /** By external id. */
  readonly orders = new Map<string, OrderEntry>()
  readonly groupOrders = new Map<string, GroupOrderRecord>()
  readonly newsletter = new Map<string, { status: string; mergeFields?: unknown }>()
  readonly voucherUses = new Map<string, number>()
  readonly capacityRules = new Map<string, CapacityRule>()
  /** When each token expires. A token gives its discount once. */
  readonly employeeTokens = new Map<string, number>()
  /** What customers have written to the customer service. */
  readonly feedback: FeedbackSubmission[] = []
  readonly correspondence = new Map<string, OrderMessage[]>()
  readonly staffLinks = new Map<string, AdminHomePageLink>()
  private readonly handlings = new Map<string, Handling>()
  readonly listeners = new Set<(event: RefreshEvent) => void>()
  private lastNumber = 1000

  constructor(readonly name: string) {}

  /** The time in this world, in milliseconds. */
  now(): number {
    return Date.now() + this.clockShift
  }

  localTime(zone: string): DateTime<true> {
    const time = DateTime.fromMillis(this.now(), { zone })
    if (!time.isValid) throw new Error(`"${zone}" is no time zone`)
    return time as DateTime<true>
  }

  setClock(instant: string | null) {
    const time = instant === null ? Date.now() : Date.parse(instant)
    if (Number.isNaN(time)) throw new Error(`"${instant}" is no time`)
    this.clockShift = time - Date.now()
  }

  nextNumber(): number {
    this.lastNumber += 1
    return this.lastNumber
  }

  handlingOf(orderExtId: string): Handling {
    const known = this.handlings.get(orderExtId) ?? { statusToken: randomUUID() }
    this.handlings.set(orderExtId, known)
    return known
  }

  record(request: RecordedRequest) {
    this.requests.push(request)
    if (this.requests.length > keptRequests) this.requests.shift()
  }
}

const worlds = new Map<string, World>()

export function worldNamed(name: string): World {
  let world = worlds.get(name)
  if (!world) worlds.set(name, (world = new World(name)))
  return world
}

export function resetWorld(name: string): World {
  const listeners = worlds.get(name)?.listeners
  worlds.delete(name)
  const world = worldNamed(name)
  listeners?.forEach((listener) => world.listeners.add(listener))
  return world
}
