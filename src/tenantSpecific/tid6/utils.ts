export { getProductBasePrices } from '@/domains2/orders/pricing/tilePrices'
