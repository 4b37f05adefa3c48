/*
 * Has the backend check a reCAPTCHA v3 token and resolves with the whole reply, so judging
 * `success` and `score` is left to the caller.
 */
import { apiClient, type Reply } from '@/services/http'
import { patience } from '@/services/waits'

export interface BotCheckResult {
  success: boolean
  /** From 0 for a robot to 1 for a person. */
  score: number
}

export const recaptchaService = Object.freeze({
  verifyToken: ({ tenantId, token }: { tenantId: number; token: string }): Promise<Reply<BotCheckResult>> =>
    apiClient.post(`/recaptcha/v3/?tenantId=${tenantId}`, { token }, { timeout: patience.answer }),
})
