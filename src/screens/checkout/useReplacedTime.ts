import { computed } from 'vue'
import { ASAP } from '@/domains2/orders/pickup/slots'
import { useTexts } from '@/i18n'
import type { PickupTimes } from './usePickupTimes'

const key = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.timeReplaced'

/** The message that the chosen time was replaced by another one. Empty if it wasn't. */
export function useReplacedTime({ replacedTime, pickupTime, choices }: PickupTimes) {
  const { t } = useTexts()
  return computed(() => {
    if (!replacedTime.value || !pickupTime.value) return ''
    const next = choices.value.find(({ value }) => value === pickupTime.value)?.text ?? pickupTime.value
    const time = replacedTime.value === ASAP ? '' : replacedTime.value
    return t(key, { time, next }) || t('knownErrors.orderPickupTimeInvalidError')
  })
}
