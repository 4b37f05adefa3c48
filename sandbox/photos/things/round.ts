/*
 * Makes small rounded foods from one recipe, ball, which the named exports call with their own
 * tone, radius and extras. Each result still needs a chance, from which it draws a seed and a size
 * before handing the shape to body. Skin and spot are painted in the detail callback, in that
 * order.
 */
import { cloud, type Chance } from '../noise'
import { body, dye, oval, smooth, tint, uneven } from '../shapes'
import { colour, type Thing } from '../table'

/** Anything round enough to roll: peas, olives, berries, potatoes. */
export const ball =
  (
    tone: string,
    r: number,
    more: {
      long?: number
      surface?: 'satin' | 'moist' | 'wet'
      bumps?: readonly [number, number]
      spot?: string
      skin?: string
    } = {},
  ) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    // Pieces of one kind vary from 88 to 110 percent of r, so an olive of 0.85 comes out between
    // about 0.75 and 0.94. All later measures use size rather than r, which keeps the proportions.
    const size = r * chance.between(0.88, 1.1)
    const long = more.long ?? 1
    return body({
      reach: size * long * 1.08,
      outline: uneven(oval(size * long, size), size * 0.05, size, seed),
      high: size * 1.5,
      edge: size,
      colour: tone,
      surface: more.surface ?? 'wet',
      bumps: more.bumps,
      seed,
      detail(touch, x, y, inside) {
        if (more.skin)
          tint(touch, colour(more.skin), 0.75 * smooth(-0.1, 0.6, cloud(x / size + seed, y / size)))
        // Marks the innermost part, where inside exceeds 0.72 of size, and sinks it a little like
        // a pit hole. It follows the skin so that the spot covers it.
        if (more.spot && inside > size * 0.72) {
          dye(touch, colour(more.spot))
          touch.high -= 0.12
        }
      },
    })
  }
export const pea = ball('#7ab03a', 0.36)
export const olive = ball('#6d7a34', 0.85, { long: 1.25, spot: '#b5452c' })
export const blackOlive = ball('#2c2230', 0.8, { long: 1.2, spot: '#120c14' })
export const caper = ball('#66722f', 0.32)
export const cherryTomato = ball('#d23a22', 1.15)
export const potato = ball('#e9c878', 1.7, { long: 1.2, surface: 'satin', bumps: [0.06, 0.8] })
export const roastPotato = ball('#e0a548', 1.55, {
  long: 1.15,
  surface: 'moist',
  skin: '#b8702a',
  bumps: [0.1, 0.6],
})
export const caramelPotato = ball('#c4792a', 1.35, { surface: 'wet', skin: '#e8b052' })
export const mushroom = ball('#c69a68', 1.2, { surface: 'moist', skin: '#8d5d34', bumps: [0.05, 0.5] })
export const sprout = ball('#7fa345', 1.05, { surface: 'moist', skin: '#4f7a26', bumps: [0.1, 0.5] })
