import { nextTick, ref, type Ref } from 'vue'
import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'
import { leadTo } from '@/ui/leadTo'

interface Step {
  page: Readonly<Ref<HTMLElement | null>>
  /** There are dishes, and times for them. */
  canOrder: Readonly<Ref<boolean>>
  /** Selects the first question without an answer. */
  question: () => string
}

/** Leads to what keeps an order back: a dish, an open restaurant or an answer. */
export function useMissingAnswer({ page, canOrder, question }: Step) {
  const router = useRouter()
  const isMissingShown = ref(false)

  async function showWhatIsMissing(): Promise<void> {
    if (!store().getters.cartProducts.length) return void (await router.push('/'))
    isMissingShown.value = canOrder.value
    await nextTick()
    leadTo(page.value?.querySelector(canOrder.value ? question() : '.notice'))
  }
  return { isMissingShown, showWhatIsMissing }
}
