/**
 * Lists the sandbox's pages as plain data, each with a title, a path on the local server and the
 * tenant that it shows.
 */
export interface Address {
  title: string
  path: string
  /**
   * Repeats the `tenantId` of the path, so both have to be changed together. The page of all
   * brands has none in its path, and 0 here.
   */
  tenantId: number
}

/** The pages that `npm start` and the sandbox's front page list. */
export const addresses: Address[] = [
  { title: 'All brands at a glance', path: '/sandbox', tenantId: 0 },
  { title: 'Restaurant chain, Denmark', path: '/?tenantId=100', tenantId: 100 },
  { title: 'Restaurant chain, Greenland', path: '/?tenantId=101', tenantId: 101 },
  { title: 'Burger chain', path: '/?tenantId=6', tenantId: 6 },
  { title: 'Catering: first brand', path: '/?tenantId=2', tenantId: 2 },
  { title: 'Catering: second brand', path: '/?tenantId=3', tenantId: 3 },
  { title: 'Catering: third brand', path: '/?tenantId=5', tenantId: 5 },
  { title: 'Demo', path: '/?tenantId=1', tenantId: 1 },
  {
    title: 'Kiosk in a restaurant',
    path: '/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001',
    tenantId: 100,
  },
  { title: 'Phone-sized view', path: '/sandbox/phone?tenantId=100', tenantId: 100 },
]
