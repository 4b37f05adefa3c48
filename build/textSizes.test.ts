/*
 * Checks that pixels become `rem` at 16 to one, while `em` and names that contain `16px` stay.
 */
import { expect, it } from 'vitest'
import { inRem } from './textSizes'

it.each([
  ['13px', '0.8125rem'],
  ['clamp(28px, 4vmax, 64px)', 'clamp(1.75rem, 4vmax, 4rem)'],
  ['0.45em', '0.45em'],
  ['var(--size-16px)', 'var(--size-16px)'],
])('lets the text size %s follow the customer’s', (written, served) => expect(inRem(written)).toBe(served))
