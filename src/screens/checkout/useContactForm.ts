/*
 * Holds the state of the contact form and its optional registration: fields, rules, error messages
 * and the calls that store the data. The fields start with what the account or the checkout knows,
 * and watchers then keep the phone mask and the repeated email address in step with the input.
 * Ticking the registration also makes the birth date count and may demand the address twice. It
 * sets up watchers, so call it during a component's setup or in an effect scope.
 */
import { computed, nextTick, reactive, ref, toRef, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { personRepository } from '@/services/repositories'
import { PERSON_DATA_SET, USER_DATA_SET } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { isBirthdateValid, noBirthDate } from '@/ui/birthDate'
import { fillWithAccount } from '@/ui/fillWithAccount'
import { field, isFieldValid, type ContactField } from './contactForm'
import { createValidationRulesBM100, maskPhoneNumber, splitName, type ContactMessages } from './contactRules'

type TextFieldName = 'formName' | 'formEmail' | 'repeatEmail' | 'formTelephone'

/** The restaurant chain's contact form, which can include a registration. */
export function useContactForm(messages?: ContactMessages) {
  const { getters, dispatch } = store()
  const { t } = useTexts()
  const { tenantId, phoneNumberCountryCodes } = appconfig.tenantConfig
  const { featureToggles, personData: person, getUserData: user } = getters

  // The rules are needed to build the form, yet one of them needs the form's address. This holder
  // is passed to them instead, and a watcher below fills it.
  const emailOfForm = { value: '' }
  const rules = createValidationRulesBM100(t, emailOfForm, appconfig.tenantConfig, messages)
  // Reads the getters anew on each call, so it also returns an account that arrives later. The
  // profile comes before the checkout's own data.
  const known = () => {
    const { personData: person, getUserData: user } = getters
    return {
      formName: (person?.firstName ? `${person.firstName} ${person.lastName ?? ''}`.trim() : user.name) ?? '',
      formEmail: person?.email || user.email || '',
      formTelephone: maskPhoneNumber(person?.phone || user.tel || '', phoneNumberCountryCodes?.mask),
    }
  }
  const { formName, formEmail, formTelephone } = known()
  const form: Record<TextFieldName, ContactField> = reactive({
    formName: field(formName, [rules.required]),
    formEmail: field(formEmail, [rules.required, rules.email]),
    repeatEmail: field('', [], false),
    formTelephone: field(formTelephone, [rules.required, rules.phone]),
  })
  // The refs point into the form, so a value written through them lands in its fields. The
  // repeated address is left out, because the customer has to type it.
  fillWithAccount(
    reactive({
      formName: toRef(form.formName, 'value'),
      formEmail: toRef(form.formEmail, 'value'),
      formTelephone: toRef(form.formTelephone, 'value'),
    }),
    known,
  )
  // Read once: an account that arrives later doesn't change this tick.
  const formEmailNewsletter = ref(
    Boolean(featureToggles.newsletter && (person?.consents?.emailNewsletter || user.emailNewsletter)),
  )
  const formSingUp = ref(false)
  const showRepeatEmailField = ref(false)
  const birthDate = ref(noBirthDate())
  const dateValidationError = ref(false)

  // Synchronous, so that a rule which runs right after a change already compares with the new
  // address. `immediate` covers an address that was filled in from the start.
  watch(
    () => form.formEmail.value,
    (email) => (emailOfForm.value = email),
    { immediate: true, flush: 'sync' },
  )
  // Writes to the value it watches, but comes to rest: "12345678" becomes "12 34 56 78", which the
  // mask then leaves as it is.
  watch(
    () => form.formTelephone.value,
    (typed) => (form.formTelephone.value = maskPhoneNumber(typed, phoneNumberCountryCodes?.mask)),
  )

  // Follows the order in which the form's fields are declared, so the name comes before the email
  // address.
  const invalidField = () =>
    (Object.keys(form) as TextFieldName[]).find((fieldName) => !isFieldValid(form[fieldName]))
  const isBirthDateComplete = () => !formSingUp.value || isBirthdateValid(birthDate.value, true)
  const isComplete = computed(() => !invalidField() && isBirthDateComplete())

  // Trims as the rules do before testing, so what is stored is what was checked.
  const storeContact = () =>
    dispatch(USER_DATA_SET, {
      email: form.formEmail.value.trim(),
      name: form.formName.value.trim(),
      tel: form.formTelephone.value.trim(),
      emailNewsletter: formEmailNewsletter.value,
    })

  /** Returns undefined if the server couldn't tell. */
  async function personExists(): Promise<boolean | undefined> {
    const answer = await personRepository.verifyPersonExistsByEmail(tenantId, form.formEmail.value.trim())
    const found = answer?.data?.person
    // Only a successful answer counts as a yes or no.
    return found?.success ? Boolean(found.data?.data?.personExists) : undefined
  }

  /** New customers must repeat the address, because with a typing error they couldn't use their account. */
  async function checkRepeatEmail() {
    const email = form.formEmail.value
    if (!formSingUp.value || !featureToggles.repeatEmailField || rules.email(email) !== true) return
    // A failed request is treated like an unknown answer, so it doesn't demand the address twice.
    const exists = await personExists().catch(() => undefined)
    // The customer may have changed the address or dropped the registration during the request.
    // The answer is then outdated, and a changed address has started its own check.
    if (email !== form.formEmail.value || !formSingUp.value) return
    showRepeatEmailField.value = exists === false
    form.repeatEmail.value = ''
    form.repeatEmail.hideRules = true
    // Without rules the hidden field can't keep the form incomplete.
    form.repeatEmail.rules = showRepeatEmailField.value
      ? [rules.required, rules.repeatEmailForGuestsSignup]
      : []
  }
  watch(() => form.formEmail.value, checkRepeatEmail)
  watch(formSingUp, (isWanted) => {
    if (isWanted) return void checkRepeatEmail()
    // Resets the value and rules within the same reactive object, so the form's reference to it
    // remains valid.
    Object.assign(form.repeatEmail, field())
    showRepeatEmailField.value = false
  })

  // The country code is that of the tenant in the list of countries, or "dk" as long as the list
  // is absent or lacks the tenant.
  const storePersonData = () =>
    dispatch(PERSON_DATA_SET, {
      ...splitName(form.formName.value),
      ...birthDate.value,
      acceptCorvanePointsTerms: formSingUp.value,
      emailNewsletter: formSingUp.value,
      email: form.formEmail.value.trim(),
      phoneNumber: form.formTelephone.value.trim(),
      countryCode: getters.countriesInfo?.find((country) => country.tenantId === tenantId)?.iso ?? 'dk',
    })
  async function showDateValidationError() {
    // First, so that the next part of the date, which now gets the focus, can clear it.
    dateValidationError.value = !isBirthDateComplete()
    await storePersonData()
  }

  /** Leads to the first missing field. If Enter has just moved to that field, its error message stays hidden. */
  async function showWhatIsMissing(page: HTMLElement | null, isByEnter: boolean) {
    const name = invalidField()
    // With all text fields valid, only the birth date can still be missing.
    if (!name) return void (dateValidationError.value = !isBirthDateComplete())
    const input = page?.querySelector<HTMLInputElement>(`input[name="${name}"]`)
    // Must be read before `focus()`, after which it would be true for any input found.
    const isAlreadyThere = input === document.activeElement
    input?.focus()
    await nextTick()
    // A click shows the message at once. Enter shows it only if the focus was already in that
    // field, so pressing it a second time does.
    if (!isByEnter || isAlreadyThere) form[name].hideRules = false
  }

  return {
    form,
    formEmailNewsletter,
    formSingUp,
    showRepeatEmailField,
    birthDate,
    dateValidationError,
    isComplete,
    storeContact,
    storePersonData,
    personExists,
    showDateValidationError,
    showWhatIsMissing,
  }
}

export type ContactForm = ReturnType<typeof useContactForm>
