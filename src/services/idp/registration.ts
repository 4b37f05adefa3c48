import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { ATTRIBUTION_EVENT_TOKENS } from '@/config/env'
import type { AppUserRegistrationRefusal, AppUserRegistrationReply } from '@/services/contracts'
import { AppUsersQueryService } from '@/services/customer/appUsersQuery'
import { reportFault } from '@/services/faults'
import type { Reply } from '@/services/http'
import { isRefusal } from '@/services/http/refusal'
import { clientErrorLogger, logEvent } from '@/services/logger'
import { nativeShell } from '@/services/native'
import { appUserRepository } from '@/services/repositories'
import { patience, within } from '@/services/waits'
import {
  MAXIMUM_NUMBER_OF_DEVICES_REACHING,
  SET_FRAUD_PROTECTION,
  SET_GLOBAL_INFO_DIALOG,
  SET_USER_IDP_TOKEN,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'

type Refusal = Partial<AppUserRegistrationRefusal> | undefined
export type RegistrationOutcome = Reply<AppUserRegistrationReply> | string | undefined
export type RegistrationCallback = (outcome: RegistrationOutcome) => unknown

const tooManyDevices = 'MaximumNumberOfAllowedDevicesExceeded'

async function showDeviceLimit({ commit, dispatch }: AppStore, refusal: Refusal): Promise<void> {
  const { maximumDevices } = await dispatch(MAXIMUM_NUMBER_OF_DEVICES_REACHING)
  if (refusal?.errorCode !== tooManyDevices) return
  commit(SET_FRAUD_PROTECTION, {
    modalVisible: true,
    activeSessionsNumber: maximumDevices,
    maximumDevicesNumber: maximumDevices,
    messageType: 'maximumNumberOfDevicesExceeded',
    activeSessions: refusal.data?.activeSessions,
  })
}

/** Shows a message if a login has failed, because customers expect to be signed in now. */
export function tellFailedLogin({ getters, commit }: AppStore): void {
  if (!getters.applicationUserLoggedIn) commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
}

/** After an unclear answer: whether the customer's list of devices has this one all the same. */
async function isOnTheList(idpToken: string): Promise<boolean> {
  const answer = await AppUsersQueryService.query({ idpToken, attributes: ['activeSessions'] }).catch(
    () => undefined,
  )
  const device = localStore.read('clientTraceId')
  return Boolean(device && answer?.data[0]?.activeSessions?.[device])
}

/**
 * Registers this device for the customer, who is signed in from then on; true when that worked. `orderForPoints` is the number
 * of an order that they have sent as a guest.
 */
export async function registerAppUser(
  idToken: string,
  store: AppStore,
  callback: RegistrationCallback,
  orderForPoints = store.getters.retroactivePointsAssignmentPendingOrderId,
): Promise<boolean> {
  let outcome: RegistrationOutcome
  let isListed = false
  const register = () => {
    const payload = { deviceData: store.getters.deviceData }
    return appUserRepository.registerUser({ idpToken: idToken, payload, orderForPoints })
  }
  try {
    outcome = await register()
  } catch (error) {
    const refusal = (error as { response?: { data?: Refusal } }).response?.data
    isListed = !isRefusal(error) && (await isOnTheList(idToken))
    if (!isListed) await showDeviceLimit(store, refusal)
    outcome = refusal?.errorCode
  }

  const data = typeof outcome === 'object' ? outcome.data : { success: isListed }
  if (!data?.success) {
    if (outcome !== tooManyDevices) {
      void clientErrorLogger.postErrorToServer({
        msg: 'User is probably not added to app users table. Check it out.',
      })
      tellFailedLogin(store)
    }
    await callback(outcome)
    return false
  }
  if (data.firstLogin && appconfig.mobile.isMobileApp()) {
    void nativeShell.attribution.trackEvent(ATTRIBUTION_EVENT_TOKENS.PROFILE_CREATED)
  }
  logEvent({
    message: 'User added to app users table',
    eventName: 'AppUsers',
    eventCategory: 'AppUsers',
    eventDomain: 'UserAuth',
    data: { responseData: data },
  }).catch(() => undefined)
  store.commit(SET_USER_IDP_TOKEN, idToken)
  // The device may have been listed before, so that the list doesn't tell whether the order has brought its points.
  if (isListed && orderForPoints) await within(patience.page, register().catch(reportFault))
  await callback(outcome)
  return true
}
