/*
 * Drives the composable against a fake server to check that a message is posted once even if its
 * answer is lost, and that typing during a send survives. Each test first waits until the order is
 * loaded and can be written to.
 */
import { effectScope } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

beforeEach(forgetVisits)

async function openMessages(server: object) {
  const order = { extId: 'o', pickupDate: '2099-06-03', pickupTime: '10:00', productSelections: [] }
  await openTestStore({
    tenantId: 2,
    server: { 'get /orders/o': order, 'get /order-correspondence': [], ...server },
  })
  const { useOrderMessages } = await import('./useOrderMessages')
  // The scope owns the watchers and computed values, as there is no component here.
  const page = effectScope().run(() => useOrderMessages(() => 'o'))!
  await vi.waitFor(() => expect(page.canWrite.value).toBe(true))
  page.userConsent.value = true
  return page
}

// If the message is stored at once, the reload after the failure finds it and clears the field. If
// it lands 50 ms later, the text stays, and the second send finds it without posting again.
it.each([
  ['a lost answer', false, ['']],
  ['an answer that was lost before the message arrived', true, ['Ingen nødder', '']],
])('never sends a message twice after %s', async (_, arrivesLate, fields) => {
  const thread: object[] = []
  const post = vi.fn(() => {
    const letter = { message: 'Ingen nødder', sentBy: 'customer', createdAt: '2030-06-03T10:00:00Z' }
    if (arrivesLate) setTimeout(() => thread.push(letter), 50)
    else thread.push(letter)
    return refuse(502, '<html>')
  })
  const page = await openMessages({
    'get /order-correspondence': () => thread,
    'post /order-correspondence': post,
  })
  page.message.value = 'Ingen nødder'
  for (const field of fields) {
    await page.send()
    expect(page.message.value).toBe(field)
    // Outlasts the 50 ms after which a late message lands.
    await new Promise((resolve) => setTimeout(resolve, 60))
  }
  expect(page.messages.value).toHaveLength(1)
  expect(post).toHaveBeenCalledOnce()
})

it('keeps what the host types while a message is being sent', async () => {
  const page = await openMessages({ 'post /order-correspondence': () => ({}) })
  page.message.value = 'Ring'
  // The text is read before the first await, so "Ring" is what gets sent.
  const sent = page.send()
  page.message.value = 'Ring, før I kommer'
  await sent
  expect(page.message.value).toBe('Ring, før I kommer')
})
