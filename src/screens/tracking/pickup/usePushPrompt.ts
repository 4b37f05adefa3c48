/*
 * Checks the platform, the system's permission and the stored counters in turn, and asks only if
 * none of them objects. Nothing here sets the ref back to false: that is left to the caller.
 */
import { ref, type Ref } from 'vue'
import { nativeShell } from '@/services/native'
import { mainTid6MutationTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const firstAskingAndroid = 33
const timesAtMost = 3

/** Asks customers again to allow notifications after their first purchase. True while the question is shown. */
export function usePushPrompt(): Ref<boolean> {
  const isAsking = ref(false)
  const { getters, commit } = store()

  async function askAgain() {
    if (!nativeShell.isNative()) return
    const isAndroid = nativeShell.platform() === 'android'
    // A missing version becomes NaN, which fails the comparison, so such a phone isn't asked
    // either.
    if (isAndroid && !(Number(getters.deviceInfo.androidSDKVersion) >= firstAskingAndroid)) return
    if ((await nativeShell.push.checkPermission()) !== 'denied') return
    const { purchaseCounter, notificationsDialogShownCount = 0, nativePermissionsDialogShown } = getters
    if (purchaseCounter !== 1 || notificationsDialogShownCount > timesAtMost || nativePermissionsDialogShown)
      return
    isAsking.value = true
    commit(types.INCREMENT_NOTIFICATIONS_DIALOG_COUNTER)
  }
  askAgain().catch(() => undefined)
  return isAsking
}
