import { onScopeDispose, readonly, ref, type Ref } from 'vue'

const secondTapMs = 500

/**
 * A tap may bring a button up under the finger. For a moment, a second tap at that place is meant for what was there
 * before.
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
