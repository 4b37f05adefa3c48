import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { Shop, TenantSettings } from '@/services/contracts'

type Choice = number | null | undefined

/** Food eaten in the restaurant has its own menu and prices, so the basket has to be emptied. */
export const isEatInSwitch = (one: Choice, other: Choice): boolean =>
  (one === DeliveryChoice.EAT_IN) !== (other === DeliveryChoice.EAT_IN)

export const isDriveThrough = (choice: Choice): boolean => choice === DeliveryChoice.DRIVE_THROUGH

/* Where in or at the restaurant an order is brought: a numbered drive-in booth, or a numbered table. */

const highestTable = 99
const inRange = (text: string, highest: number) => Number(text) >= 1 && Number(text) <= highest

/** What the fields for booths and tables accept. */
export const twoDigits = (text: string): string => text.replace(/\D/g, '').slice(0, 2)

export const numberOfBooths = (shop: Pick<Shop, 'shopOptions'> | null | undefined): number =>
  Number(shop?.shopOptions?.deliveryMethods?.find(({ ref }) => ref === 'DRIVE_IN')?.numberOfBooths) || 0

/** Drops digits that would make the number higher than the last booth's. */
export function typedBoothNumber(typed: string, booths: number): string {
  let text = twoDigits(typed)
  while (Number(text) > booths) text = text.slice(0, -1)
  return text
}

export const boothNumberFault = (text: string, booths: number): 'required' | 'invalid' | undefined => {
  if (!text) return 'required'
  return inRange(text, booths) ? undefined : 'invalid'
}

/** How an order names its booth. The tills expect the tenant's own id for booths. */
export const boothNumberConfig = (
  boothNumber: string,
  settings: Pick<TenantSettings, 'driveInDeliveryMethodConfiguration'> | null | undefined,
) => ({
  onlinePosId: Number(settings?.driveInDeliveryMethodConfiguration?.boothOnlinePosId) || -1,
  boothNumber,
})

/** The number may be left out: staff then look for the guest. */
export const isTableNumber = (text: string): boolean => text === '' || inRange(text, highestTable)
