/*
 * Gathers the fraud-protection state from the store into the values and callbacks of one dialog.
 * The dialog and this composable share a lock on closing: the dialog sets it through
 * setClosingDisabled, and onClose obeys it before it hides the modal.
 */
import { computed, reactive, ref } from 'vue'
import { HIDE_FRAUD_PROTECTION_MODAL } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const secondsBeforeClosing = 5

/** What a top bar hands to the device-limit dialog, and whether there is one. */
export function useDeviceLimit() {
  const { getters, commit } = store()
  // Closed for a start: confirming and closing both do nothing until the dialog calls
  // setClosingDisabled(false).
  const closingDisabled = ref(true)
  const onClose = () => {
    if (!closingDisabled.value) commit(HIDE_FRAUD_PROTECTION_MODAL)
  }
  // reactive unwraps the computed values, so callers read isPresent and dialog without .value.
  // Destructuring the result would cut them off from later changes.
  return reactive({
    isPresent: computed(
      () =>
        Boolean(getters.featureToggles.fraudProtection) &&
        (getters.isSubscribed || getters.fraudProtection.messageType === 'maximumNumberOfDevicesExceeded'),
    ),
    dialog: computed(() => {
      const { modalVisible, messageType, activeSessions, activeSessionsNumber, maximumDevicesNumber } =
        getters.fraudProtection
      return {
        modalComponentShown: modalVisible,
        messageType,
        activeSessions,
        activeSessionsNumber,
        maximumDevicesNumber,
        timerCount: secondsBeforeClosing,
        closingDisabled: closingDisabled.value,
        setClosingDisabled: (disabled: boolean) => void (closingDisabled.value = disabled),
        onConfirm: onClose,
        onClose,
      }
    }),
  })
}
