import { onScopeDispose, ref, shallowRef } from 'vue'
import appconfig from '@/config/appconfig'
import type { SelectableShop } from '@/domains2/orders/shops/shop'
import { mask } from '@/services/mask'
import { findDistances } from './findDistances'

const patienceForPositionMs = 8000

/** The distance to each shop, if the browser knows the customer's position. */
export function useDistances(isChain: boolean) {
  const distances = shallowRef<ReadonlyMap<string, number>>()
  const loadingDistances = ref(true)

  async function measure(listed: Promise<readonly SelectableShop[]>): Promise<void> {
    // Stop saying that distances are loading if the position takes too long.
    const patience = setTimeout(() => (loadingDistances.value = false), patienceForPositionMs)
    try {
      const [position, shops] = await Promise.all([appconfig.mobile.getCurrentPositionAsync(), listed])
      if (position) distances.value = await findDistances(shops, position.coords, isChain)
    } catch (error) {
      console.warn('The shops are listed without distances', mask(error))
    }
    clearTimeout(patience)
    loadingDistances.value = false
  }

  let question: PermissionStatus | undefined
  onScopeDispose(() => question && (question.onchange = null))
  /** Calls `follow` when the customer allows the browser to use the position, which may take any time. */
  async function onPositionAllowed(follow: () => unknown): Promise<void> {
    question = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
    if (question?.state !== 'prompt') return
    question.onchange = () => question?.state === 'granted' && follow()
  }

  return { distances, loadingDistances, measure, onPositionAllowed }
}
