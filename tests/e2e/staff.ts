import type { Page } from 'playwright-core'
import { beforeAll, inject } from 'vitest'
import { visit, type Visit } from './browser'

const at = inject('staffOrigin')

/** Call this in test files that visit the staff's pages, to wait until they have been built. */
export const prepareStaffPages = () => beforeAll(() => fetch(at), 300_000)

interface StaffVisit extends Omit<Visit, 'at'> {
  /** What happens in the shop before its staff sign in. */
  before?: (page: Page) => Promise<unknown>
}

/** As staff of the brand's first shop. */
export async function signIn(page: Page): Promise<void> {
  await page.getByLabel('Butiksnummer').first().click({ timeout: 20_000 })
  await page.getByRole('option').first().click()
  await page.getByLabel('Adgangskode').fill('staff')
  await page.getByRole('button', { name: 'Log ind med butiksnummer' }).click()
}

/** A staff member in the first of the brand's shops. */
export async function visitAsStaff(tenantId: number, { before, ...options }: StaffVisit = {}): Promise<Page> {
  const page = await visit({ size: 'desktop', ...options, at })
  await before?.(page)
  await page.goto(`/sandbox/staff?tenantId=${tenantId}`)
  await signIn(page)
  await page.waitForURL('**/admin/orders')
  return page
}
