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

/** What the shop offers of the burger chain's two ways; a shop that names neither offers both. */
export function burgerDeliveryMethods(
  ofShop: readonly DeliveryChoiceKey[] | undefined,
  settings: readonly { ref: string; value?: number; title?: string }[] = [],
): BurgerDeliveryMethod[] {
  const methods = settings.map(({ ref, value = values[ref] ?? -1, title = ref }) => ({ ref, value, title }))
  const offered = (ofShop ?? []).flatMap((key) => refs[key] ?? [])
  if (!offered.length) return methods
  return offered.flatMap((ref) => methods.find((method) => method.ref === ref) ?? [])
}

/** The brand's name ends with a full stop, which its shops' names lack. */
export const shopNameWithStop = (shopName: string | undefined, brand: string): string => {
  const plain = brand.replace(/\.$/, '')
  return shopName?.includes(`${plain}.`) ? shopName : (shopName?.replace(plain, () => brand) ?? '')
}
