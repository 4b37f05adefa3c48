import { defineAsyncComponent } from 'vue'
import type { RecommendationFeedback } from '@/services/repositories/recommendationEngineService'
import { patience, within } from '@/services/waits'

const loadDialog = () => import('@/screens/catalog/upsell/UpsellRules-gt2.vue')

/** "Before you go": products that go well with the basket. */
export const upsellDialog = defineAsyncComponent(loadDialog)

/** False on a lost or slow connection: no offer is worth holding up an order. */
export const fetchUpsellDialog = (): Promise<boolean> =>
  within(
    patience.extra,
    loadDialog().then(
      () => true,
      () => false,
    ),
    false,
  )

export async function sendFeedback(data: RecommendationFeedback, tenantId: number): Promise<void> {
  const { recommendationEngineService } = await import('@/services/repositories/recommendationEngineService')
  await recommendationEngineService.sendFeedback(data, tenantId)
}
