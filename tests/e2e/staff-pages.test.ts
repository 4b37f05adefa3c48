import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit } from './browser'
import { prepareStaffPages, visitAsStaff } from './staff'

prepareStaffPages()

const patient = { timeout: 20_000 }
const gridOf = (page: Page) =>
  page.locator('.catalog-grid__cell').evaluateAll((cells) =>
    cells.map((cell) => {
      const source = cell.querySelector('img')?.getAttribute('src') ?? ''
      return cell.querySelector('h2, h3')?.textContent ?? source.replace(/.*\/|\?.*/g, '')
    }),
  )
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first().click()
const confirm = (page: Page) => page.getByRole('dialog').locator('.modal__footer button').last().click()

async function open(page: Page, name: string) {
  await page.goto('/admin/catalogPagesUi')
  await page.getByLabel('Catalog page').first().fill(name, patient)
  await page.getByRole('option', { name }).click()
  await press(page, 'Edit')
}

async function add(page: Page, kind: string, fill: () => Promise<void>) {
  await press(page, 'Tilføj nyt element')
  await press(page, kind)
  await fill()
  await press(page, 'Later')
  await confirm(page)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

it('lets staff change a page, look at it, and find it stored as they saw it', async () => {
  const page = await visitAsStaff(2)
  await open(page, 'Buffet og varme retter')
  await page.locator('.catalog-grid__cell .edit-row').first().waitFor(patient)
  // Its first item is switched off: staff neither see nor count it.
  const before = await gridOf(page)
  expect(before.slice(0, 3)).toEqual([
    'Den store buffet',
    'Flæskesteg med det hele',
    'Kalvesteg stegt som vildt',
  ])

  await add(page, 'Image', () => page.getByLabel('Image Url').fill('varmekasse.png'))
  await add(page, 'Product', async () => {
    await page.getByLabel('Select Product').first().fill('Ostefad')
    await page.getByRole('option').first().click()
  })
  const cell = (index: number) => page.locator('.catalog-grid__cell').nth(index)
  await cell(1).getByLabel('Move back').click()
  await cell(3).getByLabel('Delete').click()
  await confirm(page)
  const changed = ['Ostefad', 'Den store buffet', 'varmekasse.jpg', ...before.slice(2)]
  await expect.poll(() => gridOf(page)).toEqual(changed)
  await picture(page, 'staff-page-editor')

  const [preview] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Preview')])
  await preview.locator('.catalog-grid__cell img').first().waitFor(patient)
  expect(await gridOf(preview)).toEqual(changed.slice(0, 9))
  await picture(preview, 'staff-page-preview')
  await Promise.all([preview.waitForEvent('close'), press(preview, 'Luk forhåndsvisning')])

  await press(page, 'Save')
  await page.getByText('Saved in this browser').waitFor()
  await open(page, 'Buffet og varme retter')
  await expect.poll(() => gridOf(page), patient).toEqual(changed)

  // Closing undoes what was not stored, also when it was looked at.
  await cell(0).getByLabel('Delete').click()
  await confirm(page)
  expect(await gridOf(page)).toEqual(changed.slice(1))
  const [look] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Preview')])
  await look.locator('.catalog-grid__cell img').first().waitFor(patient)
  await press(page, 'Close without saving')
  await expect.poll(() => gridOf(page)).toEqual(changed)
  await page.reload()
  await expect.poll(() => gridOf(page), patient).toEqual(changed)
  expectNoPageErrors()
})

it('keeps the editor away from customers', async () => {
  const page = await visit({ size: 'desktop' })
  const scripts = new Set<string>()
  page.on('request', (request) => request.resourceType() === 'script' && scripts.add(request.url()))
  for (const path of ['/?tenantId=2', '/buffet/']) {
    await page.goto(path)
    await page.locator('.catalog-grid__cell').first().waitFor(patient)
  }
  const code = (await Promise.all([...scripts].map(async (url) => (await fetch(url)).text()))).join()
  expect(code).toContain('catalog-grid__cell')
  expect(code).not.toMatch(/Delete Catalog Item|ql-editor|Select Product/)
})
