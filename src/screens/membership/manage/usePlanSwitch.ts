import { localStore } from '@/config/browserStorage'
import { useTexts } from '@/i18n'
import { writtenLanguage } from '@/i18n/writtenLanguage'
import { formatPriceZero, toLocaleDate } from '@/services/appUtils'
import type { PlanSwitch, SubscriptionDetails, SwitchPlanInvoice } from '@/services/contracts'
import { subscriptionService } from '@/services/customer/subscriptions'
import { isEnded } from '@/services/http/refusal'
import { patience } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { getMembershipPlanTiers, type TierName } from '../planTiers'
import type { Question } from '../question'
import type { MembershipPage } from '../useMembershipPage'
import type { Change } from '../useTodaysAccount'
import { grossPrice } from '../offers'

const texts = 'shopComponents.gt2.subscriptionPlansWrapper'
const chargeTexts = 'shopComponents.gt2.subscriptionUpgradeCharge'

/**
 * Remembers an upgrade that was begun in this browser: after a reload or in another tab, it isn't sent again while the server
 * may still be making it, and its charge is shown until the member has read it.
 */
const markName = 'membershipUpgrade'
const longestWaitMs = 3_600_000

/** Whether that upgrade was begun here within the given time. */
function isBegun(
  membership: SubscriptionDetails | undefined,
  planId = '',
  withinMs = longestWaitMs,
): boolean {
  const [begunAt, ...upgrade] = localStore.read(markName)?.split(' ') ?? []
  return Date.now() - Number(begunAt) < withinMs && upgrade.join(' ') === `${membership?.id} ${planId}`
}

/** Changes the plan: a better one starts at once, for the price difference, and a smaller one at the next payment. */
export function usePlanSwitch(page: MembershipPage) {
  const { getters } = store()
  const { t } = useTexts()

  /** Names the amount if it is known: only the answer to the upgrade has it, and that may have got lost. */
  function chargeNotice(name: string | undefined, invoice?: SwitchPlanInvoice): Question {
    const title = invoice?.InvoiceLines?.find(({ InvoiceID }) => InvoiceID === invoice.ID)?.Title ?? name
    const part = (number: number) => t(`${chargeTexts}.text${number}`)
    const amount = invoice?.TotalAmount
    const text =
      amount === undefined
        ? t(`${chargeTexts}.amountUnknown`, { plan: title })
        : `${part(1)} ${title}${part(2)}${formatPriceZero(amount)}${part(3).trimEnd()} ${title} ${part(4).trimStart()}`
    return { text, buttons: 'notice', staysUntilAnswered: true, onConfirm: () => localStore.remove(markName) }
  }

  const { subscriptionDetails: membership } = getters
  if (!page.question && membership && isBegun(membership, membership.productPlanID))
    page.question = chargeNotice(membership.subscriptionPlanName)

  async function confirmSwitchPlan(
    toPlanId: string,
    type: PlanSwitch['type'],
    name: TierName,
    isRepeated = false,
  ) {
    const { account } = page
    let invoice: SwitchPlanInvoice | undefined
    const change: Change = {
      async send() {
        const { applicationUserIdpToken: token, globalSelectedShop: shop } = getters
        const plan: PlanSwitch = { toPlanId, type, prorate: true }
        try {
          const reply = await subscriptionService.switchSubscriptionPlan(token, shop?.id, plan)
          // The login was refused, and with it the upgrade.
          if (reply === undefined) localStore.remove(markName)
          if (type === 'UPGRADE') invoice = reply?.switchPlanInvoice
          return Boolean(invoice)
        } catch (failure) {
          if (isEnded(failure)) localStore.remove(markName)
          throw failure
        }
      },
      isUnderWay: () => isBegun(getters.subscriptionDetails, toPlanId, patience.order),
      isShown: ({ productPlanID, switchToPlanID }) => [productPlanID, switchToPlanID].includes(toPlanId),
      onShown() {
        page.question = type === 'UPGRADE' ? chargeNotice(name, invoice) : undefined
        if (invoice) void account.read()
      },
    }

    page.question = undefined
    page.loading = true
    // At a second try, check first whether the first one has succeeded after all: the member must not pay twice.
    const isSecondTry = isRepeated || isBegun(getters.subscriptionDetails, toPlanId)
    let outcome = isSecondTry ? await account.check(change) : 'failed'
    if (outcome === 'failed') {
      if (type === 'UPGRADE')
        localStore.write(markName, `${Date.now()} ${getters.subscriptionDetails?.id} ${toPlanId}`)
      outcome = await account.make(change)
    }
    page.loading = false

    // While the outcome is unknown, the page says so, and offers to look again.
    if (outcome !== 'failed' || !getters.applicationUserLoggedIn) return
    page.question = {
      text: t(`${texts}.switchingPlansFailed`),
      captions: { subscriptionDialogSwitchingPlansFailed: true },
      staysUntilAnswered: true,
      onConfirm: () => confirmSwitchPlan(toPlanId, type, name, true),
    }
  }

  function ask(name: TierName, type: PlanSwitch['type']) {
    const plan = page.plansList.find(({ fullName }) => fullName === name)
    if (!plan) return
    const isUpgrade = type === 'UPGRADE'
    const { percentage } = getMembershipPlanTiers(t)[name]
    const price = grossPrice(plan)
    page.question = {
      text: isUpgrade
        ? `${t(`${texts}.planUpgrade`)} ${name}`
        : `${t(`${texts}.planDowngrade`)} ${name} - ${percentage} ${t(`${texts}.planDowngradeSuffixDynamic`)}`,
      detail:
        price === undefined
          ? undefined
          : t(`${texts}.${isUpgrade ? 'planUpgradeDetail' : 'planDowngradeDetail'}`, {
              price: formatPriceZero(price),
              date: toLocaleDate(getters.subscriptionDetails?.nextChargeDate ?? '', writtenLanguage.value),
            }),
      ...(isUpgrade ? { captions: { subscriptionDialogUpgrade: true } } : { buttons: 'yesNo' as const }),
      onConfirm: () => confirmSwitchPlan(plan.id, type, name),
    }
  }

  return {
    upgradePlan: (name: TierName) => ask(name, 'UPGRADE'),
    downgradePlan: (name: TierName) => ask(name, 'DOWNGRADE'),
  }
}
