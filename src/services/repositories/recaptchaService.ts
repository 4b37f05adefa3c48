import { apiClient, type Reply } from '@/services/http'

export interface BotCheckResult {
  success: boolean
  /** 0: surely a robot, 1: surely a person. */
  score: number
}

export const recaptchaService = Object.freeze({
  verifyToken: ({ tenantId, token }: { tenantId: number; token: string }): Promise<Reply<BotCheckResult>> =>
    apiClient.post(`/recaptcha/v3/?tenantId=${tenantId}`, { token }),
})
