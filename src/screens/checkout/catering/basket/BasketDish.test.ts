// @vitest-environment jsdom
import { mount, RouterLinkStub } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { ProductNode } from '@/domains2/orders/types'
import { textsPlugin } from '@/i18n'
import { group, makeCatalog, part, product } from '../../../../../tests/catalogFixture'
import { fakeStore } from '../../../../../tests/fakeStore'
import BasketDish from './BasketDish.vue'

// Must be set before the imports below are evaluated, which is why it is hoisted.
vi.hoisted(() => {
  window.TENANT_ID = 2
})
// Keeps the rest of vue-router real. No router is installed in these tests, so useRouter is
// replaced, and links are stubbed in show.
vi.mock('vue-router', async (original) => ({ ...(await original<object>()), useRouter: vi.fn() }))

const unpriced = { displayPriceInPresentation: false }

/**
 * Mounts two portions of tapas at 129 with both sides chosen, pesto at 25 and bread at 10. The
 * fields override the product, the sides override its group, and the feature toggles go to the
 * store.
 */
function show(fields: Partial<ProductNode>, { sides = {}, isBrief = false, featureToggles = {} } = {}) {
  const groups = [group('sides', ['pesto', 'bread'], { useInGroupOnly: false, ...sides })]
  const productCatalog = makeCatalog([
    part('pesto', 25),
    part('bread', 10),
    product('tapas', 129, { groups, ...fields }),
  ])
  fakeStore({ productCatalog, cartOrderTags: [], featureToggles })
  const selection = {
    productId: 'tapas',
    quantity: 2,
    configurations: [],
    groups: [{ groupId: 'sides', selectedProducts: ['pesto', 'bread'] }],
  }
  return mount(BasketDish, {
    props: { selection: selection as never, isBrief },
    global: { plugins: [textsPlugin], stubs: { RouterLink: RouterLinkStub, ConfirmationDialog: true } },
  })
}

// The production list replaces the chosen sides only if the dish asks for it and the entries are
// texts. Without the option, or with objects as entries, the first line is the header of the
// group, "sides".
it.each([
  [true, ['Olives', 'Ham'], 'Olives'],
  [false, ['Olives'], 'sides'],
  [true, [{ name: 'Olives' }], 'sides'],
])(
  'shows a production list of texts where the dish asks for it (%#)',
  (displayProductionList, productionList, first) => {
    const line = show({ options: { displayProductionList }, additionalInformation: { productionList } })
    expect(line.get('li').text()).toBe(first)
  },
)

// Hiding a price changes only what is displayed. The total still counts the unpriced sides: 2 ×
// (129 + 25 + 10) = 328.
it('prices no line that the catalog wants unpriced, and still tells what all of it costs', () => {
  expect(show({}).get('.dish__price').text()).toContain('129,-')
  expect(show({ options: unpriced }).find('.dish__price').exists()).toBe(false)
  expect(show({}, { sides: unpriced }).text()).toContain('pesto')
  // The brief form leaves out the unpriced sides, which the full form above still lists by name.
  const brief = show({}, { sides: unpriced, isBrief: true })
  expect(brief.text()).not.toContain('pesto')
  expect(brief.get('header .price').text()).toBe('328,-')
})

// Both settings are switched together: the bold header comes from the dish's own hint, the divider
// from a feature toggle of the store.
it.each([true, false])('has bold headers and a divider only when asked: %s', (isAsked) => {
  const line = show(
    { UIHint: { formatPresentationSectionHeader: isAsked } },
    { featureToggles: { dividerBetweenProductsInBasket: isAsked } },
  )
  expect(line.findAll('li strong').map((header) => header.text())).toEqual(isAsked ? ['sides'] : [])
  expect(line.classes('dish--divided')).toBe(isAsked)
})
