/** Few customers need it. */
export const loadGroupOrderService = async () => (await import('./groupOrderService')).groupOrderService
