import { storeInstance } from '@/store/storeInstance'

type Translate = (key: string) => string

/** Returns true if the value is valid, or else the text to show below the field. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- a form mixes texts, numbers and switches
export type ValidationRule = (value: any) => true | string

export interface FormField {
  value?: unknown
  rules?: readonly ValidationRule[] | null
}

/** What the rules need from the screen that uses them. */
export interface ValidatedScreen {
  t: Translate
  userEmailForm?: { value?: unknown }
}

const emailPattern =
  /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/

const rule =
  (screen: ValidatedScreen, key: string, passes: (value: unknown) => boolean): ValidationRule =>
  (value) =>
    passes(value) || screen.t(`libraries.utils.${key}`)

export const createValidationRules = (screen: ValidatedScreen) => ({
  required: rule(screen, 'required', Boolean),
  email: rule(screen, 'invalidEmail', (value) => emailPattern.test(String(value ?? ''))),
  repeatEmailForGuestsSignup: rule(
    screen,
    'invalidRepeatEmail2',
    (value) => value === screen.userEmailForm?.value,
  ),
  repeatEmailForVerification: rule(
    screen,
    'invalidRepeatEmail',
    (value) => value === storeInstance()?.getters.getUserData?.email,
  ),
  phone: rule(screen, 'invalidPhone', (value) => isPhoneNumber(String(value ?? ''))),
})

/** An optional country prefix, then at least eight digits, in groups of two or more or in one row. */
export const isPhoneNumber = (text: string): boolean => {
  // "00" may open the prefix or the number itself, and the prefix has one to three digits: try each reading.
  const [bracketed] = /^\((?:\+|00)\d{1,3}\)/.exec(text) ?? []
  if (bracketed) return isLocalNumber(text.slice(bracketed.length))
  const sign = text.startsWith('+') ? 1 : text.startsWith('00') ? 2 : 0
  if (sign !== 1 && isLocalNumber(text)) return true
  if (!sign) return false
  return [1, 2, 3].some(
    (length) => /^\d+$/.test(text.slice(sign, sign + length)) && isLocalNumber(text.slice(sign + length)),
  )
}

/** Decided by the lengths of the digit runs: one pattern for it would take exponential time. */
const isLocalNumber = (text: string): boolean => {
  const number = text.replace(/^[\s-]/, '')
  if (!/^\d+(?:[\s-]\d+)*$/.test(number)) return false
  const runs = number.split(/[\s-]/).map((run) => run.length)
  const last = runs.pop() ?? 0
  if (runs.some((length) => length < 2) || last < 2 || last === 3) return false
  const groups = runs.reduce((sum, length) => sum + Math.floor(length / 2), Math.floor((last - 2) / 2))
  return groups >= 3
}

const LONGEST_MATCHED_TEXT = 30

/** Tests a value with a pattern from a tenant record, where "%5C" stands for a backslash. Long texts could freeze it. */
export const matchesRecordPattern = (value: unknown, pattern: string): boolean => {
  const text = String(value ?? '')
  return text.length <= LONGEST_MATCHED_TEXT && new RegExp(pattern.replaceAll('%5C', '\\')).test(text)
}

export const validateForm = (form: Readonly<Record<string, FormField>>): boolean =>
  Object.values(form).every(({ value, rules }) => (rules ?? []).every((passes) => passes(value) === true))

const editingKeys = ['Delete', 'Backspace', 'ArrowLeft', 'ArrowRight', 'Tab', 'Enter', 'ArrowUp', 'ArrowDown']

/** Keeps everything but digits and phone signs out of an input. */
export const validateNumberInputEvent = (event: KeyboardEvent): boolean => {
  if (/[\d+\-()\s]/.test(event.key) || editingKeys.includes(event.key)) return true
  event.preventDefault()
  return false
}
