import type { Page } from 'playwright-core'

/** Fills in the contact data. Brands ask for different fields. */
export async function fillIn(page: Page) {
  await page.getByRole('textbox', { name: /^E-mail/ }).waitFor()
  const fields = { Navn: 'Ida Marie Holm', 'E-mail': 'ida@sandbox.example', Telefon: '20304050' }
  for (const [label, value] of Object.entries(fields)) {
    const field = page.getByRole('textbox', { name: new RegExp(`^${label}`) })
    if (await field.isVisible()) await field.fill(value)
  }
}
