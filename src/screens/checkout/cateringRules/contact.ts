import { computed, reactive, type ComputedRef } from 'vue'
import { useTexts } from '@/i18n'
import { field, isFieldValid } from '@/screens/checkout/contactForm'
import { createValidationRules, validateForm } from '@/services/appUtils'
import { CART_SUBMIT_USER_DATA, CART_USER_DATA_SET, USER_DATA_SET } from '@/store/mutation-types'
import type { UserContactData } from '@/store/modules/customer/userData'
import { store } from '@/store/storeInstance'

type Contact = Pick<UserContactData, 'name' | 'email' | 'tel'>

/** What the customer typed is kept only until the page is reloaded; the order's copy outlives payments and reloads. */
export function knownContact(): Contact {
  const { getUserData, cartCustomerDetails } = store().getters
  const { name, email, telephone } = cartCustomerDetails
  return getUserData.name ? getUserData : { name, email, tel: telephone }
}

/** Puts the known contact data back where the order is sent from: after a reload, only the basket still has them. */
export function settleContact(): void {
  const { name, email, tel } = knownContact()
  store().commit(USER_DATA_SET, { name, email, tel })
}

/** A Danish number that is too long for the field loses its blanks and country code before it loses digits. */
export function fitPhoneNumber(typed: string, longest = Infinity): string {
  if (typed.length <= longest) return typed
  const local = typed.trim().replace(/^(\+|00)\s*45/, '')
  const digits = local.replace(/\D/g, '')
  const isForeign = /^(\+|00)/.test(local)
  const hasBareCode = digits.length === longest + 2 && digits.startsWith('45')
  return (isForeign ? local : hasBareCode ? digits.slice(2) : digits).slice(0, longest)
}

const rulesOf = (t: (key: string) => string) => {
  const { required, email, phone } = createValidationRules({ t })
  return { name: [required], email: [required, email], tel: [required, phone] }
}

/** The customer's contact data; undefined until all of them are known and valid. */
export function useContact(): ComputedRef<Required<Contact> | undefined> {
  const rules = rulesOf((key) => key)
  return computed(() => {
    const { name = '', email = '', tel = '' } = knownContact()
    const isComplete = validateForm({
      name: { value: name.trim(), rules: rules.name },
      email: { value: email, rules: rules.email },
      tel: { value: tel, rules: rules.tel },
    })
    return isComplete ? { name, email, tel } : undefined
  })
}

/** The form for the contact data, and the functions that store them. */
export function useCateringContactForm({ repeatsEmail = false } = {}) {
  const { getters, dispatch, commit } = store()
  const { t } = useTexts()
  const { name, email, tel } = knownContact()
  const rules = rulesOf(t)
  const isRepeated = (repeated: unknown) =>
    repeated === form.formEmail.value || t('libraries.utils.invalidRepeatEmail')
  const form = reactive({
    formName: field(name, rules.name),
    formTel: field(tel, rules.tel),
    formEmail: field(email, rules.email),
    // If the order has an address already, the customer repeated it when it was typed.
    formRepeatEmail: field(
      getters.getUserData.repeatEmail ?? getters.cartCustomerDetails.email,
      repeatsEmail ? [isRepeated] : [],
    ),
  })
  const isComplete = computed(() => Object.values(form).every(isFieldValid))

  const typed = () => ({
    name: form.formName.value.trim(),
    email: form.formEmail.value.trim(),
    tel: form.formTel.value.trim(),
    ...(repeatsEmail && { repeatEmail: form.formRepeatEmail.value.trim() }),
  })
  /** Keeps what was typed, complete or not, for when the customer comes back to the page. */
  const keepTyped = () => void dispatch(USER_DATA_SET, typed())

  /** False: something is missing, and nothing was stored. */
  async function storeContact(): Promise<boolean> {
    if (!isComplete.value) return false
    await dispatch(USER_DATA_SET, typed())
    commit(CART_USER_DATA_SET, typed())
    await dispatch(CART_SUBMIT_USER_DATA)
    return true
  }
  return { form, isComplete, keepTyped, storeContact }
}
