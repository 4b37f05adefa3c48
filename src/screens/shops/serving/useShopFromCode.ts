import { onBeforeUnmount, ref } from 'vue'
import { onBeforeRouteUpdate, useRoute, useRouter, type LocationQuery } from 'vue-router'
import { selectShopForDeliveryChoice } from '@/store/selectShop'
import { store } from '@/store/storeInstance'

type Parameter = 'boothNumber' | 'tableNumber'

interface ScannedCode {
  shopId: string
  /** The booth or the table. */
  place: string
}

const textOf = (query: LocationQuery, name: string) => [query[name]].flat()[0] ?? ''

/** What a printed code says; nothing when it is not complete or meant for another way to order. */
export function readCode(
  query: LocationQuery,
  deliveryChoice: number,
  parameter: Parameter,
): ScannedCode | undefined {
  const shopId = textOf(query, 'shopId')
  const place = textOf(query, parameter)
  const method = textOf(query, 'deliveryMethod').trim()
  return method && Number(method) === deliveryChoice && shopId && place ? { shopId, place } : undefined
}

/** Brings a guest who scanned a code to its restaurant, from wherever they were. */
export function useShopFromCode(
  deliveryChoice: number,
  parameter: Parameter,
  onArrived: (place: string) => unknown,
) {
  const route = useRoute()
  const router = useRouter()
  const isWorking = ref(true)
  const hasFailed = ref(false)
  /** Only the last code counts, and none once the guest has gone elsewhere. */
  let scans = 0
  onBeforeUnmount(() => (scans += 1))

  async function open(query: LocationQuery): Promise<void> {
    const scan = ++scans
    const code = readCode(query, deliveryChoice, parameter)
    if (!code) return void (await router.replace('/'))
    isWorking.value = true
    hasFailed.value = false
    try {
      const { shopId, place } = code
      const isSelected = await selectShopForDeliveryChoice(shopId, deliveryChoice, store())
      if (scan !== scans) return
      // The customer has been told; any other restaurant's table would be the wrong one.
      await (isSelected ? onArrived(place) : router.replace('/'))
    } catch {
      if (scan === scans) hasFailed.value = true
    } finally {
      if (scan === scans) isWorking.value = false
    }
  }
  // In the app the next code may be scanned while the screen of the last one is open.
  onBeforeRouteUpdate((to) => void open(to.query))

  return { isWorking, hasFailed, openCode: () => open(route.query) }
}
