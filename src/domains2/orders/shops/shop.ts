import type { Shop } from '@/services/contracts'

/** A shop as the basket and the shop pickers keep it. */
export interface ComponentShop {
  id: string
  shopName?: string
  deliveryMethods?: Shop['deliveryMethods']
  /** Street, zip code and city, each on a line of its own. */
  shopAddress: string
  offersHeatableFood?: boolean
  shopOptions?: Shop['shopOptions']
  shopWorkingHours?: Shop['shopWorkingHours']
}

const onOwnLines = ({ street, zip, city }: { street?: string; zip?: string | number; city?: string }) =>
  `\n\t\t\t\t\t${street ?? ''},\n\t\t\t\t\t${zip ?? ''}\n\t\t\t\t  ${city ?? ''}`

/** Takes a shop of the server, or the selected shop, whose address is a text already. */
export function createComponentShop(
  shop: Omit<Shop, 'shopAddress'> & { shopAddress?: unknown },
): ComponentShop {
  const { id, shopName, deliveryMethods, offersHeatableFood, shopOptions, shopWorkingHours } = shop
  const address = shop.shopAddress
  return {
    id,
    shopName,
    deliveryMethods,
    shopAddress: typeof address === 'string' ? address : onOwnLines(address ?? {}),
    offersHeatableFood,
    shopOptions,
    shopWorkingHours,
  }
}
