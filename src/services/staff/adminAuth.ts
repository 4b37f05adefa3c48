/*
 * Sends the login requests for staff: shop number with password, Azure AD or Google. An external
 * login may take two steps, first the provider's proof and then a chosen shop together with the
 * external identity. Apart from the direct call to the provider, requests use the v2 API and pass
 * through `answered`. Nothing is stored here, so keeping the tokens is up to the caller.
 */
import { apiV2Client } from '@/services/http'
import { patience } from '@/services/waits'
import { answered } from './answered'

/** An answer that carries a staff token. */
export interface StaffTokenReply {
  accessToken: string
}

export interface AzureIdentity {
  externalAzureId: string
  roles: unknown[]
  userData: Record<string, unknown>
}

export interface GoogleIdentity {
  externalGoogleId: string
  externalGoogleEmail: string
}

/**
 * The shop picked in the second step; combined with an external identity it forms the input of the
 * two `SelectedShop` methods.
 */
export interface ShopChoice {
  tenantId: number
  shopNumber: string | number
}

/** The staff's logins. Each gives a token for one shop. */
export const adminAuthService = Object.freeze({
  async getAccessTokenDataAzureAd({
    url,
    queryString,
  }: {
    url: string
    queryString: string
  }): Promise<unknown> {
    // The provider expects form encoding, so `queryString` must already be encoded by the caller.
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded;charset=utf-8;' }
    // Not our HTTP client: the provider must not get our headers, and the caller handles failures.
    const { default: axios } = await import('axios')
    // The timeout is set by hand because this call bypasses the shared clients.
    const answer = await axios.post<unknown>(url, queryString, { headers, timeout: patience.answer })
    return answer.data
  },
  /** With shop number and password. */
  authenticateLocal: ({ shopNumber, password }: { shopNumber: string; password: string }) =>
    answered(
      apiV2Client.post<StaffTokenReply>('/authentication/local', { shopNumber, password, strategy: 'local' }),
    ),
  // The access token goes into the header only; the body holds just the strategy and tenant. The
  // result is typed as unknown, so the caller has to check its shape.
  authenticateAzureAd: (login: { strategy: string; tenantId: number; accessToken: string }) => {
    const { strategy, tenantId, accessToken } = login
    const headers = { Authorization: `Bearer ${accessToken}` }
    return answered(
      apiV2Client.post<unknown>('/authentication/azure-ad', { strategy, tenantId }, { headers }),
    )
  },
  authenticateAzureAdSelectedShop: (login: ShopChoice & AzureIdentity) => {
    const { shopNumber, tenantId, externalAzureId, roles, userData } = login
    // Picked field by field, so extra properties on `login` are not sent along.
    const body = { shopNumber, tenantId, externalAzureId, roles, userData }
    return answered(apiV2Client.post<StaffTokenReply>('/authentication/azure-ad/selectShop', body))
  },
  // The tenant and callback address are spread after `queryData`, so they win over parameters of
  // the same name.
  authenticateGoogle: (login: { queryData: object; tenantId: number; callbackUrl: string }) => {
    const { queryData, tenantId, callbackUrl } = login
    return answered(
      apiV2Client.get<unknown>('/authentication/google', { params: { ...queryData, tenantId, callbackUrl } }),
    )
  },
  // The Google counterpart of the Azure shop choice, identified by external id and email instead
  // of roles and user data.
  authenticateGoogleSelectedShop: (login: ShopChoice & GoogleIdentity) => {
    const { shopNumber, tenantId, externalGoogleId, externalGoogleEmail } = login
    const body = { shopNumber, tenantId, externalGoogleId, externalGoogleEmail }
    return answered(apiV2Client.post<StaffTokenReply>('/authentication/google/selectShop', body))
  },
  /** Exchanges the first token for the second. */
  jwt1ToJwt2: ({ accessToken }: StaffTokenReply) =>
    answered(
      apiV2Client.get<StaffTokenReply>('/authentication/jwt1ToJwt2', {
        headers: { Authorization: accessToken },
      }),
    ),
})
