/*
 * Builds the requests that read, check, create, change and delete customers' profiles. Each names
 * the tenant in its query and hands back the client's promise as it is, so callers unwrap the body
 * and handle failures themselves. Reading and updating add the customer's token.
 */
import type { PersonData, PersonReply, RawPerson } from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { customer, type Token } from './headers'

const baseUrl = '/person'

/**
 * Callers must test before they read: the reply may be null, and each of its fields may be
 * missing.
 */
type SaveReply = (Partial<PersonReply<unknown>> & { success?: boolean }) | null

/** Customers' profiles and consents. */
export const personRepository = Object.freeze({
  baseUrl,
  // The path holds the person's id here, but the token in updatePerson, so the two can't share a
  // path.
  getPersonData: (tenantId: number, personId: string, token: Token): Promise<Reply<PersonReply<RawPerson>>> =>
    apiClient.get(`${baseUrl}/${segment(personId)}`, { params: { tenantId }, ...customer(token) }),
  /** The backend also needs the token in the path. `mask` removes it from reports. */
  updatePerson: (
    tenantId: number,
    token: Token,
    person: PersonData,
    isPress?: boolean,
  ): Promise<Reply<SaveReply>> =>
    apiClient.put(`${baseUrl}/${segment(token ?? '')}`, person, {
      params: { tenantId },
      ...customer(token),
      isPress,
    }),
  /** The backend expects the address to be encoded twice. */
  verifyPersonExistsByEmail: (
    tenantId: number,
    email: string,
  ): Promise<Reply<PersonReply<{ personExists: boolean }>>> =>
    apiClient.get(baseUrl, { params: { tenantId, email: encodeURIComponent(email) } }),
  createPerson: (tenantId: number, person: PersonData): Promise<Reply<unknown>> =>
    apiClient.post(baseUrl, person, { params: { tenantId } }),
  deletePerson: (tenantId: number, personId: string): Promise<Reply<unknown>> =>
    apiClient.delete(`${baseUrl}/${segment(personId)}`, { params: { tenantId } }),
})
