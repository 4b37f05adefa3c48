import { cubed, leaves, lentil, pasta, spoonful } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { baked, boarded, bowled, dip, plated, platter } from '../../serve'
import type { Food, Spot } from '../../spot'
import { baguetteSlice, cracker, crispbread } from '../../things/bakery'
import {
  blueCheese,
  brie,
  crust,
  eggHalf,
  filled,
  hardCheese,
  holeyCheese,
  mozzarella,
  puddle,
} from '../../things/dairy'
import {
  almond,
  appleSlice,
  blueberry,
  figHalf,
  grape,
  kiwi,
  melon,
  orangeSlice,
  pomegranate,
  raspberry,
  redGrape,
  strawberry,
  walnut,
} from '../../things/fruit'
import {
  asparagus,
  ball,
  beet,
  cabbageStrand,
  caper,
  caramelPotato,
  carrot,
  carrotCoin,
  cherryTomato,
  chiveRing,
  cucumber,
  dill,
  florets,
  leaf,
  lemonSlice,
  mushroom,
  olive,
  onionRing,
  pea,
  pepperStrip,
  potato,
  potatoSlice,
  radish,
  redCabbage,
  roastPotato,
  sprig,
  strand,
  tomato,
} from '../../things/greens'
import {
  chicken,
  falafel,
  fillet,
  ham,
  herring,
  lump,
  porkSlice,
  prawn,
  roastBeef,
  roastSlice,
  roe,
  salami,
  serrano,
  smokedSalmon,
} from '../../things/meat'

const veal = roastSlice('#c98a7c', '#7a4a30', { a: 4, b: 3 })
const glazedHam = roastSlice('#e3a094', '#a5561c', { a: 4.2, b: 3.2, grain: 0.1 })
const beefFillet = roastSlice('#b84a48', '#3b1c10', { a: 3.2, b: 3, grain: 0.12 })
const gravy = (spot: Spot, tone = '#7a4420', a = 7, b = 4.4, x = 1, y = 3.4) =>
  spot.put(puddle(tone, a, b), x, y)

/** One thing only, close up: for lists of choices. */
const close = (food: Layer, half = 9.5): Photo => ({ ...plated(food), half })
const sliced =
  (slice: Food, count = 6): Layer =>
  (spot) => {
    gravy(spot, '#8a5428', 8, 4, 0, 3)
    spot.row(slice, count, [-6.4, -1.4], [6.4, -0.4], { scale: 1.3 }).put(sprig('#4f7d2c', 0.2, 2), 0, 3)
  }

const cheeses: Layer = (spot) => {
  spot.put(brie(5.6), -13.5, -5.6, { turn: -0.4 }).put(hardCheese, -12.4, 6.4, { turn: 0.6, scale: 1.2 })
  spot
    .put(blueCheese, 14, -7.4, { turn: 2.6, scale: 1.3 })
    .put(holeyCheese, 2.4, -7.4, { turn: -0.2, scale: 1.3 })
  spot
    .row(crispbread, 3, [6, 6.6], [14, 8], { turn: 0.3 })
    .row(cracker, 7, [-5.6, 9.4], [4, 10.4], { scale: 1.1 })
  spot.at(-1.6, 2.4).heap(redGrape, 24, 5, 3.2).at(14.6, 1.4).heap(figHalf, 5, 4.6, 2.4)
  spot.scatter(walnut, 9, 17, 10).scatter(almond, 9, 17, 10)
}
const tapas: Layer = (spot) => {
  spot.put(brie(5), -14, -6.6, { turn: -0.4 }).put(hardCheese, -13, 6.6, { turn: 0.6, scale: 1.15 })
  spot.put(blueCheese, 15, -8, { turn: 2.5, scale: 1.1 })
  spot.row(salami(), 12, [-7.5, -9], [8.5, -7.4], { scale: 1.3 })
  spot.at(0.6, -0.6).heap(serrano, 14, 7.6, 4, { scale: 1.25 })
  spot.row(baguetteSlice, 7, [4.5, 9], [18, 5.6], { turn: 1.4, scale: 1.1 })
  spot.at(-3.6, 8.4).heap(olive, 26, 4.6, 2.8).at(13.6, -1.4).heap(grape, 18, 4, 3)
  spot.scatter(almond, 8, 17, 10).put(sprig(), 1, 4.2).put(sprig(), -8, 1, { turn: 1 })
}

