import appconfig from '@/config/appconfig'
import type { TenantConfig } from '@/config/tenants/types'
import { isPhoneNumber } from '@/domains2/libraries/contactFormats'
import { createValidationRules, type ValidationRule } from '@/services/appUtils'

type Translate = (key: string) => string

/** Longer texts can't be phone numbers. */
const longestPhoneNumber = 25

const texts = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepUserData'
const messages = {
  required: `${texts}.requiredCorvane`,
  email: `${texts}.invalidEmail`,
  phone: `${texts}.InvalidPhone`,
}
/** The keys of the error messages. */
export type ContactMessages = typeof messages

/** The restaurant chain's rules for contact data. The repeated address is compared with the field `email`. */
export function createValidationRulesBM100(
  t: Translate,
  email: { value?: unknown },
  { phoneNumberCountryCodes }: Pick<TenantConfig, 'phoneNumberCountryCodes'> = appconfig.tenantConfig,
  said: ContactMessages = messages,
) {
  const shared = createValidationRules({ t, userEmailForm: email })
  const passes =
    (test: (value: string) => boolean, message: string): ValidationRule =>
    (value) =>
      test(String(value ?? '').trim()) || t(message)
  return {
    required: passes(Boolean, said.required),
    email: passes((value) => shared.email(value) === true, said.email),
    repeatEmailForGuestsSignup: shared.repeatEmailForGuestsSignup,
    phone: passes((value) => {
      if (value.length > longestPhoneNumber) return false
      // Every country groups its digits differently.
      const number = value.replace(/[\s-]/g, '')
      return phoneNumberCountryCodes?.regex?.test(number) ?? isPhoneNumber(number)
    }, said.phone),
  }
}

/** Formats "12345678" as "12 34 56 78". Numbers with a country code aren't changed. */
export function maskPhoneNumber(typed: string, mask: string | null | undefined): string {
  if (!mask || /^\s*(\+|00|\()/.test(typed)) return typed
  const digits = typed.replace(/\D/g, '')
  const longest = mask.replace(/[^#]/g, '').length
  // Longer than the mask, so it is from another country. Remove the blanks that the mask has added.
  if (digits.length > longest) {
    return typed.startsWith(maskPhoneNumber(digits.slice(0, longest), mask)) ? digits : typed
  }
  let masked = ''
  let next = 0
  for (const sign of mask) {
    if (next >= digits.length) break
    masked += sign === '#' ? digits[next++] : sign
  }
  return masked
}

/** The first word is the first name, and the rest is the last name. */
export function splitName(name: string): { firstName: string; lastName: string } {
  const [firstName = '', ...others] = name.trim().split(/\s+/)
  return { firstName, lastName: others.join(' ') }
}
