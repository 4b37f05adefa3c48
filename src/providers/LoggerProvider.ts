import { localStore } from '@/config/browserStorage'
import type { LogEventRecord } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { storeInstance } from '@/store/storeInstance'

const staffHeaders = () => ({ Authorization: storeInstance()?.getters.jwtToken ?? '' })

/** The log of business events: a page was loaded, a payment step failed. */
export const LoggerProvider = Object.freeze({
  async logEvent({ message, eventName, eventCategory, eventDomain, data }: LogEventRecord): Promise<unknown> {
    const params = { message, eventName, eventCategory, eventDomain }
    return (await apiClient.post('/logger', data, { params, headers: staffHeaders() }))?.data
  },

  async find({ message }: Pick<LogEventRecord, 'message'>): Promise<unknown> {
    return (await apiClient.get('/logger', { params: { message }, headers: staffHeaders() }))?.data
  },
})

export const { logEvent, find } = LoggerProvider

/** Tells that a customer has opened a screen, where the brand wants to know. */
export function logPageLoaded(eventName: string, screen = eventName): void {
  if (!storeInstance()?.getters.featureToggles.clientScreenChangeLogging) return
  logEvent({
    message: `XB ${screen} screen has been loaded`,
    eventName,
    eventCategory: 'PageLoaded',
    eventDomain: 'UserTracking',
    data: { userTracking: { deviceId: localStore.read('deviceId') ?? null } },
  }).catch(() => undefined)
}