export const plates: Record<string, Photo> = {
  /* ---------- Platters ---------- */
  tapasfad: boarded(tapas, { half: 13 }),
  ostefad: boarded(cheeses, { half: 13 }),
  fiskefad: platter(
    (spot) => {
      leaves(spot, 15, 8)
      spot
        .at(-8, -3)
        .heap(smokedSalmon, 14, 7, 4.6, { scale: 1.25 })
        .at(7.6, -4)
        .heap(prawn, 50, 6, 3.8, { scale: 1.1 })
      spot.at(4.6, 6).heap(herring, 12, 5.4, 2.6, { scale: 1.1 }).at(-8, 6.4).heap(roe(), 160, 1.9)
      spot.row(lemonSlice, 6, [-3.4, 1.4], [4, 0.8]).scatter(dill, 8, 12, 6).scatter(onionRing(), 5, 6, 3)
    },
    { on: 'deep' },
  ),
  paalaegsfad: platter((spot) => {
    leaves(spot, 15, 8)
    spot.at(-9, -3.6).heap(roastBeef, 11, 6, 4).at(3, -5).heap(ham, 11, 6, 3.6, { scale: 1.1 })
    spot.row(salami(), 9, [9, 0], [14, 5.6], { scale: 1.4 }).ring(eggHalf, 5, 4.4, { from: 1, to: 4.2 })
    spot.row(tomato, 5, [-13, 3.6], [-5, 7.4]).row(cucumber, 6, [0, 8.2], [8, 7.6]).scatter(sprig(), 4, 9, 5)
  }),
  groentfad: boarded(
    (spot, studio) => {
      spot
        .row(carrot(), 7, [-15, -9], [-7, 1], { turn: 2.3, scale: 0.95 })
        .at(-13, 7)
        .heap(radish, 30, 5.4, 4, { scale: 1.3 })
      spot
        .row(cucumber, 9, [-4, -8.6], [8, -9], { scale: 1.35 })
        .row(cucumber, 9, [-3, -5.4], [9, -5.8], { scale: 1.35 })
      spot
        .at(13.4, 6)
        .heap(cherryTomato, 28, 5.6, 4.8, { scale: 1.15 })
        .at(0.6, 8.4)
        .heap(pepperStrip, 70, 6.6, 2.8, { scale: 1.7 })
      dip('#f7efd2', 5, '#7aa34a')(spot.at(1, 1.4), studio)
      dip('#e8a58c', 4)(spot.at(15.6, -5.4), studio)
    },
    { on: 'fresh', half: 12 },
  ),
  frugtfad: boarded(
    (spot) => {
      spot
        .at(-13, -4.6)
        .heap(melon(), 32, 6.4, 5.4, { scale: 1.25 })
        .at(0, -5.4)
        .heap(strawberry, 24, 6, 4.6, { scale: 1.15 })
      spot
        .row(kiwi, 7, [8.6, -9], [17, -7.6], { scale: 1.4 })
        .row(kiwi, 7, [8.2, -5], [17.6, -3.6], { scale: 1.4 })
      spot.row(orangeSlice, 6, [-17, 7], [-6, 8], { scale: 1.15 }).at(3.4, 5).heap(grape, 42, 6.4, 4.4)
      spot.at(14.6, 5).heap(raspberry, 40, 5, 4.4, { scale: 1.15 }).scatter(blueberry, 34, 17, 10)
      spot.scatter(leaf('#5f9a3a', 1.2, 0.6), 9, 15, 9)
    },
    { half: 12 },
  ),

  /* ---------- Hot dishes ---------- */
  'den-store-buffet': {
    half: 25,
    lay(spot, studio) {
      platter((at) =>
        at.row(veal, 8, [-12, -2], [12, -0.6], { scale: 1.6 }).at(0, 6.6).heap(roastPotato, 22, 12, 3),
      ).lay(spot.at(-17, -10, -0.1), studio)
      baked(15, 10.5, gratin).lay(spot.at(25, -12, 0.12), studio)
      bowled((at) => leaves(at, 7.6, 7.6, [cherryTomato, cucumber]), { r: 10.5 }).lay(spot.at(3, 15), studio)
      platter((at) =>
        at
          .put(fillet('#f08c60', '#fbd3b4', { a: 15, b: 5.4 }))
          .row(lemonSlice, 5, [-9, 0], [9, 0])
          .scatter(dill, 7, 12, 3),
      ).lay(spot.at(31, 15, -0.08), studio)
      boarded((at) => at.row(baguetteSlice, 8, [-13, 0], [13, 1], { scale: 1.7 })).lay(
        spot.at(-29, 18, 0.1),
        studio,
      )
    },
  },
  'flaeskesteg-med-det-hele': plated((spot) => {
    gravy(spot, '#6f3a1a', 8, 5)
    spot.row(porkSlice, 4, [-4.4, -3.8], [4.2, -3], { turn: 0.12, scale: 1.3 })
    spot.at(-5.4, 5).heap(redCabbage, 170, 4.2, 3.2).at(4.8, 5.2).heap(caramelPotato, 13, 4.4, 3.2)
  }),
  kalvesteg: plated((spot) => {
    gravy(spot, '#c9a070', 8.4, 5)
    spot.row(veal, 5, [-5, -3.4], [4.8, -3], { scale: 1.2 }).at(-5, 5).heap(potato, 9, 4, 3, { scale: 0.9 })
    spot.at(5, 4.6).heap(cubed('#eef0cf'), 30, 3.6, 2.8).scatter(walnut, 4, 2.6).scatter(redGrape, 5, 2.6)
    spot.put(spoonful('#a5142c', 1.5), 0.4, 6.6).put(sprig('#4f7d2c', 0.2, 2), 0, 0.4)
  }),
  tarteletter: plated((spot) => {
    for (const [x, y] of [
      [-5, -1.6],
      [4.6, 1.4],
    ] as const) {
      const at = spot.at(x, y)
      at.put(lump('#d59a4a', 4.6, { crust: '#a5621c', rough: 0.05 })).put(
        puddle('#f5ecd0', 4, 3.8, { high: 0.9, surface: 'moist', lumps: 0.6 }),
      )
      at.scatter(chicken, 7, 2.8, 2.8, { scale: 0.28 })
        .scatter(asparagus, 4, 2, 2, { scale: 0.26 })
        .scatter(carrotCoin, 3, 2.4, 2.4, { scale: 0.7 })
      at.scatter(chiveRing, 40, 3.4, 3.4)
    }
    spot.put(sprig(), -1, 7.4).row(tomato, 2, [6, -6.4], [7.6, -5.2])
  }),
  'frikadeller-og-kartoffelsalat': plated((spot) => {
    spot
      .at(3.6, 1.6)
      .heap(potatoSlice, 26, 5.4, 4.6)
      .at(3.6, 1.6)
      .put(spoonful('#f7f0d8', 3.6))
      .scatter(chiveRing, 120, 5.4, 4.6)
      .scatter(radish, 6, 4.6, 3.6)
    spot.row(lump('#a5622c', 2.7, { crust: '#5c2e12', long: 1.25, wet: true }), 3, [-6, -5], [-5, 5.4], {
      turn: 0.4,
    })
    spot.row(cucumber, 5, [-1.4, -7.4], [5.4, -6.6], { scale: 0.95 })
  }),
  lasagne: baked(15, 10.5, (spot) => {
    spot.put(crust(13.9, 9.4, '#f3d48c', '#b5541c', { rough: 0.9 })).scatter(leaf(), 9, 9, 5)
  }),
  'laks-i-fad': platter(
    (spot) => {
      spot
        .put(fillet('#f08c60', '#fbd3b4', { a: 17, b: 6.2, high: 2.2 }))
        .row(lemonSlice, 7, [-11.5, 0.4], [11, -0.4], { scale: 1.15 })
      spot.scatter(dill, 14, 14, 5).scatter(caper, 18, 14, 6).row(cucumber, 9, [-12, 9.4], [11, 9.8])
    },
    { on: 'deep', half: 13 },
  ),
  'groen-buffet': {
    half: 18,
    on: 'fresh',
    lay(spot, studio) {
      platter((at) => {
        leaves(at, 14, 8, [cherryTomato])
        at.put(florets('#f0e2bc', 7), -8, 0).at(8, 0).heap(falafel, 22, 7, 5)
      }).lay(spot.at(-9, -4, 0.06), studio)
      bowled(
        (at) =>
          at
            .put(filled(6.8, '#ecd6a0', { high: 2.6, swirl: '#f7ecc8', surface: 'moist' }))
            .scatter(pomegranate, 24, 5),
        { r: 8.4 },
      ).lay(spot.at(21, -9.6), studio)
      bowled((at) => at.heap(lentil, 420, 6, 6).scatter(cherryTomato, 7, 5, 5).scatter(sprig(), 5, 4, 4), {
        r: 8.8,
      }).lay(spot.at(20, 9.6), studio)
    },
  },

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
    spot
      .ring(tomato, 12, 6.8, { scale: 1.05 })
      .ring(mozzarella(1.9), 7, 4)
      .heap(cherryTomato, 10, 4.6, 4.6)
      .scatter(mozzarella(1.5), 5, 4, 4)
    spot.scatter(leaf('#3f7d28', 1.7, 0.9), 12, 7, 7)
  }),
  pastasalat: bowled((spot) => {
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
    leaves(spot.at(-4.6, 0), 6.4, 6, [cherryTomato, cucumber])
    spot
      .at(-4.6, 0)
      .row(lump('#e3b878', 1.6, { long: 1.6, crust: '#a5682a' }), 5, [-4, 1], [4, -1], { turn: 1.4 })
    spot.row(baguetteSlice, 3, [6.4, -5], [8, -1.4], { scale: 1.1 })
    dip('#f7efd2', 2.8)(spot.at(7.4, 4.4), studio)
  }),

  /* ---------- New Year ---------- */
  hummersuppe: bowled(
    (spot) => {
      spot
        .put(filled(8.6, '#e0803c', { high: 3, swirl: '#f7dcb4' }))
        .heap(prawn, 9, 2.6, 2.2, { scale: 1.3 })
        .put(dill)
        .scatter(chiveRing, 30, 6, 6)
    },
    { on: 'deep' },
  ),
  'laks-med-rogn': plated(
    (spot) => {
      spot
        .heap(smokedSalmon, 10, 5, 4, { scale: 1.3 })
        .at(0, -0.4)
        .heap(roe(), 170, 1.9)
        .put(dill, -3, 2)
        .put(dill, 3.4, -2)
        .put(spoonful('#fbf7ea', 1.8), 4.4, 3.4)
    },
    { on: 'deep', half: 11 },
  ),
  'nytaarsmenu-tre-retter': plated(
    (spot) => {
      gravy(spot, '#4f2412', 7.4, 4.4, 1, 2.4)
      spot
        .row(beefFillet, 3, [-3.6, -2.8], [3.6, -2], { scale: 1.35 })
        .row(asparagus, 4, [-1, 3.4], [-0.4, 6], { turn: 0.1 })
      spot.at(6, 3.4).heap(mushroom, 8, 2.6, 2).at(-6.6, 2.6).heap(potato, 5, 2.6, 2, { scale: 0.8 })
    },
    { on: 'deep' },
  ),
  'nytaarsmenu-groen': plated(
    (spot) => {
      spot.row(roastSlice('#8a6a44', '#c9883c', { a: 4, b: 3.4, grain: 0.1 }), 3, [-3.6, -2.4], [4, -1.8], {
        scale: 1.2,
      })
      spot
        .at(-4.4, 4.8)
        .heap(mushroom, 10, 3.4, 2.4)
        .at(4.4, 5)
        .heap(strand(['#e8822a', '#7fa53c', '#f2c84a'], 1.6, 0.3), 40, 3.4, 2.4)
      spot.put(leaf(), 0, 3).scatter(pomegranate, 12, 8)
    },
    { on: 'deep' },
  ),
  nytaarstorsk: plated(
    (spot) => {
      spot
        .put(puddle('#efd27a', 7.6, 4.6, { spots: '#8a5a1c' }), 0.6, 2.4)
        .put(fillet('#f7f2e6', '#e3dcc8', { a: 6.4, b: 3.6, high: 2.2 }), 0, -2, { turn: -0.1 })
      spot
        .row(beet, 5, [-8, 4], [-3, 7])
        .at(5.6, 5.4)
        .heap(potato, 6, 3, 2.2, { scale: 0.85 })
        .put(eggHalf, 7.4, -1, { scale: 0.9 })
        .put(dill, 0, -2)
    },
    { on: 'deep' },
  ),
}

function gratin(spot: Spot) {
  spot.put(crust(13.9, 9.4, '#f5e2ae', '#c07a2c'))
  for (let y = -3; y <= 3; y += 1)
    spot.row(potatoSlice, 9, [-11.6, y * 2.6], [11.6, y * 2.6], { scale: 1.1, lift: -0.28 })
  spot
    .put(crust(13.4, 9, '#f7e8be', '#c98a3c', { rough: 1.1 }), 0, 0, { lift: -0.25 })
    .scatter(chiveRing, 80, 12, 8)
}
