import appconfig from '@/config/appconfig'
import { apiV2Client, selectApiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { customer } from '@/services/repositories/headers'
import { patience } from '@/services/waits'

/** Short-lived codes that members show to a restaurant's self-service device. */
export const scannerCodeRepository = Object.freeze({
  async insert(idpToken: string): Promise<{ qrCodeID: string } | undefined> {
    const { tenantId } = appconfig.tenantConfig
    const reply = await apiV2Client.post<{ qrCodeID: string }>(
      '/generate-qr-code',
      { tenantId },
      // A code that comes later is of no use, and a new one can be asked for at any time.
      { ...customer(idpToken), timeout: patience.answer },
    )
    return reply?.data
  },

  /** Loads a code's data. This needs no login, only the code's id. */
  async get(codeId: string, tenantId: number, useV2 = false): Promise<unknown> {
    const reply = await selectApiClient(useV2).get(`/generate-qr-code/${segment(codeId)}`, {
      params: { tenantId },
    })
    return reply?.data
  },
})
