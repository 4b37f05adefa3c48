import { html } from 'hono/html'
import { offeredTenants, seedFor } from '../seed'
import { document } from './layout'

const canOrder = (tenantId: number) => seedFor(tenantId).shops.length > 0

export const kioskAddress = (tenantId: number) => {
  const [shop] = seedFor(tenantId).shops
  const number = shop?.foreignShopId?.onlinePosShopId ?? shop?.shopNumber ?? ''
  return `/?tenantId=${tenantId}&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=${number}`
}

/** The way into every brand, from every kind of device. */
export function frontPage() {
  const brands = offeredTenants.map(seedFor)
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
                <img
                  src="/cdn/dynamic/tid${tenantId}/images/8T5/${canOrder(tenantId) ? 'menu' : 'dish'}-${tenantId}.jpg"
                  alt=""
                />
              </a>
              <div>
                <h2 style="margin:0 0 4px">${brandName}</h2>
                <small>Tenant ${tenantId}</small>
                <div class="links">
                  <a href="/sandbox/web?tenantId=${tenantId}">Browser</a>
                  <a href="/sandbox/phone?tenantId=${tenantId}">Phone</a>
                  <a href="/sandbox/app?tenantId=${tenantId}&platform=ios">iPhone app</a>
                  <a href="/sandbox/app?tenantId=${tenantId}&platform=android">Android app</a>
                  <a href="/sandbox/kiosk?tenantId=${tenantId}">Kiosk</a>
                </div>
              </div>
            </section>`,
        )}
      </div>
      <p><a href="/sandbox/look/index.html?tenantId=100">The shared building blocks in every brand's look</a></p>
      <h2>Kiosk start address</h2>
      <p><code>${kioskAddress(100)}</code></p>
      <h2>Voucher codes</h2>
      <table>
        ${seedFor(100).vouchers.map(
          ({ code, refusal, maximumUses, shopIds }) =>
            html`<tr>
              <td><code>${code}</code></td>
              <td>
                ${refusal ?? (maximumUses === 0 ? 'exceeded-max-usages' : shopIds ? 'works in the last shop only' : 'works')}
              </td>
            </tr>`,
        )}
        <tr>
          <td><code>FRIEND</code></td>
          <td>a friend's invitation</td>
        </tr>
      </table>`,
    true,
  )
}

/** The shop on a desk, as large as it is in a hand. */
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
