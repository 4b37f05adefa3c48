import { onScopeDispose } from 'vue'
import { shownPath, staysAt } from '@/router/whereabouts'

/**
 * Returns a function that tells whether the customer has left the screen. Check it after waiting for an answer.
 */
export function useLeft(): () => boolean {
  let isLeft = false
  onScopeDispose(() => (isLeft = true), true)
  return () => isLeft
}

/**
 * For an answer that leads to another page: tells whether the customer still waits for it on the screen that asks, and is
 * not on the way elsewhere.
 */
export function useStillHere(): () => Promise<boolean> {
  const isLeft = useLeft()
  return async () => !isLeft() && (await staysAt(shownPath())) && !isLeft()
}
