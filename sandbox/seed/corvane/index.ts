/*
 * Builds the complete seed data for one tenant of a restaurant chain that runs in five countries.
 * chainSeed looks the tenant up in a table of country settings, makes its shops, and then fills
 * one CatalogBuilder that the later steps share. Amounts are written in Danish kroner and pass
 * through the country's money function on their way into shops and price rules. The catalog has to
 * be filled before the rules are made, because they need its product lists and write labels back
 * into its texts.
 */
import type { CountryTenantId } from '@/config/tenants/records'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import { formatPrice } from '@/domains2/libraries/priceTexts'
import type { Language } from '@/i18n/build/catalogs'
import type { PriceRule, TargetGroup } from '@/services/contracts'
import { CatalogBuilder, languages, type Words } from '../catalogBuilder'
import { chainTags, departments, fillChainCatalog } from './catalog'
import { chainPlaces } from './places'
import { asSoonAsPossible, shopsAt } from '../shopList'
import { labelStyles, productBadges } from '../badges'
import { coloursOf } from '../colours'
import type { Seed } from '../types'
import { orderVoucherRule, voucherRule, vouchers } from '../vouchers'

interface Country {
  alias: string
  brandName: string
  language: Language
  timeZone: string
  country: string
  phone: string
  /**
   * Per mille, not percent: 250 means 25 percent.
   */
  vatRatePerMille: number
  /**
   * Takes an amount in Danish kroner and returns it, rounded, in the country's own price level.
   * Apply it exactly once; a converted amount passed in again would be scaled twice.
   */
  money: (kroner: number) => number
}

const countries: Record<CountryTenantId, Country> = {
  100: {
    alias: 'corvane',
    brandName: 'Corvane',
    language: 'da',
    timeZone: 'Europe/Copenhagen',
    country: 'DK',
    phone: '+45 70 00 01 00',
    vatRatePerMille: 250,
    money: (kroner) => kroner,
  },
  101: {
    alias: 'corvane-gl',
    brandName: 'Corvane Grønland',
    language: 'da',
    timeZone: 'America/Godthab',
    country: 'GL',
    phone: '+299 70 01 01',
    vatRatePerMille: 0,
    // Rounds to a whole number: 249 becomes 278.88 and then 279.
    money: (kroner) => Math.round(kroner * 1.12),
  },
  102: {
    alias: 'corvane-fo',
    brandName: 'Corvane Faroe Islands',
    language: 'da',
    timeZone: 'Atlantic/Faroe',
    country: 'FO',
    phone: '+298 70 01 02',
    vatRatePerMille: 250,
    money: (kroner) => Math.round(kroner * 1.06),
  },
  103: {
    alias: 'corvane-no',
    brandName: 'Corvane Norway',
    language: 'no',
    timeZone: 'Europe/Oslo',
    country: 'NO',
    phone: '+47 70 00 01 03',
    vatRatePerMille: 150,
    money: (kroner) => Math.round(kroner * 1.6),
  },
  104: {
    alias: 'corvane-de',
    brandName: 'Corvane Germany',
    language: 'de',
    timeZone: 'Europe/Berlin',
    country: 'DE',
    phone: '+49 40 700 01 04',
    vatRatePerMille: 190,
    // Keeps one decimal by rounding tenths: 82 / 7.5 is 10.93, times 10 rounds to 109, and
    // dividing again gives 10.9.
    money: (kroner) => Math.round((kroner / 7.5) * 10) / 10,
  },
}

/**
 * Serves both as the ways offered by the shops and as the keys of their delivery texts in
 * chainSeed, so a way added here gets its message too.
 */
const allWays: DeliveryChoiceKey[] = ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY']

/** One dish a weekday, from Monday on, and what it costs less. */
const dealsOfTheDay: [dish: string, kroner: number][] = [
  ['patty', 30],
  ['fish-chips', 30],
  ['schnitzel', 35],
  ['chicken-plate', 30],
  ['ribs', 40],
  ['steak', 40],
  ['pancakes', 15],
]

