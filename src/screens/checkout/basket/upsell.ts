import { defineAsyncComponent } from 'vue'
import type { RecommendationFeedback } from '@/services/repositories/recommendationEngineService'
import { patience, within } from '@/services/waits'

const loadDialog = () => import('@/screens/catalog/upsell/UpsellRules-gt2.vue')

/** The dialog "Before you go", which offers more products. */
export const upsellDialog = defineAsyncComponent(loadDialog)

/** Loads the dialog. Returns false if that takes too long, because offers must not delay the order. */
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
