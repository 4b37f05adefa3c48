import { nextTick, ref, type Ref } from 'vue'
import { CHECKOUT_RESET } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { leadTo } from '@/ui/leadTo'

interface Step {
  page: Readonly<Ref<HTMLElement | null>>
  /** True if the basket has dishes and there are times for them. */
  canOrder: Readonly<Ref<boolean>>
  /** Returns a CSS selector for the first missing answer. */
  question: () => string
}

/** Leads to whatever prevents the order: missing dishes, a closed restaurant or a missing answer. */
export function useMissingAnswer({ page, canOrder, question }: Step) {
  const isMissingShown = ref(false)

  async function showWhatIsMissing(): Promise<void> {
    const { getters, commit } = store()
    // Dishes may leave the basket unseen, such as a gift when its customer logs out in another tab. The first step says so.
    if (!getters.cartProducts.length) return commit(CHECKOUT_RESET)
    isMissingShown.value = canOrder.value
    await nextTick()
    leadTo(page.value?.querySelector(canOrder.value ? question() : '.notice'))
  }
  return { isMissingShown, showWhatIsMissing }
}
