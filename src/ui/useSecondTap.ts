import { onScopeDispose, readonly, ref, type Ref } from 'vue'

const secondTapMs = 500

/**
 * A tap may bring something else under the finger: a button comes up there, or the next dish of a list slides in.
 * For a moment, a second tap at that place is meant for what was there before.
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
