/*
 * Builds the photos of plated dinners, keyed by dish name. An entry hands fine(), or baked() for
 * the gratin, a laying function that receives a spot and adds food to it in chained calls, with
 * sauces and bases ahead of what rests on them. Positions count from the centre of that spot, and
 * the fractional turns read as radians. The keys matter outside this record: tablesOf() looks up
 * several of them by exact text, so a rename here has to be matched there.
 */
import { cubed, lentil, spoonful } from '../../courses'
import type { Photo } from '../../photo'
import { baked } from '../../serve'
import { crispbread } from '../../things/bakery'
import { crust, puddle } from '../../things/dairy'
import { fillet, roe } from '../../things/fish'
import { almond, cherry, hazelnut } from '../../things/fruit'
import { carrot, cucumber, florets, onionRing } from '../../things/greens'
import { chiveRing, dill, leaf } from '../../things/herbs'
import { lump, roastSlice } from '../../things/meat'
import { ball, caper, mushroom, pea } from '../../things/round'
import { fine, greenOil, petal, thyme } from './fine'

export const dinners: Record<string, Photo> = {
  'middag-for-to': fine(
    (spot) => {
      // The sauce goes down first and off centre, so the meat and carrots that follow land over
      // it.
      spot.put(puddle('#6d3a1c', 5, 3), 1, 1.8)
      // Four slices share 7 units of width, a step of about 2.33, while the scaled sizes are 3 *
      // 1.15 = 3.45 and 2.7 * 1.15 = 3.1. Both exceed the step, so the slices overlap like a fan.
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
      spot.heap(lump('#6b331c', 3.2, { crust: '#2c120a', long: 1.2, wet: true, rough: 0.16 }), 3, 2.4, 1.6)
      spot
        .row(carrot('#d97a2c'), 3, [-3, 3.6], [3.6, 5.2], { turn: 0.5, scale: 0.86 })
        .row(carrot('#e9d9ae'), 2, [4, -4], [5, -2.4], { turn: 1.1, scale: 0.8 })
      // Everything after at() is measured from (-5, -1.6), so the first thyme ends up at (-4.4,
      // -2.4) on the plate and the second at (-2, -0.6).
      spot.at(-5, -1.6).heap(ball('#e3d2b4', 0.9), 5, 2).put(thyme, 0.6, -0.8).put(thyme, 3, 1, { turn: 1 })
    },
    { on: 'deep' },
  ),
  'confiteret-and': fine(
    (spot) => {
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
      // The negative lift lowers the yolk into the heap of cubes instead of leaving it perched on
      // top.
      spot.heap(cubed('#a52a2c', 0.34), 330, 3.9, 3.9).put(ball('#f5a51c', 1.25), 0, 0, { lift: -0.4 })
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
      // Seven fillets and seven cucumbers share almost the same radius. One step of the ring is 2π
      // / 7, about 0.9, so starting the cucumbers at 0.45 drops them into the gaps; change either
      // count and that offset must change too.
      spot
        .ring(fillet('#f7f2e8', '#e3dccb', { a: 1.7, b: 1.1, high: 0.7 }), 7, 3.6, { turn: 1.57 })
        .ring(cucumber, 7, 3.7, { from: 0.45, scale: 0.72 })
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
      // The sauce reaches 6 by 4.4 and the fish 4.4 by 3.2, which leaves a visible rim of sauce.
      // Peas come after the fish and spread wider than it, so they can fall on both.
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
      // The mushrooms spread 0.8 less than the grain in both directions (4.4 against 5.2, 3.6
      // against 4.4) and are lowered by 0.4, which keeps them bedded in the heap.
      spot
        .heap(ball('#dcc592', 0.34, { long: 1.3, surface: 'moist' }), 460, 5.2, 4.4)
        .scatter(mushroom, 13, 4.4, 3.6, { lift: -0.4 })
        .put(thyme)
        .scatter(leaf('#5c7a34', 1, 0.5), 5, 4)
    },
    { on: 'fresh' },
  ),
}
