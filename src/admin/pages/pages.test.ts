// @vitest-environment jsdom
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { shallowReactive, type Component } from 'vue'
import { createVuetify } from 'vuetify'
import type { CategoryElementNode } from '@/domains2/orders/types'
import { textsPlugin } from '@/i18n'
import { changeCatalogPage, type CatalogPageChange } from '@/store/catalogPageChange'
import { makeCatalog } from '../../../tests/catalogFixture'
import { fakeStore } from '../../../tests/fakeStore'
import CatalogFooterColumnsTable from './CatalogFooterColumnsTable.vue'
import { markupOf } from './editorMarkup'
import { indexOfNew } from './gridPlaces'
import MenuElementsTable from './MenuElementsTable.vue'

// The components are attached to document.body and `press` searches the whole document, so buttons
// left over from an earlier test would be found too.
enableAutoUnmount(afterEach)

it.each([
  [0, 0],
  [1, 2],
  [2, 4],
  [9, 5],
])('puts a new entry at number %i of those that staff see', (order, index) => {
  // The visible entries are at 1 and 3. Order 1 gives 1 + 1 = 2 and order 2 gives 3 + 1 = 4. Order
  // 9 has no such entry, so the length counts: 4 + 1 = 5. Order 0 goes before everything, even the
  // disabled first entry.
  const entries = [{ disabled: true }, {}, { disabled: true }, {}]
  expect(indexOfNew(entries, order)).toBe(index)
})

it('writes lists as pages know them', () => {
  const written = document.createElement('div')
  const item = (kind: string, text: string) =>
    `<li data-list="${kind}"><span class="ql-ui"></span>${text}</li>`
  // One `ol` holds two kinds of items, so it must be split: the two bullets share a `ul`, and the
  // change of kind at z starts a new `ol`.
  written.innerHTML = `<p>"A" b</p><ol>${item('bullet', 'x')}${item('bullet', 'y')}${item('ordered', 'z')}</ol>`
  expect(markupOf(written)).toBe('<p>"A" b</p><ul><li>x</li><li>y</li></ul><ol><li>z</li></ol>')
})

/**
 * Mounts a table over page 4 and returns helpers that work it as staff would. The tests look at
 * the page afterwards, not at the calls.
 */
async function edit(component: Component, prop: string, elements: CategoryElementNode[]) {
  const productCatalog = makeCatalog([], { categories: [{ extId: 4, id: 4, elements }] })
  // Only the page's own properties are tracked, so the table redraws when `elements` is replaced,
  // not when something inside it changes.
  const page = shallowReactive(productCatalog.getCategory(4))
  const { dispatch } = fakeStore({ catalogEditingState: true, productCatalog, selectedCatalog: page })
  // Applies the change to the page for real, so that each press works on the result of the one
  // before.
  dispatch.mockImplementation(async (_type, change) => changeCatalogPage(change as CatalogPageChange))
  const wrapper = mount(component, {
    attachTo: document.body,
    props: { [prop]: page },
    global: { plugins: [textsPlugin, createVuetify()] },
  })
  await flushPromises()
  // Goes by the aria-label, or by the text if there is none. `place` counts the buttons of that
  // name from 0, so press('Delete', 1) takes the second. It searches the document because a dialog
  // may be drawn outside the wrapper.
  const press = async (name: string, place = 0) => {
    const found = [...document.querySelectorAll<HTMLElement>('button')].filter(
      (button) => (button.getAttribute('aria-label') ?? button.textContent?.trim()) === name,
    )
    found.at(place)!.click()
    await flushPromises()
  }
  // Takes the last button in a dialog's footer as the one that saves.
  const save = async () => {
    ;[...document.querySelectorAll<HTMLElement>('.modal__footer button')].at(-1)!.click()
    await flushPromises()
  }
  const fill = (label: string, value: string) =>
    wrapper
      .findAllComponents({ name: 'VTextField' })
      .find((field) => field.props('label') === label)!
      .setValue(value)
  return { page, press, save, fill }
}

it('changes the line of a menu that was pressed, and names pages by number', async () => {
  const line = (name: string, section?: string) =>
    ({ objType: 'DropDownMenuElementReference', name, extId: 12, section }) as const
  const { page, press, save, fill } = await edit(MenuElementsTable, 'catalog', [
    line('One'),
    line('Two', 'cakes'),
  ])
  // The lines go from One, Two to Two, One. Deleting at place 1 then removes One, so Edit opens
  // Two.
  await press('Move up', 1)
  await press('Delete', 1)
  await press('Edit')
  await fill('ID', 'abc')
  await save()
  // The refused form stays open with its values, so the next fill corrects the same field.
  expect(document.body.textContent).toContain('ID must be a number')
  await fill('ID', '34')
  await save()
  const expected = [{ ...line('Two', 'cakes'), extId: 34 }]
  expect(page.elements).toEqual(expected)
  // The change must reach the raw object as well as the page that wraps it.
  expect(page.rawObject.elements).toEqual(expected)
})

it('lays out the footer of one kind of device', async () => {
  // The outer list holds the columns, each inner list the items of one column.
  const columns = [[{ name: 'A', link: '/a', header: 'H' }], [{ name: 'B' }]]
  const { page, press, save, fill } = await edit(CatalogFooterColumnsTable, 'page', [
    { objType: 'FooterDefinition', desktopColumns: columns, mobileColumns: columns },
  ])
  await press('Edit')
  await fill('Link', '/new')
  await save()
  await press('Delete', 1)
  await press('Add Opening Hours Column')
  await press('Move left', 1)
  await press('Add Item In New Column')
  await fill('Name', 'C')
  await save()
  // Column B was deleted, the opening hours were added behind A and moved before it, and C came
  // last with an empty link. The mobile columns stay as they were.
  expect(page.rawObject.elements).toEqual([
    {
      objType: 'FooterDefinition',
      desktopColumns: [
        { showOpeningHoursColumn: true },
        [{ name: 'A', link: '/new', header: 'H' }],
        [{ name: 'C', link: '' }],
      ],
      mobileColumns: columns,
    },
  ])
})
