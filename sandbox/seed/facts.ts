/*
 * Turns an energy figure and a string of allergen letters into the product texts for one language.
 * The translations are arrays without language keys, so a single index, found once from the
 * language, picks the right word from each of them.
 */
import type { Language } from '@/i18n/build/catalogs'
import type { ProductAdditionalInformation } from '@/domains2/orders/types'

const allergens = {
  g: ['gluten', 'gluten', 'gluten', 'Gluten'],
  m: ['mælk', 'milk', 'melk', 'Milch'],
  e: ['æg', 'egg', 'egg', 'Ei'],
  f: ['fisk', 'fish', 'fisk', 'Fisch'],
  k: ['skaldyr', 'shellfish', 'skalldyr', 'Krebstiere'],
  n: ['nødder', 'nuts', 'nøtter', 'Nüsse'],
  s: ['soja', 'soy', 'soya', 'Soja'],
  t: ['sesam', 'sesame', 'sesam', 'Sesam'],
  u: ['sennep', 'mustard', 'sennep', 'Senf'],
  c: ['selleri', 'celery', 'selleri', 'Sellerie'],
  w: ['sulfitter', 'sulphites', 'sulfitter', 'Sulfite'],
} as const

/** One letter an allergen, such as "gme". */
export type Allergens = string

/**
 * These positions are the columns of the arrays above and below. A new language needs an entry
 * here and a further text in each array, or the lookups give undefined.
 */
const order: Language[] = ['da', 'en', 'no', 'de']
const sayings = {
  none: [
    'Ingen af de 14 allergener',
    'None of the 14 allergens',
    'Ingen av de 14 allergenene',
    'Keines der 14 Allergene',
  ],
  traces: [
    'Vi laver al mad i det samme køkken, så der kan være spor af andre allergener.',
    'We make all food in the same kitchen, so there may be traces of other allergens.',
    'Vi lager all mat på samme kjøkken, så det kan være spor av andre allergener.',
    'Wir bereiten alles in derselben Küche zu; Spuren anderer Allergene sind möglich.',
  ],
  energy: ['Energi', 'Energy', 'Energi', 'Energie'],
  fat: ['Fedt', 'Fat', 'Fett', 'Fett'],
  carbohydrate: ['Kulhydrat', 'Carbohydrate', 'Karbohydrat', 'Kohlenhydrate'],
  protein: ['Protein', 'Protein', 'Protein', 'Eiweiß'],
  salt: ['Salt', 'Salt', 'Salt', 'Salz'],
} as const

/** Nutrition facts, with a typical split of the energy into fat, carbohydrate and protein. */
export function factsOf(
  language: Language,
  kcal: number,
  contains: Allergens,
  isSweet: boolean,
): ProductAdditionalInformation {
  const at = order.indexOf(language)
  // Each split adds up to 1.
  const [fat, carbohydrate, protein] = isSweet ? [0.3, 0.62, 0.08] : [0.46, 0.34, 0.2]
  // A savoury dish of 780 kcal has 780 × 0.46 / 9 = 39.87, so 40 g of fat.
  const grams = (share: number, kcalPerGram: number) => Math.round((kcal * share) / kcalPerGram)
  // Salt for the same dish is 26.52 rounded to 27 tenths, so 2.7 in English and 2,7 elsewhere.
  const decimal = (value: number) => (language === 'en' ? String(value) : String(value).replace('.', ','))
  // An unknown letter adds no name; the others keep the order of the string, so "gme" in Danish
  // gives gluten, mælk, æg.
  const names = [...contains].flatMap((letter) => allergens[letter as keyof typeof allergens]?.[at] ?? [])
  return {
    longDescription: sayings.traces[at],
    allergens: names.length ? names.join(', ') : sayings.none[at],
    nutritional: [
      `${sayings.energy[at]} ${Math.round(kcal * 4.184)} kJ / ${kcal} kcal`,
      `${sayings.fat[at]} ${grams(fat, 9)} g`,
      `${sayings.carbohydrate[at]} ${grams(carbohydrate, 4)} g`,
      `${sayings.protein[at]} ${grams(protein, 4)} g`,
      `${sayings.salt[at]} ${decimal(Math.round(kcal * (isSweet ? 0.004 : 0.034)) / 10)} g`,
    ].join(', '),
  }
}
