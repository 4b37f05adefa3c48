const FLOW_KEY = 'routesFlow'

export type RoutesFlow = 'admin' | 'shop'

/** Tells staff pages from customer pages for as long as the browser tab lives. */
export const flowSetting = Object.freeze({
  set: (flow: RoutesFlow): void => sessionStorage.setItem(FLOW_KEY, flow),
  get: (): string | undefined => sessionStorage.getItem(FLOW_KEY) ?? undefined,
  remove: (): void => sessionStorage.removeItem(FLOW_KEY),
  isFlow: (flow: RoutesFlow): boolean => sessionStorage.getItem(FLOW_KEY) === flow,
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
