/*
 * Gives the client what it needs to start: server settings, feature toggles, shops, rules and
 * versions, one by one or bundled as landing page data. Answers combine the tenant's seed with
 * changes kept in the world, so a setting or toggle written here is part of what later reads are
 * built from. `shopsNow` and `listedShops` serve the shop routes as well. The event stream
 * registers a listener in the world and passes refresh events on to the browser.
 */
import { streamSSE } from 'hono/streaming'
import { tenantRecordTable } from '@/config/tenants'
import type {
  FeatureToggles,
  GlobalVersion,
  IdpServiceSettings,
  LandingPageDataV1,
  LandingPageDataV2,
  ServerData,
} from '@/services/contracts'
import { bodyOf, originOf, page, pause, routes, seedOf, tenantOf, worldOf, type Call } from '../http'
import type { Seed } from '../seed'
import { settingsNow, togglesNow } from '../seed/settings'
import { shopNow } from '../shops'
import type { IdpProvider, RefreshEvent } from '../world'

/** The key that signs the client's login state. It protects nothing here. */
const stateKey = 'the sandbox guards nothing'

function idpService(c: Call, seed: Seed): IdpServiceSettings {
  // The tenant's normal provider. A provider set in the world takes its place.
  const usual: IdpProvider = seed.tenantId === 6 ? 'Gigya' : 'TavrinIdp'
  const origin = originOf(c)
  // The addresses are built from the request's own origin, so login stays on this server. `domain`
  // is the host with its port but without the scheme.
  return {
    provider: worldOf(c).idpProvider ?? usual,
    clientId: 'order-client',
    authUrl: `${origin}/${seed.alias}/oauth/authorize?`,
    authServer: `${origin}/${seed.alias}/oauth/token`,
    managementApi: {
      domain: new URL(origin).host,
      hookUrl: '/api/sign-up-hook',
      signAlg: 'HS256',
      signSecret: stateKey,
    },
  }
}

function serverData(c: Call): ServerData {
  const seed = seedOf(c)
  const world = worldOf(c)
  const origin = originOf(c)
  const data: ServerData = {
    imageCDNRoot: `${origin}/cdn`,
    rootTenantId: seed.tenantId,
    defaultTimeZone: seed.timeZone,
    loadedEnvironment: 'a-env',
    isProductionEnvironment: false,
    idpService: idpService(c, seed),
    azureADLoginConfig: {},
    contentUrls: { staticRoot: `${origin}/content/static`, catalogRoot: `${origin}/content/catalog` },
    paymentNetsPublicData: {
      checkoutKey: 'sandbox-checkout',
      embeddedPaymentScriptUrl: `${origin}/outside/embedded-payment.js`,
    },
    tenantSettings: settingsNow(world, seed, origin),
  }
  // Overrides from the world come last and replace whole top-level fields. An override of
  // `tenantSettings` therefore drops the settings worked out above instead of merging with them.
  return { ...data, ...world.serverData }
}

/**
 * Wraps plain values the way the client expects them: `{ a: true }` becomes `{ a: { value: true }
 * }`.
 */
function featureToggles(c: Call): FeatureToggles {
  const values = togglesNow(worldOf(c), seedOf(c))
  return Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { value }]))
}

/**
 * Includes secret restaurants, unlike `listedShops`, so that they can be found by id.
 */
export const shopsNow = (c: Call) => seedOf(c).shops.map((shop) => shopNow(worldOf(c), shop))

/**
 * Only an explicit true hides a shop. One without options is listed.
 */
const isSecret = (shop: Seed['shops'][number]) => shop.shopOptions?.isSecretRestaurant === true

export const listedShops = (c: Call) => {
  // Secret restaurants are left out unless the query asks for them with the literal text 'true'.
  const secretToo = c.req.query('showSecretRestaurants') === 'true'
  return seedOf(c)
    .shops.filter((shop) => secretToo || !isSecret(shop))
    .map((shop) => shopNow(worldOf(c), shop))
}

export const startupV1 = routes()
  .get('/monitoring', (c) => c.json(serverData(c)))
  .post('/monitoring', async (c) => {
    const { tenantSettingName, tenantSettingValue } = await bodyOf<{
      tenantSettingName: string
      tenantSettingValue: unknown
    }>(c)
    // A body without a name changes nothing and still gets a success.
    if (tenantSettingName) worldOf(c).tenantSettings[tenantSettingName] = tenantSettingValue
    return c.json({ success: true })
  })
  .get('/feature-toggles', (c) => c.json(featureToggles(c)))
  .patch('/feature-toggles/:name', async (c) => {
    // Kept in the world under the name in the path, and read again by `togglesNow` at the next
    // request.
    worldOf(c).toggles[c.req.param('name')] = (await bodyOf(c)).value
    return c.json({ success: true })
  })
  .get('/landingpagedata', (c) =>
    c.json({
      monitoring: serverData(c),
      featureToggles: featureToggles(c),
      priceRules: page(seedOf(c).priceRules),
      shops: listedShops(c),
    } satisfies LandingPageDataV1),
  )
  .get('/version', (c) => {
    // Read from the finished server data, so overrides in the world count. Without a token for the
    // shop the field is undefined and drops out of the JSON.
    const tokens = serverData(c).tenantSettings?.shopRefreshTokens
    return c.json({
      version: { success: true, data: { version: 'sandbox' } },
      selectedShopRefreshToken: tokens?.[c.req.query('shopId') ?? ''],
    })
  })

const globalVersions: GlobalVersion[] = [{ id: 1, isActive: true }]

export const startupV2 = routes()
  .get('/global-versions', (c) => c.json(page(globalVersions)))
  .get('/landingpagedata', (c) =>
    c.json({
      globalVersions: page(globalVersions),
      upsaleRules: page(seedOf(c).upsellRules),
      holidays: seedOf(c).holidays,
    } satisfies LandingPageDataV2),
  )
  .get('/detect-country', (c) => {
    // The country travels in the header, under the name that CloudFront uses, and the body stays
    // empty. A tenant without a record counts as Danish.
    c.header('CloudFront-Viewer-Country', tenantRecordTable[tenantOf(c)]?.countryIsoCode ?? 'DK')
    return c.json({})
  })
  .get('/sse', (c) =>
    streamSSE(c, async (stream) => {
      const { listeners } = worldOf(c)
      // The listener returns nothing to wait for, so the write is started and its promise
      // deliberately dropped with `void`.
      const listener = (event: RefreshEvent) =>
        void stream.writeSSE({ event: 'sse-refresh-application', data: JSON.stringify(event) })
      listeners.add(listener)
      // Removes the listener when the browser leaves. Otherwise the world's set would go on
      // collecting closed streams and sending events to them.
      stream.onAbort(() => void listeners.delete(listener))
      // A comment now and then keeps the connection alive.
      while (!stream.aborted) {
        // A line that starts with a colon is a comment in server-sent events, which browsers
        // ignore. The first goes out at once. The loop also keeps this callback running, because
        // the stream is closed when it returns.
        await stream.write(': \n\n')
        await pause(20_000)
      }
    }),
  )
