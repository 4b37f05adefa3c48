/*
 * Turns short lists of places into full seed shops. A Place holds what is particular to one shop,
 * a Chain what its shops share, and shopsAt merges the two for each entry, preferring the place's
 * own value where it has one. Identity comes from the chain's idOf and numberOf, which get the
 * position in the list, so the order of places must stay stable.
 */
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { Language } from '@/i18n/build/catalogs'
import type { ShopOptions } from '@/services/contracts'
import type { SeedShop, ShopHours, ShopWeek } from './types'

/** A shop's address and position, and how it differs from the others. */
export interface Place {
  alias: string
  street: string
  zip: string
  city: string
  /** Longitude first. */
  at: [number, number]
  /**
   * Becomes 'usual' when left out.
   */
  hours?: ShopHours
  week?: ShopWeek
  timeZone?: string
  /**
   * Replaces the chain's ways entirely; the two lists are not merged.
   */
  ways?: readonly DeliveryChoiceKey[]
  /**
   * Laid over the generated shop options key by key, so a list given here replaces the default
   * list.
   */
  options?: ShopOptions
  /** The shop can keep food warm until it is collected. */
  heats?: boolean
}

interface Chain {
  brandName: string
  timeZone: string
  country: string
  phone: string
  ways: readonly DeliveryChoiceKey[]
  deliveryPrice: number
  /** Hour after which the chain takes no orders; absent: it always does. */
  latestClosing?: number
  idOf: (index: number) => string
  numberOf: (index: number) => number
  /** The store locator knows the shops by number. */
  isLocated?: boolean
}

export const asSoonAsPossible: Record<Language, string> = {
  da: 'Hurtigst muligt',
  en: 'As soon as possible',
  no: 'Så snart som mulig',
  de: 'So schnell wie möglich',
}
/**
 * Countries not named here get the Danish text.
 */
const languageOf: Partial<Record<string, Language>> = { NO: 'no', DE: 'de' }

export const shopsAt = (places: readonly Place[], chain: Chain): SeedShop[] =>
  places.map(
    ({ alias, street, zip, city, at, ways = chain.ways, options, heats = false, ...place }, index) => {
      // One number serves as shop number, as point-of-sale id and, for chains with isLocated, as
      // store locator id. Otherwise the locator id is null.
      const number = chain.numberOf(index)
      return {
        id: chain.idOf(index),
        shopName: `${chain.brandName} ${alias}`,
        shopNameAlias: alias,
        shopNumber: number,
        foreignShopId: { onlinePosShopId: number },
        shopAddress: { street, zip, city, country: chain.country },
        shopCoordinates: at,
        shopTimeZone: place.timeZone ?? chain.timeZone,
        shopPhone: chain.phone,
        shopTelephoneNumber: chain.phone,
        deliveryMethods: [...ways],
        offersHeatableFood: heats,
        uvWebApiStoreId: chain.isLocated ? number : null,
        hours: place.hours ?? 'usual',
        week: place.week,
        latestClosing: chain.latestClosing,
        shopOptions: {
          tableServing: ways.includes('EAT_IN'),
          temporarilyClosedOptions: { closed: false, message: '' },
          paymentOptions: {
            prepaidOrdersEnabled: true,
            postpaidOrdersEnabled: false,
            shopPaymentOptionBypass: false,
          },
          deliveryMethods: ways.map((ref) => ({
            ref,
            ASAP: true,
            ASAPmessage: asSoonAsPossible[languageOf[chain.country] ?? 'da'],
            ...(ref === 'DELIVERY' && { prices: { standard: chain.deliveryPrice } }),
            ...(ref === 'DRIVE_IN' && { numberOfBooths: 12 }),
          })),
          recommendationEngineEnabled: true,
          isSecretRestaurant: false,
          extraInfoBoxes: [],
          ...options,
        },
      }
    },
  )
