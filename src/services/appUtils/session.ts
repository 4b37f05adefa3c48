import { shallowRef } from 'vue'
import { readStored } from '@/services/storage'

const FLOW_KEY = 'routesFlow'

export type RoutesFlow = 'admin' | 'shop'

const tabStorage = (): Storage => sessionStorage

// Reactive, since the catalog of the store depends on it; where storage is refused, it is the only memory.
const known = shallowRef(readStored(FLOW_KEY, tabStorage))

function remember(flow: RoutesFlow | null): void {
  try {
    if (flow) tabStorage().setItem(FLOW_KEY, flow)
    else tabStorage().removeItem(FLOW_KEY)
  } catch {
    // The flow then lasts until the next page load.
  }
  known.value = flow
}

function currentFlow(): string | undefined {
  const remembered = known.value
  try {
    return tabStorage().getItem(FLOW_KEY) ?? undefined
  } catch {
    return remembered ?? undefined
  }
}

/** Tells staff pages from customer pages for as long as the browser tab lives. */
export const flowSetting = Object.freeze({
  set: (flow: RoutesFlow): void => remember(flow),
  get: currentFlow,
  remove: (): void => remember(null),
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

interface SubscriptionLookup {
  subscriptionExists(
    token: string,
  ): Promise<{ userIsSubscriptionCustomer?: boolean } | null | undefined | void>
}

export const isUserSubscribed = async (service: SubscriptionLookup, token: string): Promise<boolean> => {
  const answer = await service.subscriptionExists(token)
  return answer?.userIsSubscriptionCustomer ?? false
}
