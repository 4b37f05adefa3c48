/*
 * Builds the photos of brunch plates, boards and drinks. As a rule a laying function puts the
 * large pieces down first and then small fruit, greens and dips around them. Dips need the studio
 * as well as a spot, so entries with dips take both parameters. Repeated servings come from a loop
 * that turns an index into a place on the board, and at() gives each one its own origin.
 */
import { glass } from '../../things/china'
import { leaves } from '../../courses'
import type { Photo } from '../../photo'
import { boarded, dip, plated } from '../../serve'
import { bagel, croissant, flatbread, roll, toast } from '../../things/bakery'
import { cube, friedEgg, puddle } from '../../things/dairy'
import { blueberry, orangeSlice, pomegranate, raspberry, strawberry } from '../../things/fruit'
import { avocado, cucumber, lemonSlice, onionRing, tomato } from '../../things/greens'
import { sprig } from '../../things/herbs'
import { chicken, sausage, smokedSalmon } from '../../things/meat'
import { ball, mushroom } from '../../things/round'
/**
 * Kept outside the loop in skyrbar, so the eight cups share one food; at 34 pieces each they use
 * 272 of them.
 */
const granola = ball('#c08a4a', 0.34, { long: 1.4, surface: 'satin', skin: '#8a5a2a' })

