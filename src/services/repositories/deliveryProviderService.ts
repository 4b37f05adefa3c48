/*
 * Asks the backend for a delivery quote for a shop and an address, and for the delivery data of an
 * order number. Both methods unwrap the reply and give undefined when there is none; a failed
 * request rejects to the caller.
 */
import appconfig from '@/config/appconfig'
import type { DeliveryOrderData, DeliveryQuote } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { patience } from '@/services/waits'
import { tenantQuery } from './headers'

interface DeliveryQuestion {
  shopId: string
  address: string
  preparationTime?: number
}

/** The courier service behind the backend. */
export const deliveryProviderService = Object.freeze({
  async getDistance({
    shopId,
    address,
    preparationTime,
  }: DeliveryQuestion): Promise<DeliveryQuote | undefined> {
    // The tenant goes in the body as a string here, while the lookup below sends it as a query
    // parameter.
    const body = { tenantId: String(appconfig.tenantId), shopId, preparationTime, address }
    const options = { timeout: patience.answer }
    return (await apiClient.post<DeliveryQuote>('/delivery-provider', body, options))?.data
  },
  async getDeliveryOrderData(orderNumber: string): Promise<DeliveryOrderData | undefined> {
    const path = `/delivery-provider/${segment(orderNumber)}`
    return (await apiClient.get<DeliveryOrderData>(path, { params: tenantQuery() }))?.data
  },
})
