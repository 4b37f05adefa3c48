// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { createVuetify } from 'vuetify'
import { group, makeCatalog, menuSize, part, product, select } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { changeMainOption } from '@/domains2/orders/selection/units'
import AmountItem from './AmountItem-gt2.vue'
import MenuDetails from './MenuDetails-gt2-V2.vue'
import SimpleProductDetails from './SimpleProductDetails-gt2-V2.vue'

// Runs before the imports, so that these values are already on `window` when the modules load.
vi.hoisted(() => Object.assign(window, { TENANT_ID: 100, CHANNEL_ALIAS: 'mobileBrowser' }))
// Replaces just the texts and keeps the rest of the module. Words that aren't listed become empty,
// so they don't show up in the expected strings.
vi.mock('@/i18n', async (original) => {
  const words: Record<string, string> = { 'common.pant': 'Pant', 'common.surcharge': 'merpris' }
  const texts = { t: (key: string) => words[key] ?? '', translate: (own: string) => own }
  return { ...(await original<object>()), ...texts, useTexts: () => texts }
})

// jsdom has no scrolling, and a call to the missing method would throw.
Element.prototype.scrollBy = () => {}

const label = { label: { active: true, labelRef: 'new', text: 'Nyhed' } }
/**
 * The prices explain the expected texts: water costs 20 and the preselected cola 18, so water adds
 * 2,00, and its "Pant" adds another 1,00. The dips have no preselected product and add their full
 * 9,00.
 */
const catalog = makeCatalog([
  part('cola', 18),
  part('water', 20, {
    description: '50 cl.',
    options: label,
    foreignIds: { onlinePosRules: { cart: [{ name: 'Pant', inclPrice: 1 }] } },
  }),
  part('aioli', 9, { options: label }),
  part('ketchup', 9),
  product('menu', 90, {
    groups: [
      group('drinks', ['cola', 'water'], { defaultSelected: 'cola' }),
      group('dips', ['aioli', 'ketchup'], {}, { appearance: 'amount' }),
      group('toy', ['cola'], { details: 'Fra <b>tre</b> år' }),
    ],
  }),
  ...['small', 'large'].flatMap((size) => [part(`${size}-cola`, 18), part(`${size}-water`, 20)]),
  product('sized', 90, {
    configurations: [menuSize],
    groups: ['small', 'large'].map((size, optionIndex) =>
      group(size, [`${size}-cola`, `${size}-water`], {
        defaultSelected: `${size}-cola`,
        showIfConfigurationOptionSelected: { configurationId: menuSize.id, optionIndex },
      }),
    ),
  }),
])
const menu = catalog.getProduct('menu')
// The second product of the second group is the ketchup.
menu.groups![1]!.products[1]!.discount = {
  discountType: 'familyDiscount',
  options: { productLabel: '3 for 20' },
} as never

/**
 * Removes all white space, so "3 for 20" is expected as "3for20" and line breaks in the templates
 * don't matter.
 */
const textsOf = (shown: ReturnType<typeof show>, selector: string) =>
  shown.findAll(selector).map((found) => found.text().replace(/\s+/g, ''))

/**
 * Mounts a details component with one menu that has water chosen. `props` comes last, so a test
 * can replace the selection or any other default.
 */
function show(body: object, props: object) {
  const labels = [{ key: 'new', styles: [{ channels: ['mobileBrowser'], type: 'pill' }] }]
  fakeStore({ tenantSettings: { labels }, highlightedGroupsWithMissingSelection: [] })
  const productSelection = select(catalog, 'menu', 1, { drinks: ['water'] })
  return mount(body, {
    props: { productSelection, productSelectionIndex: 0, changes: {}, offer: (all: object) => all, ...props },
    global: { plugins: [createVuetify()] },
  })
}

it('tells in a menu what each choice is, and all that it costs', () => {
  const shown = show(MenuDetails, { item: { product: menu } })
  expect(textsOf(shown, '.section__head')[0]).toBe('drinkswaterNyhed+2,00+1,00(Pant)')
  expect(textsOf(shown, '.card')).toEqual(['cola', 'Nyhedwater50cl.+2,00(merpris)+1,00(Pant)'])
  expect(textsOf(shown, '.amount__text')).toEqual(['aioli+9,00Nyhed', 'ketchup+9,003for20'])
  // Sections that can't be opened have a summary too.
  expect(textsOf(shown, '.section__note')).toEqual(['Fratreår'])
})

it('names each list of add-ons of a dish that is sold alone', () => {
  // The dips are missing here, since their group has the "amount" appearance and gets no such
  // heading.
  expect(textsOf(show(SimpleProductDetails, { product: menu }), 'h4')).toEqual(['drinks', 'toy'])
})

it('keeps the cards, and the pictures in them, when the customer chooses another size', async () => {
  const product = catalog.getProduct('sized')
  const productSelection = select(catalog, 'sized')
  const shown = show(MenuDetails, { item: { product }, productSelection })
  const card = shown.find('.card').element
  // Changes a copy, because the mounted component still holds the first selection and has to
  // receive the new size as a new prop.
  const large = structuredClone(productSelection)
  changeMainOption(large, product, menuSize.id, 1)
  await shown.setProps({ productSelection: large } as object)
  // The large size has products of its own, but the prices differ in the same way: 20 - 18 = 2,00.
  expect(textsOf(shown, '.card')).toEqual(['large-cola', 'large-water+2,00'])
  // Compares the element itself, not its content. A card that was created anew would fail here
  // even with the right text, and its picture would load again.
  expect(shown.find('.card').element).toBe(card)
})

it('takes taps on a dip’s row for the plus: the first one shows how many there are, the next ones add', async () => {
  vi.useFakeTimers()
  // Restores the real timers even if an expectation fails, so that other tests aren't affected.
  onTestFinished(() => void vi.useRealTimers())
  const dip = { product: catalog.getProduct('aioli'), quantity: 2, showPrice: true, isNoThanks: false }
  const row = mount(AmountItem, {
    props: { ...dip, isFull: false },
    global: { plugins: [createVuetify()] },
  })
  // Waits, taps the row and returns how many "increase" events there have been since mounting, so
  // the numbers add up over the calls.
  const added = async (pauseMs: number) => {
    await vi.advanceTimersByTimeAsync(pauseMs)
    await row.trigger('click')
    await vi.advanceTimersByTimeAsync(200)
    return row.emitted('increase')?.length ?? 0
  }
  // The first tap adds nothing, the second adds one. After a pause of 2000 ms a tap still adds,
  // but after 3000 ms it counts as a first tap again, and the total stays at 2.
  expect([await added(0), await added(0), await added(2000), await added(3000)]).toEqual([0, 1, 2, 2])
  // A tap on the number must not change it.
  await row.find('.quantity__number').trigger('click')
  // One more than before, from the tap on the row alone. If the number had passed its tap on to
  // the row, this would be 4.
  expect(await added(0)).toBe(3)
})