/** Two points pay for one krone; the client looks for the shop by its id. */
const pointsRule = (tenantId: number, shopPattern: string[], discountMax: number): PriceRule => ({
  tenantId,
  id: 'points',
  productSpecific: false,
  shopPattern,
  orderingDatePattern: ['*-*-*'],
  dateRule: 'creationDate',
  discountType: 'globalDiscountWithMax',
  options: { label: 'CorvanePoints', priority: 10, discountPct: 1, discountMax, pointsCoefficient: 0.5 },
})

/**
 * Returns the rules, but also changes the catalog: labelled writes product labels into its texts,
 * and the text for the TEN voucher is added. Call it once per catalog, after the products are in
 * place.
 */
function chainRules(
  catalog: CatalogBuilder,
  tenantId: number,
  sides: string[],
  burgers: string[],
): PriceRule[] {
  const { money } = catalog
  // Formats the converted amount for use inside a label. The label and the combined price each get
  // their own kroner figure, so 249 in the four-burger deal must be changed in both places.
  const written = (kroner: number) => formatPrice(money(kroner))
  // Shared by the rules that hold in any shop on any date. The weekday deals don't spread it,
  // since they are bound by weekDay instead of a date pattern. Without "as const" the dateRule
  // would widen to string and no longer fit PriceRule.
  const always = {
    tenantId,
    shopPattern: ['*'],
    orderingDatePattern: ['*-*-*'],
    dateRule: 'creationDate' as const,
  }
  // Puts a label on the products themselves, in four languages, and returns the text that
  // catalog.own gives for the same words, so that callers can use it in the rule's options.
  const labelled = (ids: readonly string[], productLabel: Words) => {
    for (const language of ['da', 'en', 'no', 'de'] as const) {
      for (const id of ids) {
        // A product without a text entry in this language is skipped silently, so a mistyped id
        // leads to a missing label and no error.
        const entry = catalog.texts[language].product?.[id]
        // Missing parts fall back: Norwegian to Danish, German to English, English to Danish.
        // "A|B" gives A, B, A, B, and a label without any bar is used for all four.
        const [da = '', en = da, no = da, de = en] = productLabel.split('|')
        // This replaces the entry's discount. If a product were named in two labelled rules, only
        // the label from the later call would remain.
        if (entry) entry.discount = { options: { productLabel: { da, en, no, de }[language] } }
      }
    }
    return catalog.own(productLabel)
  }
  // Makes a rule that prices a group of products together. The kroner argument is for the whole
  // group, not for each item: two barbecue burgers cost 82 in total before conversion. The name
  // goes on the rule, while the label also goes on each product in ids.
  const together = (
    id: string,
    ids: string[],
    applyQuantity: number,
    kroner: number,
    name: Words,
    label: Words,
  ): PriceRule => ({
    ...always,
    id,
    productSpecific: true,
    discountType: 'familyDiscount',
    productPattern: ids,
    options: {
      label: catalog.own(name),
      productLabel: labelled(ids, label),
      priority: 20,
      applyQuantity,
      newCombinedPrice: money(kroner),
      discountScope: 'single',
    },
  })
  // Passes the options on untouched, unlike together, so callers must convert discountMax
  // themselves. The Basic plan's 150 becomes 168 in Greenland.
  const forWholeOrder = (id: string, options: PriceRule['options']): PriceRule => ({
    ...always,
    id,
    productSpecific: false,
    discountType: 'globalDiscountWithMax',
    options,
  })
  // The discount counts up to this much of an order.
  const member = (plan: string, discountPct: number, discountMax: number) =>
    forWholeOrder(`member-${plan}`, {
      label: `ZuzovovOrod${plan}`,
      priority: 10,
      discountPct,
      discountMax: money(discountMax),
    })
  // One object feeds both the text key, "rule-voucher-ten", and the voucher rule at the end of the
  // list, so a changed id reaches both.
  const ten = { code: 'TEN', id: 'voucher-ten' }
  catalog.say('priceRule', `rule-${ten.id}`, {
    displayLabel: 'Rabatkode TEN|Voucher TEN|Rabattkode TEN|Gutschein TEN',
  })

  // The position in dealsOfTheDay decides the weekday: patty at index 0 gets day 1 and pancakes at
  // index 6 gets day 7, so reordering that list moves the deals. Mind the two scales further down:
  // percentDiscount takes 50 for half, while discountPct takes 0.5.
  return [
    ...dealsOfTheDay.map(([dish, kroner], index): PriceRule => ({
      tenantId,
      id: `deal-${dish}`,
      productSpecific: true,
      shopPattern: ['*'],
      weekDay: [index + 1],
      dateRule: 'creationDate',
      discountType: 'simpleDiscountFixedAmount',
      discountValue: money(kroner),
      productPattern: [dish],
      options: {
        discountScope: 'single',
        productLabel: labelled([dish], 'Dagens ret|Deal of the day|Dagens rett|Tagesgericht'),
      },
    })),
    {
      ...always,
      id: 'deal-lemonade',
      productSpecific: true,
      discountType: 'simpleDiscountFixedAmount',
      discountValue: money(8),
      productPattern: ['lemonade'],
      options: { discountScope: 'single' },
    },
    together(
      'two-for-one-barbecue',
      ['barbecue'],
      2,
      82,
      'To barbecueburgere for én|Two barbecue burgers for one|To barbecueburgere for én|Zwei Barbecue-Burger für einen',
      '2 for 1|2 for 1|2 for 1|2 für 1',
    ),
    together(
      'four-burgers',
      ['chicken', 'fish', 'halloumi', 'garden'],
      4,
      249,
      'Fire burgere|Four burgers|Fire burgere|Vier Burger',
      `4 for ${written(249)}|4 for ${written(249)}|4 for ${written(249)}|4 für ${written(249)}`,
    ),
    together(
      'three-dips',
      ['aioli', 'chili-mayo', 'remoulade', 'barbecue-dip', 'honey-mustard'],
      3,
      20,
      'Tre dips|Three dips|Tre dipper|Drei Dips',
      `3 for ${written(20)}|3 for ${written(20)}|3 for ${written(20)}|3 für ${written(20)}`,
    ),
    voucherRule(
      { code: 'FRIES', id: 'voucher-fries' },
      { tenantId, discountType: 'percentDiscount', discountValue: 50, productPattern: sides },
    ),
    voucherRule(
      { code: 'ONCE', id: 'voucher-once' },
      { tenantId, discountType: 'percentDiscount', discountValue: 25, productPattern: burgers },
    ),
    member('Basic', 0.3, 150),
    member('Premium', 0.4, 600),
    member('Exclusive', 0.5, 600),
    forWholeOrder('employee-token', {
      label: 'ZuzovovOrodForEmployees',
      priority: 10,
      discountPct: 0.5,
      discountMax: money(600),
    }),
    orderVoucherRule(ten, { tenantId, percent: 10 }),
  ]
}

