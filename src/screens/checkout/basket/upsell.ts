import { defineAsyncComponent, type Component } from 'vue'

const [load] = Object.values(
  import.meta.glob<{ default: Component }>('/src/screens/catalog/**/UpsellRules-gt2.vue'),
)
/** "Before you go": products that go well with the basket. */
export const upsellDialog = load && defineAsyncComponent(load)

const [engine] = Object.values(
  import.meta.glob<{
    recommendationEngineService: { sendFeedback(data: unknown, tenantId: number): Promise<unknown> }
  }>('/src/**/recommendationEngineService.ts'),
)
export const sendFeedback = async (data: unknown, tenantId: number) =>
  (await engine?.())?.recommendationEngineService.sendFeedback(data, tenantId)
