/*
 * Holds the savoury pictures in one record: brunch, receptions, evenings, children's food and
 * holidays. A dish is mostly a layer, a function that adds foods to a spot, wrapped by a serving
 * helper that makes it a photo; a few entries write half, on and lay by hand and lay several
 * smaller photos inside. Helpers at the top share the repeated work: bite, tray and closeBite for
 * small bites, slider for buns, and stew for pots. Grids are plain index loops whose subtracted
 * constants set where the rows and columns start, so a change to a step or a count needs a new
 * constant too.
 */
import { cubed, leaves, spoonful } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { baked, boarded, bowled, dip, plated, platter, whole } from '../../serve'
import type { Food, Spot } from '../../spot'
import {
  bagel,
  baguetteSlice,
  croute,
  croissant,
  flatbread,
  roll,
  rye,
  sesameBun,
  sourdough,
  toast,
} from '../../things/bakery'
import {
  blueCheese,
  brie,
  crust,
  cube,
  eggHalf,
  eggSlice,
  filled,
  friedEgg,
  hardCheese,
  mozzarella,
  puddle,
} from '../../things/dairy'
import {
  almond,
  blueberry,
  grape,
  melon,
  orangeSlice,
  pomegranate,
  raspberry,
  redGrape,
  strawberry,
} from '../../things/fruit'
import {
  asparagus,
  avocado,
  ball,
  beet,
  carrotCoin,
  cherryTomato,
  chiveRing,
  cucumber,
  dill,
  friedOnion,
  horseradish,
  leaf,
  lemonSlice,
  mushroom,
  olive,
  onionRing,
  pea,
  potato,
  radish,
  redCabbage,
  roastPotato,
  sprig,
  strand,
  tomato,
} from '../../things/greens'
import {
  chicken,
  crumbed,
  herring,
  lump,
  mussel,
  porkSlice,
  prawn,
  roastBeef,
  roastSlice,
  salami,
  sausage,
  serrano,
  smokedSalmon,
} from '../../things/meat'
import { bonbon } from '../../things/sweets'

/**
 * These three foods are built once and shared by the layers below, so a change to corn shows both
 * in the taco and in the pile beside it.
 */
const pork = strand(['#a5562c', '#8a4018', '#c0743a'], 1.3, 0.18)
const corn = ball('#f2c23c', 0.36)
const granola = ball('#c08a4a', 0.34, { long: 1.4, surface: 'satin', skin: '#8a5a2a' })

/** A bite on its base, as it stands on a tray. */
const bite =
  (top: Layer, base: Food = croute): Layer =>
  (spot, studio) => {
    // Whatever top adds comes after the base on the same spot. Callers that leave the base out get
    // croute.
    spot.put(base)
    top(spot, studio)
  }
/**
 * Keys are used twice: tray looks bites up by them, and the exported record makes a photo out of
 * each. Renaming one therefore renames a photo and also breaks any tray list that still has the
 * old name.
 */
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
  // Written without bite because it stands on no base; void makes the arrow return nothing
  // although put gives back a value for chaining.
  troeffel: (spot) => void spot.put(bonbon('#3b1c10', 'dust', '#8a5a3a'), 0, 0, { scale: 1.2 }),
}

/**
 * The same tone serves as body and crust, which gives a wrap of one colour. It is declared with
 * function so that it is hoisted: the bites table above already calls it during module load.
 */
function rollup(tone: string): Food {
  return lump(tone, 2, { crust: tone, rough: 0 })
}
const tray =
  (names: readonly string[], columns: number, rows: number, gap = 5): Layer =>
  (spot, studio) => {
    // A single counter covers the grid, and subtracting half of the last column and row number
    // centres it on zero. For 8 by 5 with a gap of 4.9, the last index, 39, is column 7 of row 4,
    // so it lands at 3.5 × 4.9 = 17.15 and 2 × 4.9 = 9.8 and uses the fifth name. The random third
    // argument is drawn anew for each bite, so neighbours of one kind need not look alike.
    for (let index = 0; index < columns * rows; index += 1) {
      const column = index % columns
      const row = Math.floor(index / columns)
      // Both lookups are asserted rather than checked. The layer is resolved here, when the tray
      // is laid, so a misspelt name passes the module load and fails at the call below.
      const layer = bites[names[row % names.length]!]!
      layer(
        spot.at((column - (columns - 1) / 2) * gap, (row - (rows - 1) / 2) * gap, spot.chance.between(0, 6)),
        studio,
      )
    }
  }
