import appconfig from '@/config/appconfig'
import { apiV2Client, selectApiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { customer } from '@/services/repositories/headers'

/** The short-lived codes by which a restaurant's self-service device knows a member. */
export const scannerCodeRepository = Object.freeze({
  async insert(idpToken: string): Promise<{ qrCodeID: string } | undefined> {
    const { tenantId } = appconfig.tenantConfig
    const reply = await apiV2Client.post<{ qrCodeID: string }>(
      '/generate-qr-code',
      { tenantId },
      customer(idpToken),
    )
    return reply?.data
  },

  /** Reads a code back; whoever has it needs no login. */
  async get(codeId: string, tenantId: number, useV2 = false): Promise<unknown> {
    const reply = await selectApiClient(useV2).get(`/generate-qr-code/${segment(codeId)}`, {
      params: { tenantId },
    })
    return reply?.data
  },
})
