import { shallowRef } from 'vue'
import { sessionStore } from '@/config/browserStorage'

const FLOW_KEY = 'routesFlow'

export type RoutesFlow = 'admin' | 'shop'

// Reactive, since the catalog of the store depends on it.
const flow = shallowRef(sessionStore.read(FLOW_KEY))

function remember(next?: RoutesFlow): void {
  if (next) sessionStore.write(FLOW_KEY, next)
  else sessionStore.remove(FLOW_KEY)
  flow.value = next
}

/** Remembers for the browser tab whether it shows staff's or customers' pages. */
export const flowSetting = Object.freeze({
  set: (next: RoutesFlow): void => remember(next),
  get: (): string | undefined => flow.value,
  remove: (): void => remember(),
  isFlow: (asked: RoutesFlow): boolean => flow.value === asked,
})

/** Identifies this device to the backend. Orders contain it as a reference. */
export const getSessionKey = (
  clientTraceId: string,
  deviceData?: { uuid?: string | null } | null,
): string => {
  const uuid = deviceData?.uuid
  return uuid && uuid !== 'unknown' ? uuid : clientTraceId
}

export interface GlobalVersion {
  id: number
  isActive?: boolean
}

/** The global catalog version in use; without an active one the first. */
export const getActiveVersion = (versions?: readonly GlobalVersion[] | null): number =>
  (Array.isArray(versions) && versions.find(({ isActive }) => isActive === true)?.id) || 1
