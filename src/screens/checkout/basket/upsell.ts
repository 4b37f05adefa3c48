import { defineAsyncComponent } from 'vue'
import type { RecommendationFeedback } from '@/services/repositories/recommendationEngineService'

/** "Before you go": products that go well with the basket. */
export const upsellDialog = defineAsyncComponent(() => import('@/screens/catalog/upsell/UpsellRules-gt2.vue'))

export async function sendFeedback(data: RecommendationFeedback, tenantId: number): Promise<void> {
  const { recommendationEngineService } = await import('@/services/repositories/recommendationEngineService')
  await recommendationEngineService.sendFeedback(data, tenantId)
}
