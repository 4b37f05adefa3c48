/*
 * Describes how a set of dishes is laid out for their pictures, each under the name by which it is
 * asked for. A recipe gets a spot and places foods on it through chained calls, by coordinates,
 * rows, rings, heaps or scatterings. Most recipes are handed to a serving helper such as boarded
 * or platter, together with the options half and on; the basket at the end is a bare Photo with
 * its own lay.
 */
import { leaves } from '../../courses'
import type { Photo } from '../../photo'
import { boarded, bowled, dip, platter } from '../../serve'
import { oval } from '../../shapes'
import { breadSlice, crispbread, sourdough } from '../../things/bakery'
import * as china from '../../things/china'
import { blueCheese, brie, cube, eggHalf, hardCheese, mozzarella, wedge } from '../../things/dairy'
import { blackberry, hazelnut, pistachio, redcurrant } from '../../things/fruit'
import { asparagus, beet, cucumber, radish, whiteAsparagus } from '../../things/greens'
import { dill, leaf } from '../../things/herbs'
import { roastSlice, salami, serrano } from '../../things/meat'
import { ball, pea } from '../../things/round'
import { fine, petal, thyme } from './fine'

/**
 * Made once when the module loads; the sourdough board below lays two of it.
 */
const slice = breadSlice(oval(6.4, 4.4), 7, { crust: '#6d3a16' })

export const counter: Record<string, Photo> = {
  'fem-danske-oste': boarded(
    (spot, studio) => {
      // Three cheeses stand around y -5 and the next two around y 6, which leaves the strip
      // between them to the thyme at 1, 0.6.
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
      // A dip isn't a food for put: it is a function that draws on a given spot and needs the
      // studio as well, which is why this recipe takes a second parameter.
      dip('#a5621f', 2.6)(spot.at(16.6, -4), studio)
    },
    { half: 11.6, on: 'deep' },
  ),
  'husets-charcuteri': boarded(
    (spot) => {
      spot
        .at(-11, -3.4)
        .heap(serrano, 13, 6, 4, { scale: 1.2 })
        .row(salami('#7a2a24'), 13, [0, -7], [15, -5.4], { scale: 1.25 })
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
      const cut = roastSlice('#a8705a', '#e9d7c2', { a: 5, b: 4, grain: 0.3 })
      // Each round starts again from the spot of the whole board, so -11, 0 and 11 are places on
      // it and not steps that add up. With 9 pistachios to a slice, 27 are scattered in all.
      for (const x of [-11, 0, 11])
        spot.at(x, -0.4).put(cut, 0, 0, { turn: 0.1 }).scatter(pistachio, 9, 3.2, 2.4, { lift: -0.35 })
      spot.scatter(redcurrant, 14, 16, 8).put(thyme, -5.6, 5.6).put(thyme, 6, -5.6)
    },
    { half: 8.6, on: 'fresh' },
  ),
  'groen-salat': bowled(
    (spot) => {
      // For 8.2 by 8.2 the bed comes to 15 + 4 = 19 light frills, 11 darker ones and 19 leaves,
      // then 7 + 2 = 9 turns of radish. It has to come before the peas, petals and dill, which are
      // meant to lie on top.
      leaves(spot, 8.2, 8.2, [radish])
      spot.scatter(pea, 70, 7).scatter(petal, 9, 6.6).scatter(dill, 6, 6)
    },
    { on: 'fresh' },
  ),
  'bagte-roedbeder': fine(
    (spot) => {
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
      // The two kinds of asparagus keep to the left and right, with the four egg halves in a ring
      // around the middle. The name of this dish also stands in clientNames for tenant 5, so a new
      // name must be entered there too.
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
  aeblemost: boarded(
    (spot) =>
      spot
        .put(china.bottle('#c98a2c', '#f1ecdc', '#4a5a1e'), -2, -3.4, { turn: -0.05 })
        .row(china.glass(3, '#dba03c'), 2, [5, 6], [12.4, 5])
        .at(-8, 6)
        .heap(ball('#8a9a3c', 2.7, { skin: '#b5452c' }), 3, 3, 1.6),
    { half: 11.4, on: 'deep' },
  ),
  'kurv-til-vaerten': {
    half: 13,
    on: 'deep',
    lay(spot, studio) {
      // The dish that holds everything is put down first, because no serving helper lays a base
      // for this recipe.
      spot
        .put(china.ovenDish(20, 11.6, { colour: '#8a6238' }))
        .put(china.bottle('#2c3320', '#f1ecdc', '#4a5a1e'), -3, -6.4, { turn: 0.03 })
      spot
        .put(brie(4), -12, 4)
        .put(salami('#7a2a24', 2), -5, 4, { scale: 1.3 })
        .row(crispbread, 3, [2, 4.4], [6, 5], { turn: 0.2 })
      dip('#a5621f', 3)(spot.at(13.4, 4.4), studio)
      // Starts from the spot itself again; the move to 13.4, 4.4 was meant for the dip alone.
      spot.put(thyme, -8.4, 7).put(thyme, 9.4, 1.6)
    },
  },
}
