import appconfig from '@/config/appconfig'
import { hosts } from '@/config/env'
import { openAddress } from '@/services/links'

/** The back office of the current tenant, in the same environment. */
export function getQelRedirectPath(): string {
  const { hostname } = window.location
  const isLocal = hostname.includes('localhost')
  const origin = isLocal ? `http://${hostname}:3003` : `https://${appconfig.envPrefix()}-${hosts.backOffice}`
  return `${origin}/?tenantId=${appconfig.tenantId}`
}

export const redirectToQel = (): boolean => openAddress(getQelRedirectPath())
