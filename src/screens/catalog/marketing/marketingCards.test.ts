// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { markRaw } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { textsPlugin } from '@/i18n'
import type { TargetGroupCell } from '@/services/contracts'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import MarketingCards from './MarketingCards.vue'

// The module stays real except for canBePickedUp, so in these tests a dish's isActive decides that
// question without any pickup rules.
vi.mock('@/services/appUtils', async (original) => ({
  ...(await original<object>()),
  canBePickedUp: ({ isActive }: { isActive: boolean }) => isActive,
}))
// An object from orderDomain counts as loaded. With undefined, canBeOrdered would give no answer
// and nothing could be put into the basket.
vi.mock('@/store/orderDomain', () => ({ orderDomain: () => ({}), loadOrderDomain: async () => ({}) }))
vi.hoisted(() => {
  Object.assign(window, { TENANT_ID: 100, CHANNEL_ALIAS: 'mobileBrowser' })
  window.matchMedia ??= () => ({ matches: false }) as never
})
const openWindow = vi.fn()

beforeEach(() => {
  vi.stubGlobal('open', openWindow.mockReset())
})

/**
 * Mounts the cards with one cell, beside a column without rows. There is no chosen shop unless the
 * test passes one in the getters, which override the defaults. The store's parts are returned too,
 * so that a test can change getters afterwards or look at what was dispatched.
 */
async function show(cell: TargetGroupCell, getters: object = {}, props: object = {}) {
  const store = fakeStore({ lastLocale: 'da', globalSelectedShop: null, ...getters })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/:path(.*)*', component: {} },
      { path: '/category/:categoryId', name: 'productCatalog', component: {} },
    ],
  })
  await router.push('/')
  const cards = mount(MarketingCards, {
    props: { marketingCard: { id: '1', options: { grid: [{ rows: [cell] }, { rows: [] }] } }, ...props },
    global: { plugins: [router, textsPlugin] },
  })
  return { cards, router, ...store }
}

it('shows what staff wrote in the customer’s language, and runs nothing of it', async () => {
  // The text mixes what must survive, class and style, with what must not: a click handler, an
  // expression in double braces, a script, a frame and an image's error handler.
  const template =
    '<p class="x" style="color:red" onclick="evil()">Hej {{ evil() }}</p><script>evil()</scr' +
    'ipt><iframe src="/x"></iframe><img src="burger.png" onerror="evil()"><img src="/own.png">'
  const { cards, getters } = await show({ template: 'other', locales: { da: { template } } })
  const html = cards.find('.cell').html()
  expect(html).toContain('<p class="x" style="color:red">Hej')
  expect(html).not.toMatch(/evil|iframe|script/)
  // A bare file name is looked up in the folder for card images, while a path that starts with a
  // slash stays as it is.
  expect(cards.findAll('img').map((picture) => picture.attributes('src'))).toEqual([
    expect.stringMatching(/\/dynamic\/.*\/images\/cards\/burger\.png$/),
    '/own.png',
  ])
  // There is no English text in locales, so the card falls back to the cell's own template, and
  // does so without being mounted again.
  getters.lastLocale = 'en'
  await flushPromises()
  expect(cards.text()).toBe('other')
})

// Each row holds the link, the address expected in window.open and the path expected in the
// router. An outside link opens and leaves the route at "/". A link with the page's own origin
// loses that origin and is routed. The javascript: link does neither.
it.each([
  ['https://example.com/a', 'https://example.com/a', '/'],
  [`${window.location.origin}/category/5`, undefined, '/category/5'],
  ['/shop-selection', undefined, '/shop-selection'],
  ['javascript:alert(1)', undefined, '/'],
])('follows the link %s', async (href, opened, path) => {
  const { cards, router } = await show({ template: `<a href="${href}">Go</a>` })
  await cards.find('a').trigger('click')
  await flushPromises()
  // The optional chaining gives undefined when no window was opened, so one comparison covers both
  // outcomes.
  expect([openWindow.mock.calls[0]?.[0], router.currentRoute.value.path]).toEqual([opened, path])
})

it('leads to the shops before there is one, and offers only what its shop sells', async () => {
  const cell = { template: 'Wings', productId: 'wings' }
  const chooseShop = vi.fn()
  const early = await show(cell, {}, { chooseShop })
  await early.cards.find('[role=button]').trigger('click')
  expect(chooseShop).toHaveBeenCalledExactlyOnceWith('wings')

  // The page names this shop and sets no channels, so both page checks pass and isActive: false is
  // the only reason for refusing the dish.
  const productCatalog = {
    getProduct: () => ({ id: 'wings', isActive: false }),
    getAllCategoriesOfProduct: () => [{ extId: 7, isSpecificForShops: ['shop'] }],
  }
  const shop = { globalSelectedShop: { id: 'shop' }, cachedPickupRules: [], productCatalog }
  const soldOut = await show(cell, shop, { chooseShop })
  await soldOut.cards.find('.cell').trigger('click')
  // The count includes the tap on the first card, so once means that the second card didn't ask
  // for a shop.
  expect(chooseShop).toHaveBeenCalledOnce()
  expect(soldOut.dispatch).not.toHaveBeenCalledWith('ADD_PRODUCT_SELECTION_TO_CART', expect.anything())
})

it('leads to a menu’s choices, with what its dish offers first set apart', async () => {
  const extras = group('extras', ['bacon', 'onion'])
  // Marks bacon as an upsell product and leaves onion unmarked, which is what separates the two at
  // the end of the test.
  extras.products![0]!.additionalDetails = { upsellProduct: true }
  const productCatalog = makeCatalog([
    part('bacon', 12),
    part('onion', 6),
    part('burger', 60, { groups: [extras] }),
    product('menu', 90, {
      groups: [group('main', ['burger'], {}, { appearance: 'single', productId: 'menu' })],
    }),
  ])
  // The dish is only orderable if one of its pages names the chosen shop, and the first page's
  // extId becomes the categoryId of the route.
  productCatalog.getAllCategoriesOfProduct = () => [{ extId: 7, isSpecificForShops: ['shop'] }] as never
  // markRaw keeps Vue from wrapping the catalog in a proxy, so the code under test works on the
  // same plain objects that are inspected below.
  const shop = {
    globalSelectedShop: { id: 'shop' },
    cachedPickupRules: [],
    productCatalog: markRaw(productCatalog),
  }
  const { cards, router } = await show({ template: 'Menu', productId: 'menu' }, shop)
  await cards.find('[role=button]').trigger('click')
  await flushPromises()
  // The dish to configure travels in the history entry's state, not in the address.
  expect(router.options.history.state.configureProductId).toBe('menu')
  // Read from the catalog itself, because the add-ons are split in place. Bacon has left the
  // default products, so only onion remains there.
  const dish = productCatalog.getProduct('menu').groups![0]!.products[0]!
  expect(dish.groups![0]!.differentiatedGroup?.products.default.map(({ id }) => id)).toEqual(['onion'])
})
