import { onScopeDispose, readonly, ref, type Ref } from 'vue'

const secondTapMs = 500

/**
 * A tap may move another button under the finger. `isSecondTap` is true for a moment afterwards, while a second tap would
 * press that button by mistake.
 */
export function useSecondTap(): { isSecondTap: Readonly<Ref<boolean>>; expectSecondTap: () => void } {
  const isSecondTap = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return {
    isSecondTap: readonly(isSecondTap),
    expectSecondTap() {
      isSecondTap.value = true
      clearTimeout(timer)
      timer = setTimeout(() => (isSecondTap.value = false), secondTapMs)
    },
  }
}
