import { useTexts } from '@/i18n'
import { writtenLanguage } from '@/i18n/writtenLanguage'
import { formatPriceZero, toLocaleDate } from '@/services/appUtils'
import type { PlanSwitch, SwitchPlanInvoice } from '@/services/contracts'
import { subscriptionService } from '@/services/customer/subscriptions'
import { reportFault } from '@/services/faults'
import { CUSTOMER_FETCHING_SUCCESS, GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { getMembershipPlanTiers, type TierName } from '../planTiers'
import type { MembershipPage } from '../useMembershipPage'
import { grossPrice } from '../offers'

const texts = 'shopComponents.gt2.subscriptionPlansWrapper'
const chargeTexts = 'shopComponents.gt2.subscriptionUpgradeCharge'

/** From one plan to another: up at once, for the price difference; down at the next payment. */
export function usePlanSwitch(page: MembershipPage) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()

  /** Undefined: nobody can tell. */
  async function isSwitched(planId: string): Promise<boolean | undefined> {
    commit(CUSTOMER_FETCHING_SUCCESS, true)
    await dispatch(GATHER_USER_DATA)
    if (!getters.customerFetchingSuccess) return undefined
    const { productPlanID, switchToPlanID } = getters.subscriptionDetails ?? {}
    return (switchToPlanID ?? productPlanID) === planId
  }

  function tellCharge(name: TierName, invoice: SwitchPlanInvoice | undefined) {
    const title = invoice?.InvoiceLines?.find(({ InvoiceID }) => InvoiceID === invoice.ID)?.Title ?? name
    const text = (part: number) => t(`${chargeTexts}.text${part}`)
    const charge = formatPriceZero(invoice?.TotalAmount ?? 0)
    page.question = {
      text: `${text(1)} ${title}${text(2)}${charge}${text(3).trimEnd()} ${title} ${text(4).trimStart()}`,
      buttons: 'notice',
      staysUntilAnswered: true,
    }
  }

  async function confirmSwitchPlan(
    planId: string,
    type: PlanSwitch['type'],
    name: TierName,
    isRepeated = false,
  ) {
    page.question = undefined
    page.loading = true
    let outcome: boolean | undefined
    let invoice: SwitchPlanInvoice | undefined
    try {
      // Whoever tries again may have had their way the first time, and must not pay for it twice.
      outcome = isRepeated ? await isSwitched(planId) : false
      if (outcome === false) {
        const config = { toPlanId: planId, type, prorate: true } as const
        const shopId = getters.globalSelectedShop?.id
        const reply = await subscriptionService.switchSubscriptionPlan(
          getters.applicationUserIdpToken,
          shopId,
          config,
        )
        // The customer was signed out meanwhile, and the page is changing.
        if (!reply) return
        invoice = reply.switchPlanInvoice
        outcome = true
        await dispatch(GATHER_USER_DATA)
      }
    } catch (failure) {
      void reportFault(failure)
      outcome = await isSwitched(planId)
    } finally {
      page.loading = false
    }

    if (!outcome) {
      page.question = {
        text: t(`${texts}.${outcome === undefined ? 'switchingPlansUnclear' : 'switchingPlansFailed'}`),
        captions: { subscriptionDialogSwitchingPlansFailed: true },
        staysUntilAnswered: true,
        onConfirm: () => confirmSwitchPlan(planId, type, name, true),
      }
    } else if (type === 'UPGRADE' && invoice) tellCharge(name, invoice)
  }

  function ask(name: TierName, type: PlanSwitch['type']) {
    const plan = page.plansList.find(({ fullName }) => fullName === name)
    if (!plan) return
    const isUpgrade = type === 'UPGRADE'
    const { percentage } = getMembershipPlanTiers(t)[name]
    page.question = {
      text: isUpgrade
        ? `${t(`${texts}.planUpgrade`)} ${name}`
        : `${t(`${texts}.planDowngrade`)} ${name} - ${percentage} ${t(`${texts}.planDowngradeSuffixDynamic`)}`,
      detail: t(`${texts}.${isUpgrade ? 'planUpgradeDetail' : 'planDowngradeDetail'}`, {
        price: formatPriceZero(grossPrice(plan)),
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
