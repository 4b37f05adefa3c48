/*
 * Builds savoury photos from three groups: dinners, seafood and the counter. Most entries pass a
 * laying function to a serving helper such as fine(), boarded() or bowled(), which sets it on a
 * plate, board or bowl; two entries write the photo out by hand because they combine several
 * vessels. The garnishes declared at the top are created once and reused by many dishes. Within a
 * dish, calls run from the bottom layer up, and a fresh statement on spot measures from the centre
 * again.
 */
import { cubed, leaves, lentil, spoonful } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { baked, boarded, bowled, dip, plated, platter, whole } from '../../serve'
import type { Spot } from '../../spot'
import type { TableName } from '../../studio'
import { crispbread, flatbread, sourdough, breadSlice } from '../../things/bakery'
import * as china from '../../things/china'
import {
  blueCheese,
  brie,
  crust,
  cube,
  eggHalf,
  filled,
  hardCheese,
  mozzarella,
  puddle,
  wedge,
} from '../../things/dairy'
import { almond, appleSlice, blackberry, cherry, hazelnut, pistachio, redcurrant } from '../../things/fruit'
import {
  asparagus,
  ball,
  beet,
  caper,
  carrot,
  chiveRing,
  cucumber,
  dill,
  florets,
  flower,
  leaf,
  lemonSlice,
  mushroom,
  onionRing,
  pea,
  potato,
  radish,
  sprig,
  whiteAsparagus,
} from '../../things/greens'
import { fillet, herring, lump, mussel, prawn, roastSlice, roe, salami, serrano } from '../../things/meat'
import { oval } from '../../shapes'

/**
 * One sprig shared by many dishes; recolouring it here changes the herb on plates and boards
 * alike.
 */
const thyme = sprig('#66784a', 0.14, 1.7)
const petal = flower('#d9c2e0', 0.7, '#8a6aa0')
/**
 * Cut once and laid twice by the sourdough entry, so both slices share the same outline and crust.
 */
const slice = breadSlice(oval(6.4, 4.4), 7, { crust: '#6d3a16' })
const ice = cube('#e6f0f2', 1.6, 'wet')
/**
 * Returns what scatter() returns, so a caller could go on chaining; x and y shift the whole patch
 * of drops and not the single drops.
 */
const greenOil = (spot: Spot, x = 0, y = 0) =>
  spot.at(x, y).scatter(puddle('#5c7a2a', 0.5, 0.4, { high: 0.12 }), 13, 4.6, 3.4)

/** Little on a large plate, seen from near by. */
const fine = (food: Layer, { on }: { on: TableName }): Photo => plated(food, { on, half: 8.8 })

