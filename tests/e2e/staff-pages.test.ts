/*
 * Exercises the editor for catalog pages as staff use it. Pages are opened by name, items are
 * added, moved and deleted, and the resulting grid is read as a list of names and compared with
 * the editor, the preview and the state after a reload. A second test drives the editor by raw
 * touch events, to tell a swipe from a drag. The last one loads customers' pages and searches
 * their scripts for the editor's texts.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit } from './browser'
import { prepareStaffPages, visitAsStaff } from './staff'

prepareStaffPages()

const patient = { timeout: 20_000 }
/**
 * Describes each cell by its heading or, where there is none, by the file name of its image. An
 * address such as "/images/varmekasse.jpg?w=300" becomes "varmekasse.jpg".
 */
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

/**
 * A title is a section and has its own button, while the other kinds share one. Waiting for the
 * dialog to disappear keeps the next step from clicking into it.
 */
async function add(page: Page, kind: string, fill: () => Promise<void>) {
  await press(page, kind === 'Title' ? 'Tilføj sektion' : 'Tilføj nyt element')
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
  // Each addition lands in second place, so the grid now begins with Den store buffet, Ostefad,
  // varmekasse, Flæskesteg. Moving cell 1 back puts Ostefad first, and deleting cell 3 removes
  // Flæskesteg. That is why the expected list continues with before.slice(2).
  const cell = (index: number) => page.locator('.catalog-grid__cell').nth(index)
  await cell(1).getByLabel('Move back').click()
  await cell(3).getByLabel('Delete').click()
  await confirm(page)
  const changed = ['Ostefad', 'Den store buffet', 'varmekasse.jpg', ...before.slice(2)]
  await expect.poll(() => gridOf(page)).toEqual(changed)
  await picture(page, 'staff-page-editor')

  // The wait for the new tab starts together with the click, since the event would be missed if
  // the tab opened first.
  const [preview] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Preview')])
  await preview.locator('.catalog-grid__cell img').first().waitFor(patient)
  // The preview is compared with the first nine items, whereas the editor lists them all.
  expect(await gridOf(preview)).toEqual(changed.slice(0, 9))
  await picture(preview, 'staff-page-preview')
  await Promise.all([preview.waitForEvent('close'), press(preview, 'Luk forhåndsvisning')])

  await press(page, 'Save')
  await page.getByText('Saved in this browser').waitFor()
  await open(page, 'Buffet og varme retter')
  await expect.poll(() => gridOf(page), patient).toEqual(changed)

  // Closing discards unsaved changes, even after a preview.
  await cell(0).getByLabel('Delete').click()
  await confirm(page)
  // Proves that the deletion took effect in the editor, so that its return after closing means
  // something.
  expect(await gridOf(page)).toEqual(changed.slice(1))
  const [look] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Preview')])
  await look.locator('.catalog-grid__cell img').first().waitFor(patient)
  await press(page, 'Close without saving')
  await expect.poll(() => gridOf(page)).toEqual(changed)
  await page.reload()
  await expect.poll(() => gridOf(page), patient).toEqual(changed)
  expectNoPageErrors()
})

it('scrolls under a swipe, moves what a finger rests on, and opens no dialog unasked', async () => {
  const page = await visitAsStaff(2, { size: 'phone', gestures: true })
  await open(page, 'Buffet og varme retter')
  await page.locator('.catalog-grid__cell .edit-row').first().waitFor(patient)
  const elements = page.locator('.catalog-page__elements > *')
  const titlePlace = async () => (await elements.allInnerTexts()).findIndex((text) => text.includes('Nyhed'))
  await add(page, 'Title', () => page.getByRole('dialog').getByRole('textbox').first().fill('Nyhed'))
  await expect.poll(titlePlace, patient).toBe(1)

  // Playwright has no call for a finger that rests and then moves, so the touches go through
  // Chromium's own protocol.
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 60, y }] })
  /** Drags the new title above the element before it. */
  async function pull(rest?: () => Promise<unknown>) {
    // With the title at the lower edge of the screen, the element before it has room above.
    await elements.nth(1).evaluate((title) => title.scrollIntoView({ block: 'end' }))
    const [from, to] = await Promise.all([elements.nth(1).boundingBox(), elements.first().boundingBox()])
    // The finger starts 20 pixels below the title's top edge and ends 10 below that of the first
    // element, but no higher than 110, in case that element lies partly off screen.
    const [start, end] = [from!.y + 20, Math.max(to!.y, 100) + 10]
    const pressed = touch('touchStart', start)
    // With rest, the finger stays still until the element is marked as chosen, which makes it a
    // drag. Without it, the same movement is a swipe.
    if (rest) await Promise.all([pressed, rest()])
    for (let step = 1; step <= 10; step++) {
      // Ten small steps imitate a real finger. From 610 to 110, for instance, each step covers 50
      // pixels.
      await touch('touchMove', start + ((end - start) * step) / 10)
      await page.waitForTimeout(60)
    }
    await touch('touchEnd')
  }
  await pull(() => page.locator('.sortable-chosen').waitFor())
  await expect.poll(titlePlace, patient).toBe(0)
  const order = await elements.allInnerTexts()
  // The title is first by now, so this swipe starts on the element after it. The page must scroll
  // and the order stay the same.
  await pull()
  expect(await elements.allInnerTexts()).toEqual(order)
  expect(await page.evaluate(() => scrollY)).toBeGreaterThan(0)

  // Moved to the last place and back. Meanwhile its row shows an element that has no dialog.
  const title = elements.filter({ hasText: 'Nyhed' })
  // The title goes from place 0 to 1, and choosing Later in its dialog takes it on to 2.
  await title.getByLabel('Move forward').click()
  await title.getByLabel('Edit').click()
  await press(page, 'Later')
  await confirm(page)
  await expect.poll(titlePlace, patient).toBe(2)
  await title.getByLabel('Move back').click()
  await expect.poll(titlePlace, patient).toBe(1)
  expect(await page.getByRole('dialog').count()).toBe(0)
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
  // Shows that the customers' code was really collected. Without this, an empty text would pass
  // the next check.
  expect(code).toContain('catalog-grid__cell')
  expect(code).not.toMatch(/Delete Catalog Item|ql-editor|Select Product/)
})
