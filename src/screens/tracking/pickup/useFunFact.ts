/*
 * Fetches one random fact when the caller runs `fetchFunFact`. The ref stays undefined while the
 * toggle is off, and a failed request leaves it undefined, too, so that callers needn't handle
 * errors.
 */
import { ref, type Ref } from 'vue'
import type { FunFact } from '@/services/contracts'
import { funFactService } from '@/services/repositories'
import { store } from '@/store/storeInstance'

export function useFunFact(): { funFact: Ref<FunFact | undefined>; fetchFunFact: () => Promise<void> } {
  const funFact = ref<FunFact>()
  async function fetchFunFact() {
    if (!store().getters.featureToggles.enableFunFact) return
    funFact.value = await funFactService.getRandomOne().catch(() => undefined)
  }
  return { funFact, fetchFunFact }
}
