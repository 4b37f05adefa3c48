import { leaves, spoonful } from '../../courses'
import type { Photo } from '../../photo'
import { boarded, openSandwich } from '../../serve'
import type { Spot } from '../../spot'
import {
  baguette,
  baguetteSlice,
  cracker,
  roll,
  rye,
  sesameBun,
  sourdough,
  toast,
  wrapHalf,
} from '../../things/bakery'
import { cheeseSlice, eggSlice, puddle } from '../../things/dairy'
import { fillet, prawn, roe } from '../../things/fish'
import { grape, redGrape } from '../../things/fruit'
import {
  asparagus,
  cucumber,
  friedOnion,
  horseradish,
  lemonSlice,
  onionRing,
  potatoSlice,
  radish,
  tomato,
} from '../../things/greens'
import { chive, chiveRing, dill, frill, sprig } from '../../things/herbs'
import { bacon, chicken, crumbed, falafel, ham, roastBeef, roastSlice, smokedSalmon } from '../../things/meat'
import { cherryTomato, mushroom } from '../../things/round'

const lettuce = (spot: Spot) => spot.put(frill(), -3, 0.4).put(frill('#93bd4a'), 3, -0.4, { turn: 2.6 })
const cress = (spot: Spot, x = 0, y = 0) => spot.at(x, y).heap(sprig('#4f8a2c', 0.2, 0.9), 12, 1.4, 1)

const prawns = (spot: Spot) => {
  lettuce(spot)
  spot.row(eggSlice, 5, [-4, -1.4], [2.4, -1.4], { turn: 1.5, lift: -0.2 })
  spot.at(0.3, 1.2).heap(prawn, 36, 4.9, 1.9, { scale: 0.95, lift: -0.35 })
  spot
    .put(spoonful('#f7efcf', 1.1), 4, -1.6)
    .put(dill, 0, 1.2)
    .put(dill, 2.2, 0.7)
    .put(lemonSlice, 4.6, 2, { scale: 0.8 })
}
const beef = (spot: Spot) => {
  spot.row(roastBeef, 6, [-4.2, 0], [4, 0.1], { scale: 1.25, lift: -0.2 })
  spot.put(spoonful('#efd768', 2.3, '#7d9a3c'), -1.2, 0)
  spot.at(-1.2, 0.2).heap(friedOnion, 70, 2, 1.3, { lift: -0.05 })
  spot.at(2.8, 0).heap(horseradish, 70, 1.6, 1.4).scatter(chive, 4, 2)
}
const potatoes = (spot: Spot) => {
  spot
    .row(potatoSlice, 7, [-4.6, -1.5], [4.4, -1.5], { scale: 1.12 })
    .row(potatoSlice, 7, [-4.4, 1.5], [4.6, 1.5], { scale: 1.12 })
  spot.put(spoonful('#f8f2dc', 3), 0, 0).scatter(chiveRing, 130, 5.2, 3.2)
  spot.heap(friedOnion, 60, 2.1, 1.2)
}
const plaice = (spot: Spot) => {
  lettuce(spot)
  spot.put(crumbed('#d9a048', { a: 5.6, b: 2.9 })).put(spoonful('#efd768', 1.9, '#7d9a3c'), -1.4, 0)
  spot.put(lemonSlice, 2.8, 0.2).put(dill, -1.4, 0.1)
}

/** Whatever is good that day, five to a row. */
const assorted = [prawns, beef, potatoes, plaice, prawns, beef]

