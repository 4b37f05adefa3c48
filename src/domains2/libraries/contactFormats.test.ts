/*
 * Compares `isPhoneNumber` with a reference pattern on generated short texts, then checks that a
 * long text is refused quickly. The generator starts from a fixed seed, so each run tries the same
 * texts.
 */
import { expect, it } from 'vitest'
import { isPhoneNumber } from './contactFormats'

it('takes for phone numbers what this pattern does', () => {
  // Takes exponential time, so it can only be asked about short texts.
  const pattern = /^(((\+|00)\d{1,3})|(\((\+|00)\d{1,3})\))?[\s-]?(\d{2,}[\s-]?){3,}\d{2}$/
  const pieces = ['0', '00', '1', '12', '123', '4567', ' ', '-', '+', '(', ')', '(+4)', '0045']
  let seed = 1
  // The product stays below 2^53, so the arithmetic is exact.
  const next = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit
  let accepted = 0
  for (let round = 0; round < 40_000; round++) {
    const text = Array.from({ length: 1 + next(9) }, () => pieces[next(pieces.length)]).join('')
    if (text.length > 20) continue
    const expected = pattern.test(text)
    if (expected) accepted++
    if (isPhoneNumber(text) !== expected) expect.fail(`"${text}" should be ${expected}`)
  }
  // If almost no text were accepted, the agreement above would prove little.
  expect(accepted).toBeGreaterThan(400)
})

it('refuses a long pasted text at once', () => {
  // The plus at the very end spoils the match only after 5000 digits, which is where backtracking
  // gets expensive.
  const text = `${'1'.repeat(5000)}+`
  const start = performance.now()
  expect(isPhoneNumber(text)).toBe(false)
  expect(performance.now() - start).toBeLessThan(500)
})