/**
 * Copies the boarded photo and then sets half, in that order, so that 6.4 is the value that stays.
 * The list of one name fills all 15 places, since any row number modulo 1 is 0.
 */
const closeBite = (name: string): Photo => ({ ...boarded(tray([name], 5, 3, 4.8)), half: 6.4 })

const slider =
  (filling: Layer): Layer =>
  (spot, studio) => {
    // The filling runs between the leaves and the bun. It gets the same spot and studio, so any
    // layer can serve as a filling, including one that needs the studio.
    leaves(spot, 2.4, 2.4)
    filling(spot, studio)
    spot.put(sesameBun, 0.3, -0.2, { lift: 0.6, scale: 0.94 })
  }
/**
 * Shared by the pot dishes, with the foods given as [food, count, scale] tuples. A missing scale
 * becomes 1, so [carrotCoin, 16] scatters 16 coins at full scale. Foods are added in the order of
 * the arguments.
 */
const stew = (spot: Spot, sauce: string, ...foods: readonly (readonly [Food, number, number?])[]) => {
  // The sauce goes in before the foods. It is 8.6 wide against 7.4 for the scattering, which
  // leaves a margin of 1.2 to the edge; keep the second number below the first.
  spot.put(filled(8.6, sauce, { high: 2.6, rough: 0.25 }))
  for (const [food, count, scale = 1] of foods) spot.scatter(food, count, 7.4, 7.4, { scale, lift: -0.5 })
  // Garnish comes last, after all the foods, so it is not followed by anything that could cover
  // it.
  spot.scatter(chiveRing, 50, 7.4, 7.4).put(sprig(), 0, 0)
}

/**
 * Sections are separated by comments but share one set of keys, so names must be unique across all
 * of them. The spread of bite photos also adds names such as laksetatar that are not written out
 * here.
 */