const cardStyle = 'border-radius:20px;overflow:hidden;background:#fff5f2'
const cardText = 'padding:14px 18px 18px'

/** A marketing card: a picture over a heading and a line of text. */
const card = (picture: string, heading: string, text: string) =>
  `<div style="${cardStyle}"><img src="${picture}.png" alt="" style="display:block;width:100%"><div style="${cardText}"><h2 style="margin:0 0 4px;font-size:1rem">${heading}</h2><p style="margin:0">${text}</p></div></div>`

function marketing(catalog: CatalogBuilder, tenantId: number): TargetGroup[] {
  // Builds one grid cell: a default template from the catalog's own words, plus one template per
  // language. Keys in more are spread last and say what the card leads to, a product or an action.
  const cell = (picture: string, heading: Words, text: Words, more: object) => {
    // The index follows the order da, en, no, de. A missing part becomes an empty text here, with
    // no fallback to another language, so write out all four.
    const inLanguage = (index: number) =>
      card(picture, heading.split('|')[index] ?? '', text.split('|')[index] ?? '')
    const locales = Object.fromEntries(
      ['da', 'en', 'no', 'de'].map((code, index) => [code, { template: inLanguage(index) }]),
    )
    return { template: card(picture, catalog.own(heading), catalog.own(text)), locales, ...more }
  }
  const barbecue = cell(
    'burger-barbecue',
    'To barbecue\u00adburgere for én|Two barbecue burgers for one|To barbecue\u00adburgere for én|Zwei Barbecue-Burger zum Preis von einem',
    'Hele ugen, i alle restauranter.|All week, in every restaurant.|Hele uken, i alle restauranter.|Die ganze Woche, in allen Restaurants.',
    { productId: 'barbecue' },
  )
  const bowl = cell(
    'bowl-salmon',
    'Ny laksebowl|New salmon bowl|Ny laksebowl|Neue Lachs-Bowl',
    'Frisk, mættende og klar på fem minutter.|Fresh, filling and ready in five minutes.|Frisk, mettende og klar på fem minutter.|Frisch, sättigend und in fünf Minuten fertig.',
    { productId: 'salmon-bowl' },
  )
  const plans = cell(
    'menu-burger-bacon',
    'Spar på hvert måltid|Save on every meal|Spar på hvert måltid|Spare bei jeder Mahlzeit',
    'Se medlemskaberne, og få rabat fra i dag.|See the memberships and save from today.|Se medlemskapene, og få rabatt fra i dag.|Entdecke die Mitgliedschaften und spare ab heute.',
    { action: 'showSubscriptionPlans' },
  )
  const strips = cell(
    'wings',
    'Lørdag hele ugen|Saturday all week|Lørdag hele uken|Samstag, die ganze Woche',
    'Sprøde wings til deling.|Crispy wings to share.|Sprø wings til deling.|Knusprige Wings zum Teilen.',
    { productId: 'wings' },
  )
  // Each array after the expressions becomes one grid entry, with its cells as rows. The phone
  // group therefore has two entries, of one and two cards, and the wide group a single entry of
  // three.
  const offers = (id: string, expressions: string[], ...rows: (typeof bowl)[][]): TargetGroup => ({
    id,
    name: 'Offers',
    tenantId,
    isActive: true,
    priority: 10,
    expressions,
    options: { grid: rows.map((cells) => ({ rows: cells })) },
  })
  // The expressions are source text held in strings, so the compiler won't notice when a name such
  // as signedIn or pendingOrder changes.
  return [
    // Newcomers are shown the way to a meal, regulars what is new.
    offers(
      'offers-phone',
      ['return home && signedIn && (mobileApp || mobileWeb)'],
      [barbecue],
      [bowl, strips],
    ),
    offers('offers-wide', ['return home && signedIn && desktopWeb'], [barbecue, bowl, strips]),
    offers('offers', ['return productCatalog'], [barbecue, bowl]),
    {
      id: 'membership',
      name: 'Membership',
      tenantId,
      isActive: true,
      priority: 5,
      expressions: ['return pendingOrder && !subscribed', 'return subscriptionPlans && !subscribed'],
      options: { grid: [{ rows: [plans] }] },
    },
  ]
}

