import type { Photo } from '../photo'
import { boarded, openSandwich, plated, platter, whole } from '../serve'
import { disc } from '../shapes'
import { baguetteSlice, toast } from '../things/bakery'
import { blueCheese, brie, eggSlice, hardCheese, puddle } from '../things/dairy'
import { almond, grape, halfStrawberry, raspberry, redcurrant } from '../things/fruit'
import {
  caramelPotato,
  caper,
  chive,
  chiveRing,
  dill,
  friedOnion,
  frill,
  horseradish,
  lemonSlice,
  leaf,
  olive,
  potatoSlice,
  redCabbage,
  sprig,
} from '../things/greens'
import { porkSlice, prawn, roastBeef, salami, serrano } from '../things/meat'
import { cake, dollop, tart } from '../things/sweets'

const bedOfLeaves = (spot: Parameters<Photo['lay']>[0]) =>
  spot.put(frill(), -3, 0.6).put(frill('#93bd4a'), 3, -0.5, { turn: 2.6 })

export const photos: Record<string, Photo> = {
  'rejer-og-aeg': openSandwich(
    (spot) => {
      bedOfLeaves(spot)
      spot.row(eggSlice, 4, [-3.4, -1.2], [1.2, -1.2], { turn: 1.5, lift: -0.2 })
      spot.at(0.9, 1.2).heap(prawn, 30, 4, 1.7, { scale: 0.9, lift: -0.3 })
      spot.put(puddle('#f7efcf', 1, 0.8, { high: 0.5 }), 3.4, -1.4)
      spot.put(dill, 0.4, 1).put(dill, 2.2, 0.6).put(lemonSlice, 4.4, 2, { turn: 0.4, scale: 0.8 })
    },
    { bread: toast },
  ),
  'roastbeef-med-remoulade': openSandwich((spot) => {
    spot.row(roastBeef, 5, [-4, 0], [3.6, 0.2], { scale: 1.15, lift: -0.2 })
    spot.put(puddle('#efd768', 2.2, 1.5, { high: 0.7, surface: 'moist', spots: '#7d9a3c' }), -1, 0.2)
    spot.at(-1, 0.4).heap(friedOnion, 60, 1.9, 1.1, { lift: -0.05 })
    spot.at(2.6, 0).heap(horseradish, 60, 1.5, 1.2)
    spot.scatter(chive, 7, 3.4, 1.6)
  }),
  'kartoffel-og-purloeg': openSandwich((spot) => {
    spot.row(potatoSlice, 7, [-4.4, -1.2], [4.2, -1.2]).row(potatoSlice, 7, [-4.2, 1.2], [4.4, 1.2])
    spot.put(puddle('#f8f2dc', 2.8, 1.3, { high: 0.5 }), 0, 0)
    spot.scatter(chiveRing, 110, 4.8, 2.8).at(0, 0).heap(friedOnion, 50, 2, 1)
  }),
  'flaeskesteg-med-det-hele': plated((spot) => {
    spot.put(puddle('#7a4420', 6.5, 4), 1, 3.5)
    spot.row(porkSlice, 4, [-4.6, -3], [4.4, -2.4], { turn: 0.2 })
    spot.at(-5, 4.6).heap(redCabbage, 120, 3.4, 2.4)
    spot.at(4.2, 5).heap(caramelPotato, 9, 3.4, 2.4)
    spot.put(leaf(), 0.6, 1.4, { turn: 1 })
  }),
  tapasfad: boarded((spot) => {
    spot
      .put(brie(5), -14.5, -6.5, { turn: -0.4 })
      .put(hardCheese, -12, 6, { turn: 0.6 })
      .put(blueCheese, 14.6, -8, { turn: 2.5 })
    spot.row(salami(), 9, [-7.5, -9], [4.5, -6.5], { scale: 1.2 })
    spot.at(2, 1).heap(serrano, 9, 5.4, 3.2, { scale: 1.1 })
    spot.row(baguetteSlice, 6, [6.5, 9], [19.5, 5.6], { turn: 1.4 })
    spot.at(-2.5, 9).heap(olive, 16, 3.6, 2)
    spot.at(12.6, 0).heap(grape, 12, 3.4, 2.4).scatter(almond, 6, 14, 9)
    spot.put(sprig(), 1, 4.8).put(sprig(), -8.5, -1.5, { turn: 1 })
  }),
  jordbaertaerte: whole(12, (spot) => {
    spot.put(tart(12, { tone: '#f3dc96', surface: 'moist' }))
    for (const [count, r] of [
      [22, 9.4],
      [16, 6.6],
      [9, 3.8],
      [3, 1.3],
    ] as const)
      spot.ring(halfStrawberry, count, r, { lift: -0.1, scale: 1.1 })
    spot.scatter(leaf('#6a9a3a', 0.9, 0.45), 5, 8)
  }),
  lagkage: whole(
    12,
    (spot) => {
      spot.put(cake(disc(12), 12, { tone: '#fffaf0' }))
      spot.ring(dollop('#fffaf0', 1.7), 14, 10)
      spot.ring(raspberry, 14, 10, { lift: -0.6 })
      spot.at(0, 0).heap(raspberry, 24, 5, 5).scatter(redcurrant, 12, 5)
      spot.scatter(leaf('#6a9a3a', 0.9, 0.45), 4, 4)
    },
    'deep',
  ),
  paalaeg: platter((spot) => spot.scatter(caper, 20, 10)),
}