export const savoury: Record<string, Photo> = {
  /* ---------- Brunch ---------- */
  weekendbrunch: plated(
    (spot, studio) => {
      spot
        .put(friedEgg, -5, -4.2)
        .put(sausage, 2.6, -6.6, { turn: 0.2 })
        .put(sausage, 3.4, -4.6, { turn: 0.3 })
      spot.row(flatbread(3, '#e3b062'), 3, [-6, 4.4], [-4.6, 5.2]).at(-5.2, 4.8).heap(blueberry, 9, 1.6)
      spot
        .put(roll, 5.6, 4.6, { scale: 1.05 })
        .row(cucumber, 3, [1, 0.6], [4, 0])
        .at(0.4, 7)
        .heap(strawberry, 4, 1.6)
      // dip returns a layer, not a photo, which is why it is called directly with a spot and the
      // studio. Forgetting the second call would build the dip and lay nothing.
      dip('#fdfaf4', 2.6)(spot.at(7.6, -1), studio)
    },
    { on: 'fresh' },
  ),
  bagelbuffet: boarded((spot, studio) => {
    spot.row(bagel, 3, [-14, -6], [-6, -6.6], { scale: 1.1 }).put(bagel, -12, 5, { scale: 1.1 })
    spot
      .at(4, -6)
      .heap(smokedSalmon, 12, 5, 3.4, { scale: 1.2 })
      .row(cucumber, 8, [-5, 9.6], [5, 10], { scale: 1.1 })
      .at(13.6, 4.4)
      .heap(chicken, 6, 4, 3, { scale: 0.7 })
    // leaves takes the spot as an argument instead of being a method on it, so it has to break the
    // chain of calls.
    leaves(spot.at(3.4, 3.4), 4.4, 2.8)
    dip('#fbf7ea', 3.8, '#eef0d0')(spot.at(14, -6.6), studio)
    spot.scatter(onionRing(), 4, 4).put(lemonSlice, -2.4, -9.6)
  }),
  skyrbar: boarded(
    (spot, studio) => {
      for (let index = 0; index < 8; index += 1) {
        // Four columns give x values of -14.1, -4.7, 4.7 and 14.1, and the comparison picks the
        // row. Index 5, for example, is at -4.7 and 5.
        const at = spot.at((index % 4) * 9.4 - 14.1, index < 4 ? -5 : 5)
        dip('#fdfbf6', 3.8)(at, studio)
        // Granola and berries go in after the dip that holds them. Odd indexes get raspberries and
        // even ones blueberries; since a row has four bowls, the two rows repeat the same order.
        at.at(-0.9, 0.2)
          .heap(granola, 34, 1.6, 2)
          .at(1.2, -0.2)
          .heap(index % 2 ? raspberry : blueberry, 7, 1.2, 1.5)
      }
    },
    { half: 11.4 },
  ),
  pandekagetaarn: plated(
    (spot) => {
      // The start and end points differ by little, from -0.6, 0.8 to 0.8, -0.8, so five pancakes
      // of 6.4 overlap almost fully and read as a stack.
      spot.row(flatbread(6.4, '#e0aa58', '#a8621f', 1.1), 5, [-0.6, 0.8], [0.8, -0.8])
      spot
        .put(puddle('#a5561a', 5, 3.6), 0.8, -0.6)
        .heap(blueberry, 26, 3, 2.4)
        .scatter(raspberry, 6, 4)
        .put(cube('#f7e08c', 1, 'wet'), -2.6, 1.4, { turn: 0.4 })
      // A second, wider scatter of the same berry, at 9 against the 3 by 2.4 heap, puts loose ones
      // around the stack as well as on it.
      spot.scatter(blueberry, 9, 9)
    },
    { on: 'deep' },
  ),
  'croissanter-og-syltetoej': boarded(
    (spot, studio) => {
      // The croissants are heaped around the middle, and the three dips take x values of 15.4 and
      // more to stay at the side.
      spot.heap(croissant, 8, 10, 6.4, { scale: 1.4 })
      dip('#b5183c', 3.2)(spot.at(17, -6.6), studio)
      dip('#e89a2c', 3.2)(spot.at(17.4, 1.4), studio)
      dip('#3f2a5c', 3.2)(spot.at(15.4, 8.8), studio)
    },
    { half: 12 },
  ),
  'groen-brunch': plated(
    (spot, studio) => {
      spot
        .put(toast, -4.6, -3.6, { turn: 0.3, scale: 0.9 })
        .at(-4.6, -3.8)
        .row(avocado, 7, [-3, 0.6], [3.2, 0.2], { turn: 0.2 })
      spot
        .row(tomato, 3, [2.6, -6.4], [6.6, -3.4])
        .at(5, 3)
        .heap(mushroom, 10, 3, 2.4)
        .at(-3.6, 5.4)
        .heap(strawberry, 5, 2.4, 1.6)
      // The dip is added after the vegetables, and the sprigs and seeds after the dip, so the
      // garnish can also fall on it.
      dip('#ecd6a0', 2.7, '#f7ecc8')(spot.at(1, 3), studio)
      spot.scatter(sprig(), 4, 7).scatter(pomegranate, 12, 7)
    },
    { on: 'pale' },
  ),
  appelsinjuice: boarded((spot) => spot.row(orangeSlice, 7, [-10, 0], [10, 1], { scale: 1.7 }), { half: 8 }),
  aeblemost: boarded((spot) => spot.heap(ball('#c4402c', 3.4, { skin: '#e0a53c' }), 9, 9, 4), { half: 8 }),

  /* ---------- Receptions ---------- */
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
      // Repeats the position of the dip on the line before, which puts the olives where the dip
      // is; move both together.
      spot.at(16, -8.6).heap(olive, 14, 2.2).at(1, 1.6).heap(redGrape, 12, 3, 2).put(sprig(), -4, 1)
    },
    { half: 12.4, on: 'deep' },
  ),
  sliders: boarded(
    (spot, studio) => {
      // The three fillings are made once, outside the loop, and used five times each over the 15
      // buns.
      const fillings = [
        roastSlice('#7a4326', '#5c2e16', { a: 3.2, b: 3 }),
        crumbed('#d99a3e', { a: 3.2, b: 2.9 }),
        lump('#f1dfae', 2.8, { crust: '#c98a3c' }),
      ]
      // Index modulo 3 picks the filling and modulo 5 the column. As 5 is no multiple of 3, the
      // kinds shift by row: the second row starts with index 5, which is filling 2, and the third
      // with index 10, which is filling 1.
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
      // Each topping is a function of the spot, so it can chain several foods onto the bread
      // already there. The void return type lets the arrows ignore the chained value.
      const toppings: ((at: Spot) => void)[] = [
        (at) => at.row(eggSlice, 2, [-2, -0.4], [1, -0.4]).at(0.6, 0.8).heap(prawn, 12, 2.6, 1.2),
        (at) => at.heap(roastBeef, 4, 2.4, 1.4).heap(friedOnion, 22, 1.4).heap(horseradish, 20, 1),
        (at) => at.put(cube('#f0c95c', 2.6, 'satin'), 0, 0, { scale: 0.9 }).heap(redGrape, 4, 1.4, 1),
      ]
      for (let index = 0; index < 15; index += 1) {
        const at = spot.at((index % 5) * 8 - 16, Math.floor(index / 5) * 7.6 - 7.6, 0.08)
        at.put(rye, 0, 0, { scale: 0.58 })
        // Adding the row number makes a step down count as 6, a multiple of 3, so toppings stay
        // the same down a column. Indexes 4, 9 and 14 give 4, 10 and 16, and all of them pick
        // topping 1.
        toppings[(index + Math.floor(index / 5)) % 3]!(at)
      }
    },
    { half: 11.6, on: 'fresh' },
  ),
  'snacks-til-bobler': {
    half: 11,
    on: 'deep',
    lay(spot, studio) {
      // Each bowl has an r that is larger than its heap, here 7.4 against 5.4. The full photo is
      // built and then just its lay is used, so the outer half and on apply.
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
        // Ten glasses stand in two rows of five, at x from -16 to 16 in steps of 8; indexes 0 to 4
        // take -4.4 and the rest take 4.4.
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
  artiskokker: bowled(
    (spot) => spot.heap(lump('#a5a45a', 1.9, { crust: '#6d7034', rough: 0.3, wet: true }), 18, 4.4, 4.4),
    { r: 7 },
  ),

  /* ---------- Evenings ---------- */
  'byg-selv-tacos': boarded(
    (spot, studio) => {
      spot.row(flatbread(6, '#f0dcaa', '#b5793a', 0.3), 4, [-14, -4], [-9, -2], { scale: 1.05 })
      // The spot is kept in a variable because leaves needs it as an argument between two chains.
      // Bread, leaves and filling all go to this one spot, in that order.
      const taco = spot.at(3, -4.4)
      taco.put(flatbread(6.4, '#f0dcaa', '#b5793a', 0.3))
      leaves(taco, 3.4, 3)
      taco
        .heap(pork, 90, 3.6, 2.4)
        .scatter(corn, 20, 3.6)
        .row(avocado, 3, [-1.6, 1], [1.4, 1.2])
        .scatter(onionRing('#c2447a', 0.8), 4, 2.4)
      dip('#c4341c', 3.2)(spot.at(15, -8), studio)
      dip('#7fa53c', 3.2)(spot.at(16.6, 0), studio)
      dip('#fdfaf4', 3.2)(spot.at(14, 7.6), studio)
      spot.at(3.6, 7.8).heap(corn, 120, 4, 2.4).row(lemonSlice, 4, [-15, 8.6], [-5, 9], { scale: 0.9 })
    },
    { half: 12.2 },
  ),
  'simregryde-med-kylling': bowled((spot) =>
    stew(spot, '#ecd8a4', [chicken, 9, 0.62], [carrotCoin, 16], [mushroom, 7, 0.8], [pea, 30]),
  ),
  'boeuf-bourguignon': bowled(
    (spot) =>
      stew(
        spot,
        '#4a1c12',
        [lump('#5c2a18', 1.9, { crust: '#2c1208', wet: true }), 15],
        [ball('#ecdcc0', 0.9), 9],
        [mushroom, 9, 0.9],
        [carrotCoin, 9],
      ),
    { on: 'deep' },
  ),
  'paella-til-bordet': whole(
    15,
    (spot) => {
      // The rice bed is 14.4 in a pan made with 15, and the grains scatter within 14 so that they
      // stay inside the bed. At 900 pieces this is by far the largest count in the record, and the
      // first number to lower if laying is slow.
      spot
        .put(filled(14.4, '#e0a52c', { high: 1.2, rough: 0.3, surface: 'moist' }))
        .scatter(ball('#f0bc3c', 0.3, { long: 1.8, surface: 'moist' }), 900, 14, 14)
      // The rings sit at different distances, mussels at 6.2, prawns at 10.4 and lemon at 12.6, so
      // a change to one should leave room for the next.
      spot
        .ring(prawn, 11, 10.4, { scale: 1.9 })
        .ring(mussel, 9, 6.2, { scale: 1.15 })
        .scatter(chicken, 6, 6, 6, { scale: 0.6 })
        .scatter(pea, 70, 13)
        .ring(lemonSlice, 6, 12.6, { from: 0.3 })
      spot.scatter(asparagus, 6, 9, 9, { scale: 0.5 })
    },
    { half: 14 },
  ),
  'vegetarisk-moussaka': baked(15, 10.5, (spot) => {
    // The crust is 1.1 smaller than the dish in both directions, 13.9 against 15 and 9.4 against
    // 10.5, which keeps it within the rim.
    spot.put(crust(13.9, 9.4, '#f5dea4', '#a5521c', { rough: 0.7 })).scatter(sprig(), 7, 10, 6)
  }),
  'stor-groen-salat': bowled((spot) => {
    // The last argument passes cucumber and radish along to leaves; the avocado, peas and seeds
    // come afterwards.
    leaves(spot, 8.6, 8.6, [cucumber, radish])
    spot.row(avocado, 6, [-4, 2], [3, 3.4], { turn: 0.3 }).scatter(pea, 60, 7.4).scatter(pomegranate, 60, 7.4)
  }),

  /* ---------- Children ---------- */
  'mini-pizzaer': boarded(
    (spot) => {
      for (let index = 0; index < 8; index += 1) {
        const at = spot.at((index % 4) * 9.8 - 14.7, index < 4 ? -5 : 5)
        // The sizes shrink from 4.4 for the bread to 3.6 for the sauce and 3.3 for the cheese, so
        // a rim of each layer stays visible.
        at.put(flatbread(4.4, '#e0b06a', '#a8621f', 0.8))
          .put(puddle('#c9381c', 3.6, 3.6, { loose: 0.05 }))
          .put(puddle('#f5d88a', 3.3, 3.3, { surface: 'moist', lumps: 0.3, browned: '#d99a3c' }))
        // Odd indexes get salami and even ones tomato with a leaf. With four to a row, both rows
        // have the kinds in the same order.
        if (index % 2) at.scatter(salami('#b5442c', 0.9), 5, 2.4)
        else at.scatter(cherryTomato, 4, 2.2, 2.2, { scale: 0.6 }).put(leaf('#3f7d28', 1.1, 0.6))
      }
    },
    { half: 10.8, on: 'fresh' },
  ),
  poelsehorn: boarded((spot, studio) => {
    for (let index = 0; index < 12; index += 1) {
      // The columns run from -16 to 8 instead of being centred, which leaves the right side free
      // for the dip at 16.4.
      const at = spot.at((index % 4) * 8 - 16, Math.floor(index / 4) * 7 - 7, 0.5)
      // The sausage and the croissant share one place; the croissant's smaller scale, 0.8 against
      // 0.92, and its lift of -0.6 go with that.
      at.put(sausage, 0, 0, { scale: 0.92 }).put(croissant, 0, 0, { scale: 0.8, lift: -0.6 })
    }
    dip('#b5200f', 4)(spot.at(16.4, 0), studio)
  }),
  frugtspyd: boarded(
    (spot) => {
      for (let row = 0; row < 5; row += 1) {
        const at = spot.at(0, row * 5 - 10, 0.03)
        // Listed from one end of the skewer to the other. Nine fruits at steps of 4 run from -16
        // to 16, so a longer or shorter list needs a new offset to stay centred.
        const fruits = [
          strawberry,
          melon(),
          grape,
          strawberry,
          melon('#c9d98a'),
          redGrape,
          strawberry,
          melon(),
          grape,
        ]
        // Each fruit gets its own random turn of up to 0.3 either way, so that the five skewers,
        // which repeat one list, do not look identical.
        fruits.forEach((fruit, index) =>
          at.put(fruit, index * 4 - 16, 0, { scale: 1.3, turn: spot.chance.between(-0.3, 0.3) }),
        )
      }
    },
    { half: 11 },
  ),

  /* ---------- Holidays ---------- */
  paaskefrokost: {
    half: 19,
    on: 'fresh',
    lay(spot, studio) {
      // The platter is laid through its own lay at a spot of this table, so the coordinates inside
      // its callback are written around the platter, not around the table.
      platter((at) => {
        at.row(roastSlice('#b5655c', '#5c2f1c', { a: 4, b: 3 }), 7, [-11, -3], [9, -2], { scale: 1.4 })
          .at(0, 6)
          .heap(roastPotato, 18, 11, 3)
          .scatter(sprig('#4f7d2c', 0.14, 1.6), 5, 10, 4)
      }).lay(spot.at(-12, -8, -0.05), studio)
      plated((at) => at.ring(eggHalf, 7, 6).heap(prawn, 30, 3.6).scatter(dill, 5, 6)).lay(
        spot.at(24, -7),
        studio,
      )
      // Three bowls share one recipe and differ in x and tone. The literal pairs are marked const
      // to remain tuples; a fourth bowl needs just another pair, 11 away from its neighbour.
      for (const [x, tone] of [
        [-22, '#ece3d0'],
        [-11, '#b5445c'],
        [0, '#e9c25c'],
      ] as const)
        bowled(
          (at) =>
            at
              .put(filled(4.4, tone, { high: 2 }))
              .heap(herring, 8, 3, 3)
              .put(dill),
          { r: 5.4 },
        ).lay(spot.at(x, 13), studio)
      boarded((at) => at.row(rye, 4, [-9, 0], [9, 0], { turn: 1.5 })).lay(spot.at(28, 20, 0.06), studio)
    },
  },
  'julefrokost-klassisk': {
    half: 19,
    on: 'deep',
    // Four inner photos make up this table, laid in order with the outer studio. Each takes a spot
    // of its own, so one can be moved without touching what lies on it.
    lay(spot, studio) {
      platter((at) =>
        at
          .row(porkSlice, 6, [-11, -2.6], [10, -2], { scale: 1.5, turn: 0.1 })
          .at(-7, 7)
          .heap(redCabbage, 190, 6, 3)
          .at(8, 7)
          .heap(potato, 12, 6, 2.6),
      ).lay(spot.at(-10, -7, 0.04), studio)
      plated((at) =>
        at
          .row(crumbed(), 3, [-3, -3.6], [2, 3.6], { turn: 0.3, scale: 1.1 })
          .row(lemonSlice, 3, [4, -4], [7, 1])
          .put(spoonful('#efd768', 2, '#7d9a3c'), -5, 4.4),
      ).lay(spot.at(25, -6), studio)
      bowled(
        (at) =>
          at
            .put(filled(5, '#ece3d0', { high: 2 }))
            .heap(herring, 9, 3.4, 3.4)
            .scatter(onionRing(), 4, 3)
            .put(dill),
        { r: 6.4 },
      ).lay(spot.at(-22, 14), studio)
      boarded((at) => at.row(sausage, 6, [-10, 0], [10, 0.6], { turn: 1.3, scale: 1.35 })).lay(
        spot.at(8, 20, -0.04),
        studio,
      )
    },
  },
  'nytaarsaften-for-to': plated(
    (spot) => {
      // Sauce first, then the meat on it; the vegetables follow in a second chain with places of
      // their own.
      spot
        .put(puddle('#4f2412', 7, 4), 1, 2)
        .row(roastSlice('#b84a48', '#3b1c10', { a: 3.2, b: 3 }), 3, [-3.6, -2.6], [3.4, -2], { scale: 1.3 })
      spot
        .row(asparagus, 4, [-1, 3.6], [0, 6])
        .at(6, 3.6)
        .heap(mushroom, 7, 2.4)
        .row(beet, 3, [-7.6, 2.4], [-6, 5])
    },
    { on: 'deep' },
  ),
  'vin-og-ost': boarded(
    (spot) => {
      spot
        .put(brie(6.4), -10, -3.6)
        .put(blueCheese, 6, -6, { turn: 2.4, scale: 1.5 })
        .put(hardCheese, 7, 5.4, { turn: 0.4, scale: 1.4 })
      spot
        .at(-2, 6)
        .heap(redGrape, 30, 5.6, 3.4)
        .row(sourdough, 1, [17, 0], [17, 0], { scale: 0.8 })
        .scatter(almond, 10, 15, 9)
    },
    { half: 11, on: 'deep' },
  ),
}
