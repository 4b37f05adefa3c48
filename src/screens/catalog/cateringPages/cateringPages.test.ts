// @vitest-environment jsdom
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { CategoryElementNode, CategoryNode, GridItemNode } from '@/domains2/orders/types'
import { textsPlugin } from '@/i18n'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import ProductCatalog from './ProductCatalog.vue'
import { categoryOfRoute } from './shownCategory'

// Hoisted above the imports, so that modules which read these globals while loading find them set.
vi.hoisted(() => {
  Object.assign(window, { TENANT_ID: 3, CHANNEL_ALIAS: 'browser' })
})
/**
 * Shared by the whole file and not reset between tests: the link test reads `calls[0]`, so an
 * earlier test that opened a window would shift it.
 */
const opened = vi.fn()
vi.stubGlobal('open', opened)

const shared = { tenantId: 3, imageLinks: ['dish.jpg'] }
const dishes = [
  product('Tapas', 45, { ...shared, minQuantity: 4, unit: 'kuvert' }),
  product('Cake', 45.5, { ...shared, options: { advertisement: true } }),
  product('Buffet', 189, { ...shared, options: { priceLabel: 'fra 189,-' } }),
]
// Pages are attached to `document.body`; without unmounting, one test's page and its listeners
// would live on into the next.
enableAutoUnmount(afterEach)

const ref = (id_ref: string): GridItemNode => ({ id_ref })

/**
 * Mounts the catalog page for category 7 with the given elements. `more` is spread last, so it can
 * also override the defaults.
 */
async function show(elements: CategoryElementNode[], more: Partial<CategoryNode> = {}) {
  const data: CategoryNode = { extId: 7, name: 'Party', objType: 'Category', elements, ...more }
  // Lists category 7 as "Cold dishes" under "Our menu"; the report test expects this path as
  // `our_menu > cold_dishes`.
  const menu = {
    extId: 1,
    name: 'Our menu',
    objType: 'DropdownMenu',
    elements: [{ objType: 'DropDownMenuElementReference', extId: 7, name: 'Cold dishes' }],
  } as CategoryNode
  // Puts Buffet into a second category as well, so the reports must name the page that is shown
  // and not just a category that has the dish.
  const offers: CategoryNode = {
    extId: 2,
    name: 'Offers',
    objType: 'Category',
    elements: [{ objType: 'GridBlockElement', template: 'T1a', items: [ref('Buffet')] }],
  }
  const productCatalog = makeCatalog(dishes, { categories: [menu, offers, data] })
  const store = fakeStore({
    productCatalog,
    globalSelectedShop: null,
    featureToggles: { lazyLoading: true },
  })
  // The catch-all route accepts whatever path a test navigates to, and its empty component keeps
  // other pages out of the test.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:path(.*)*', component: {} }],
  })
  // The address must be settled before mounting, because the page may read the current route in
  // its setup.
  await router.push('/party/')
  const page = mount(ProductCatalog, {
    attachTo: document.body,
    props: { category: productCatalog.getCategory(7) },
    global: { plugins: [router, textsPlugin] },
  })
  await flushPromises()
  return { page, router, ...store }
}

it('tells what a dish costs, and leads to it', async () => {
  const { page, dispatch } = await show([
    { objType: 'GridBlockElement', template: 'T3c', items: [ref('Tapas'), ref('Cake'), ref('Buffet')] },
  ])
  const [tapas, cake, buffet] = page.findAll('.product-item')
  expect(tapas!.attributes('href')).toBe('/product/tapas/')
  expect(tapas!.find('.product-item__info').text()).toMatch(/^Tapas45,-.*kuvert$/)
  expect(dispatch).not.toHaveBeenCalled()
  expect(tapas!.find('img').attributes('loading')).toBe('lazy')
  // Cake has a price of 45.5, but its `advertisement` option keeps the price from being shown.
  expect(cake!.find('.product-item__price').exists()).toBe(false)
  // `priceLabel` replaces the price formatted from 189.
  expect(buffet!.find('.price').text()).toBe('fra 189,-')
})

