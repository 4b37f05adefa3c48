export { getProductBasePrices } from '@/domains2/orders/selectionHelpers'
