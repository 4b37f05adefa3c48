/*
 * Embeds the provider's checkout form in the page and turns its completion event into a path
 * within the app. The script has to have run first: `loadEmbeddedPayment` adds the tag but does
 * not wait for it, and `showEmbeddedPayment` throws as long as `window.Dibs` is missing. Showing
 * and hiding both empty the element that carries `embeddedPaymentId`.
 */
import type { OrderPayment } from '@/services/contracts'

interface CompletedPayment {
  paymentId?: string
  authorization?: string
}

interface EmbeddedCheckout {
  on(event: 'payment-completed', handler: (payment: CompletedPayment) => void): void
}

declare global {
  interface Window {
    Dibs?: { Checkout: new (options: Record<string, unknown>) => EmbeddedCheckout }
  }
}

/** The id of the element into which the provider inserts its form. */
export const embeddedPaymentId = 'dibs-complete-checkout'

const noColour = Object.fromEntries(
  [
    'textColor',
    'buttonTextColor',
    'linkColor',
    'footerBackgroundColor',
    'footerOutlineColor',
    'footerTextColor',
    'backgroundColor',
    'panelColor',
    'outlineColor',
    'primaryOutlineColor',
    'panelTextColor',
    'panelLinkColor',
    'placeholderColor',
  ].map((name) => [name, '']),
)
const theme = {
  ...noColour,
  primaryColor: '#567a3a',
  buttonBackgroundColor: '#567a3a',
  buttonRadius: '150px',
  fontFamily: 'Open Sans',
  buttonFontWeight: 500,
  buttonFontStyle: 'regular',
  buttonTextTransform: 'none',
  useLightIcons: false,
  useLightFooterIcons: false,
}

/** Puts the provider's script on the page once. */
export function loadEmbeddedPayment(src: string | undefined): void {
  // While the script is loading, its tag is there but `window.Dibs` is not. Looking for both keeps
  // a second call in that interval from adding another tag.
  if (!src || window.Dibs || document.querySelector('script[data-embedded-payment]')) return
  const script = document.createElement('script')
  script.src = src
  script.dataset.embeddedPayment = ''
  // So that the next call tries again.
  script.onerror = () => script.remove()
  document.head.append(script)
}

export const hideEmbeddedPayment = (): void => document.getElementById(embeddedPaymentId)?.replaceChildren()

/** Lets the customer pay within the page; `onPaid` gets the path of the page that records the payment. */
export function showEmbeddedPayment(
  { token, paymentExternalId = '' }: OrderPayment,
  checkoutKey: string | undefined,
  onPaid: (path: string) => void,
): void {
  if (!window.Dibs) throw new Error('Embedded payment library not found!')
  // Whatever an earlier call left in the element goes first, so that two forms never share it.
  hideEmbeddedPayment()
  const checkout = new window.Dibs.Checkout({
    checkoutKey,
    paymentId: token,
    containerId: embeddedPaymentId,
    language: 'da-DK',
    theme,
  })
  checkout.on('payment-completed', ({ paymentId, authorization }) => {
    if (!paymentId) throw new Error('PaymentId not found!')
    // paymentReturn.ts reads exactly these keys, `paymentid` in lower case. Payment p1 of order o1
    // gives /payment/accept?paymentid=p1&orderId=o1.
    const query = new URLSearchParams({ paymentid: paymentId, orderId: paymentExternalId })
    // Without the check, a missing value would be sent as the text "undefined".
    if (authorization) query.set('authorization', authorization)
    onPaid(`/payment/accept?${query}`)
  })
}
