import appconfig from '@/config/appconfig'
import { logEvent } from '@/providers/LoggerProvider'
import type { RawPerson } from '@/services/contracts'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { isEnded, isRefusal } from '@/services/http/refusal'
import { clientErrorLogger } from '@/services/logger'
import { personRepository } from '@/services/repositories/personRepository'
import { sameAsNow } from '@/services/waits'
import {
  PERSON_DATA_SET,
  PERSON_DATA_UPDATE,
  PERSON_DELETE_ACCOUNT,
  PERSON_EXISTS,
  SIGN_OUT,
} from '@/store/mutation-types'
import type { ActionContext, Getters } from '@/store/types'
import { mapPersonData } from './mapPersonData'

/* Changes of the signed-in customer's record at the person service. */

type Context = ActionContext<unknown>

interface AccountDeletion {
  eventName: string
  confirmation?: boolean
}

/** A new customer may be signed in before their record exists, so the address is also looked up elsewhere. */
const emailOf = ({ personData, customerDetails, getUserData }: Getters): string | undefined =>
  personData?.email || customerDetails?.email || getUserData.email

/** Deletes the account on the server. Returns false if any part of it still exists, and undefined without a clear answer. */
async function deleteOnServer(
  { getters, dispatch }: Context,
  deletion: AccountDeletion,
): Promise<boolean | undefined> {
  const { eventName, confirmation } = deletion
  const token = getters.applicationUserIdpToken
  // Use the address in the token, because forms can change the stored record.
  const { email } = decodeJwtPayload(token)
  const personExists = !email || (await dispatch(PERSON_EXISTS, email))
  logEvent({
    message: `Corvane- checking if person exists in person service: ${personExists}`,
    eventName,
    eventCategory: 'PersonService',
    eventDomain: 'UserAuth',
    data: { personExists },
  }).catch(() => undefined)

  const { deleteUserFromIdp } = await import('@/services/idp')
  const { tenantId } = appconfig.tenantConfig
  let answer
  try {
    answer = await deleteUserFromIdp(tenantId, token, confirmation)
  } catch (failure) {
    void clientErrorLogger.postErrorToServer(failure)
    return isRefusal(failure) ? false : undefined
  }
  const { appUsersModelDeletionRes, personServiceDeletionRes } =
    answer?.data?.auth0Management?.data?.data ?? {}
  const results = `appUsersModelDeletionRes-${appUsersModelDeletionRes}&personServiceDeletionRes-${personServiceDeletionRes}`

  // An earlier attempt may have deleted only the login or only the record, which then can't be found any more.
  const isLoginGone = appUsersModelDeletionRes === 1 || appUsersModelDeletionRes === 0
  const isPersonGone = personServiceDeletionRes === 204 || personServiceDeletionRes === 404 || !personExists
  if (!isLoginGone || !isPersonGone) {
    void clientErrorLogger.postErrorToServer({
      msg: `Corvane- user deletion finished unsuccessfully: ${results}`,
    })
    return false
  }
  logEvent({
    message: `Corvane- user deletion finished successfully: ${results}`,
    eventName,
    eventCategory: 'UserDeletion',
    eventDomain: 'UserAuth',
    data: { appUsersModelDeletionRes, personServiceDeletionRes },
  }).catch(() => undefined)
  return true
}

export const personActions = {
  async [PERSON_EXISTS](_context: Context, email: string): Promise<boolean> {
    const answer = await personRepository.verifyPersonExistsByEmail(appconfig.tenantConfig.tenantId, email)
    const found = answer?.data?.person
    if (found?.success) return Boolean(found.data?.data?.personExists)
    // If the service can't be reached, assume that the person exists.
    void clientErrorLogger.postErrorToServer({ msg: 'Person service not available.' })
    return true
  },
  /** Resolves with null when the change could not be saved, and rejects when nobody knows. */
  async [PERSON_DATA_UPDATE](
    { commit, getters }: Context,
    { isPress, ...changes }: RawPerson & { isPress?: boolean },
  ): Promise<void | null> {
    const stored = getters.personData
    const sent = {
      ...stored,
      ...changes,
      email: changes.email || emailOf(getters),
    }
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
    try {
      const { tenantId } = appconfig.tenantConfig
      const token = getters.applicationUserIdpToken
      const answer = await personRepository.updatePerson(tenantId, token, sent, isPress)
      // The customer has been signed out meanwhile, so don't store their record again.
      if (!answer) return null
      // A refusal by the person service comes with a successful HTTP status.
      if ((answer.data?.person ?? answer.data)?.success === false) return null
    } catch (failure) {
      if (isEnded(failure)) return null
      throw failure
    }
    if (!isSameCustomer()) return
    commit(
      PERSON_DATA_SET,
      mapPersonData(stored, { ...sent, consents: { ...stored?.consents, ...sent.consents } }),
    )
  },
  /**
   * Deletes the account and signs out. Returns false if that failed, and undefined if the server gave no clear answer. In both
   * cases, the customer is still signed in.
   */
  async [PERSON_DELETE_ACCOUNT](context: Context, deletion: AccountDeletion): Promise<boolean | undefined> {
    const isSameCustomer = sameAsNow(() => context.getters.signedInCustomer)
    let deleted: boolean | undefined = false
    try {
      deleted = await deleteOnServer(context, deletion)
    } catch (error) {
      void clientErrorLogger.postErrorToServer(error)
    }
    if (deleted && isSameCustomer()) await context.dispatch(SIGN_OUT)
    return deleted
  },
}
