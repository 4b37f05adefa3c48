/*
 * Builds the header and query parts that the repositories spread into their requests, reading the
 * tenant anew at each call.
 */
import appconfig from '@/config/appconfig'

type Token = string | null | undefined

/** Staff tokens are sent without "Bearer". */
export const staff = (token: Token) => ({ headers: { Authorization: token } })

export const customer = (token: Token) => ({ headers: { Authorizationidp: token } })

export const tenantQuery = () => ({ tenantId: appconfig.tenantId })

export type { Token }
