/*
 * Defines four holiday pictures as a record keyed by dish name. Two entries write their own lay,
 * which builds smaller photos with platter, plated, bowled and boarded and lays them one after
 * another, each on its own spot, with the same studio passed along. The other two are a single
 * plated or boarded layer with its options. To add something to a table, add another inner photo
 * to its lay.
 */
import { spoonful } from '../../courses'
import type { Photo } from '../../photo'
import { boarded, bowled, plated, platter } from '../../serve'
import { rye, sourdough } from '../../things/bakery'
import { blueCheese, brie, eggHalf, filled, hardCheese, puddle } from '../../things/dairy'
import { herring, prawn } from '../../things/fish'
import { almond, redGrape } from '../../things/fruit'
import { asparagus, beet, lemonSlice, onionRing, redCabbage } from '../../things/greens'
import { dill, sprig } from '../../things/herbs'
import { crumbed, porkSlice, roastSlice, sausage } from '../../things/meat'
import { mushroom, potato, roastPotato } from '../../things/round'

export const holidays: Record<string, Photo> = {
  paaskefrokost: {
    half: 19,
    on: 'fresh',
    // An inner photo contributes through its lay alone. Its own half and on are never read here,
    // so the two values written on this entry hold for the whole table.
    lay(spot, studio) {
      platter((at) => {
        at.row(roastSlice('#b5655c', '#5c2f1c', { a: 4, b: 3 }), 7, [-11, -3], [9, -2], { scale: 1.4 })
          .at(0, 6)
          .heap(roastPotato, 18, 11, 3)
          .scatter(sprig('#4f7d2c', 0.14, 1.6), 5, 10, 4)
      }).lay(spot.at(-12, -8, -0.05), studio)
      plated((at) => at.ring(eggHalf, 7, 6).heap(prawn, 30, 3.6).scatter(dill, 5, 6)).lay(
        spot.at(24, -7),
        studio,
      )
      // The const assertion keeps each pair a tuple, so x is typed as a number and tone as a
      // string; without it both would be string | number. The x values step by 11, just above 2 ×
      // 5.4 = 10.8, so a larger r needs a larger step.
      for (const [x, tone] of [
        [-22, '#ece3d0'],
        [-11, '#b5445c'],
        [0, '#e9c25c'],
      ] as const)
        bowled(
          (at) =>
            at
              .put(filled(4.4, tone, { high: 2 }))
              .heap(herring, 8, 3, 3)
              .put(dill),
          { r: 5.4 },
        ).lay(spot.at(x, 13), studio)
      boarded((at) => at.row(rye, 4, [-9, 0], [9, 0], { turn: 1.5 })).lay(spot.at(28, 20, 0.06), studio)
    },
  },
  'julefrokost-klassisk': {
    half: 19,
    on: 'deep',
    lay(spot, studio) {
      platter((at) =>
        at
          .row(porkSlice, 6, [-11, -2.6], [10, -2], { scale: 1.5, turn: 0.1 })
          .at(-7, 7)
          .heap(redCabbage, 190, 6, 3)
          .at(8, 7)
          .heap(potato, 12, 6, 2.6),
      ).lay(spot.at(-10, -7, 0.04), studio)
      plated((at) =>
        at
          .row(crumbed(), 3, [-3, -3.6], [2, 3.6], { turn: 0.3, scale: 1.1 })
          .row(lemonSlice, 3, [4, -4], [7, 1])
          .put(spoonful('#efd768', 2, '#7d9a3c'), -5, 4.4),
      ).lay(spot.at(25, -6), studio)
      bowled(
        (at) =>
          at
            .put(filled(5, '#ece3d0', { high: 2 }))
            .heap(herring, 9, 3.4, 3.4)
            .scatter(onionRing(), 4, 3)
            .put(dill),
        { r: 6.4 },
      ).lay(spot.at(-22, 14), studio)
      boarded((at) => at.row(sausage, 6, [-10, 0], [10, 0.6], { turn: 1.3, scale: 1.35 })).lay(
        spot.at(8, 20, -0.04),
        studio,
      )
    },
  },
  'nytaarsaften-for-to': plated(
    (spot) => {
      // The puddle is put before the slices, so the meat is added to a plate that already has its
      // sauce.
      spot
        .put(puddle('#4f2412', 7, 4), 1, 2)
        .row(roastSlice('#b84a48', '#3b1c10', { a: 3.2, b: 3 }), 3, [-3.6, -2.6], [3.4, -2], { scale: 1.3 })
      spot
        .row(asparagus, 4, [-1, 3.6], [0, 6])
        .at(6, 3.6)
        .heap(mushroom, 7, 2.4)
        .row(beet, 3, [-7.6, 2.4], [-6, 5])
    },
    { on: 'deep' },
  ),
  'vin-og-ost': boarded(
    (spot) => {
      spot
        .put(brie(6.4), -10, -3.6)
        .put(blueCheese, 6, -6, { turn: 2.4, scale: 1.5 })
        .put(hardCheese, 7, 5.4, { turn: 0.4, scale: 1.4 })
      // The sourdough row asks for one slice with the same start and end, [17, 0], which makes it
      // a way to place a single piece.
      spot
        .at(-2, 6)
        .heap(redGrape, 30, 5.6, 3.4)
        .row(sourdough, 1, [17, 0], [17, 0], { scale: 0.8 })
        .scatter(almond, 10, 15, 9)
    },
    { half: 11, on: 'deep' },
  ),
}
