/*
 * Builds the seafood photos, from single plates to a shared platter and a set of three bowls. Most
 * entries give a serving helper a laying function, and the helper supplies the plate, board or
 * bowl. Layers go from the bottom up, so ice, sauce or bread comes before the fish. The keys are
 * also looked up by tablesOf(), which needs their exact spelling.
 */
import { spoonful } from '../../courses'
import type { Photo } from '../../photo'
import { boarded, bowled, whole } from '../../serve'
import { flatbread } from '../../things/bakery'
import { cube, filled, puddle } from '../../things/dairy'
import { fillet, herring, mussel, prawn, roe } from '../../things/fish'
import { lemonSlice, onionRing } from '../../things/greens'
import { dill } from '../../things/herbs'
import { ball, caper, potato } from '../../things/round'
import { fine } from './fine'

const ice = cube('#e6f0f2', 1.6, 'wet')

export const sea: Record<string, Photo> = {
  'varmroeget-laks': boarded(
    (spot) => {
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
      // The ice covers 12 by 12 and has to be there before the shellfish. Lemon slices at 11.4 sit
      // outside the prawn ring at 9.6.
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
    // This entry fills in the photo itself so that it can lay three bowls under one framing,
    // passing the same studio on to each.
    lay(spot, studio) {
      // Without "as const" the pairs would widen to arrays of string or number, and x could not be
      // passed on as a number.
      const jars = [
        ['#ece3d0', -16.4],
        ['#8a3a34', 0],
        ['#e0b03c', 16.4],
      ] as const
      // Centres 16.4 apart and r set to 7 leave about 2.4 between neighbouring bowls. The small
      // random shift along y keeps the three from standing in a ruler-straight line.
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
      // Each pass builds a complete serving around its own origin, so the offsets inside the chain
      // stay the same for all three breads.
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
}
