/*
 * Checks a typed delivery address with the courier service and stores it together with the quoted
 * price. The form starts as a copy of the temporary address and reaches the store only through
 * `goToCategories`, which asks for a quote, saves and then calls `onAccepted`. A refusal or
 * failure leaves the form as it is and shows an error.
 */
import { computed, onBeforeUnmount, reactive, ref } from 'vue'
import { useTexts } from '@/i18n'
import { deliveryProviderService } from '@/services/repositories'
import {
  ADD_GLOBAL_ERROR,
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  ADD_TEMPORARY_ADDRESS,
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'

export const longestDoorFloor = 50
export const longestComments = 1000

/** The address in the form. It is accepted once the courier service has returned a price. */
export function useDeliveryAddress(onAccepted: () => void) {
  const { getters, dispatch } = store()
  const { t } = useTexts()
  const { address = '', doorFloor = '', comments = '' } = getters.temporaryAddress ?? {}
  const form = reactive({ address, doorFloor, comments })
  const isAsking = ref(false)
  const isStillHere = useStillHere()
  let isGone = false
  // Set at once on unmount, so the code after the quote can check it without waiting.
  onBeforeUnmount(() => (isGone = true))

  const isInvalid = computed(
    () =>
      !form.address.trim() ||
      form.doorFloor.length > longestDoorFloor ||
      form.comments.length > longestComments,
  )
  const refuse = (friendlyMessage: string) => dispatch(ADD_GLOBAL_ERROR, { friendlyMessage })

  async function goToCategories(): Promise<void> {
    const shopId = getters.globalSelectedShop?.id
    if (isInvalid.value || isAsking.value || !shopId) return
    // Nothing is awaited between the check above and this line, so a second press cannot slip in.
    isAsking.value = true
    // The form stays editable during the request. This copy makes sure that the stored address is
    // the one the price belongs to.
    const entered = { ...form }
    try {
      const quote = await deliveryProviderService.getDistance({ shopId, address: entered.address })
      if (isGone) return
      if (!quote?.valid) return void (await refuse('Out of delivery range.'))
      await dispatch(ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS, { ...entered, price: quote.price })
      await dispatch(ADD_TEMPORARY_ADDRESS, entered)
      await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
      if (await isStillHere()) onAccepted()
    } catch {
      // A store action that fails after the quote ends up here too, not only a failed request.
      if (!isGone) await refuse(t('common.errorWithTryAgainLater'))
    } finally {
      // Runs on the early returns as well, so the button is freed after a refusal.
      isAsking.value = false
    }
  }

  return { form, isInvalid, isAsking, goToCategories }
}
