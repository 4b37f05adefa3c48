import { onScopeDispose } from 'vue'
import { shownPath, staysAt } from '@/router/whereabouts'

/**
 * Tells whether the screen that asks is gone by now. Customers who have not waited for a slow answer are somewhere
 * else, and are not taken away from there.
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
