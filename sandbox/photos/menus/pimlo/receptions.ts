/*
 * Defines the photos for reception food, from trays of small bites to boards, sliders and bowls.
 * The bites live in a lookup table of layers; tray repeats named bites over a centred grid, and
 * closeBite turns one name into a smaller tray with its own photo. The exported record mixes
 * written-out dishes with photos generated from the table's keys, so a new bite gets a photo
 * without further wiring.
 */
import { flower } from '../../things/herbs'
import { cubed, leaves, spoonful } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { boarded, bowled, dip } from '../../serve'
import type { Food, Spot } from '../../spot'
import { baguetteSlice, croute, flatbread, rye, sesameBun } from '../../things/bakery'
import { cube, eggSlice, filled, hardCheese, mozzarella, puddle } from '../../things/dairy'
import { prawn } from '../../things/fish'
import { almond, melon, pomegranate, redGrape } from '../../things/fruit'
import { friedOnion, horseradish } from '../../things/greens'
import { chiveRing, dill, leaf, sprig } from '../../things/herbs'
import { chicken, crumbed, lump, roastBeef, roastSlice, salami, serrano } from '../../things/meat'
import { cherryTomato, olive } from '../../things/round'
import { bonbon } from '../../things/sweets'

/** A bite on its base, as it stands on a tray. */
const bite =
  (top: Layer, base: Food = croute): Layer =>
  (spot, studio) => {
    // The base has to go first, because top then adds to the same spot that already holds it.
    spot.put(base)
    top(spot, studio)
  }
const bites: Record<string, Layer> = {
  laksetatar: bite((spot) => spot.heap(cubed('#f07f4f', 0.32), 26, 1.3).put(dill, 0, 0, { scale: 0.5 })),
  kyllingekurv: bite((spot) =>
    spot
      .put(spoonful('#f3e3b4', 1.5))
      .heap(chicken, 3, 0.6, 0.6, { scale: 0.3 })
      .put(leaf(), 0, 0, { scale: 0.7 }),
  ),
  tomatspyd: bite(
    (spot) =>
      spot
        .put(mozzarella(1.2), 0.5, 0.2)
        .put(cherryTomato, -0.8, -0.2)
        .put(leaf('#3f7d28', 1.1, 0.6), 0, -0.3),
    rollup('#f4ead2'),
  ),
  'serrano-melon': bite(
    (spot) => spot.put(melon(), 0, 0, { scale: 1.1 }).put(serrano, 0, 0, { scale: 0.62, lift: -0.1 }),
    rollup('#f4ead2'),
  ),
  gedeost: bite((spot) =>
    spot
      .put(mozzarella(1.35))
      .put(puddle('#d9912c', 1, 0.8, { high: 0.2 }), 0, 0)
      .put(almond, 0, 0, { scale: 0.8 }),
  ),
  roastbeefrulle: bite((spot) =>
    spot.heap(roastBeef, 2, 0.4, 0.4, { scale: 0.66 }).heap(horseradish, 22, 0.8).heap(friedOnion, 8, 0.7),
  ),
  rejeglas: bite(
    (spot) => spot.heap(prawn, 7, 1.2, 1.2, { scale: 0.75 }).put(dill, 0, 0, { scale: 0.5 }),
    rollup('#e3efe0'),
  ),
  // This entry does not go through bite, so it gets no base; void drops the value that put
  // returns.
  troeffel: (spot) => void spot.put(bonbon('#3b1c10', 'dust', '#8a5a3a'), 0, 0, { scale: 1.2 }),
}

/**
 * Has to stay a function declaration: bites calls it further up while the module loads, when a
 * const arrow would not be initialised yet.
 */
function rollup(tone: string): Food {
  return lump(tone, 2, { crust: tone, rough: 0 })
}
const tray =
  (names: readonly string[], columns: number, rows: number, gap = 5): Layer =>
  (spot, studio) => {
    // Walks the grid row by row. The name depends on the row alone, so a row holds one kind, and
    // the names start over when there are more rows than names. With 8 columns, 5 rows and a gap
    // of 4.9, index 17 is column 1 of row 2: it takes the third name and the position (1 - 3.5) ×
    // 4.9 = -12.25, (2 - 2) × 4.9 = 0. The non-null marks check nothing at run time, so an unknown
    // name or an empty list throws when the layer is called.
    for (let index = 0; index < columns * rows; index += 1) {
      const column = index % columns
      const row = Math.floor(index / columns)
      const layer = bites[names[row % names.length]!]!
      layer(
        spot.at((column - (columns - 1) / 2) * gap, (row - (rows - 1) / 2) * gap, spot.chance.between(0, 6)),
        studio,
      )
    }
  }
/**
 * The new half must follow the spread, or the one from boarded would win. Five columns and three
 * rows at 4.8 run from -9.6 to 9.6 and from -4.8 to 4.8.
 */
const closeBite = (name: string): Photo => ({ ...boarded(tray([name], 5, 3, 4.8)), half: 6.4 })

const slider =
  (filling: Layer): Layer =>
  (spot, studio) => {
    leaves(spot, 2.4, 2.4)
    filling(spot, studio)
    spot.put(sesameBun, 0.3, -0.2, { lift: 0.6, scale: 0.94 })
  }

/**
 * The generated bite photos are spread in the middle, so an entry written below them under a
 * bite's name would replace that bite's photo.
 */
