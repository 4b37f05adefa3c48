/*
 * Fetches the tenant's global versions from the direct or the cached client, and turns a 404 into
 * a result without data instead of a failure.
 */
import type { GlobalVersion, ListReply } from '@/services/contracts'
import { apiV2Client, cdnApiV2Client } from '@/services/http'
import { tenantQuery } from './headers'

const isNotFound = (failure: unknown): boolean =>
  (failure as { response?: { status?: number } } | null)?.response?.status === 404

/** The versions of the platform's data. Some backends have none. */
export const GlobalVersionsRepository = Object.freeze({
  async findAll(useCachedRoute = false): Promise<Partial<ListReply<GlobalVersion>> | undefined> {
    const client = useCachedRoute ? cdnApiV2Client : apiV2Client
    try {
      return (await client.get<ListReply<GlobalVersion>>('/global-versions', { params: tenantQuery() }))?.data
    } catch (failure) {
      // An object without data means that the backend has no versions; a plain undefined means
      // that there was no reply.
      if (isNotFound(failure)) return { data: undefined }
      throw failure
    }
  },
})
