import { validateForm, type FormField, type ValidationRule } from '@/services/appUtils'

/** A field of a form. Its error message is hidden until the customer has left the field once. */
export interface ContactField<V = string> extends FormField {
  value: V
  rules: readonly ValidationRule[]
  hideRules: boolean
}

export const field = (value = '', rules: readonly ValidationRule[] = [], hideRules = true): ContactField => ({
  value,
  rules,
  hideRules,
})

export const isFieldValid = (entry: ContactField): boolean => validateForm({ entry })

export const messageOf = ({ hideRules, rules, value }: ContactField): string => {
  if (hideRules) return ''
  return rules.map((rule) => rule(value)).find((answer) => answer !== true) || ''
}
