import type { Router } from 'vue-router'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { store } from '@/store/storeInstance'
import { openHostedPaymentPage, returnAddresses } from './hostedPage'

/** Opens an agreement in MobilePay that the customer hasn't finished. */
export function openPendingPayment(router: Router): boolean {
  const { mobilePayPendingData, subscriptionPaymentMethod } = store().getters
  const result = { paymentDetails: { hostedPaymentPageUrl: mobilePayPendingData.redirectUrl } }
  const isOpen = openHostedPaymentPage(result, router, {
    ...returnAddresses('/subscription-payment-done'),
    subscriptionPaymentMethod: subscriptionPaymentMethod ?? 'upodiWithMobilePay',
  })
  // Remember it on this device too, because it may have been begun on another one.
  if (isOpen) awaitedPayment.remember('approving')
  return isOpen
}
