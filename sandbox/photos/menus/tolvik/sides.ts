/*
 * Makes the side dishes, the single choices shown close up, and a lunch box, each a Photo under
 * its own key. Most are a bowl or a plate with a layer of food, built from the bottom up: sauce or
 * leaves, then the main thing, then herbs. The food is never told how large its bowl is, so a new
 * r calls for new spreads as well.
 */
import { leaves, pasta, spoonful } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { baked, bowled, dip, plated } from '../../serve'
import type { Food } from '../../spot'
import { baguetteSlice } from '../../things/bakery'
import { filled, mozzarella } from '../../things/dairy'
import { fillet } from '../../things/fish'
import { appleSlice } from '../../things/fruit'
import {
  cabbageStrand,
  cucumber,
  lemonSlice,
  pepperStrip,
  potatoSlice,
  radish,
  tomato,
} from '../../things/greens'
import { chiveRing, dill, leaf, sprig } from '../../things/herbs'
import { chicken, lump, smokedSalmon } from '../../things/meat'
import { ball, cherryTomato, pea, roastPotato } from '../../things/round'
import { beefFillet, glazedHam, gratin, gravy, veal } from './roasts'

/** One thing only, close up: for lists of choices. */
const close = (food: Layer, half = 9.5): Photo => ({ ...plated(food), half })
/**
 * Takes the meat and returns a layer, so that three roasts share one arrangement. The row's length
 * is fixed: the seven slices of oksemoerbrad lie closer together than the six of the others.
 */
const sliced =
  (slice: Food, count = 6): Layer =>
  (spot) => {
    // Gravy goes first so that the slices lie in it; all of its defaults are replaced to centre it
    // under the row.
    gravy(spot, '#8a5428', 8, 4, 0, 3)
    spot.row(slice, count, [-6.4, -1.4], [6.4, -0.4], { scale: 1.3 }).put(sprig('#4f7d2c', 0.2, 2), 0, 3)
  }

/**
 * A bowl of r 11 is seen with half 11.88, and one of r 6.6 with 7.128, because bowled() takes r *
 * 1.08 when no half is given. The choices made with close() use 9.5, less than the plate's 12.4,
 * so the plate runs out of wide pictures above and below.
 */
export const sides: Record<string, Photo> = {
  /* ---------- Sides ---------- */
  kartoffelsalat: bowled((spot) => {
    spot
      .heap(potatoSlice, 44, 7.6, 7.6, { scale: 1.05 })
      .put(spoonful('#f9f3dd', 4.6))
      .scatter(chiveRing, 200, 8, 8)
      .scatter(radish, 12, 7, 7)
  }),
  spidskaalssalat: bowled((spot) => {
    spot
      .heap(cabbageStrand, 420, 8, 8, { scale: 1.5 })
      .scatter(appleSlice, 12, 6.6, 6.6)
      .scatter(sprig(), 6, 6, 6)
  }),
  'tomat-og-mozzarella': bowled((spot) => {
    // Built from the rim inwards: tomatoes at 6.8, mozzarella at 4, then cherry tomatoes heaped in
    // the middle.
    spot
      .ring(tomato, 12, 6.8, { scale: 1.05 })
      .ring(mozzarella(1.9), 7, 4)
      .heap(cherryTomato, 10, 4.6, 4.6)
      .scatter(mozzarella(1.5), 5, 4, 4)
    spot.scatter(leaf('#3f7d28', 1.7, 0.9), 12, 7, 7)
  }),
  pastasalat: bowled((spot) => {
    // The chicken is the same food that fills a plate further down at scale 1.1; here 0.42 makes
    // it bites, and the negative lift sets them down into the pasta.
    spot
      .heap(pasta, 170, 8, 8, { scale: 1.1 })
      .scatter(chicken, 10, 6.4, 6.4, { scale: 0.42, lift: -0.5 })
      .scatter(pea, 60, 7.4, 7.4)
      .scatter(pepperStrip, 10, 6.6, 6.6)
  }),
  floedekartofler: baked(15, 10.5, gratin),
  'stegte-kartofler': baked(13, 9, (spot) =>
    spot.heap(roastPotato, 46, 11.4, 7.4).scatter(sprig('#4f7d2c', 0.14, 1.6), 9, 9, 6),
  ),

  /* ---------- Choices ---------- */
  kalveculotte: close(sliced(veal)),
  'glaseret-skinke': close(sliced(glazedHam)),
  oksemoerbrad: close(sliced(beefFillet, 7)),
  'kylling-med-estragon': close((spot) => {
    gravy(spot, '#e3c88c', 9, 6, 0, 0.6)
    spot
      .row(chicken, 4, [-5, -2.4], [5, 2], { turn: 0.9, scale: 1.1 })
      .scatter(leaf('#5f8a3a', 1.4, 0.3), 9, 7, 4)
  }),
  'ovnbagt-laks': close((spot) => {
    spot
      .row(fillet('#f08c60', '#fbd3b4', { seared: '#d08a4a' }), 3, [-4, -4.4], [4, 4.4], { turn: 0.2 })
      .scatter(dill, 8, 6, 5)
      .scatter(lemonSlice, 3, 7, 5)
  }),
  pesto: {
    ...bowled(
      (spot) =>
        spot
          .put(filled(5.4, '#5d8a2c', { high: 2.2, rough: 0.3 }))
          .scatter(ball('#e9d7a8', 0.4, { long: 1.5 }), 14, 4, 4)
          .put(leaf('#3f7d28', 1.7, 0.9)),
      { r: 6.6 },
    ),
  },
  'soltoerrede-tomater': bowled(
    (spot) => spot.heap(lump('#a52a1c', 1.3, { crust: '#5c120c', rough: 0.25, wet: true }), 40, 5, 5),
    { r: 7 },
  ),
  'salat-kylling': bowled((spot) => {
    leaves(spot, 8, 8, [cherryTomato, cucumber])
    spot.row(lump('#e3b878', 1.7, { long: 1.6, crust: '#a5682a' }), 6, [-5, 1], [5, -1], { turn: 1.4 })
  }),
  'salat-laks': bowled((spot) => {
    leaves(spot, 8, 8, [radish, cucumber])
    spot.heap(smokedSalmon, 9, 5, 4).scatter(dill, 4, 4, 4)
  }),
  frokostboks: baked(13, 8.4, (spot, studio) => {
    // The salad keeps to the left of the dish, leaving the right for bread and dip. The chicken
    // below uses the same -4.6, so move both together.
    leaves(spot.at(-4.6, 0), 6.4, 6, [cherryTomato, cucumber])
    spot
      .at(-4.6, 0)
      .row(lump('#e3b878', 1.6, { long: 1.6, crust: '#a5682a' }), 5, [-4, 1], [4, -1], { turn: 1.4 })
    spot.row(baguetteSlice, 3, [6.4, -5], [8, -1.4], { scale: 1.1 })
    // With r 2.8 the bowl reaches 10.2 and 7.2 from the middle, inside the dish's 13 by 8.4.
    dip('#f7efd2', 2.8)(spot.at(7.4, 4.4), studio)
  }),
}
