/*
 * Answers questions about shops: which there are, their options, how far away they are, and
 * whether and when they deliver. Lists and single shops come from `listedShops` and `shopsNow`,
 * which combine the seed with the world's present state, while delivery and distances are worked
 * out from the seed's shops directly. `shopsV1` and `shopsV2` are separate groups of routes that
 * share the same list.
 */
import type { DateTime } from 'luxon'
import type { Country, NearbyStore, Shop } from '@/services/contracts'
import { bodyOf, originOf, refusal, routes, seedOf, tenantOf, worldOf, type Call } from '../http'
import { seedFor } from '../seed'
import { listedShops, shopsNow } from './startup'

/**
 * Throws a 404 when there is no such shop, so callers can use the result unchecked. It searches
 * the unfiltered shops, so a secret restaurant can be opened by its id although the list leaves it
 * out.
 */
function shopNamed(c: Call, id: string | undefined): Shop {
  const shop = shopsNow(c).find((entry) => entry.id === id)
  if (!shop) throw refusal(404, 'shop-not-found')
  return shop
}

/**
 * `minutes` has to be a multiple of five for the rounding to work. At 12:03 with 20 minutes,
 * pickup is 12:03 + 17 = 12:20 and delivery is "12:35 - 12:50".
 */
const slotOfDelivery = (minutes: number, now: DateTime) => {
  // Pickup times are multiples of five minutes.
  const pickup = now.plus({ minutes: minutes - (now.minute % 5) })
  const from = pickup.plus({ minutes: 15 })
  return {
    pickup: pickup.toFormat('HH:mm'),
    delivery: `${from.toFormat('HH:mm')} - ${from.plus({ minutes: 15 }).toFormat('HH:mm')}`,
  }
}

const countryNames: [tenantId: number, iso: string, name: string][] = [
  [100, 'DK', 'Danmark'],
  [101, 'GL', 'Grønland'],
  [102, 'FO', 'Færøerne'],
  [103, 'NO', 'Norge'],
  [104, 'DE', 'Deutschland'],
]

export const shopsV1 = routes()
  .get('/shops', (c) => c.json(listedShops(c)))
  .get('/shops/:id', (c) => c.json(shopNamed(c, c.req.param('id'))))
  .get('/shop-options/:key', (c) => {
    const options = shopNamed(c, c.req.query('shopId')).shopOptions
    const key = c.req.param('key')
    // The answer is keyed by the option asked for. Null keeps that key in the JSON, where
    // undefined would be dropped.
    return c.json({ [key]: options?.[key as keyof typeof options] ?? null })
  })
  .get('/countries-provider', (c) =>
    c.json(
      countryNames.map(([tenantId, iso, name]): Country => ({
        iso,
        name,
        tenantId,
        url: `${originOf(c)}/?tenantId=${tenantId}`,
        action: 'arrow_forward',
      })),
    ),
  )
  .post('/delivery-provider', async (c) => {
    const {
      tenantId,
      shopId,
      address = '',
    } = await bodyOf<{ tenantId: string; shopId: string; address: string }>(c)
    // The tenant in the body wins. If it is missing, zero or not a number, the request's own
    // tenant is used.
    const seed = seedFor(Number(tenantId) || tenantOf(c))
    const shop = seed.shops.find((entry) => entry.id === shopId)
    const delivery = shop?.shopOptions?.deliveryMethods?.find((method) => method.ref === 'DELIVERY')
    // Slots are given in the time zone of the shop's tenant, not in the server's.
    const now = worldOf(c).localTime(seed.timeZone)
    // Addresses in Skagen are used to test the refusal.
    const valid = delivery !== undefined && address.trim() !== '' && !/skagen/i.test(address)
    // A refusal is a normal answer with `valid: false`, price 0 and no times. Otherwise the
    // highest delivery price counts: 29 and 49 give 49. The 0 in `Math.max` covers a method
    // without prices, which would otherwise give minus infinity.
    return c.json({
      valid,
      price: valid ? Math.max(0, ...Object.values(delivery.prices ?? {})) : 0,
      startTime: '10:00',
      times: valid ? [20, 35, 50, 65].map((minutes) => slotOfDelivery(minutes, now)) : [],
    })
  })

export const shopsV2 = routes()
  .get('/intusr/shops', (c) => c.json(listedShops(c)))
  .get('/drummel-api/stores', (c) => {
    // The query has latitude first, while `shopCoordinates` has longitude first.
    const [latitude = 0, longitude = 0] = (c.req.query('coords') ?? '').split(',').map(Number)
    const nearby = seedFor(6).shops.map((shop): NearbyStore => {
      const [shopLongitude, shopLatitude] = shop.shopCoordinates ?? [0, 0]
      // A degree is about 111.3 km, but degrees of longitude shrink towards the poles: at latitude
      // 60 the cosine is 0.5, which leaves about 55.7 km. The flat approximation is good enough
      // over short distances.
      const east = (shopLongitude - longitude) * 111.3 * Math.cos((latitude * Math.PI) / 180)
      const north = (shopLatitude - latitude) * 111.3
      return {
        id: shop.uvWebApiStoreId ?? shop.id,
        distance_km: Math.round(Math.hypot(east, north) * 10) / 10,
      }
    })
    return c.json(nearby.sort((a, b) => a.distance_km - b.distance_km))
  })
  .get('/drummel-api/holidays', (c) => {
    const { startDate = '', endDate = '9999-12-31' } = c.req.query()
    // Dates written year first sort as text in calendar order, so strings can be compared
    // directly. Both end dates are included.
    return c.json(seedOf(c).holidays.filter((day) => day.date >= startDate && day.date <= endDate))
  })
