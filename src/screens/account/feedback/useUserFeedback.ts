/*
 * Holds the state and rules of the feedback form and sends it. The fields start from the account,
 * while the list of shops loads in the background. Sending first checks the phone number and the
 * other rules, then uploads the pictures, and passes what the upload returned along with the
 * message. Afterwards the customer is led on, or gets a text that depends on how far the sending
 * came.
 */
import { computed, nextTick, reactive, ref, shallowRef, watch } from 'vue'
import { useRouter } from 'vue-router'
import { useTexts } from '@/i18n'
import { createValidationRules } from '@/services/appUtils'
import { userFeedbackService } from '@/services/customer/userFeedback'
import { reportFault } from '@/services/faults'
import { isRefusal } from '@/services/http/refusal'
import { FEEDBACK_LEFT, FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { fillWithAccount } from '@/ui/fillWithAccount'
import { useStillHere } from '@/ui/useLeft'
import { callingCodeOf, isPhoneComplete, pairDigits, phoneCountryOf } from '../phoneNumber'
import { pictureProblem, typeNames } from './pictures'
import { refusalKeys } from './refusals'

const texts = 'globalSharedComponents.shop.userFeedback'
const longestMessage = 1000

/** A message to the customer service, with up to five pictures. */
export function useUserFeedback(isInMenu: () => boolean | undefined) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const router = useRouter()
  const isStillHere = useStillHere()

  const countryCode = phoneCountryOf(getters.personData?.countryCode)
  // A function, not a value, so that each call reads the account as it is then.
  const known = () => {
    const { personData: person, getUserData: contact } = getters
    return {
      emailAddress: person?.email ?? contact.email ?? '',
      phone: pairDigits(person?.phone ?? contact.tel ?? '', callingCodeOf(countryCode)),
    }
  }
  const form = reactive({
    ...known(),
    countryCode,
    shopName: getters.globalSelectedShop?.shopNameAlias ?? null,
    message: '',
    isAccepted: false,
  })

  const isEmail = createValidationRules({ t }).email
  const required = (value: string | null) => Boolean(value) || t(`${texts}.requiredCorvane`)
  const rules = {
    emailAddress: [required, (value: string) => isEmail(value) === true || t(`${texts}.invalidEmail`)],
    shopName: [required],
    message: [
      required,
      (value: string) => value.length <= longestMessage || t(`${texts}.errors.messageTooLong`),
    ],
  }
  // A broken rule returns its message, which is truthy too, so only a strict true counts as
  // passed.
  const passes = <V>(value: V, own: readonly ((value: V) => true | string)[]) =>
    own.every((rule) => rule(value) === true)

  fillWithAccount(form, known)

  // The phone number is optional, but must be complete if the customer has typed something.
  const wasPhoneTyped = ref(Boolean(form.phone))
  // Reacts to every change of the number, also to one that comes from the account.
  watch(
    () => form.phone,
    () => (wasPhoneTyped.value = true),
  )
  // Replacing one account's number by another's sets the flag through the watcher above. Waiting a
  // tick lets that happen first, so a change from a number to none ends with false.
  watch(
    () => getters.signedInCustomer,
    async () => {
      // The next customer's account may have no number. Then nobody has typed one.
      await nextTick()
      wasPhoneTyped.value = Boolean(form.phone)
    },
  )
  const isPhoneValid = computed(() => !wasPhoneTyped.value || isPhoneComplete(form.phone, form.countryCode))
  // Set only when the customer sends, so that nobody is corrected while typing. As isReady depends
  // on it, send works it out anew before it asks isReady.
  const isPhoneErrorShown = ref(false)

  const shopNames = shallowRef<string[]>([])
  const haveShopsFailed = ref(false)
  /** Loads the list of shops. The form needs one, so the field offers another try after a failure. */
  async function loadShops() {
    haveShopsFailed.value = false
    try {
      const shops = await dispatch(FETCH_AND_CACHE_SHOPS)
      const names = shops.map(({ shopNameAlias, shopName }) => shopNameAlias || shopName)
      // Shops that share a name appear once. The Danish order puts æ, ø and å after z.
      shopNames.value = [...new Set(names)].sort((a, b) => a.localeCompare(b, 'da'))
    } catch (error) {
      void reportFault(error)
    }
    // Judged by the list, not by the error: an empty answer counts as a failure, while a failed
    // reload keeps names that were loaded earlier.
    haveShopsFailed.value = shopNames.value.length === 0
  }
  void loadShops()

  const pictures = shallowRef<File[]>([])
  // Until the settings are there the list is empty, and any picture is refused for its type.
  const allowedTypes = computed(() => getters.tenantSettings?.feedbackUploadImageAllowedMimeTypes ?? [])
  const typesText = computed(
    () => `${t(`${texts}.errors.uploadImagesInvalidMimeTypes`)}: ${typeNames(allowedTypes.value)}`,
  )
  const pictureMessage = ref('')
  /** If the new pictures can't be sent, the earlier ones are kept. */
  function choosePictures(chosen: File[]) {
    // Checks the new choice alone, because it replaces the earlier pictures instead of adding to
    // them.
    const problem = pictureProblem(chosen, allowedTypes.value)
    pictureMessage.value = ''
    if (!problem) pictures.value = chosen
    else if (problem === 'uploadImagesInvalidMimeTypes') pictureMessage.value = typesText.value
    else pictureMessage.value = t(`${texts}.errors.${problem}`)
  }

  // True during the whole of send, not just the upload, and blocks a second press meanwhile.
  const uploadImages = ref(false)
  const failure = ref('')
  const isReady = computed(
    () =>
      passes(form.emailAddress, rules.emailAddress) &&
      passes(form.shopName, rules.shopName) &&
      passes(form.message, rules.message) &&
      form.isAccepted &&
      !isPhoneErrorShown.value,
  )

  async function upload(): Promise<unknown[]> {
    if (pictures.value.length === 0) return []
    const formData = new FormData()
    // Repeats the same field name, so that one request carries all the pictures.
    for (const picture of pictures.value) formData.append('imageFiles', picture, picture.name)
    const answer = await userFeedbackService.uploadImages({ formData })
    // Stops the sending here, so the message never goes out without the pictures that belong to
    // it.
    if (!Array.isArray(answer?.data)) throw new Error('The pictures did not arrive')
    return answer.data
  }

  function leave() {
    if (isInMenu()) commit(FEEDBACK_LEFT, true)
    // Pass on the page from which the form was opened, because the form's state is cleared.
    else
      return router.replace({
        path: '/feedback-completed',
        state: { initiator: getters.feedbackInitiator ?? null },
      })
  }

  async function send() {
    // Must come before the check of isReady, which would otherwise use the result of the previous
    // press.
    isPhoneErrorShown.value = !isPhoneValid.value
    if (!isReady.value || uploadImages.value) return
    uploadImages.value = true
    failure.value = ''
    let isOnItsWay = false
    try {
      const attachments = await upload()
      // Up to here no message has been sent, so trying again can't duplicate one. From here on, a
      // lost answer leaves open whether it arrived.
      isOnItsWay = true
      const phone = form.phone.replace(/\s/g, '')
      // With a calling code of 45, "11 22 33 44" becomes "+4511223344". A number typed with a plus
      // keeps its own code, and an empty one is sent as null.
      const ownCode = phone.startsWith('+') ? '' : `+${callingCodeOf(form.countryCode)}`
      const answer = await userFeedbackService.send({
        emailAddress: form.emailAddress,
        phoneNumber: phone ? ownCode + phone : null,
        message: form.message,
        orderNumber: getters.lastOrderNumber || null,
        shopName: form.shopName,
        subject: t(`${texts}.subject`) || 'Tak for din feedback',
        attachments,
        languageCode: getters.lastLocale,
      })
      // A customer who has gone elsewhere in the meantime isn't pulled away from there.
      if (answer && (await isStillHere())) await leave()
    } catch (error) {
      void reportFault(error)
      const reasons = refusalKeys(error).map((key) => t(`${texts}.errors.${key}`))
      const isUnclear = isOnItsWay && !isRefusal(error)
      // Reasons the server gave come first. Without one, the text says the outcome is unclear only
      // if the message was under way and wasn't refused.
      failure.value = reasons.join(' ') || t(isUnclear ? `${texts}.unclear` : 'common.errorWithTryAgainLater')
    } finally {
      // Also runs after a failure, so that the customer can try again.
      uploadImages.value = false
    }
  }

  return {
    form,
    rules,
    isPhoneValid,
    isPhoneErrorShown,
    shopNames,
    haveShopsFailed,
    loadShops,
    pictures,
    pictureMessage,
    choosePictures,
    typesText,
    uploadImages,
    failure,
    isReady,
    send,
  }
}
