/*
 * Posts to the recommendation engine on the v2 API through one helper, which unwraps the answer
 * and turns a failure into an application error with a message for that task. Callers get the
 * body, or undefined if the client resolves with nothing.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type { RecommendationEntry, RecommendationReply } from '@/services/contracts'
import { apiV2Client } from '@/services/http'
import type { Options } from '@/services/http/types'
import { patience } from '@/services/waits'

export interface RecommendationRequest {
  /** Name of the delivery choice, such as "TAKE_OUT". */
  deliveryMethod?: string
  products: { itemNumber: string; name?: string }[]
  shopName?: string | null
  channel: string
  experimentType: 'CrossSell'
}

export interface RecommendationFeedback {
  recommendations: readonly RecommendationEntry[]
  picks: readonly RecommendationEntry[]
  channel: string
  shopName?: string | null
  experimentId: string
}

async function post<T>(
  path: string,
  body: object,
  failure: string,
  options?: Options,
): Promise<T | undefined> {
  try {
    // The await must stay inside the try: a promise returned as it is would reject past the catch,
    // and the caller would get the bare error.
    return (await apiV2Client.post<T>(`/recommendation-engine/${path}`, body, options))?.data
  } catch (error) {
    throw AppErrors.createNewError(failure, error)
  }
}

/** Recommends products for a basket, and records which ones customers choose. */
export const recommendationEngineService = Object.freeze({
  getRecommendations: (
    data: RecommendationRequest,
    tenantId: number,
  ): Promise<RecommendationReply | undefined> =>
    post(
      '_obtain',
      { tenantId, data },
      'An error occurred while loading RECOMMENDATIONS from RECOMMENDATION ENGINE',
      // The customer is on the way to the payment, and can go on without recommendations.
      { timeout: patience.page },
    ),
  // Drops the answer but not a failure, so a caller that can do without the feedback must catch
  // the rejection itself.
  async sendFeedback(data: RecommendationFeedback, tenantId: number): Promise<void> {
    // Here the fields lie beside tenantId, not under `data` as in the other two requests. tenantId
    // comes last, so it wins over a field of that name.
    await post(
      'feedback',
      { ...data, tenantId },
      'An error occurred while sending FEEDBACK to RECOMMENDATION ENGINE',
    )
  },
  sortProducts: (data: unknown, tenantId: number): Promise<unknown> =>
    post(
      '_sortProducts',
      { data, tenantId },
      'An error occurred while sorting PRODUCT LISTS from RECOMMENDATION ENGINE',
    ),
})
