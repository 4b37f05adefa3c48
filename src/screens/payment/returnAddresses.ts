import appconfig from '@/config/appconfig'

/** Where the payment page sends the customer back to. */
export function returnAddresses() {
  const base = appconfig.mobile.isMobileApp() ? appconfig.getPaymentUrl() : window.location.origin
  const urlAccept = `${base}/payment/accept`
  const urlCancel = `${base}/payment/cancel`
  return {
    base,
    urlAccept,
    urlCancel,
    /** The page of this application behind an address, when it is one of the two. */
    inAppPath: (url: string | undefined): string | undefined =>
      [urlAccept, urlCancel].some((address) => url?.startsWith(address))
        ? url?.slice(base.length)
        : undefined,
  }
}

export type ReturnAddresses = ReturnType<typeof returnAddresses>
