import type { Router } from 'vue-router'
import { store } from '@/store/storeInstance'
import { openHostedPaymentPage, returnAddresses } from './hostedPage'

/** Back to an agreement in MobilePay that the customer began and never finished. */
export function openPendingPayment(router: Router): boolean {
  const { mobilePayPendingData, subscriptionPaymentMethod } = store().getters
  const result = { paymentDetails: { hostedPaymentPageUrl: mobilePayPendingData.redirectUrl } }
  return openHostedPaymentPage(result, router, {
    ...returnAddresses('/subscription-payment-done'),
    subscriptionPaymentMethod: subscriptionPaymentMethod ?? 'upodiWithMobilePay',
  })
}
