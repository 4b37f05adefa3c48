/*
 * Answers small questions about the chosen way of delivery, builds the link for calling about a
 * delivery, and holds the table of delivery stages. The functions keep no state, and the table is
 * built once at load and then frozen.
 */
import appconfig from '@/config/appconfig'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { DeliveryStatusKey } from '@/services/contracts'
import type { AppStore } from '@/store/types'

/**
 * A choice that is not made yet counts as not eating in, so going from undefined to take-away is
 * no switch.
 */
type Choice = number | null | undefined

/** What is eaten in the restaurant is another menu at other prices: the basket does not survive the switch. */
export const isEatInSwitch = (one: Choice, other: Choice): boolean =>
  (one === DeliveryChoice.EAT_IN) !== (other === DeliveryChoice.EAT_IN)

export const isDriveThrough = (choice: Choice): boolean => choice === DeliveryChoice.DRIVE_THROUGH

/**
 * `||` lets an empty number from the server fall back to the configured one; with neither, the
 * link is a bare "tel:".
 */
export const getDeliveryContactPhoneLink = ({ getters }: Pick<AppStore, 'getters'>): string =>
  `tel:${getters.tenantSettings?.delivery?.contactPhone || (appconfig.tenantConfig.delivery?.contactPhone ?? '')}`

export interface DeliveryStatusStep {
  key: DeliveryStatusKey
  step: number
  /** Translation key */
  name: string
  image: string
  imageActive: string
}

/**
 * Returns an object with the single property `key`, so that the results can be spread into one
 * record below.
 */
const step = <K extends DeliveryStatusKey>(key: K, place: number, text: string, image: string) => ({
  [key]: {
    key,
    step: place,
    name: `utilityComponents.pendingDeliveryOrder.status.${text}`,
    image: `${image}.png`,
    imageActive: `${image}-active.png`,
  },
})

/** How far a delivery has come, in order. */
export const DELIVERY_STATUS_STEPS = Object.freeze({
  ...step('orderConfirmed', 1, 'orderConfirmed', 'order-confirmed'),
  ...step('preparingFood', 2, 'preparingFood', 'preparing-food'),
  ...step('deliveringFood', 3, 'foodOnTheWay', 'food-on-way'),
  ...step('deliveredFood', 4, 'orderDelivered', 'order-delivered'),
}) as Readonly<Record<DeliveryStatusKey, DeliveryStatusStep>>
