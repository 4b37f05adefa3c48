/*
 * Fills the sign-up form from the stored person record, checks it, and sends the customer on to
 * the identity page. Leaving the phone or date field sets its error flag and writes the form back
 * to the store. Submitting does both again, stores the phone number without spaces, and then
 * passes on the record as the store holds it. So the store, not the form, is what the identity
 * page gets, and the last write has to be done before that page opens.
 */
import { computed, reactive, ref } from 'vue'
import type { RawPerson } from '@/services/contracts'
import { isOver18 } from '@/services/customer/subscriptionHelpers'
import { PERSON_DATA_SET, SUBMIT_SUBSCRIPTION_TERMS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { noBirthDate, type BirthDate } from '@/ui/birthDate'
import { isPhoneComplete, phoneCountryOf } from '../phoneNumber'
import { openIdentityPage } from '../identityPage'

const earliestYear = 1880

/**
 * An empty field fails as well, because `Number('')` is 0 and so below the lower bounds.
 */
const isComplete = ({ day, month, year }: BirthDate) =>
  Number(day) >= 1 &&
  Number(day) <= 31 &&
  Number(month) >= 1 &&
  Number(month) <= 12 &&
  year.length === 4 &&
  Number(year) >= earliestYear

/** Reads the day from the text. A `Date` could give the day before, depending on the time zone. */
function birthDateOf(dateOfBirth: string | undefined): BirthDate {
  // '1990-05-07T00:00:00' gives year '1990', month '05' and day '07'. A missing text, or one with
  // fewer than three parts, gives the empty date instead.
  const [year, month, day] = dateOfBirth?.split('T')[0]?.split('-') ?? []
  return year && month && day ? { day, month, year } : noBirthDate()
}

/** The form for a new customer. Each change is stored at once, because the next page is the identity provider's. */
export function useSignUp() {
  const { getters, commit, dispatch } = store()
  const { featureToggles, personData: person } = getters
  const hasPoints = Boolean(featureToggles.enableCorvanePoints)
  const isMembership = computed(() => getters.isSubscribeFlow)

  const consents = person?.consents
  const form = reactive({
    firstName: person?.firstName ?? '',
    lastName: person?.lastName ?? '',
    phoneNumber: person?.phone ?? '',
    countryCode: phoneCountryOf(person?.countryCode),
    birthDate: birthDateOf(person?.dateOfBirth),
    emailNewsletter: Boolean(consents?.emailNewsletter),
    acceptForbiddenWithdrawal: Boolean(consents?.acceptForbiddenWithdrawal),
    acceptSubscriptionTerms: Boolean(consents?.acceptSubscriptionTerms || (consents && isMembership.value)),
    acceptCorvanePointsTerms: Boolean(consents?.acceptCorvanePointsTerms),
  })
  const errors = reactive({ phone: false, date: false, over18: false })
  const isSending = ref(false)

  const dateValid = computed(() => isComplete(form.birthDate))
  const phoneValid = computed(() => isPhoneComplete(form.phoneNumber, form.countryCode))
  const isOfAge = () => {
    const { day, month, year } = form.birthDate
    return isOver18(day, month, year)
  }
  // With points, the consent to their terms decides alone, for a membership too. Without points, a
  // membership needs both of its consents, and other customers need none.
  const hasConsents = () => {
    if (hasPoints) return form.acceptCorvanePointsTerms
    return !isMembership.value || (form.acceptForbiddenWithdrawal && form.acceptSubscriptionTerms)
  }
  const isReadyToSubmit = computed(
    () =>
      Boolean(form.firstName.trim() && form.lastName.trim()) &&
      dateValid.value &&
      phoneValid.value &&
      (!isMembership.value || isOfAge()) &&
      hasConsents(),
  )

  async function storePersonData(phoneNumber = form.phoneNumber) {
    if (getters.applicationUserLoggedIn) return
    // The birth date is spread out, so day, month and year are stored beside the other fields. The
    // e-mail address isn't part of the form, and comes from the record as it was when the form was
    // set up.
    const { birthDate, ...others } = form
    const typed: RawPerson = { ...others, ...birthDate, phoneNumber, email: person?.email }
    // Empty fields and unticked boxes aren't stored.
    await dispatch(PERSON_DATA_SET, Object.fromEntries(Object.entries(typed).filter(([, value]) => value)))
  }

  function leavePhone() {
    errors.phone = !phoneValid.value
    return storePersonData()
  }
  function leaveDate() {
    errors.date = !dateValid.value
    // The age is judged once the date is complete, so a half-typed date shows one error and not
    // two.
    errors.over18 = dateValid.value && isMembership.value && !isOfAge()
    return storePersonData()
  }

  async function submitData() {
    // Both run before the check below, so that fields the customer never visited show their errors
    // when the form can't be sent.
    await leavePhone()
    await leaveDate()
    if (!isReadyToSubmit.value || isSending.value) return
    isSending.value = true
    try {
      if (isMembership.value) commit(SUBMIT_SUBSCRIPTION_TERMS, true)
      await storePersonData(form.phoneNumber.replace(/\s/g, ''))
      const hasPlan = Boolean(featureToggles.enableSubscription && getters.subscription.type)
      await openIdentityPage({
        email: getters.personData?.email ?? '',
        personData: getters.personData,
        userExists: false,
        returnPath: hasPlan ? '/initialize-subscription' : '/',
      })
    } finally {
      isSending.value = false
    }
  }

  return {
    form,
    errors,
    hasPoints,
    isMembership,
    isSending,
    isReadyToSubmit,
    storePersonData,
    leavePhone,
    leaveDate,
    submitData,
  }
}
