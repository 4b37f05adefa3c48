import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { PaymentProviderName, SubscriptionInitResult } from '@/services/contracts'
import { safeAddress } from '@/services/links'
import { nativeShell } from '@/services/native'
import { flushPersistedState } from '@/store/storeInstance'
import { openInAppPayment } from '@/screens/payment/inAppPayment'

export interface PaymentProvider {
  name: PaymentProviderName
  /** Key of the text on its box; some logos say enough. */
  description: string
  logo: string
  /** Whether the native app shows its page itself, or hands it to the phone's browser. */
  browser: '_blank' | '_system'
  /** Where the app stands when the customer has closed the page. */
  redirectTo: string
}

/** The first one serves whoever has not chosen. */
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

/** Every call demands a checkout address; nothing returns through it. */
export const urlCheckout = 'http://localhost:8080/checkout'

/** Where the providers' pages come back to. */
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
  /** Run when the app is back from its own browser; elsewhere the page is loaded anew. */
  onComplete?: () => unknown
}

/** Leaves for the page where the customer pays or approves. False: there is no such page, and nothing has happened. */
export function openHostedPaymentPage(
  result: SubscriptionInitResult | undefined,
  router: Router,
  { urlAccept, urlCancel, subscriptionPaymentMethod, onComplete }: HostedPageOptions,
): boolean {
  const address = safeAddress(result?.paymentDetails?.hostedPaymentPageUrl)
  if (!/^https?:/.test(address)) return false
  if (!appconfig.mobile.isMobileApp()) {
    flushPersistedState()
    // The page that asked is not kept in the history: going back must not start a second payment.
    window.location.replace(address)
    return true
  }
  const provider =
    subscriptionPaymentProviders.find(({ name }) => name === subscriptionPaymentMethod) ??
    subscriptionPaymentProviders[0]
  if (provider.browser === '_system') {
    // The app is not told when the phone's browser is closed: it waits where the payment is looked for.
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
