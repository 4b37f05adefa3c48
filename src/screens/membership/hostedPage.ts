import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { PaymentProviderName, SubscriptionInitResult } from '@/services/contracts'
import { safeAddress } from '@/services/links'
import { nativeShell } from '@/services/native'
import { flushPersistedState } from '@/store/storeInstance'
import { openInAppPayment } from '@/screens/payment/inAppPayment'

export interface PaymentProvider {
  name: PaymentProviderName
  /** The key of the text beside the logo. Empty if the logo is enough. */
  description: string
  logo: string
  /** Whether the native app opens the provider's page inside the app or in the phone's browser. */
  browser: '_blank' | '_system'
  /** The page that the app shows after the customer has closed the provider's page. */
  redirectTo: string
}

/** The first one is the default. */
export const subscriptionPaymentProviders: readonly [PaymentProvider, PaymentProvider] = [
  {
    name: 'upodiWithNets',
    description: 'shopComponents.gt2.subscriptionPaymentMethod.paymentCard',
    logo: 'all-cards-logo.svg',
    browser: '_blank',
    redirectTo: '/subscription-plans',
  },
  {
    name: 'upodiWithMobilePay',
    description: '',
    logo: 'mobile-pay-logo.svg',
    browser: '_system',
    redirectTo: '/subscription-payment-done',
  },
]

/** The backend requires this address, but never uses it. */
export const urlCheckout = 'http://localhost:8080/checkout'

/** The address to which the providers' pages return. */
export const returnBase = (): string =>
  appconfig.mobile.isMobileApp() ? appconfig.getPaymentSubscriptionUrl() : window.location.origin

export const returnAddresses = (acceptPath: string, cancelPath = '/subscription-plans') => ({
  urlAccept: returnBase() + acceptPath,
  urlCancel: returnBase() + cancelPath,
  urlCheckout,
})

interface HostedPageOptions {
  urlAccept: string
  urlCancel: string
  subscriptionPaymentMethod?: string | null
  /** Called when the customer returns from the in-app browser. In browsers the page reloads instead. */
  onComplete?: () => unknown
}

/** Opens the provider's page for paying or approving. Returns false if there is no such page. */
export function openHostedPaymentPage(
  result: SubscriptionInitResult | undefined,
  router: Router,
  { urlAccept, urlCancel, subscriptionPaymentMethod, onComplete }: HostedPageOptions,
): boolean {
  const address = safeAddress(result?.paymentDetails?.hostedPaymentPageUrl)
  if (!/^https?:/.test(address)) return false
  if (!appconfig.mobile.isMobileApp()) {
    flushPersistedState()
    // Replace the current page in the history, so that going back doesn't start a second payment.
    window.location.replace(address)
    return true
  }
  const provider =
    subscriptionPaymentProviders.find(({ name }) => name === subscriptionPaymentMethod) ??
    subscriptionPaymentProviders[0]
  if (provider.browser === '_system') {
    // The app doesn't notice when the phone's browser is closed, so it opens the page that checks for the payment.
    const isOpen = nativeShell.browser.openInSystem(address)
    if (isOpen) void router.replace(provider.redirectTo)
    return isOpen
  }
  const base = returnBase()
  let isBack = false
  return openInAppPayment(
    address,
    {
      base,
      urlAccept,
      urlCancel,
      inAppPath: (url) =>
        [urlAccept, urlCancel].some((known) => url?.startsWith(known)) ? url?.slice(base.length) : undefined,
    },
    { look: 'location=no,toolbar=yes,zoom=no' },
    {
      onReturn(path) {
        isBack = true
        void router.push(path).then(() => onComplete?.())
      },
      onExit: () => void (isBack || router.push(provider.redirectTo).then(() => onComplete?.())),
    },
  )
}
