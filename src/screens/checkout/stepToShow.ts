import type { CheckoutStep } from '@/templates/context'

/**
 * The list loses its shop step once a shop is chosen, and the index doesn't follow. An index past the end shows
 * the last entry, and nobody is thanked for an order that was never sent.
 */
export function stepToShow<S extends Pick<CheckoutStep, 'name'>>(
  steps: readonly S[],
  index: number,
  isOrderSent: boolean,
): S | undefined {
  const reachable = isOrderSent ? steps : steps.filter(({ name }) => name !== 'stepCompleted')
  return reachable[Math.min(index, reachable.length - 1)]
}
