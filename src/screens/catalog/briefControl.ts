import { onBeforeUnmount, ref, type Ref } from 'vue'

const restMs = 3000

/** The state of a control that closes some seconds after the last use. */
export function useBriefControl(): { isOpen: Ref<boolean>; open: () => void } {
  const isOpen = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(timer))
  return {
    isOpen,
    open() {
      isOpen.value = true
      clearTimeout(timer)
      timer = setTimeout(() => (isOpen.value = false), restMs)
    },
  }
}
