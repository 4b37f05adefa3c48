import { expect, it } from 'vitest'
import { stepToShow } from './stepToShow'

const steps = ['stepCheckoutInit', 'stepUserData', 'stepPickupData', 'stepCompleted'].map((name) => ({
  name,
}))

it.each([
  [0, false, 'stepCheckoutInit'],
  [3, true, 'stepCompleted'],
  [4, true, 'stepCompleted'],
  // The shop step before it is gone: the customer has not ordered yet.
  [3, false, 'stepPickupData'],
])('shows at index %i, order sent: %s, %s', (index, isOrderSent, name) => {
  expect(stepToShow(steps, index, isOrderSent)?.name).toBe(name)
})
