import { computed, reactive, ref } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { createValidationRules } from '@/services/appUtils/validation'
import { reportFault } from '@/services/faults'
import { clientErrorLogger } from '@/services/logger'
import { PERSON_DATA_SET, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { openIdentityPage } from '../identityPage'

/** Checks an e-mail address, and opens the login or the form for a new account. */
export function useEmailCheck() {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const router = useRouter()
  const isStillHere = useStillHere()
  const { tenantId, externalIdp } = appconfig.tenantConfig

  const email = reactive({ value: '' })
  const rules = createValidationRules({ t, userEmailForm: email })
  const userEmailForm = Object.assign(email, { rules: [rules.email] })
  const userRepeatEmail = reactive({ value: '', rules: [rules.repeatEmailForGuestsSignup] })
  const showRepeatEmailField = ref(false)
  const loading = ref(false)

  const loginButtonDisabled = computed(() => !email.value || rules.email(email.value) !== true)
  const validForm = computed(
    () =>
      !loginButtonDisabled.value && (!showRepeatEmailField.value || userRepeatEmail.value === email.value),
  )

  async function redirectToIdp(userExists = false) {
    if (loginButtonDisabled.value) return
    const returnPath = getters.isSubscribeFlow ? '/initialize-subscription' : '/'
    await openIdentityPage({ email: email.value, userExists, returnPath })
  }

  async function userExists(): Promise<boolean> {
    const { personRepository } = await import('@/services/repositories')
    const answer = await personRepository.verifyPersonExistsByEmail(tenantId, email.value)
    const person = answer?.data?.person
    if (person?.success) return Boolean(person.data?.data?.personExists)
    void clientErrorLogger.postErrorToServer({ msg: 'Person service not available.' })
    return false
  }

  const openSignUp = () =>
    router.push({ path: '/sign-up', state: { returnTo: window.history.state?.returnTo } })

  /** Opens the login for an address with an account, and the form for a new account for others. */
  async function submitEmail() {
    if (loginButtonDisabled.value || !externalIdp || loading.value || getters.applicationUserLoggedIn) return
    // The customer has repeated the address, so it has no account: the server was asked before the field appeared.
    if (showRepeatEmailField.value && userRepeatEmail.value === email.value) return void (await openSignUp())
    loading.value = true
    try {
      const stored = getters.personData
      const isSame = stored?.email === email.value
      await dispatch(PERSON_DATA_SET, { ...(isSame && stored), email: email.value })
      const isKnown = await userExists()
      if (!(await isStillHere())) return
      if (isKnown) await redirectToIdp(true)
      else if (getters.featureToggles.repeatEmailField) showRepeatEmailField.value = true
      else await openSignUp()
    } catch (failure) {
      commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
      // After an update of the shop, waiting doesn't help: `recoverLostCode` then offers to load the new version.
      void reportFault(failure)
    } finally {
      loading.value = false
    }
  }

  return {
    userEmailForm,
    userRepeatEmail,
    showRepeatEmailField,
    loading,
    loginButtonDisabled,
    validForm,
    redirectToIdp,
    submitEmail,
  }
}
