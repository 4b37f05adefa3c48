import { DeliveryChoice, type DeliveryChoiceKey } from '@/domains2/libraries/enums'

export interface BurgerDeliveryMethod {
  ref: string
  value: number
  title: string
}

const refs: Partial<Record<DeliveryChoiceKey, string>> = { EAT_IN: 'eatIn', TAKE_OUT: 'takeAway' }
const values: Partial<Record<string, number>> = {
  eatIn: DeliveryChoice.EAT_IN,
  takeAway: DeliveryChoice.TAKE_OUT,
}

/** The shop's delivery methods. If the shop lists none, it offers both of the burger chain's. */
export function burgerDeliveryMethods(
  ofShop: readonly DeliveryChoiceKey[] | undefined,
  settings: readonly { ref: string; value?: number; title?: string }[] = [],
): BurgerDeliveryMethod[] {
  const methods = settings.map(({ ref, value = values[ref] ?? -1, title = ref }) => ({ ref, value, title }))
  const offered = (ofShop ?? []).flatMap((key) => refs[key] ?? [])
  if (!offered.length) return methods
  return offered.flatMap((ref) => methods.find((method) => method.ref === ref) ?? [])
}

/** Adds the full stop of the brand's name to a shop's name. */
export const shopNameWithStop = (shopName: string | undefined, brand: string): string => {
  const plain = brand.replace(/\.$/, '')
  return shopName?.includes(`${plain}.`) ? shopName : (shopName?.replace(plain, () => brand) ?? '')
}
