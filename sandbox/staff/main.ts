// The client with the staff's pages around it, as the back office hosts it: /sandbox/staff?tenantId=2
const [{ router }, { staffRoutes }] = await Promise.all([import('@/router'), import('./routes')])
for (const route of staffRoutes) router.addRoute(route)

await import('@/main')

export {}
