/*
 * Checks that typed texts outlive a reload, which is imitated by replacing the form's HTML between
 * keeping and restoring. Fake timers step through the repeated search for the fields, and session
 * storage carries the texts across.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { keepTypedText, restoreTypedText } from './typedText'

/**
 * The three fields get their names in different ways: from a label, an aria-label and a
 * placeholder.
 */
const form = `
  <label for="a">Navn</label><input id="a" type="text" />
  <input type="password" aria-label="Kodeord" />
  <textarea placeholder="Hilsen"></textarea>`

const field = (index: number) => document.querySelectorAll<HTMLInputElement>('input, textarea')[index]!

beforeEach(() => {
  vi.useFakeTimers()
  document.body.innerHTML = form
})
afterEach(() => {
  vi.useRealTimers()
  sessionStorage.clear()
})

it('fills in what was typed when its fields are there again, once, and keeps no password', async () => {
  ;['Ida', 'secret', 'Til bordet'].forEach((text, index) => (field(index).value = text))
  keepTypedText()
  expect(JSON.stringify({ ...sessionStorage })).not.toContain('secret')

  document.body.innerHTML = ''
  restoreTypedText()
  // The fields are still missing during this second, so the search has to go on.
  await vi.advanceTimersByTimeAsync(1000)
  document.body.innerHTML = form
  const typed = vi.fn()
  field(0).addEventListener('input', typed)
  await vi.advanceTimersByTimeAsync(1000)
  expect([0, 1, 2].map((index) => field(index).value)).toEqual(['Ida', '', 'Til bordet'])
  expect(typed).toHaveBeenCalledOnce()

  // A text is filled in once only, so a field that the customer empties afterwards stays empty.
  field(0).value = ''
  await vi.advanceTimersByTimeAsync(1000)
  expect(field(0).value).toBe('')
})

it('leaves another page alone', async () => {
  field(0).value = 'Ida'
  keepTypedText()
  document.body.innerHTML = form
  window.history.replaceState(null, '', '/elsewhere')
  restoreTypedText()
  await vi.advanceTimersByTimeAsync(1000)
  expect(field(0).value).toBe('')
  window.history.replaceState(null, '', '/')
})
