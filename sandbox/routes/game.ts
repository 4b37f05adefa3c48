/*
 * Serves a small game page for a frame inside the shop. The page's script tells the parent window
 * about the win and the wish to close, as JSON text that the receiver has to parse. Opening a box
 * disables all three, so a game has one result.
 */
import { html, raw } from 'hono/html'
import { document } from '../pages/layout'
import { routes } from '../http'
import { seedFor } from '../seed'

/** Messages from the game's page to the shop that frames it. */
const script = `
const tell = (message) => parent.postMessage(JSON.stringify({ type: 'leadfamly-campaign', ...message }), '*')
const boxes = document.querySelectorAll('[data-box]')
for (const box of boxes) box.onclick = () => {
  boxes.forEach((other) => (other.disabled = true))
  box.textContent = '★'
  document.querySelector('[role=status]').textContent = 'You win fries! They wait in your basket.'
  tell({ action: 'game-state', data: { winner: true, bulkPrize: { value: 'game-fries' } } })
}
document.querySelector('[data-testid=close-game]').onclick = () => tell({ action: 'close-game' })
`

/** An outside campaign with three boxes. Every player wins. */
export const game = routes().get('/outside/game', (c) => {
  // Only decides whether the greeting is shown; the id itself isn't put on the page.
  const player = c.req.query('userId')
  // The script comes after the elements that it looks up, and raw keeps the template from escaping
  // its quotes and arrows.
  return c.html(
    document(
      'Lucky box',
      seedFor(6),
      html`<h1>Lucky box</h1>
        <p>${player ? 'Welcome back. ' : ''}Open one of the boxes.</p>
        <div style="display:grid;grid-template-columns:repeat(3,1fr);gap:12px">
          ${[1, 2, 3].map(
            (box) =>
              html`<button
                data-box
                data-testid="box-${box}"
                aria-label="Box ${box}"
                style="aspect-ratio:1;font-size:40px;text-align:center"
              >
                ?
              </button>`,
          )}
        </div>
        <p role="status" style="min-height:3em;padding-top:16px;font-weight:600"></p>
        <button class="main" data-testid="close-game">Back to the shop</button>
        <script>
          ${raw(script)}
        </script>`,
    ),
  )
})
