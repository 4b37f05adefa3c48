import { expect, it } from 'vitest'
import { expectNoPageErrors, picture } from './browser'
import { prepareStaffPages, visitAsStaff } from './staff'

prepareStaffPages()

it('lets staff in with the number and the password of their shop', async () => {
  const page = await visitAsStaff(2)
  await page.getByRole('heading', { name: 'Ingen nye ordrer' }).waitFor()
  await picture(page, 'staff-orders')
  await page.reload()
  await page.getByRole('heading', { name: 'Ingen nye ordrer' }).waitFor()
  expect(await page.title()).toContain('Tolvik')
  expectNoPageErrors()
})