const terms = `<h2>Handelsbetingelser</h2>
<p>Du køber mad og drikke af den restaurant, som du vælger. Alle priser er med moms.</p>
<h3>Bestilling og betaling</h3><p>Ordren gælder, når den er betalt. Du får en kvittering på e-mail.</p>
<h3>Afhentning og levering</h3><p>Maden er klar til det tidspunkt, som du har valgt. Kommer du senere, holder vi den varm i en halv time.</p>
<h3>Fortrydelse</h3><p>Mad, som er lavet til dig, kan ikke returneres. Er der noget galt med den, så sig det til restauranten med det samme.</p>`

export function chainSeed(tenantId: number): Seed | undefined {
  const country = countries[tenantId as CountryTenantId]
  // The cast above only satisfies the compiler; an id outside the table is caught here, before its
  // places are looked up.
  if (!country) return undefined
  const { alias, brandName, language, timeZone, money, vatRatePerMille, phone } = country
  const shops = shopsAt(chainPlaces[tenantId as CountryTenantId], {
    brandName: 'Corvane',
    timeZone,
    country: country.country,
    phone,
    ways: allWays,
    deliveryPrice: money(39),
    idOf: (index) => {
      // Tenant 100 counts from 1, the others from their own hundred: the first shop of 103 gets
      // 10301, padded to twelve digits. With more than 100 shops a tenant would run into the next
      // one's ids, as index 100 of 101 gives 10201.
      const number = tenantId === 100 ? index + 1 : tenantId * 100 + index + 1
      return `00000000-0000-0000-0000-${String(number).padStart(12, '0')}`
    },
    // Tenant 100 starts at 10001 and tenant 103 at 20301.
    numberOf: (index) => 10000 + (tenantId === 100 ? 0 : tenantId * 100) + index + 1,
  })
  const shopIds = shops.map((shop) => shop.id)
  const catalog = new CatalogBuilder({ tenantId, language, money, vatRatePerMille })
  // This language hides the country's own one, since texts are needed in every catalog language.
  // The assignment below replaces the whole shop map, and the shops of one language share a single
  // deliveryMethods object.
  for (const language of languages) {
    const deliveryMethods = Object.fromEntries(
      allWays.map((ref) => [ref, { ASAPmessage: asSoonAsPossible[language] }]),
    )
    catalog.texts[language].shop = Object.fromEntries(
      shopIds.map((id) => [id, { shopOptions: { deliveryMethods } }]),
    )
  }
  const { burgers, sides, sweets, dips } = fillChainCatalog(catalog, tenantId, shopIds)
  // The points rule gets the explicit shop ids where the chain's own rules use "*".
  const priceRules = [
    ...chainRules(catalog, tenantId, sides, burgers),
    pointsRule(tenantId, shopIds, money(300)),
  ]

  // Properties are evaluated in order, so chainTags and marketing have both run on the catalog
  // before its texts are read near the end. The cheesecake is closed only in the first shop, and
  // the upsell list takes the second and third dip and the last sweet.
  return {
    tenantId,
    alias,
    brandName,
    timeZone,
    colours: coloursOf(tenantId),
    products: catalog.products,
    categories: catalog.categories,
    departments,
    priceRules,
    shops,
    pickupRules: [
      {
        id: 'sold-out-cheesecake',
        tenantId,
        // Staff close a single product for a shop under this name.
        name: 'ShopManager_CloseProduct',
        dateFilter: '*-*-*',
        weekDayFilter: null,
        shopFilter: shopIds.slice(0, 1),
        productFilter: ['cheesecake'],
        departmentFilter: null,
        isWhitelist: false,
        isActive: true,
        pickupRanges: [],
      },
    ],
    capacityRules: [],
    upsellRules: [],
    upsellProductIds: [
      'nuggets',
      'brownie',
      'aioli',
      'soft-ice',
      'sweet-fries',
      'latte',
      ...dips.slice(1, 3),
      ...sweets.slice(-1),
    ],
    vouchers: vouchers(shops),
    ...chainTags(catalog),
    targetGroups: marketing(catalog, tenantId),
    punchCardRules: [],
    funFacts: [
      'Pommes frites smager bedst de første syv minutter.',
      'Vi skærer 3.000 tomater om dagen, og de fleste af dem i skiver.',
      'En god burger vendes kun én gang.',
      'Salt på softice er bedre, end det lyder.',
    ],
    holidays: [],
    usualOrder: ['classic', 'fries', 'cola'],
    tenantSettings: {
      labels: labelStyles({ new: '#17663a', popular: '#c8102e' }),
      productBadges: productBadges('bm100'),
    },
    toggles: { marketingCards: true, favoriteProducts: true, enableNutritionalInformation: true },
    catalogTexts: catalog.texts,
    terms,
  }
}
