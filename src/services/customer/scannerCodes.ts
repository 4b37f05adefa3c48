import appconfig from '@/config/appconfig'
import { apiV2Client } from '@/services/http'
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
})
