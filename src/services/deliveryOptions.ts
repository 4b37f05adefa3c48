export { deliveryMethodOptionsByTenant as tenantDeliveryOptions } from '@/config/deliveryMethodOptions'
