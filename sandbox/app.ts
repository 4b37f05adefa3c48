/**
 * The sandbox: a small stand-in for the platform's backend and the outside services, on the client's own origin.
 *
 * - Start at /sandbox: every brand, on every kind of device.
 * - A test names its own world with the cookie "sandbox-world"; browsers with one name share one world.
 * - POST /sandbox/control {reset, clock, advance, faults, toggles, tenantSettings, serverData, idpProvider, membership}
 *   changes the caller's world (control.ts); GET /sandbox/requests?path= lists what it was asked, and
 *   GET /sandbox/billing/premium what a customer was charged.
 * - It refuses the orders that the platform refuses, with its error codes (orderRules.ts).
 * - routes/ holds one file per family of endpoints, seed/ a folder for each brand with what it starts with.
 * - pictures/ holds the image host's files (routes/pictures.ts): a folder for each brand, and one that brands share.
 */
import { control, observed } from './control'
import { routes, staffTokenChecked } from './http'
import { catalogV1, catalogV2 } from './routes/catalog'
import { appUsers, customersV1, customersV2 } from './routes/customers'
import { documents } from './routes/documents'
import { feedback } from './routes/feedback'
import { game } from './routes/game'
import { groupOrders } from './routes/groupOrders'
import { identity } from './routes/identity'
import { kitchen } from './routes/kitchen'
import { membershipPages } from './routes/membershipPages'
import { memberships, scannerCodes } from './routes/memberships'
import { orders, ordersV1, ordersV2 } from './routes/orders'
import { outside } from './routes/outside'
import { pages } from './routes/pages'
import { payment } from './routes/payment'
import { imageHost } from './routes/pictures'
import { addresses, content, localization, logs, newsletter, versionFile } from './routes/services'
import { shopsV1, shopsV2 } from './routes/shops'
import { staffLinks } from './routes/staffLinks'
import { staffLoginV1, staffLoginV2 } from './routes/staffLogin'
import { staffOrders } from './routes/staffOrders'
import { startupV1, startupV2 } from './routes/startup'

const families = (...members: ReturnType<typeof routes>[]) =>
  members.reduce((api, member) => api.route('/', member), routes())

// Both APIs keep the order in which fixed paths come before those with a name in them.
const apiV2 = families(
  startupV2,
  catalogV2,
  shopsV2,
  customersV2,
  appUsers,
  scannerCodes,
  groupOrders,
  ordersV2,
  orders,
  localization,
  staffLoginV2,
  staffLinks,
)
const apiV1 = families(
  startupV1,
  catalogV1,
  shopsV1,
  kitchen,
  documents,
  customersV1,
  appUsers,
  memberships,
  ordersV1,
  orders,
  newsletter,
  feedback,
  logs,
  staffLoginV1,
  staffOrders,
)

const observedRoutes = routes()
  .use(observed)
  .use('/api/*', staffTokenChecked)
  .route('/api/v2', apiV2)
  .route('/api', apiV1)
  .route('/content', content)
  .route('/payment-page', payment)
  .route('/membership-page', membershipPages)
  .route('/outside/addresses', addresses)
  .route('/', game)
  .route('/', versionFile)
  .route('/outside', outside)
  .route('/cdn', imageHost)
  .route('/', identity)

export const app = routes().route('/sandbox', control).route('/sandbox', pages).route('/', observedRoutes)

app.notFound((c) => c.json({ message: `The sandbox has no ${c.req.method} ${c.req.path}`, code: 404 }, 404))
