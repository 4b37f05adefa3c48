/*
 * Holds the demo's menu as plain data: a type for one dish and four arrays grouped by kind.
 * Nothing is computed here, and prices and texts are left in raw form for the importing code to
 * convert and split. No id occurs twice across the four arrays, so they can be merged into one
 * lookup by id.
 */
import type { Allergens } from '../facts'
import type { Words } from '../catalogBuilder'

/** A dish of the demo. Texts are Danish and English, separated by "|". */
export interface DemoDish {
  id: string
  /**
   * A bare name without path or extension. It often differs from the id: lemonade uses soda-lemon.
   */
  picture: string
  kroner: number
  /**
   * Zero is a real value, as for the water, so don't test this field by truthiness.
   */
  kcal: number
  /**
   * Left out, not set to an empty string, when a dish lists none.
   */
  contains?: Allergens
  /**
   * Both halves are written even when they are equal, as in "Brownie|Brownie".
   */
  name: Words
  /**
   * Sandwiches and bowls have this text; sweets and drinks do not, so readers must cope with
   * undefined.
   */
  about?: Words
}

export const sandwiches: DemoDish[] = [
  {
    id: 'club',
    picture: 'sandwich-club',
    kroner: 65,
    kcal: 520,
    contains: 'gmeu',
    name: 'Club sandwich|Club sandwich',
    about: 'Kylling, bacon, tomat og sprød salat.|Chicken, bacon, tomato and crisp lettuce.',
  },
  {
    id: 'tuna',
    picture: 'sandwich-tuna',
    kroner: 59,
    kcal: 480,
    contains: 'gfeu',
    name: 'Tunsandwich|Tuna sandwich',
    about: 'Med agurk, rødløg og citronmayo.|With cucumber, red onion and lemon mayo.',
  },
  {
    id: 'falafel-wrap',
    picture: 'wrap-falafel',
    kroner: 57,
    kcal: 430,
    contains: 'gt',
    name: 'Falafelwrap|Falafel wrap',
    about: 'Falafler, hummus og syltet rødkål.|Falafel, hummus and pickled red cabbage.',
  },
]

export const bowls: DemoDish[] = [
  {
    id: 'salmon-bowl',
    picture: 'bowl-salmon',
    kroner: 89,
    kcal: 540,
    contains: 'fst',
    name: 'Laksebowl|Salmon bowl',
    about: 'Laks, ris, edamame og avocado.|Salmon, rice, edamame and avocado.',
  },
  {
    id: 'chicken-bowl',
    picture: 'bowl-chicken',
    kroner: 79,
    kcal: 510,
    contains: 's',
    name: 'Kyllingebowl|Chicken bowl',
    about: 'Grillet kylling, quinoa og mango.|Grilled chicken, quinoa and mango.',
  },
  {
    id: 'greek-salad',
    picture: 'salad-greek',
    kroner: 72,
    kcal: 360,
    contains: 'm',
    name: 'Græsk salat|Greek salad',
    about: 'Feta, oliven, tomat og agurk.|Feta, olives, tomato and cucumber.',
  },
]

export const sweets: DemoDish[] = [
  { id: 'brownie', picture: 'brownie', kroner: 28, kcal: 310, contains: 'gme', name: 'Brownie|Brownie' },
  {
    id: 'carrot-cake',
    picture: 'carrot-cake',
    kroner: 32,
    kcal: 340,
    contains: 'gmen',
    name: 'Gulerodskage|Carrot cake',
  },
]

export const drinks: DemoDish[] = [
  { id: 'water', picture: 'water-sparkling', kroner: 22, kcal: 0, name: 'Danskvand|Sparkling water' },
  { id: 'lemonade', picture: 'soda-lemon', kroner: 28, kcal: 120, name: 'Citronlemonade|Lemonade' },
  { id: 'coffee', picture: 'coffee', kroner: 25, kcal: 5, name: 'Filterkaffe|Filter coffee' },
  { id: 'latte', picture: 'latte', kroner: 36, kcal: 150, contains: 'm', name: 'Caffe latte|Caffe latte' },
]
