import { computed, reactive, ref, watch } from 'vue'
import { useTexts } from '@/i18n'
import { createValidationRules, pushGTMInternal, validateForm } from '@/services/appUtils'
import {
  CART_SUBMIT_USER_DATA,
  PERSON_DATA_UPDATE,
  USER_DATA_PERSIST_TOGGLE,
  USER_DATA_SET,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { openIdentityPage } from '../identityPage'
import { callingCodeOf, pairDigits, phoneCountryOf } from '../phoneNumber'

const withoutBlanks = (text: string): string => text.replace(/\s/g, '')

/** The signed-in customer's contact data. They are stored by the person service, and the checkout uses them. */
export function useUserData() {
  const { getters, dispatch, commit } = store()
  const { t } = useTexts()
  const rules = createValidationRules({ t })

  const { personData: person, getUserData: contact } = getters
  const source = person ?? { firstName: contact.name, lastName: contact.lastName, phone: contact.tel }
  const form = reactive({
    firstName: source.firstName ?? '',
    lastName: source.lastName ?? '',
    phone: source.phone ?? '',
    countryCode: phoneCountryOf(person?.countryCode),
  })
  // The record may arrive late or change in another tab. Update all fields except those that were edited here.
  watch(
    () => getters.personData,
    (now, before) => {
      if (!now) return
      const code = callingCodeOf(form.countryCode)
      const isUntouched = pairDigits(form.phone, code) === pairDigits(before?.phone ?? '', code)
      if (isUntouched) form.phone = now.phone ?? ''
      for (const name of ['firstName', 'lastName'] as const)
        if (form[name] === (before?.[name] ?? '')) form[name] = now[name] ?? ''
    },
  )

  /** The e-mail address of the login. Only the identity provider can change it. */
  const email = computed(() => getters.personData?.email ?? getters.getUserData.email ?? '')
  if (!getters.getUserDataIsPersisted) void dispatch(USER_DATA_PERSIST_TOGGLE, true)
  pushGTMInternal('Checkout', 'visit', 'Personlig information')

  const isComplete = computed(() =>
    validateForm({
      firstName: { value: form.firstName.trim(), rules: [rules.required] },
      lastName: { value: form.lastName.trim(), rules: [rules.required] },
      email: { value: email.value, rules: [rules.required, rules.email] },
    }),
  )

  /** The number to store, with the country code that the field doesn't show. */
  const phoneToStore = computed(() => {
    const stored = getters.personData?.phone ?? ''
    const code = callingCodeOf(form.countryCode)
    const typed = pairDigits(form.phone, code)
    if (typed === pairDigits(stored, code)) return stored
    const keepsCode = stored.startsWith('+') && typed && !typed.startsWith('+')
    return withoutBlanks(keepsCode ? `+${code}${typed}` : typed)
  })
  const hasChanged = computed(() => {
    const { firstName = '', lastName = '', phone = '' } = getters.personData ?? {}
    const isSameName = form.firstName.trim() === firstName && form.lastName.trim() === lastName
    return !isSameName || phoneToStore.value !== phone
  })

  const outcome = ref<'saved' | 'failed'>()
  const isSaving = ref(false)

  /** If the checkout is at the step for contact data, and the step asks for nothing else, go on to the next one. */
  async function tellCheckout(): Promise<void> {
    if (getters.currentStepName !== 'stepUserDataWrapper') return
    if (getters.featureToggles.checkoutOnSinglePage) commit(CART_SUBMIT_USER_DATA)
    else await dispatch(CART_SUBMIT_USER_DATA)
  }

  async function save(): Promise<void> {
    if (!isComplete.value || isSaving.value) return
    isSaving.value = true
    outcome.value = undefined
    const firstName = form.firstName.trim()
    const lastName = form.lastName.trim()
    const countryCode = form.countryCode.toLowerCase()
    try {
      const changes = { firstName, lastName, phone: phoneToStore.value, countryCode, isPress: true }
      if ((await dispatch(PERSON_DATA_UPDATE, changes)) === null) {
        outcome.value = 'failed'
        return
      }
      await dispatch(USER_DATA_SET, { email: email.value, name: firstName, lastName, tel: form.phone })
      await tellCheckout()
      outcome.value = 'saved'
      pushGTMInternal('Checkout behavior', 'click', 'Næste')
    } finally {
      isSaving.value = false
    }
  }

  async function changeLogin(change: 'email' | 'password'): Promise<void> {
    await openIdentityPage({ email: email.value, userExists: true, returnPath: '', change })
  }

  return { form, email, rules, isComplete, hasChanged, outcome, isSaving, save, changeLogin }
}
