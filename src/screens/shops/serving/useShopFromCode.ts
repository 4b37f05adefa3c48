import { onBeforeUnmount, ref } from 'vue'
import { onBeforeRouteUpdate, useRoute, useRouter, type LocationQuery } from 'vue-router'
import { selectShopForDeliveryChoice } from '@/store/selectShop'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'

type Parameter = 'boothNumber' | 'tableNumber'

interface ScannedCode {
  shopId: string
  /** The booth or the table. */
  place: string
}

const textOf = (query: LocationQuery, name: string) => [query[name]].flat()[0] ?? ''

/** Reads a scanned code. Returns undefined if it is incomplete or for another delivery method. */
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

/** Selects the restaurant of a scanned code. */
export function useShopFromCode(
  deliveryChoice: number,
  parameter: Parameter,
  onArrived: (place: string) => unknown,
) {
  const route = useRoute()
  const router = useRouter()
  const isStillHere = useStillHere()
  const isWorking = ref(true)
  const hasFailed = ref(false)
  /** Counts scans. Answers for earlier ones, or after the guest has left the page, are ignored. */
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
      const isWanted = async () => (await isStillHere()) && scan === scans
      const isSelected = await selectShopForDeliveryChoice(shopId, deliveryChoice, store(), isWanted)
      if (scan !== scans || !(await isStillHere())) return
      // If the restaurant can't be selected, a message has been shown. Don't use the table with another restaurant.
      await (isSelected ? onArrived(place) : router.replace('/'))
    } catch {
      if (scan === scans) hasFailed.value = true
    } finally {
      if (scan === scans) isWorking.value = false
    }
  }
  // In the native app, another code can be scanned while this page is open.
  onBeforeRouteUpdate((to) => void open(to.query))

  return { isWorking, hasFailed, openCode: () => open(route.query) }
}
