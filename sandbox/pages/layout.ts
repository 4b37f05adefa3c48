/*
 * Wraps a piece of markup in a complete HTML page with its styles inline, so that a page needs no
 * separate style sheet. The rules are the same for each caller; only three colours of the given
 * seed vary, handed over as CSS variables that the rules read.
 */
import { html, raw } from 'hono/html'
import type { HtmlEscapedString } from 'hono/utils/html'
import type { Seed } from '../seed'

/**
 * Hono's html gives a promise as soon as a value inside it is one, so callers must be ready to
 * await the page.
 */
type Html = HtmlEscapedString | Promise<HtmlEscapedString>

/**
 * Colours that differ between brands belong in the variables --main, --paper and --ink, not in
 * these rules. main.wide beats main by being more specific.
 */
const style = `
*{box-sizing:border-box}
body{margin:0;font:16px/1.45 system-ui,sans-serif;background:var(--paper);color:var(--ink);font-variant-numeric:tabular-nums}
main{max-width:420px;margin:0 auto;padding:32px 16px 48px}
main.wide{max-width:1100px}
h1{font-size:22px;margin:0 0 8px}
h2{font-size:18px;margin:32px 0 12px}
p{margin:0 0 16px}
a{color:var(--main)}
small{display:block;font-size:13px;opacity:.75}
.card{background:#fff;border-radius:16px;padding:20px;box-shadow:0 1px 3px #0002;margin:0 0 16px}
button,.button{display:block;width:100%;min-height:48px;margin:0 0 8px;padding:12px 16px;border:1px solid #0002;border-radius:12px;background:#fff;color:inherit;font:inherit;text-align:left;text-decoration:none;cursor:pointer}
button:hover,.button:hover{border-color:var(--main)}
button:focus-visible,a:focus-visible,input:focus-visible{outline:3px solid var(--main);outline-offset:2px}
button.main{background:var(--main);border-color:var(--main);color:#fff;font-weight:600;text-align:center}
button.quiet{border-color:transparent;background:transparent;text-align:center}
label{display:block;font-size:13px;margin:0 0 12px}
input{display:block;width:100%;min-height:48px;margin-top:4px;padding:10px 12px;border:1px solid #0004;border-radius:12px;font:inherit;background:#fff;color:inherit}
.amount{font-size:32px;font-weight:700;margin:8px 0 16px}
.notice{padding:12px 16px;border-radius:12px;background:#fde8e6;color:#7c1d14;margin:0 0 16px}
.grid{display:grid;gap:16px;grid-template-columns:repeat(auto-fill,minmax(240px,1fr))}
.grid .card{margin:0;padding:0;overflow:hidden}
.grid img{display:block;width:100%;aspect-ratio:8/5;object-fit:cover}
.grid .card>div{padding:16px}
.links a{display:inline-block;margin:0 12px 4px 0;padding:8px 0}
code{font-size:14px;background:#0001;border-radius:6px;padding:2px 6px;overflow-wrap:anywhere}
table{border-collapse:collapse;width:100%}
td{padding:8px 12px 8px 0;border-top:1px solid #0001;vertical-align:top}
td code{white-space:nowrap}
`

export function document(title: string, { colours }: Pick<Seed, 'colours'>, body: Html, wide = false): Html {
  const { main, paper, ink } = colours
  // The title is escaped, while the body passes as markup because html has already marked it. The
  // styles need raw: escaping would turn the > in “.card>div” into an entity, which browsers don't
  // decode inside a style element. Seed colours go in unescaped too, so they must be plain CSS
  // values.
  return html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <style>
          ${raw(`:root{--main:${main};--paper:${paper};--ink:${ink}}${style}`)}
        </style>
      </head>
      <body>
        <main class="${wide ? 'wide' : ''}">${body}</main>
      </body>
    </html>`
}
