import { readonly, ref, watch } from 'vue'
import { nextPage } from './whereabouts'

/** Until then, the tapped button shows that the tap was noticed. */
const patienceMs = 600

const isLate = ref(false)
/** True while the next page takes long to load. The template then shows progress, so that customers don't tap again. */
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
