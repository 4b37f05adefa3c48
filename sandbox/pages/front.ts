/*
 * Builds the sandbox's start page, and a page that shows the web shop in a phone-sized frame. The
 * offered tenant ids become seeds once, and that list serves both the cards with device links and
 * the staff links of tenants that have shops. Member links, voucher rows and the start page's
 * colours are tied to tenant 100 instead. Small helpers choose the pictures, voucher texts and
 * kiosk address, and the layout's document function wraps the finished markup.
 */
import { html } from 'hono/html'
import { employeeCardPrefix } from '@/config/env'
import { tenantDataProvider } from '@/config/tenants'
import type { VoucherRefusal } from '@/services/contracts'
import { readyCustomers } from '../customers'
import { offeredTenants, seedFor, type SeedVoucher } from '../seed'
import { document } from './layout'

/**
 * A tenant whose seed has no shops can't take orders: its card says so, and its kiosk and staff
 * links are left out.
 */
const canOrder = (tenantId: number) => seedFor(tenantId).shops.length > 0

const hasKiosks = (tenantId: number) => {
  const { globalTemplates } = tenantDataProvider(tenantId).getTenantData()
  // Gives undefined rather than false when templates or channels are absent; the html template
  // prints neither, so the kiosk link simply stays away.
  return canOrder(tenantId) && globalTemplates?.channels?.some(({ channelAlias }) => channelAlias === 'kiosk')
}

/** One dish for each brand, so that the page doesn't show the same one ten times. */
const dishes: Record<number, string> = {
  2: 'festbord',
  3: 'vaertens-bord',
  5: 'saesonens-bord',
  101: 'salad-greek',
  102: 'burger-fish',
  103: 'wrap-chicken',
  104: 'sandwich-club',
}
/**
 * The table wins, then the presence of shops decides: tenant 102 gets burger-fish, an unlisted
 * tenant with shops gets the classic burger, and an unlisted tenant 7 without shops would get
 * dish-7.
 */
const pictureOf = (tenantId: number) =>
  dishes[tenantId] ?? (canOrder(tenantId) ? 'menu-burger-classic' : `dish-${tenantId}`)

/**
 * Each text completes the “Refused:” that effectOf puts before it. Because the record is keyed by
 * VoucherRefusal, a new reason without a text fails the type check.
 */
const refusals: Record<VoucherRefusal, string> = {
  'expired-voucher': 'has expired',
  'exceeded-max-usages': 'is used up',
  'missing-price-rule': 'has no price rule',
  'voucher-model-missing': 'is unknown',
  'voucher-redemption-rules-model-missing': 'has no redemption rules',
  'invalid-shop': 'belongs to another shop',
}

/**
 * The first match wins, so a refusal hides any limit on uses or shops.
 */
const effectOf = ({ code, refusal, maximumUses, shopIds }: SeedVoucher): string => {
  if (refusal) return `Refused: ${refusals[refusal]}`
  // Only an exact 0 counts as used up; a voucher without maximumUses goes on to the shop check.
  if (maximumUses === 0) return `Refused: ${refusals['exceeded-max-usages']}`
  // Searches tenant 100 because the page lists that tenant's vouchers. Without shopIds the filter
  // keeps no shop, and the general texts below apply.
  const [shop] = seedFor(100).shops.filter(({ id }) => shopIds?.includes(id))
  if (shop) return `Works in ${shop.shopName} only`
  // Goes by the code itself, not by maximumUses, so a renamed ONCE would read as plain “Works”.
  return code === 'ONCE' ? 'Works for one order' : 'Works'
}

export const kioskAddress = (tenantId: number) => {
  const [shop] = seedFor(tenantId).shops
  // Only null or undefined moves on to the next choice; a number 0 would be kept.
  const number = shop?.foreignShopId?.onlinePosShopId ?? shop?.shopNumber ?? ''
  return `/?tenantId=${tenantId}&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=${number}`
}

/** Links to every brand on every kind of device. */
export function frontPage() {
  const brands = offeredTenants.map(seedFor)
  // The closing true asks for the wide column: 1100px less 32px of padding holds four cards of at
  // least 240px with 16px gaps.
  return document(
    'Sandbox',
    seedFor(100),
    html`<h1>Choose a shop</h1>
      <p>Everything here is made up. Order what you like; nobody pays, and nobody cooks.</p>
      <div class="grid">
        ${brands.map(
          ({ tenantId, brandName }) =>
            html`<section class="card">
              <a href="/sandbox/web?tenantId=${tenantId}">
                <img src="/cdn/dynamic/tid${tenantId}/images/8T5/${pictureOf(tenantId)}.jpg" alt="" />
              </a>
              <div>
                <h2 style="margin:0 0 4px">${brandName}</h2>
                <small>Tenant ${tenantId}${canOrder(tenantId) ? '' : ', nothing to order yet'}</small>
                <div class="links">
                  <a href="/sandbox/web?tenantId=${tenantId}">Browser</a>
                  <a href="/sandbox/phone?tenantId=${tenantId}">Phone</a>
                  <a href="/sandbox/app?tenantId=${tenantId}&platform=ios">iPhone app</a>
                  <a href="/sandbox/app?tenantId=${tenantId}&platform=android">Android app</a>
                  ${hasKiosks(tenantId) && html`<a href="/sandbox/kiosk?tenantId=${tenantId}">Kiosk</a>`}
                </div>
              </div>
            </section>`,
        )}
      </div>
      <h2>Members</h2>
      <p>The address is filled in; log in, and be them.</p>
      <div class="links">
        ${readyCustomers
          .filter(({ key }) => key !== 'punch')
          .map(
            ({ key, firstName, about, email }) =>
              html`<a
                href="/sandbox/web?tenantId=100&to=${encodeURIComponent(`/check-email?email=${email}`)}"
                data-testid="be-${key}"
                >${firstName}<small>${about}</small></a
              >`,
          )}
      </div>
      <h2>Staff</h2>
      <p>Every shop’s password is “staff”. The back office hosts these pages; here the sandbox does.</p>
      <div class="links">
        ${brands
          .filter(({ tenantId }) => canOrder(tenantId))
          .map(
            ({ tenantId, brandName }) => html`<a href="/sandbox/staff?tenantId=${tenantId}">${brandName}</a>`,
          )}
      </div>
      <h2>Kiosk start address</h2>
      <p><code>${kioskAddress(100)}</code></p>
      <h2>Voucher codes</h2>
      <table>
        ${seedFor(100).vouchers.map(
          (voucher) =>
            html`<tr>
              <td><code>${voucher.code}</code></td>
              <td>${effectOf(voucher)}</td>
            </tr>`,
        )}
        <tr>
          <td><code>${employeeCardPrefix}123456789</code></td>
          <td>An employee card of the catering brands</td>
        </tr>
        <tr>
          <td><code>FRIEND</code></td>
          <td>Works for the first order of a customer who has logged in: a friend's invitation</td>
        </tr>
      </table>`,
    true,
  )
}

/** Shows the shop in a frame of a phone's size. */
export const phonePage = (tenantId: number) =>
  document(
    seedFor(tenantId).brandName,
    seedFor(tenantId),
    html`<iframe
      src="/sandbox/web?tenantId=${tenantId}"
      title="Phone"
      style="display:block;width:390px;height:844px;max-width:100%;margin:0 auto;border:0;border-radius:32px;box-shadow:0 0 0 10px #222,0 16px 40px #0004"
    ></iframe>`,
  )