export const brunch: Record<string, Photo> = {
  weekendbrunch: plated(
    (spot, studio) => {
      spot
        .put(friedEgg, -5, -4.2)
        .put(sausage, 2.6, -6.6, { turn: 0.2 })
        .put(sausage, 3.4, -4.6, { turn: 0.3 })
      // The berries heap at (-5.2, 4.8), almost exactly the midpoint of the pancake row (-5.3,
      // 4.8). Move the row and this origin has to move with it.
      spot.row(flatbread(3, '#e3b062'), 3, [-6, 4.4], [-4.6, 5.2]).at(-5.2, 4.8).heap(blueberry, 9, 1.6)
      spot
        .put(roll, 5.6, 4.6, { scale: 1.05 })
        .row(cucumber, 3, [1, 0.6], [4, 0])
        .at(0.4, 7)
        .heap(strawberry, 4, 1.6)
      // dip() gives back a layer, so the second pair of brackets is what actually lays it, here
      // near the right edge.
      dip('#fdfaf4', 2.6)(spot.at(7.6, -1), studio)
    },
    { on: 'fresh' },
  ),
  bagelbuffet: boarded((spot, studio) => {
    spot.row(bagel, 3, [-14, -6], [-6, -6.6], { scale: 1.1 }).put(bagel, -12, 5, { scale: 1.1 })
    // The salmon and cucumber count from (4, -6), so the cucumber row, although written with y
    // near 10, runs at about y = 3.6 to 4 on the board.
    spot
      .at(4, -6)
      .heap(smokedSalmon, 12, 5, 3.4, { scale: 1.2 })
      .row(cucumber, 8, [-5, 9.6], [5, 10], { scale: 1.1 })
      .at(13.6, 4.4)
      .heap(chicken, 6, 4, 3, { scale: 0.7 })
    // leaves() gets a shifted spot, which confines the greens to 4.4 by 2.8 around (3.4, 3.4)
    // instead of the whole board.
    leaves(spot.at(3.4, 3.4), 4.4, 2.8)
    dip('#fbf7ea', 3.8, '#eef0d0')(spot.at(14, -6.6), studio)
    spot.scatter(onionRing(), 4, 4).put(lemonSlice, -2.4, -9.6)
  }),
  skyrbar: boarded(
    (spot, studio) => {
      for (let index = 0; index < 8; index += 1) {
        // Eight cups in two rows of four, with columns at -14.1, -4.7, 4.7 and 14.1. Index 5 gives
        // 1 * 9.4 - 14.1 = -4.7 in the second row. The shift of 14.1 is one and a half steps,
        // which centres the row; a new step needs a new shift.
        const at = spot.at((index % 4) * 9.4 - 14.1, index < 4 ? -5 : 5)
        dip('#fdfbf6', 3.8)(at, studio)
        // Both heaps stay near the middle of the cup. The second at() counts from the first, so
        // the berries sit at -0.9 + 1.2 = 0.3. With four columns, odd and even follow the column,
        // so a column has the same berry in both rows.
        at.at(-0.9, 0.2)
          .heap(granola, 34, 1.6, 2)
          .at(1.2, -0.2)
          .heap(index % 2 ? raspberry : blueberry, 7, 1.2, 1.5)
      }
    },
    { half: 11.4 },
  ),
  pandekagetaarn: plated(
    (spot) => {
      // Five pancakes of size 6.4 move only 0.35 and 0.4 per step, so this row is really a stack
      // that leans a little.
      spot.row(flatbread(6.4, '#e0aa58', '#a8621f', 1.1), 5, [-0.6, 0.8], [0.8, -0.8])
      // The syrup is centred at (0.8, -0.6), next to the last pancake at (0.8, -0.8), so it
      // follows the top of the stack and not the middle of the plate.
      spot
        .put(puddle('#a5561a', 5, 3.6), 0.8, -0.6)
        .heap(blueberry, 26, 3, 2.4)
        .scatter(raspberry, 6, 4)
        .put(cube('#f7e08c', 1, 'wet'), -2.6, 1.4, { turn: 0.4 })
      // A spread of 9 goes beyond the 6.4 of the pancakes, so some berries can land on the plate.
      spot.scatter(blueberry, 9, 9)
    },
    { on: 'deep' },
  ),
  'croissanter-og-syltetoej': boarded(
    (spot, studio) => {
      // The heap keeps within 10 by 6.4, leaving the strip from x = 15.4 onwards for the three
      // dips.
      spot.heap(croissant, 8, 10, 6.4, { scale: 1.4 })
      dip('#b5183c', 3.2)(spot.at(17, -6.6), studio)
      dip('#e89a2c', 3.2)(spot.at(17.4, 1.4), studio)
      dip('#3f2a5c', 3.2)(spot.at(15.4, 8.8), studio)
    },
    { half: 12 },
  ),
  'groen-brunch': plated(
    (spot, studio) => {
      // The avocado row is measured from the toast, not the plate: its offsets of -3 to 3.2 become
      // x = -7.6 to -1.4, across the bread.
      spot
        .put(toast, -4.6, -3.6, { turn: 0.3, scale: 0.9 })
        .at(-4.6, -3.8)
        .row(avocado, 7, [-3, 0.6], [3.2, 0.2], { turn: 0.2 })
      spot
        .row(tomato, 3, [2.6, -6.4], [6.6, -3.4])
        .at(5, 3)
        .heap(mushroom, 10, 3, 2.4)
        .at(-3.6, 5.4)
        .heap(strawberry, 5, 2.4, 1.6)
      dip('#ecd6a0', 2.7, '#f7ecc8')(spot.at(1, 3), studio)
      spot.scatter(sprig(), 4, 7).scatter(pomegranate, 12, 7)
    },
    { on: 'pale' },
  ),
  appelsinjuice: boarded(
    (spot) =>
      spot
        .row(glass(3.6, '#f59a1c'), 2, [-9.4, -0.8], [0, 0.6])
        .row(orangeSlice, 3, [6.4, 3.4], [10, -2.6], { scale: 1.1 }),
    { half: 9.4 },
  ),
  aeblemost: boarded(
    (spot) =>
      spot
        .row(glass(3.6, '#e3a83c'), 2, [0.6, -0.6], [9.4, 0.8])
        .at(-8.6, 0)
        .heap(ball('#c4402c', 2.6, { skin: '#e0a53c' }), 4, 3, 3),
    { half: 9.4 },
  ),
}
