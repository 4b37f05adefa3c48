import { cubed, leaves, lentil, spoonful } from '../../courses'
import type { Photo } from '../../photo'
import { baked, boarded, bowled, plated, platter } from '../../serve'
import { baguetteSlice } from '../../things/bakery'
import { crust, eggHalf, filled, puddle } from '../../things/dairy'
import { fillet, prawn, roe } from '../../things/fish'
import { pomegranate, redGrape, walnut } from '../../things/fruit'
import {
  asparagus,
  beet,
  carrotCoin,
  cucumber,
  florets,
  lemonSlice,
  potatoSlice,
  radish,
  redCabbage,
  strand,
  tomato,
} from '../../things/greens'
import { chiveRing, dill, leaf, sprig } from '../../things/herbs'
import { chicken, falafel, lump, porkSlice, roastSlice, smokedSalmon } from '../../things/meat'
import { caper, caramelPotato, cherryTomato, mushroom, potato, roastPotato } from '../../things/round'
import { beefFillet, gratin, gravy, veal } from './roasts'

export const hot: Record<string, Photo> = {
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
