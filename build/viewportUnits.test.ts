/*
 * Checks that lengths of the viewport are divided by the zoom, also inside `calc`, while variable
 * names and pixels stay.
 */
import { expect, it } from 'vitest'
import { withoutZoom } from './viewportUnits'

it.each([
  ['100vw', 'calc(100vw / var(--zoom, 1))'],
  [
    'min(560px, calc(100dvh - 32px)) .5vmax',
    'min(560px, calc(calc(100dvh / var(--zoom, 1)) - 32px)) calc(.5vmax / var(--zoom, 1))',
  ],
  ['var(--size-100vh) 16px', 'var(--size-100vh) 16px'],
])('%s', (written, built) => {
  expect(withoutZoom(written)).toBe(built)
})
