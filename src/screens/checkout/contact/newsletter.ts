/*
 * Signs the customer up for the newsletter after a bot check. The address is looked up first, and
 * the answer decides between creating a member, reactivating one and doing nothing. A missing
 * consent, token or answer ends the process silently, while a score that is too low is also
 * logged.
 */
import appconfig from '@/config/appconfig'
import { logEvent } from '@/providers/LoggerProvider'
import { botCheck } from '@/services/botCheck'
import { newsletterService, recaptchaService } from '@/services/repositories'
import type { BotCheckResult } from '@/services/repositories/recaptchaService'
import { store } from '@/store/storeInstance'

const surelyAPerson = 0.7

/** The result of the bot check, or undefined if there is none. */
async function recaptcha(): Promise<BotCheckResult | undefined> {
  const token = await botCheck.execute('submit')
  if (!token) return undefined
  return (await recaptchaService.verifyToken({ tenantId: appconfig.tenantConfig.tenantId, token }))?.data
}

/**
 * The threshold itself passes: 0.7 is accepted and 0.69 is not.
 */
export const recaptchaVerify = ({ success, score }: BotCheckResult, threshold = surelyAPerson): boolean =>
  success === true && score >= threshold

/** Subscribes the customer to the newsletter if they have ticked it. Don't wait for it. */
export async function mailchimpNewsletters(): Promise<void> {
  const { emailNewsletter, email: typed, name, tel } = store().getters.getUserData
  if (!appconfig.isBM100() || !emailNewsletter || !typed) return
  const recaptchaResultData = await recaptcha()
  if (!recaptchaResultData) return
  if (!recaptchaVerify(recaptchaResultData)) {
    await logEvent({
      message: 'Recaptcha verification failed.',
      eventName: 'recaptchaV3',
      eventCategory: 'FormSubmitted',
      eventDomain: 'UserTracking',
      data: { recaptchaResultData },
    })
    return
  }

  const { tenantId } = appconfig.tenantConfig
  const email = typed.toLowerCase()
  const answer = await newsletterService.getMemberInfo({ tenantId, email: encodeURIComponent(email) })
  // No member and no answer both give undefined here. The next line tells them apart, so that a
  // lookup without an answer doesn't create a member.
  const member = answer?.status === 204 ? undefined : answer?.data
  if (!answer) return
  if (!member) {
    await newsletterService.subscribeToNewsletter({
      tenantId,
      email,
      mergeFields: { FNAME: name, PHONE: tel },
    })
  } else if (member.status !== 'subscribed') {
    // Sends back the name and phone that the member already has, not those typed now.
    const { FNAME, PHONE } = member.mergeFields ?? {}
    const mergeFields = { FNAME, PHONE }
    await newsletterService.updateUserSubscriptionStatus({
      tenantId,
      email,
      mergeFields,
      status: 'subscribed',
    })
  }
}
