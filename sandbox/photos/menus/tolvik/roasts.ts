/*
 * Holds the roast slices, the gravy and the potato gratin that the side dishes are built from. The
 * slices are ready foods for a row, while gravy and gratin put their parts straight onto the spot
 * they are given.
 */
import type { Spot } from '../../spot'
import { crust, puddle } from '../../things/dairy'
import { potatoSlice } from '../../things/greens'
import { chiveRing } from '../../things/herbs'
import { roastSlice } from '../../things/meat'

export const veal = roastSlice('#c98a7c', '#7a4a30', { a: 4, b: 3 })
export const glazedHam = roastSlice('#e3a094', '#a5561c', { a: 4.2, b: 3.2, grain: 0.1 })
export const beefFillet = roastSlice('#b84a48', '#3b1c10', { a: 3.2, b: 3, grain: 0.12 })
export const gravy = (spot: Spot, tone = '#7a4420', a = 7, b = 4.4, x = 1, y = 3.4) =>
  spot.put(puddle(tone, a, b), x, y)

export function gratin(spot: Spot) {
  spot.put(crust(13.9, 9.4, '#f5e2ae', '#c07a2c'))
  // Seven rows of nine make 63 slices, at -7.8, -5.2 and so on up to 7.8. They go between two
  // crusts, so the order of the three steps matters.
  for (let y = -3; y <= 3; y += 1)
    spot.row(potatoSlice, 9, [-11.6, y * 2.6], [11.6, y * 2.6], { scale: 1.1, lift: -0.28 })
  spot
    .put(crust(13.4, 9, '#f7e8be', '#c98a3c', { rough: 1.1 }), 0, 0, { lift: -0.25 })
    .scatter(chiveRing, 80, 12, 8)
}
