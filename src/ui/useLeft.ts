import { onScopeDispose } from 'vue'

/**
 * Tells whether the screen that asks is gone by now. Customers who have not waited for a slow answer are somewhere
 * else, and are not taken away from there.
 */
export function useLeft(): () => boolean {
  let isLeft = false
  onScopeDispose(() => (isLeft = true), true)
  return () => isLeft
}
