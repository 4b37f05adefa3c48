/*
 * Builds the photos of shared evening dishes and of food for children. Single pots and pans are
 * filled from the bottom up, with the sauce or rice ahead of the toppings, and the two stews share
 * one helper that differs only in sauce and ingredients. Boards with many equal servings use loops
 * that work out a place from an index. Foods declared at the top are reused within the entries,
 * and randomness for single pieces comes from the spot's own chance.
 */
import { leaves } from '../../courses'
import type { Photo } from '../../photo'
import { baked, boarded, bowled, dip, whole } from '../../serve'
import type { Food, Spot } from '../../spot'
import { croissant, flatbread } from '../../things/bakery'
import { crust, filled, puddle } from '../../things/dairy'
import { mussel, prawn } from '../../things/fish'
import { grape, melon, pomegranate, redGrape, strawberry } from '../../things/fruit'
import {
  asparagus,
  avocado,
  carrotCoin,
  cucumber,
  lemonSlice,
  onionRing,
  radish,
  strand,
} from '../../things/greens'
import { chiveRing, leaf, sprig } from '../../things/herbs'
import { chicken, lump, salami, sausage } from '../../things/meat'
import { ball, cherryTomato, mushroom, pea } from '../../things/round'

const pork = strand(['#a5562c', '#8a4018', '#c0743a'], 1.3, 0.18)
const corn = ball('#f2c23c', 0.36)
/**
 * Ingredients arrive as tuples of food, count and an optional scale, and are scattered in the
 * order given. An omitted scale becomes 1, as with [carrotCoin, 16], while [chicken, 9, 0.62] is
 * shrunk.
 */
const stew = (spot: Spot, sauce: string, ...foods: readonly (readonly [Food, number, number?])[]) => {
  // The sauce surface must exist before the pieces are added, because they are meant to sit partly
  // below it.
  spot.put(filled(8.6, sauce, { high: 2.6, rough: 0.25 }))
  // A spread of 7.4 inside a sauce of 8.6 keeps the centres 1.2 from the edge, and the negative
  // lift sinks the pieces so they look immersed.
  for (const [food, count, scale = 1] of foods) spot.scatter(food, count, 7.4, 7.4, { scale, lift: -0.5 })
  spot.scatter(chiveRing, 50, 7.4, 7.4).put(sprig(), 0, 0)
}

export const evenings: Record<string, Photo> = {
  /* ---------- Evenings ---------- */
  'byg-selv-tacos': boarded(
    (spot, studio) => {
      spot.row(flatbread(6, '#f0dcaa', '#b5793a', 0.3), 4, [-14, -4], [-9, -2], { scale: 1.05 })
      // Bread, leaves and filling are all laid through this one spot, so changing (3, -4.4) moves
      // the finished taco as a whole.
      const taco = spot.at(3, -4.4)
      taco.put(flatbread(6.4, '#f0dcaa', '#b5793a', 0.3))
      // The leaves go in between bread and meat, so this call has to stay ahead of the chain
      // below.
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
      // The base reaches 14.4 in a pan of 15, and 900 grains spread over 14, just inside it.
      spot
        .put(filled(14.4, '#e0a52c', { high: 1.2, rough: 0.3, surface: 'moist' }))
        .scatter(ball('#f0bc3c', 0.3, { long: 1.8, surface: 'moist' }), 900, 14, 14)
      // Rings are spaced to leave room for one another: mussels at 6.2, prawns at 10.4 and lemon
      // outermost at 12.6.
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
    // The crust is 1.1 smaller than the dish both ways, 13.9 against 15 and 9.4 against 10.5, so
    // the rim stays visible; resize the two together.
    spot.put(crust(13.9, 9.4, '#f5dea4', '#a5521c', { rough: 0.7 })).scatter(sprig(), 7, 10, 6)
  }),
  'stor-groen-salat': bowled((spot) => {
    leaves(spot, 8.6, 8.6, [cucumber, radish])
    spot.row(avocado, 6, [-4, 2], [3, 3.4], { turn: 0.3 }).scatter(pea, 60, 7.4).scatter(pomegranate, 60, 7.4)
  }),

  /* ---------- Children ---------- */
  'mini-pizzaer': boarded(
    (spot) => {
      for (let index = 0; index < 8; index += 1) {
        // Columns fall at -14.7, -4.9, 4.9 and 14.7 and rows at -5 and 5, so index 6 lands at
        // (4.9, 5).
        const at = spot.at((index % 4) * 9.8 - 14.7, index < 4 ? -5 : 5)
        // Each layer is smaller than the one below, 4.4, 3.6 and 3.3, so a rim of dough and a thin
        // line of sauce still show.
        at.put(flatbread(4.4, '#e0b06a', '#a8621f', 0.8))
          .put(puddle('#c9381c', 3.6, 3.6, { loose: 0.05 }))
          .put(puddle('#f5d88a', 3.3, 3.3, { surface: 'moist', lumps: 0.3, browned: '#d99a3c' }))
        // Because a row holds four, the parity of the index follows the column: indexes 1 and 5
        // both get salami. With an odd number of columns the toppings would form a chequerboard.
        if (index % 2) at.scatter(salami('#b5442c', 0.9), 5, 2.4)
        else at.scatter(cherryTomato, 4, 2.2, 2.2, { scale: 0.6 }).put(leaf('#3f7d28', 1.1, 0.6))
      }
    },
    { half: 10.8, on: 'fresh' },
  ),
  poelsehorn: boarded((spot, studio) => {
    for (let index = 0; index < 12; index += 1) {
      // Three rows of four, with columns from -16 to 8 and rows at -7, 0 and 7. Index 6 gives (0,
      // 0). Stopping at 8 keeps the right side free for the dip at 16.4.
      const at = spot.at((index % 4) * 8 - 16, Math.floor(index / 4) * 7 - 7, 0.5)
      // The sausage goes in first and the croissant is lowered by 0.6 over it, so the two read as
      // one wrapped piece.
      at.put(sausage, 0, 0, { scale: 0.92 }).put(croissant, 0, 0, { scale: 0.8, lift: -0.6 })
    }
    dip('#b5200f', 4)(spot.at(16.4, 0), studio)
  }),
  frugtspyd: boarded(
    (spot) => {
      for (let row = 0; row < 5; row += 1) {
        // Five skewers at y = -10 to 10 in steps of 5, each tilted slightly; pieces added to this
        // spot share that tilt.
        const at = spot.at(0, row * 5 - 10, 0.03)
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
        // Nine fruits at 4 apart run from -16 to 16, which centres the skewer. The shift of 16 is
        // half of 8 * 4, so it must change if the list grows. Each piece draws its own turn of up
        // to 0.3 either way.
        fruits.forEach((fruit, index) =>
          at.put(fruit, index * 4 - 16, 0, { scale: 1.3, turn: spot.chance.between(-0.3, 0.3) }),
        )
      }
    },
    { half: 11 },
  ),
}
