/*
 * Gives the icon for a delivery choice, and the bag of `TAKE_OUT` as long as nothing is chosen.
 */
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { IconName } from './icons'

const icons: Record<DeliveryChoiceKey, IconName> = {
  EAT_IN: 'restaurant',
  TAKE_OUT: 'bag',
  PARKING_LOT: 'directions_car',
  DRIVE_IN: 'directions_car',
  DRIVE_THROUGH: 'directions_car',
  DELIVERY: 'delivery',
}

export const deliveryIcon = (method: DeliveryChoiceKey | undefined): IconName => icons[method ?? 'TAKE_OUT']
