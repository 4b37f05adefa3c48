import { computed, ref } from 'vue'

const openChecks = ref(0)

/** The buttons that lead on wait for it: customers who are faster than the answer would pay the full price unawares. */
export const isCheckingCode = computed(() => openChecks.value > 0)

export function holdOrderFor<T>(check: Promise<T>): Promise<T> {
  openChecks.value += 1
  return check.finally(() => (openChecks.value -= 1))
}
