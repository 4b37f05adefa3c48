import { isEmailAddress, isPhoneNumber } from '@/domains2/libraries/contactFormats'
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

const rule =
  (screen: ValidatedScreen, key: string, passes: (value: unknown) => boolean): ValidationRule =>
  (value) =>
    passes(value) || screen.t(`libraries.utils.${key}`)

export const createValidationRules = (screen: ValidatedScreen) => ({
  required: rule(screen, 'required', Boolean),
  email: rule(screen, 'invalidEmail', (value) => isEmailAddress(String(value ?? ''))),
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

export const validateForm = (form: Readonly<Record<string, FormField>>): boolean =>
  Object.values(form).every(({ value, rules }) => (rules ?? []).every((passes) => passes(value) === true))

const editingKeys = ['Delete', 'Backspace', 'ArrowLeft', 'ArrowRight', 'Tab', 'Enter', 'ArrowUp', 'ArrowDown']

/** Keeps everything but digits and phone signs out of an input. */
export const validateNumberInputEvent = (event: KeyboardEvent): boolean => {
  if (/[\d+\-()\s]/.test(event.key) || editingKeys.includes(event.key)) return true
  event.preventDefault()
  return false
}