export const savoury: Record<string, Photo> = {
  'middag-for-to': fine(
    (spot) => {
      // Centred at (1, 1.8), the gravy shows mainly on the side where the carrots lie, since the
      // slices run along y = -1.6 to -1.
      spot.put(puddle('#6d3a1c', 5, 3), 1, 1.8)
      spot.row(roastSlice('#b8625a', '#3f2414', { a: 3, b: 2.7 }), 4, [-3.6, -1.6], [3.4, -1], {
        scale: 1.15,
      })
      spot
        .row(carrot('#d97a2c'), 2, [0, 4], [0.6, 5.6], { turn: 0.2, scale: 0.8 })
        .put(thyme, -3, 2.6)
        .scatter(leaf('#5c7a34', 1.1, 0.5), 6, 4.6)
    },
    { on: 'deep' },
  ),
  'braiseret-lam': fine(
    (spot) => {
      spot.put(puddle('#3f1c10', 6, 4.4), 0, 1)
      // Three lumps heaped within 2.4 by 1.6, less than the size of 3.2 given to a single one, so
      // they are bound to crowd together into one mound.
      spot.heap(lump('#6b331c', 3.2, { crust: '#2c120a', long: 1.2, wet: true, rough: 0.16 }), 3, 2.4, 1.6)
      spot
        .row(carrot('#d97a2c'), 3, [-3, 3.6], [3.6, 5.2], { turn: 0.5, scale: 0.86 })
        .row(carrot('#e9d9ae'), 2, [4, -4], [5, -2.4], { turn: 1.1, scale: 0.8 })
      // at() moves the origin, so the two sprigs belong to the small heap and not to the plate
      // centre: move (-5, -1.6) and onions and thyme travel together.
      spot.at(-5, -1.6).heap(ball('#e3d2b4', 0.9), 5, 2).put(thyme, 0.6, -0.8).put(thyme, 3, 1, { turn: 1 })
    },
    { on: 'deep' },
  ),
  'confiteret-and': fine(
    (spot) => {
      // The lentils form the bed and must come before the meat, which is placed on them with a
      // slight turn.
      spot
        .heap(lentil, 620, 5.4, 4)
        .put(lump('#a5561f', 3.4, { crust: '#5c2610', long: 1.45, wet: true, rough: 0.1 }), 0, -0.6, {
          turn: 0.3,
        })
      spot
        .put(lump('#f0e3cc', 0.8, { long: 1.8, crust: '#d9c4a0', rough: 0 }), 5.8, 1.2, { turn: 0.3 })
        .scatter(cherry, 7, 6, 4.4, { scale: 0.9 })
        .put(thyme, -1, 0)
    },
    { on: 'fresh' },
  ),
  'stegt-blomkaal': fine(
    (spot) => {
      // Sauce at 7.4 by 6.4 under florets of 6.2 leaves a rim of 1.2 along one axis and 0.2 along
      // the other. Capers and almonds spread past 6.2, so some can land out on that rim.
      spot
        .put(puddle('#b5742c', 7.4, 6.4))
        .put(florets('#ecdcb4', 6.2, '#a5622a'))
        .scatter(caper, 18, 7.4)
        .scatter(almond, 9, 7.2, 6.6, { scale: 0.7 })
        .scatter(leaf('#5c7a34', 1, 0.5), 8, 6.6)
    },
    { on: 'deep' },
  ),
  'tatar-med-sennep': fine(
    (spot) => {
      spot.heap(cubed('#a52a2c', 0.34), 330, 3.9, 3.9).put(ball('#f5a51c', 1.25), 0, 0, { lift: -0.4 })
      // The two rings sit outside the heap, whose spread is 3.9: capers at 5.6 and onions at 6.4.
      // Widening the heap by much would run it into the capers.
      spot
        .ring(caper, 13, 5.6)
        .ring(onionRing('#a5486a', 0.6), 6, 6.4, { from: 0.4 })
        .scatter(chiveRing, 40, 4)
        .put(spoonful('#d9a82c', 0.9), 6.4, 3)
      spot.row(crispbread, 2, [-7.6, 4.4], [-6.6, 5.4], { turn: 0.6, scale: 0.8 })
    },
    { on: 'pale' },
  ),
  'gratineret-jordskok': baked(13, 9, (spot) =>
    spot
      .put(crust(11.9, 7.9, '#ecd6a0', '#a5622a', { rough: 1 }))
      .scatter(thyme, 8, 9, 5)
      .scatter(hazelnut, 14, 9, 5),
  ),

  /* ---------- For the dinner for two ---------- */
  'rimmet-torsk': fine(
    (spot) => {
      // A turn of 1.57 is a quarter turn. The cucumbers start at 0.45, half of the 0.9 between
      // neighbours in a ring of seven, and so fall between the fillets.
      spot
        .ring(fillet('#f7f2e8', '#e3dccb', { a: 1.7, b: 1.1, high: 0.7 }), 7, 3.6, { turn: 1.57 })
        .ring(cucumber, 7, 3.7, { from: 0.45, scale: 0.72 })
      // Called as its own statement because it takes the spot as an argument; it comes after the
      // rings and before the dill and petals, which therefore lie over the oil.
      greenOil(spot)
      spot.scatter(dill, 5, 3.6).scatter(petal, 4, 3.6).at(0, 0).heap(roe('#e8843a'), 40, 0.9)
    },
    { on: 'deep' },
  ),
  'bagt-selleri': fine(
    (spot) => {
      spot
        .put(puddle('#c9a05c', 5.6, 4.4))
        .put(roastSlice('#e9d7a8', '#8a5a24', { a: 4.4, b: 4, grain: 0.05 }))
        .scatter(hazelnut, 13, 4.4)
        .scatter(leaf('#5c7a34', 0.9, 0.5), 7, 4)
    },
    { on: 'fresh' },
  ),
  'kalv-med-ramsloeg': fine(
    (spot) => {
      // The slices span 7.2 units in three steps of 2.4, and at scale 1.2 they measure 3.84 by
      // 3.36, so each one overlaps the next.
      spot
        .put(puddle('#5c7a2a', 5, 3.6), -1, 1.4)
        .row(roastSlice('#c47a70', '#5c3420', { a: 3.2, b: 2.8 }), 4, [-3.6, -1], [3.6, -0.4], { scale: 1.2 })
        .scatter(leaf('#4f7a2c', 2, 0.7), 6, 4.4)
        .scatter(petal, 4, 4.6)
    },
    { on: 'deep' },
  ),
  pighvar: fine(
    (spot) => {
      spot
        .put(puddle('#f0e3ae', 6, 4.4))
        .put(fillet('#f6f0e2', '#ddd3bd', { a: 4.4, b: 3.2, high: 1.8, seared: '#d9a04e' }), 0, -0.4)
        .scatter(pea, 70, 5.8, 4.4)
        .scatter(dill, 4, 4)
    },
    { on: 'pale' },
  ),
  'svampe-og-byg': fine(
    (spot) => {
      spot
        .heap(ball('#dcc592', 0.34, { long: 1.3, surface: 'moist' }), 460, 5.2, 4.4)
        .scatter(mushroom, 13, 4.4, 3.6, { lift: -0.4 })
        .put(thyme)
        .scatter(leaf('#5c7a34', 1, 0.5), 5, 4)
    },
    { on: 'fresh' },
  ),

  /* ---------- From the sea ---------- */
  'varmroeget-laks': boarded(
    (spot) => {
      // Dill and dark specks spread 14 by 5, inside the 18 by 6 of the fillet, so they stay mostly
      // on the fish. The lemon row is kept apart from it at y = 8.6 and beyond.
      spot
        .put(fillet('#d9713c', '#f3b98a', { a: 18, b: 6, high: 2, seared: '#8a4418' }), 0, -1, { turn: 0.05 })
        .scatter(dill, 12, 14, 5)
        .row(lemonSlice, 4, [9, 8.6], [16, 8.8])
        .scatter(ball('#3a3330', 0.16), 60, 14, 5)
    },
    { half: 12, on: 'deep' },
  ),
  skaldyrsfad: whole(
    14,
    (spot) => {
      // Ice first, then the shellfish in bands from the rim inwards: prawns at 9.6, mussels at 5.8
      // and a heap of prawns within 2.6. The bands need their spacing, because the pieces are
      // scaled up by as much as 2.
      spot
        .heap(ice, 60, 12, 12)
        .ring(prawn, 12, 9.6, { scale: 2 })
        .ring(mussel, 10, 5.8, { scale: 1.3 })
        .heap(prawn, 12, 2.6, 2.6, { scale: 1.6 })
        .ring(lemonSlice, 5, 11.4, { from: 0.4, scale: 1.1 })
        .scatter(dill, 9, 10)
    },
    { on: 'deep', half: 13.4 },
  ),
  'torsk-med-brunet-smoer': fine(
    (spot) => {
      spot
        .put(puddle('#b5742c', 6, 4.4), 0, 0.6)
        .put(fillet('#f9f4ea', '#ddd2bd', { a: 5, b: 3.4, high: 2.2 }), 0, -1.4, { turn: -0.12 })
      // Potatoes, capers and dill all count from (-1, 4.8), on the other side of the plate from
      // the fish at y = -1.4.
      spot
        .at(-1, 4.8)
        .heap(potato, 6, 4, 1.6, { scale: 0.8 })
        .scatter(caper, 16, 6.4, 4.4)
        .scatter(dill, 5, 4.4)
    },
    { on: 'deep' },
  ),
  'sild-tre-slags': {
    half: 10,
    on: 'pale',
    // Written out by hand because one photo holds three bowls. Each bowl is made as a photo of its
    // own, but only its lay() is used, so the half and table set above are the ones that count.
    lay(spot, studio) {
      const jars = [
        ['#ece3d0', -16.4],
        ['#8a3a34', 0],
        ['#e0b03c', 16.4],
      ] as const
      // The offset along y is drawn from the spot's own chance before the bowl is laid. Adding or
      // removing a draw here shifts the values that later draws receive.
      for (const [tone, x] of jars)
        bowled(
          (at) =>
            at
              .put(filled(5.4, tone, { high: 2.2 }))
              .heap(herring, 11, 4, 4, { scale: 1.1 })
              .scatter(onionRing(), 4, 3.4)
              .put(dill),
          { r: 7 },
        ).lay(spot.at(x, spot.chance.between(-1, 1)), studio)
    },
  },
  stenbiderrogn: fine(
    (spot) => {
      // The three centres are at least 7.5 apart, more than twice the flatbread size of 3.2, so
      // the breads do not touch. On each, the layers shrink upwards: bread 3.2, cream 2.2, roe
      // 1.5.
      for (const [x, y] of [
        [-4, -3],
        [4, -2.4],
        [0, 4],
      ] as const)
        spot
          .at(x, y)
          .put(flatbread(3.2, '#dba860', '#9a5a1f', 0.9))
          .put(spoonful('#fdfaf2', 2.2))
          .heap(roe('#e8742c'), 130, 1.5)
          .put(dill, 0, 0, { scale: 0.7 })
          .scatter(onionRing('#a5486a', 0.5), 3, 2)
    },
    { on: 'deep' },
  ),

  /* ---------- From the counter ---------- */
  'fem-danske-oste': boarded(
    (spot, studio) => {
      // The cheeses fill two loose rows, at y near -5 and near 6, which leaves the right-hand end
      // free for the dip and the crispbread.
      spot
        .put(brie(4.8), -13.6, -4.6)
        .put(hardCheese, -3, -5.4, { turn: 0.4, scale: 1.2 })
        .put(blueCheese, 8, -5.6, { turn: 2.8, scale: 1.25 })
      spot
        .put(wedge({ tone: '#e9b85c', rind: '#b5561f' }), -5.6, 6, { turn: -0.3, scale: 1.15 })
        .put(mozzarella(2.6), 4.4, 5.4)
      spot
        .row(crispbread, 3, [12, 5], [16.4, 7], { turn: 0.3 })
        .scatter(hazelnut, 10, 16, 9)
        .put(thyme, 1, 0.6)
      // dip() returns a layer, which then has to be called with a spot and the studio; that is why
      // this laying function takes both parameters.
      dip('#a5621f', 2.6)(spot.at(16.6, -4), studio)
    },
    { half: 11.6, on: 'deep' },
  ),
  'husets-charcuteri': boarded(
    (spot) => {
      // The salami row is measured from (-11, -3.4) because it follows at() in the chain, so it
      // starts at (-11, -10.4) on the board.
      spot
        .at(-11, -3.4)
        .heap(serrano, 13, 6, 4, { scale: 1.2 })
        .row(salami('#7a2a24'), 13, [0, -7], [15, -5.4], { scale: 1.25 })
      // Starting again from spot returns to the board's centre for the roast slices.
      spot
        .row(roastSlice('#a56a54', '#6d4030', { a: 3.4, b: 2.4, grain: 0.5 }), 4, [0, 3.4], [8.4, 4], {
          scale: 1.2,
        })
        .at(15, 4.4)
        .heap(cucumber, 9, 2.6)
        .at(-6, 8.4)
        .heap(radish, 9, 3.4, 1.8)
        .put(thyme, -2, -1)
    },
    { half: 11.6, on: 'deep' },
  ),
  'pate-med-pistacie': boarded(
    (spot) => {
      // One cut is made once and placed three times, which keeps the slices alike.
      const cut = roastSlice('#a8705a', '#e9d7c2', { a: 5, b: 4, grain: 0.3 })
      // With a size of 5 to each side of its centre, a slice covers 10 of the 11 units between
      // centres, leaving a gap of about 1. The pistachios are lowered by 0.35 so that they look
      // set into the meat.
      for (const x of [-11, 0, 11])
        spot.at(x, -0.4).put(cut, 0, 0, { turn: 0.1 }).scatter(pistachio, 9, 3.2, 2.4, { lift: -0.35 })
      spot.scatter(redcurrant, 14, 16, 8).put(thyme, -5.6, 5.6).put(thyme, 6, -5.6)
    },
    { half: 8.6, on: 'fresh' },
  ),
  'groen-salat': bowled(
    (spot) => {
      // leaves() works directly on the spot it is given, so the salad base goes in here and the
      // peas, petals and dill follow in a separate statement.
      leaves(spot, 8.2, 8.2, [radish])
      spot.scatter(pea, 70, 7).scatter(petal, 9, 6.6).scatter(dill, 6, 6)
    },
    { on: 'fresh' },
  ),
  'bagte-roedbeder': fine(
    (spot) => {
      // Nine beets in a ring of 4.6 enclose a looser heap of six within 2.6; the cheese, nuts and
      // berries come afterwards so that they are not buried.
      spot
        .ring(beet, 9, 4.6, { scale: 1.1 })
        .heap(beet, 6, 2.6, 2.6)
        .scatter(cube('#fbf7ea', 0.8), 8, 5)
        .scatter(hazelnut, 10, 5.4)
        .scatter(blackberry, 6, 5, 5, { scale: 0.7 })
        .scatter(leaf('#6d2a3c', 1.2, 0.6), 7, 4.6)
    },
    { on: 'deep' },
  ),
  'asparges-med-aeg': platter(
    (spot) => {
      // Four eggs starting at 0.8, close to π / 4, sit on the diagonals, about 3.2 along and 3.3
      // across from the centre, over the space between the two rows.
      spot
        .row(asparagus, 9, [-6, -6], [-5, 5], { scale: 1.2 })
        .row(whiteAsparagus, 7, [6.4, -5], [7, 5.4], { scale: 1.15 })
        .ring(eggHalf, 4, 4.6, { from: 0.8, scale: 1.1 })
        .scatter(dill, 8, 12, 6)
        .scatter(petal, 6, 12, 6)
    },
    { half: 12, on: 'fresh' },
  ),
  surdejsbroed: boarded(
    (spot) =>
      spot
        .put(sourdough, -5, -0.6, { turn: 0.4, scale: 1.3 })
        .row(slice, 2, [11, 2], [14.4, 3.4], { turn: 1.2 }),
    { half: 11.4, on: 'deep' },
  ),
  'knaekbroed-med-froe': boarded((spot) => spot.heap(crispbread, 22, 13, 6, { scale: 1.5 }), {
    half: 10.4,
    on: 'pale',
  }),
  aeblemost: boarded((spot) => spot.row(appleSlice, 9, [-11, 0], [11, 0.6], { turn: 1.3, scale: 1.8 }), {
    half: 8,
  }),
  'kurv-til-vaerten': {
    half: 13,
    on: 'deep',
    lay(spot, studio) {
      // The dish serves as the basket, so it is laid before its contents. Keep the later positions
      // within its 20 by 11.6, or items end up outside it.
      spot
        .put(china.ovenDish(20, 11.6, { colour: '#8a6238' }))
        .put(china.bottle('#2c3320', '#f1ecdc', '#4a5a1e'), -3, -6.4, { turn: 0.03 })
      spot
        .put(brie(4), -12, 4)
        .put(salami('#7a2a24', 2), -5, 4, { scale: 1.3 })
        .row(crispbread, 3, [2, 4.4], [6, 5], { turn: 0.2 })
      dip('#a5621f', 3)(spot.at(13.4, 4.4), studio)
      spot.put(thyme, -8.4, 7).put(thyme, 9.4, 1.6)
    },
  },
}