it('leaves out what is switched off or unknown, and goes on with the rest', async () => {
  const { page } = await show([
    { objType: 'SectionHeaderElement', name: 'Off', disabled: true },
    { objType: 'SectionHeaderElement', name: 'In the app', isHiddenDesktop: true },
    { objType: 'GridBlockElement', template: 'T99', items: [ref('Tapas')] },
    {
      objType: 'GridBlockElement',
      template: 'T1a',
      items: [{ objType: 'InfoBlock', name: 'Old', disabled: true }, ref('gone'), ref('Cake')],
    },
    { objType: 'StaticInfoBlock', plainText: true, description: 'Words<script>evil()</scr' + 'ipt>' },
  ])
  // No dish is left: template T99 is unknown, and the T1a block doesn't show Cake after its
  // disabled and unknown items either.
  expect(page.findAll('.product-item')).toHaveLength(0)
  // Exactly the category's name and the text of the last block, which proves that the skipped
  // elements don't stop the ones after them.
  expect(page.text()).toBe('PartyWords')
  expect(page.html()).not.toContain('evil')
})

it('opens the catalog’s links without letting scripts through', async () => {
  const block = (fields: object): GridItemNode => ({ objType: 'InfoBlock', name: 'Go', ...fields })
  const { page, router } = await show([
    {
      objType: 'GridBlockElement',
      template: 'T3c',
      items: [
        block({ link: 'javascript:alert(1)', routerLink: '/a/' }),
        block({ link: 'https://example.com/' }),
        block({ routerLink: '/b/' }),
      ],
    },
  ])
  const links = page.findAll('a')
  // The first block gets no link at all: its `javascript:` address is refused, and its
  // `routerLink` '/a/' isn't used instead.
  expect(links.map((link) => link.attributes('href'))).toEqual(['https://example.com/', '/b/'])
  await links[0]!.trigger('click')
  // External addresses open in a new tab, and `noopener` keeps that tab from reaching this window.
  expect(opened.mock.calls[0]).toEqual([
    'https://example.com/',
    '_blank',
    expect.stringContaining('noopener'),
  ])
  await links[1]!.trigger('click')
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/b/')
})

it('reports the page, its list once, and the dish that is opened', async () => {
  const { googleTagManagerDataLayer: reports } = appconfig
  // The data layer is one array shared across tests. Emptying it in place drops earlier reports
  // while the code keeps writing to the same array.
  reports.length = 0
  // jsdom does no layout and reports empty rectangles; a fixed size at the top left lets elements
  // count as visible.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 300, 300))
  const grid: CategoryElementNode = {
    objType: 'GridBlockElement',
    template: 'T0',
    items: [ref('Tapas'), ref('Buffet')],
  }
  // The same grid stands twice on the page, yet a single `view_item_list` is expected, even after
  // the extra scroll event.
  const { page } = await show([grid, grid], { aliasPath: 'party' })
  window.dispatchEvent(new Event('scroll'))
  await page.findAll('.product-item')[1]!.trigger('click')

  const events = reports.filter((entry) => 'event' in entry)
  expect(events.map(({ event }) => event)).toEqual(['page_view', 'view_item_list', 'select_item'])
  expect(events[0]).toMatchObject({ path_name: 'Party', page_type: 'category_page' })
  expect(events[1]).toMatchObject({
    ecommerce: { item_list_name: 'category > our_menu > cold_dishes', value: 374.4 },
  })
  // The second dish was clicked and `index` is 2, so positions count from 1.
  expect(events[2]).toMatchObject({
    ecommerce: { item_list_name: 'Party', items: [{ item_id: 'Buffet', index: 2, item_category: 'Party' }] },
  })
})

// Each row overrides fields of category 7: an ordinary category is returned itself, while a menu
// or a category holding the footer gives 'elsewhere'.
it.each([
  ['a page', { objType: 'Category', elements: [] }, expect.objectContaining({ extId: 7 })],
  ['a list of the menu', { objType: 'DropdownMenu', elements: [] }, 'elsewhere'],
  ['the footer', { objType: 'Category', elements: [{ objType: 'FooterDefinition' }] }, 'elsewhere'],
])('knows what to do with the address of %s', (_kind, fields, expected) => {
  const catalog = makeCatalog([], { categories: [{ extId: 7, name: 'Party', ...fields } as CategoryNode] })
  const route = { path: '/category/7/', params: { categoryId: '7' } }
  expect(categoryOfRoute(route, catalog, { channel: 'browser' })).toEqual(expected)
})
