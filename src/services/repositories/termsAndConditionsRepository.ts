/*
 * Fetches the stored terms of the current tenant without a token, and saves them with the staff
 * token from the store.
 */
import appconfig from '@/config/appconfig'
import { apiV2Client, type Reply } from '@/services/http'
import { store } from '@/store/storeInstance'
import { staff } from './headers'

export interface StoredTerms {
  /** An HTML fragment. */
  content?: string
  tenantId?: number
}

const path = '/terms-and-conditions'

/** The terms that staff have stored on the server. */
export const termsAndConditionsRepository = Object.freeze({
  async findOne(template?: string): Promise<StoredTerms | undefined> {
    // `template` is added only when given; spreading undefined adds no key.
    const params = { tenantId: appconfig.tenantId, ...(template && { template }) }
    return (await apiV2Client.get<StoredTerms>(path, { params }))?.data
  },
  // Overwrites `tenantId` on the caller's own object before sending it.
  save(terms: StoredTerms): Promise<Reply<unknown>> {
    terms.tenantId = appconfig.tenantId
    return apiV2Client.post(path, terms, staff(store().getters.jwtToken))
  },
})
