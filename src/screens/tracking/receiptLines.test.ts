import { expect, it } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import { vatOf } from './receiptLines'

it.each([
  ['DK', {}, 25],
  ['GL', {}, undefined],
  ['DK', { usePriceLists: true }, 19],
  ['DE', {}, 19],
])('finds the VAT rate of an order in %s, toggles %j: %s', (countryCode, featureToggles, percent) => {
  fakeStore({ featureToggles })
  const orderLines = [{ vatRatePerMille: 190 }]
  expect(vatOf({ lines: [], orderLines, countryCode, paid: 100 })[0]?.percent).toBe(percent)
})
