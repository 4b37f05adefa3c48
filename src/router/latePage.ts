import { readonly, ref, watch } from 'vue'
import { nextPage } from './whereabouts'

/** So long the tapped button's own answer is enough. */
const patienceMs = 600

const isLate = ref(false)
/** The next page takes its time, as on a weak line: a tap on the way there must not look as if it had missed. */
export const isNextPageLate = readonly(isLate)

let timer: ReturnType<typeof setTimeout> | undefined
watch(
  nextPage,
  (page) => {
    clearTimeout(timer)
    if (page) timer = setTimeout(() => (isLate.value = true), patienceMs)
    else isLate.value = false
  },
  { flush: 'sync' },
)
