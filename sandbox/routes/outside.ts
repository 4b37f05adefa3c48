/*
 * Answers requests that would otherwise leave the shop. A script address returns small
 * replacements for globals such as grecaptcha and Dibs, and the script's name is recorded on the
 * window. The payment replacement draws a button that posts to the embedded payment page and
 * passes the reply to the payment-completed handler. The route for other addresses must stay last,
 * because it would also match scripts and videos; it shows the decoded target and a link back.
 */
import { html } from 'hono/html'
import { document } from '../pages/layout'
import { routes, seedOf, tenantOf } from '../http'

/** Stand-ins for outside scripts, with the globals that the application uses. */
const scripts: Record<string, string> = {
  'bot-score': `window.grecaptcha = {
    ready: (run) => run(),
    execute: async () => 'human',
  }`,
  consent: `window.CookieInformation = { getConsentGivenFor: () => true }
  for (const element of document.querySelectorAll('script[data-consent-src]')) {
    if (!element.src) element.src = element.dataset.consentSrc
  }
  window.dispatchEvent(new Event('CookieInformationConsentGiven'))`,
  'embedded-payment': `window.Dibs = {
    Checkout: class {
      handlers = {}
      constructor({ containerId = 'dibs-complete-checkout', paymentId }) {
        const pay = document.createElement('button')
        pay.type = 'button'
        pay.dataset.testid = 'pay'
        pay.textContent = 'Pay'
        pay.style.cssText = 'width:100%;min-height:48px;border:0;border-radius:12px;background:#222;color:#fff;font:600 16px system-ui'
        pay.onclick = async () => {
          const answer = await fetch('/payment-page/embedded/' + paymentId, { method: 'POST' })
          if (answer.ok) this.handlers['payment-completed']?.(await answer.json())
        }
        document.getElementById(containerId)?.replaceChildren(pay)
      }
      on(event, handler) { this.handlers[event] = handler }
      freezeCheckout() {}
      thawCheckout() {}
      cleanup() {}
    },
  }`,
}

/** Stands in for other sites: harmless scripts, and one page for all other addresses. */
export const outside = routes()
  .get('/:script{[a-z-]+\\.js}', (c) => {
    // "consent.js" looks up "consent". An unknown name still gives a valid script that just
    // records itself. The line break and semicolon in the body keep the opening bracket from being
    // read as a call on the code before it.
    const name = c.req.param('script').replace('.js', '')
    return c.body(
      `${scripts[name] ?? ''}\n;(window.outsideScripts ??= []).push(${JSON.stringify(name)})\n`,
      200,
      {
        'content-type': 'text/javascript; charset=utf-8',
      },
    )
  })
  // The player of the video service. It slowly zooms into a picture.
  .get('/video/embed/:video{tid[0-9]+-.+}', (c) => {
    // Splits at the first hyphen after the digits: "tid12-summer-day" gives "tid12" and
    // "summer-day". The route pattern already ensures a match, so the empty array mainly satisfies
    // the type checker.
    const [, owner, picture] = /^(tid\d+)-(.+)$/.exec(c.req.param('video')) ?? []
    // The html helper escapes the owner and picture placed in the image address. The movement
    // stops for visitors who prefer reduced motion.
    return c.html(
      html`<!doctype html>
        <title>Video</title>
        <style>
          body {
            margin: 0;
            height: 100vh;
            overflow: hidden;
            background: #000;
          }
          img {
            width: 100%;
            height: 100%;
            object-fit: cover;
            animation: look 24s ease-in-out infinite alternate;
          }
          @keyframes look {
            to {
              transform: scale(1.6) rotate(3deg);
            }
          }
          @media (prefers-reduced-motion: reduce) {
            img {
              animation: none;
            }
          }
        </style>
        <img src="/cdn/static/${owner}/images/8T5/${picture}.jpg?d=1000x625" alt="" />`,
    )
  })
  .get('/*', (c) =>
    c.html(
      document(
        'Outside the shop',
        seedOf(c),
        html`<div class="card">
          <h1>Outside the shop</h1>
          <p>In production this link leads to another site:</p>
          <p><code>${decodeURIComponent(c.req.path.replace('/outside/', ''))}</code></p>
          <a href="/?tenantId=${tenantOf(c)}">Back to the shop</a>
        </div>`,
      ),
    ),
  )
