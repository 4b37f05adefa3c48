import type { AppUserMeta, DeviceData } from '@/services/customer/types'

export type {
  AppUserMeta,
  AppUserRecord,
  CustomerAccountDetails,
  CustomerConsents,
  DeviceData,
  FavoriteProduct,
  FavoriteRestaurant,
  MembershipMeta,
  SubscriptionDetails,
  SubscriptionExistsResult,
  UserNotification,
} from '@/services/customer/types'

export interface DeviceSession {
  device?: DeviceData | 'unknown'
}

/** The devices that a customer is signed in on, by session key. */
export type ActiveSessions = Record<string, DeviceSession>

export interface AppUserRegistration {
  tenantId: number
  clientTraceId: string
  deviceData?: DeviceData
  /** The current order. Customers who sign up afterwards get its points. */
  orderNumber: string | number | null
}

export interface AppUserRegistrationReply {
  success: boolean
  firstLogin?: boolean
}

export interface AppUserRegistrationRefusal {
  errorCode: 'MaximumNumberOfAllowedDevicesExceeded'
  data: { activeSessions: ActiveSessions }
}

export interface AppUserReply {
  activeSessions?: ActiveSessions
  meta?: AppUserMeta
}

export interface AppUsersQuery {
  tenantId: number
  clientTraceId: string
  filters?: Record<string, unknown>
  attributes: string[]
}

export interface PersonConsents {
  emailNewsletter?: boolean
  acceptSubscriptionTerms?: boolean
  acceptForbiddenWithdrawal?: boolean
  acceptCorvanePointsTerms?: boolean
}

/** A record of the person service. Older records spell some fields differently. */
export interface RawPerson extends PersonConsents {
  firstname?: string
  firstName?: string
  lastname?: string
  lastName?: string
  middleName?: string
  phoneNumber?: string
  phone?: string
  countryCode?: string
  email?: string
  dateOfBirth?: string
  birthDate?: string
  year?: number | string
  month?: number | string
  day?: number | string
  address?: { address?: string; doorFloor?: string }
  consents?: PersonConsents
}

/** A person's data in the client, and in updates to the server. */
export interface PersonData {
  firstName?: string
  lastName?: string
  phone?: string
  countryCode?: string
  email?: string
  middleName?: string
  dateOfBirth?: string
  address?: { address?: string; doorFloor?: string }
  consents?: PersonConsents
}

/** The person service's answer, which the backend wraps. */
export interface PersonReply<T> {
  person: {
    /** Whether the person service answered at all. */
    success: boolean
    data?: { data?: T }
  }
}
