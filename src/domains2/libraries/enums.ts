// The backend stores these values: don't change them.

/** How a customer receives an order. The number is stored on the basket and on the order. */
export const DeliveryChoice = Object.freeze({
  EAT_IN: 0,
  PARKING_LOT: 1,
  TAKE_OUT: 2,
  DELIVERY: 3,
  DRIVE_IN: 4,
  DRIVE_THROUGH: 5,
} as const)

export type DeliveryChoiceKey = keyof typeof DeliveryChoice
export type DeliveryChoice = (typeof DeliveryChoice)[DeliveryChoiceKey]

const deliveryChoiceKeys = Object.keys(DeliveryChoice) as DeliveryChoiceKey[]

export const getDeliveryChoiceKey = (value: unknown): DeliveryChoiceKey | undefined =>
  deliveryChoiceKeys.find((key) => DeliveryChoice[key] === value)

/** "DRIVE_THROUGH" reads "Drive through". */
export const deliveryMethodForDisplay = (key: string): string => {
  if (!deliveryChoiceKeys.includes(key as DeliveryChoiceKey)) {
    throw new Error(`You should sent one of the keys: ${deliveryChoiceKeys.join(',')}`)
  }
  const words = key.replaceAll('_', ' ').toLowerCase()
  return words.charAt(0).toUpperCase() + words.slice(1)
}

const textEnum = <const T extends string>(...names: T[]): { readonly [K in T]: K } =>
  Object.freeze(Object.fromEntries(names.map((name) => [name, name]))) as { readonly [K in T]: K }

export const ChannelType = textEnum(
  'unknown',
  'admin',
  'kiosk',
  'desktopBrowser',
  'mobileBrowser',
  'mobileApp',
  'browser',
)
export type ChannelType = keyof typeof ChannelType

export const DiscountType = textEnum(
  'twoForOne',
  'simpleDiscountInPct',
  'simpleDiscountFixedAmount',
  'globalDiscountWithMax',
  'bulkDiscount',
  'percentDiscount',
  'familyDiscount',
)
export type DiscountType = keyof typeof DiscountType

export const DateRuleType = textEnum('creationDate', 'pickupDate', 'paymentDate')
export type DateRuleType = keyof typeof DateRuleType

/** Channel ids of the online point-of-sale system: by name, and back from number to name. */
export enum OnlinePosChannelId {
  TAW = 1,
  KIOSK = 2,
  BROWSER_APP = 3,
  BROWSER_APP_SUBSCRIPTION = 4,
  CORVANE_PLUS_EMPLOYEE = 9,
  MOBILE_APP_SUBSCRIPTION = 10,
  MOBILE_APP = 11,
  CORVANE_PLUS_APP_EMPLOYEE = 12,
  KIOSK_SUBSCRIPTION = 13,
  KIOSK_SUBSCRIPTION_EMPLOYEE = 14,
  DRIVE_IN_APP = 17,
  DRIVE_IN_SUBSCRIPTION = 18,
  DRIVE_IN_EMPLOYEE = 19,
  BROWSER_APP_CORVANEPOINTS = 20,
  MOBILE_APP_CORVANEPOINTS = 21,
  KIOSK_CORVANEPOINTS = 22,
  // The point-of-sale system spells this one without its first A.
  DRIVE_IN_CORVNEPOINTS = 23,
  DRIVE_THROUGH_BROWSER_MOBILE = 24,
  DRIVE_THROUGH_BROWSER_DESKTOP = 25,
  DRIVE_THROUGH_APP = 26,
  DRIVE_THROUGH_APP_PLUS = 27,
  DRIVE_THROUGH_APP_POINT = 28,
  DRIVE_THROUGH_BROWSER_MOBILE_PLUS = 29,
  DRIVE_THROUGH_BROWSER_MOBILE_POINT = 30,
  DRIVE_THROUGH_BROWSER_DESKTOP_PLUS = 31,
  DRIVE_THROUGH_BROWSER_DESKTOP_POINT = 32,
}
