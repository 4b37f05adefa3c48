import type { Holiday, NearbyStore } from '@/services/contracts'
import { apiV2Client, type Reply } from '@/services/http'

/** Distances to the shops of a brand, and public holidays. */
export const storeLocatorService = Object.freeze({
  /** `coords`: latitude, a comma and longitude. */
  getShopsWithCoordinates: (brand: string, coords: string): Promise<Reply<NearbyStore[]>> =>
    apiV2Client.get('/drummel-api/stores', { params: { brand, coords, radius: 100, per_page: 20 } }),

  /** Both dates as "yyyy-MM-dd", and both included. */
  getHolidays: (startDate: string, endDate: string): Promise<Reply<Holiday[]>> =>
    apiV2Client.get('/drummel-api/holidays', { params: { startDate, endDate } }),
})