export const bread: Record<string, Photo> = {
  'rejer-og-aeg': openSandwich(prawns, { bread: toast }),
  'roastbeef-med-remoulade': openSandwich(beef),
  'kartoffel-og-purloeg': openSandwich(potatoes),
  'fiskefilet-med-remoulade': openSandwich(plaice),
  'dyrlaegens-natmad': openSandwich((spot) => {
    spot.put(roastSlice('#b98a6c', '#a5745a', { a: 5, b: 3.1, grain: 0.05 }))
    spot.row(roastSlice('#b5524c', '#7a3a32', { a: 2.6, b: 2.2 }), 4, [-2.4, 0], [2.6, 0])
    spot.row(roastSlice('#c07a2c', '#a5601c', { a: 1.1, b: 0.5, grain: 0 }), 3, [-2.4, 0.8], [2, 0.8])
    spot.scatter(onionRing(), 6, 2.8, 1.2)
    cress(spot, 0.4, -0.2)
  }),
  stjerneskud: openSandwich(
    (spot) => {
      lettuce(spot)
      spot
        .put(crumbed('#d9a048', { a: 5.2, b: 2.6 }), -0.6, -0.8)
        .put(fillet('#f6f0e2', '#ffffff', { a: 3.2, b: 1.8 }), 1.8, 1.4)
      spot.row(asparagus, 3, [-0.5, -2], [-0.5, -0.8], { scale: 0.7 })
      spot.at(-1.4, 1).heap(prawn, 15, 2.6, 1.2, { scale: 0.9 }).put(spoonful('#f3b7a0', 1.3), 1.6, 0.4)
      spot
        .at(2, 1)
        .heap(roe('#2b2530', 0.14), 60, 0.9)
        .put(lemonSlice, 2.6, -1.2, { scale: 0.75 })
        .put(dill, -1, 0.4)
    },
    { bread: toast },
  ),
  'hoensesalat-med-bacon': openSandwich((spot) => {
    lettuce(spot)
    spot.put(puddle('#f1e6c4', 5.2, 2.9, { high: 1, surface: 'moist', lumps: 0.5 }))
    spot
      .scatter(chicken, 8, 3.6, 1.7, { scale: 0.3 })
      .scatter(mushroom, 6, 3.4, 1.6, { scale: 0.7, lift: -0.4 })
    spot.row(bacon, 2, [-0.8, -0.9], [0.8, 0.9], { turn: 0.5 })
    cress(spot, -2.8, 0.8)
  }),
  'aeg-og-tomat': openSandwich((spot) => {
    lettuce(spot)
    spot
      .row(eggSlice, 5, [-4.2, -1.3], [3.8, -1.3], { turn: 1.5 })
      .row(tomato, 5, [-3.8, 1.4], [4.2, 1.4], { scale: 0.85 })
    spot.put(spoonful('#f7efcf', 1.6), 0, 0).scatter(chiveRing, 70, 4.6, 2)
    cress(spot, 0.2, 0)
  }),
  'roeget-laks-og-asparges': openSandwich(
    (spot) => {
      lettuce(spot)
      spot.at(0, 0).heap(smokedSalmon, 9, 4.2, 1.8, { scale: 1.1 })
      spot.row(asparagus, 4, [0, -1.5], [0.2, 1.3], { scale: 0.8 })
      spot
        .put(spoonful('#fbf7ea', 1.5), -2.2, 0.2)
        .put(dill, -2, 0.2)
        .put(dill, 2.4, 0.6)
        .scatter(radish, 4, 3, 1.6, { scale: 0.8 })
    },
    { bread: toast },
  ),
  'gammel-ost-og-druer': openSandwich((spot) => {
    spot.row(cheeseSlice('#efc765'), 3, [-2.6, -0.2], [2.4, 0.2], { scale: 0.92 })
    spot.at(-2.4, 0.2).heap(redGrape, 8, 1.9, 1.4).at(2.6, 0).scatter(radish, 5, 1.6)
    spot.put(cracker, 1.6, -0.6, { turn: 0.4, lift: -0.1 }).put(sprig(), 0, 1.4)
  }),
  'ti-blandede': {
    half: 18,
    on: 'fresh',
    beside: (spot, studio) => void spot.put(studio.napkin(9, 8), -28, 13, { turn: -0.4 }),
    lay(spot, studio) {
      boarded(() => undefined).lay(spot.at(-9.4, 0), studio)
      boarded(() => undefined).lay(spot.at(9.4, 0), studio)
      assorted
        .concat(assorted)
        .slice(0, 10)
        .forEach((topping, index) => {
          const piece = spot.at((index % 5) * 10 - 20, index < 5 ? -6.6 : 6.6, 1.57)
          piece.put(topping === prawns ? toast : rye)
          topping(piece)
        })
    },
  },

  flute: boarded((spot) =>
    spot
      .put(baguette, 0, -5.4, { turn: 0.12, scale: 1.25 })
      .row(baguetteSlice, 7, [-14, 5.4], [14, 6.6], { scale: 1.6 }),
  ),
  broedkurv: boarded(
    (spot) => {
      spot
        .put(sourdough, -10, -3, { turn: 0.5, scale: 1.15 })
        .put(baguette, 6, -8.6, { turn: 0.1, scale: 1.05 })
      spot.at(8, 3).heap(roll, 6, 7.4, 4.4, { scale: 1.05 }).heap(sesameBun, 4, 7, 4.4)
      spot.row(baguetteSlice, 6, [-17, 10], [-1, 10.6], { scale: 1.3 })
    },
    { on: 'deep', half: 13 },
  ),
  'sandwich-til-alle': boarded((spot) => {
    const half = (filling: (piece: Spot) => void, x: number, y: number, turn: number) => {
      const piece = spot.at(x, y, turn)
      piece.put(toast, 0, 0, { scale: 0.95 })
      leaves(piece, 3.4, 2.2)
      filling(piece)
      piece.put(toast, 0.9, 0.8, { lift: 0.4, scale: 0.9 })
    }
    for (let index = 0; index < 6; index += 1) {
      const [x, y] = [(index % 3) * 13 - 13, index < 3 ? -6.4 : 6.4]
      half(
        (piece) =>
          index % 3 === 0
            ? piece.heap(smokedSalmon, 5, 3.6, 2.6)
            : index % 3 === 1
              ? piece.heap(ham, 5, 3.6, 2.6)
              : piece.row(tomato, 3, [-3, -2.4], [3, -2.4]).row(cucumber, 4, [-4, 2], [4, 2.6]),
        x,
        y,
        0.2 - (index % 2) * 0.5,
      )
    }
  }),
  'wraps-paa-fad': boarded((spot) => {
    const fillings = [
      ['#86b84a', '#f3e6c8', '#e0503a', '#d7dc7c'],
      ['#8a3a34', '#86b84a', '#fbf7ea', '#b5573a'],
      ['#a87a34', '#e9b22c', '#86b84a', '#7a2a4a'],
    ].map((tones) => wrapHalf(tones))
    spot.grid(fillings, 5, 3, 8.2)
  }),
  'morgenbord-til-moedet': boarded(
    (spot) => {
      spot.at(-11.5, -3).heap(roll, 5, 6.6, 5).heap(sesameBun, 4, 6, 5)
      spot.row(cheeseSlice(), 6, [-1, -6.4], [9, -5]).row(ham, 6, [-1, 1.4], [9, 2], { scale: 1.1 })
      spot.at(15.5, -6).heap(grape, 26, 4.6, 4.4).put(spoonful('#b5183c', 2.8), 16, 3)
      spot.row(cucumber, 8, [-9, 9.4], [2, 9.8], { scale: 1.1 }).row(tomato, 6, [5, 9.4], [14, 9.6])
    },
    { on: 'fresh', half: 12.6 },
  ),
  'salat-falafel': boarded((spot) => {
    leaves(spot, 17, 9.5, [cherryTomato, cucumber, radish])
    spot.heap(falafel, 18, 11, 6)
  }),
}
