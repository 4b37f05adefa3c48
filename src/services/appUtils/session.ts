import { shallowRef } from 'vue'
import { sessionStore } from '@/config/browserStorage'

const FLOW_KEY = 'routesFlow'

export type RoutesFlow = 'admin' | 'shop'

// Reactive, since the catalog of the store depends on it; where storage is refused, it is the only memory.
const known = shallowRef(sessionStore.read(FLOW_KEY))

function remember(flow?: RoutesFlow): void {
  if (flow) sessionStore.write(FLOW_KEY, flow)
  else sessionStore.remove(FLOW_KEY)
  known.value = flow
}

function currentFlow(): string | undefined {
  const remembered = known.value
  try {
    return sessionStorage.getItem(FLOW_KEY) ?? undefined
  } catch {
    return remembered
  }
}

/** Tells staff pages from customer pages for as long as the browser tab lives. */
export const flowSetting = Object.freeze({
  set: (flow: RoutesFlow): void => remember(flow),
  get: currentFlow,
  remove: (): void => remember(),
  isFlow: (flow: RoutesFlow): boolean => currentFlow() === flow,
})

/** What identifies this device to the backend; orders carry it as their reference. */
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
