import appconfig from '@/config/appconfig'
import { apiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { patience } from '@/services/waits'

const pathOf = (fileName: string, tenantId: number): string =>
  `/file-static/${segment(fileName)}?tenantId=${tenantId}`

/** The files that the backend keeps for a tenant, by their names. */
export const fileStaticRepository = Object.freeze({
  listFiles: async (params?: Record<string, unknown>): Promise<unknown> =>
    (await apiClient.get('/file-static', { params }))?.data,

  /** Returns undefined if the customer has been signed out meanwhile. */
  async downloadFile(
    fileName: string,
    tenantId: number,
  ): Promise<{ data: Blob; fileName: string } | undefined> {
    const options = { responseType: 'blob', timeout: patience.longest } as const
    const reply = await apiClient.get<Blob>(pathOf(fileName, tenantId), options)
    if (!reply) return undefined
    const disposition = String(reply.headers['content-disposition'] ?? '')
    return { data: reply.data, fileName: /filename="(.*)"/.exec(disposition)?.[1] ?? fileName }
  },

  /** For the phone's own viewer. */
  addressOf: (fileName: string, tenantId: number): string =>
    appconfig.getBaseApiFeathersUrl() + pathOf(fileName, tenantId),
})