export const receptions: Record<string, Photo> = {
  'seks-slags-til-glasset': boarded(
    tray(['laksetatar', 'gedeost', 'roastbeefrulle', 'tomatspyd', 'rejeglas'], 8, 5, 4.9),
    { half: 11.6 },
  ),
  ...Object.fromEntries(Object.keys(bites).map((name) => [name, closeBite(name)])),
  tapasbraet: boarded(
    (spot, studio) => {
      spot
        .at(-10, -5)
        .heap(serrano, 16, 7.4, 4.6, { scale: 1.25 })
        .row(salami('#a53a2c'), 12, [-14.4, 5], [-1, 8.6], { scale: 1.4 })
      spot
        .put(hardCheese, 5.4, -6.6, { turn: -0.3, scale: 1.3 })
        .put(hardCheese, 8.4, -3.4, { turn: 0.2, scale: 1.2 })
        .at(15.6, 0)
        .heap(almond, 26, 3.6, 3)
      spot.row(baguetteSlice, 6, [5, 7.4], [17, 8.4], { scale: 1.25 })
      dip('#7c8a34', 3.6)(spot.at(16, -8.6), studio)
      // The olives use the same 16, -8.6 as the dip and come after it, so the two numbers must
      // change together.
      spot.at(16, -8.6).heap(olive, 14, 2.2).at(1, 1.6).heap(redGrape, 12, 3, 2).put(sprig(), -4, 1)
    },
    { half: 12.4, on: 'deep' },
  ),
  sliders: boarded(
    (spot, studio) => {
      const fillings = [
        roastSlice('#7a4326', '#5c2e16', { a: 3.2, b: 3 }),
        crumbed('#d99a3e', { a: 3.2, b: 2.9 }),
        lump('#f1dfae', 2.8, { crust: '#c98a3c' }),
      ]
      // Five to a row against three fillings shifts the pattern from row to row: the first column
      // gets fillings 0, 2 and 1. Index 7 lands at 2 × 7.6 - 15.2 = 0 and 7.4 - 7.4 = 0, the
      // middle of the board.
      for (let index = 0; index < 15; index += 1)
        slider((at) => at.put(fillings[index % 3]!, -0.2, 0.3))(
          spot.at((index % 5) * 7.6 - 15.2, Math.floor(index / 5) * 7.4 - 7.4),
          studio,
        )
    },
    { half: 11.6 },
  ),
  'mini-smoerrebroed': boarded(
    (spot) => {
      const toppings: ((at: Spot) => void)[] = [
        (at) => at.row(eggSlice, 2, [-2, -0.4], [1, -0.4]).at(0.6, 0.8).heap(prawn, 12, 2.6, 1.2),
        (at) => at.heap(roastBeef, 4, 2.4, 1.4).heap(friedOnion, 22, 1.4).heap(horseradish, 20, 1),
        (at) => at.put(cube('#f0c95c', 2.6, 'satin'), 0, 0, { scale: 0.9 }).heap(redGrape, 4, 1.4, 1),
      ]
      for (let index = 0; index < 15; index += 1) {
        const at = spot.at((index % 5) * 8 - 16, Math.floor(index / 5) * 7.6 - 7.6, 0.08)
        at.put(rye, 0, 0, { scale: 0.58 })
        // One step down adds 5 to the index and 1 to the row, 6 in all, so a column keeps one
        // topping: indexes 2, 7 and 12 give 2, 8 and 14, which all leave 2.
        toppings[(index + Math.floor(index / 5)) % 3]!(at)
      }
    },
    { half: 11.6, on: 'fresh' },
  ),
  'snacks-til-bobler': {
    half: 11,
    on: 'deep',
    lay(spot, studio) {
      bowled((at) => at.heap(almond, 110, 5.4, 5.4), { r: 7.4 }).lay(spot.at(-13, -2.6), studio)
      bowled((at) => at.heap(olive, 44, 4.8, 4.8), { r: 6.6 }).lay(spot.at(2, 4.4), studio)
      bowled((at) => at.heap(flatbread(1.9, '#c9702c', '#8a2a3c', 0.2), 60, 5.6, 5.6), { r: 7.6 }).lay(
        spot.at(15.6, -3),
        studio,
      )
    },
  },
  gazpacho: boarded(
    (spot, studio) => {
      for (let index = 0; index < 10; index += 1) {
        // The comparison splits ten glasses into two rows of five; index 7 is in the second row,
        // at 2 × 8 - 16 = 0 and 4.4.
        const at = spot.at((index % 5) * 8 - 16, index < 5 ? -4.4 : 4.4)
        dip('#d8452a', 3.4)(at, studio)
        at.heap(cubed('#8fbf4a', 0.3), 9, 0.9).put(leaf('#3f7d28', 0.9, 0.5), 0.6, 0.4)
      }
    },
    { half: 9.6 },
  ),
  hummus: bowled(
    (spot) =>
      spot
        .put(filled(5.6, '#ecd6a0', { high: 2.2, swirl: '#f7ecc8', surface: 'moist' }))
        .scatter(pomegranate, 16, 4),
    { r: 7 },
  ),
  aioli: bowled(
    (spot) =>
      spot.put(filled(5.6, '#f9f0cf', { high: 2.2, surface: 'moist', rough: 0.3 })).scatter(chiveRing, 22, 4),
    { r: 7 },
  ),
  artiskokker: bowled((spot) => spot.heap(flower('#a3a04e', 1.45, '#3f4218'), 22, 4.2, 4.2), { r: 7 }),
}
