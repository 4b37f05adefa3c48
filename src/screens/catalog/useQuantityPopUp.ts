import { onBeforeUnmount, ref } from 'vue'

const OPEN_MS = 3000

/** A quantity control that closes by itself some seconds after its last use. */
export function useQuantityPopUp({ staysOpen = false } = {}) {
  const isOpen = ref(staysOpen)
  let timer: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(timer))

  function restart() {
    clearTimeout(timer)
    timer = setTimeout(() => (isOpen.value = staysOpen), OPEN_MS)
  }
  function open() {
    isOpen.value = true
    restart()
  }
  return { isOpen, open, restart }
}
