/*
 * Makes fruit, nuts and seeds. Simple round ones are handed to ball with colours and a size, while
 * the rest give body an outline and use detail to paint pips, peel, flesh or streaks. Two helpers
 * carry repeated designs: clustered for knobbly berries and citrus for segmented slices. Pieces
 * that vary take a Chance when called; the orange slice and kiwi are made once and shared.
 */
import { cells, cloud, type Chance } from '../noise'
import { body, box, disc, dye, oval, rounded, smooth, tint, uneven } from '../shapes'
import { colour, type Thing } from '../table'
import { ball } from './round'

export const strawberry = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 2.4,
    // Narrows towards positive x: the allowed radius is 1.25 at x 0 and 0.9 at x 1.7. The leaves
    // sit at x -1.35, on the broad end.
    outline: (x, y) => 1.25 * (1 - 0.28 * (x / 1.7)) - Math.sqrt((x * 0.78) ** 2 + y * y),
    high: 1.5,
    edge: 1.15,
    colour: '#cf1f24',
    surface: 'wet',
    seed,
    detail(touch, x, y) {
      const pip = cells(x * 2.4 + seed, y * 2.4)
      if (pip > 0.84) {
        dye(touch, colour('#f0c860'))
        touch.high -= 0.03
      } else touch.high -= 0.07 * smooth(0.55, 0.84, pip)
      // A pointed patch around x -1.35. The cosine changes how fast it narrows, from 0.9 per unit
      // at y 0 to 0.1 near y 0.45, which draws out the tips. It comes last to cover pips.
      const crown = 0.95 - Math.abs(x + 1.35) - Math.abs(y) * (0.5 + 0.4 * Math.cos(y * 7))
      if (crown > 0) {
        dye(touch, colour('#5f9136'))
        touch.high += 0.15
      }
    },
  })
}
/** Cut in half, so that one sees its pale heart. */
export const halfStrawberry = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 2.2,
    outline: (x, y) => 1.15 * (1 - 0.28 * (x / 1.6)) - Math.sqrt((x * 0.78) ** 2 + y * y),
    high: 0.8,
    edge: 0.25,
    colour: '#e2423c',
    surface: 'wet',
    seed,
    detail(touch, x, y, inside) {
      // Both factors must be high for the flesh to turn pale, so the heart keeps away from the rim
      // and breaks into streaks. The noise runs faster across y than x, which stretches the
      // streaks lengthwise.
      tint(
        touch,
        colour('#fbd9cc'),
        0.85 * smooth(0.35, 0.75, inside) * smooth(-0.7, 0.3, cloud(x * 1.6 + seed, y * 3)),
      )
      if (inside < 0.12) dye(touch, colour('#c01a20'))
    },
  })
}

/**
 * The outer call fixes the kind of berry, the inner one draws the seed for one berry. Knobs are
 * raised by a share of r, and the deep colour settles where they are low.
 */
const clustered =
  (tone: string, deep: string, r: number, knobs: number) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r,
      outline: disc(r),
      high: r * 1.35,
      edge: r,
      colour: tone,
      surface: 'moist',
      seed,
      detail(touch, x, y) {
        const knob = cells(x * knobs + seed, y * knobs)
        touch.high += 0.26 * r * knob
        tint(touch, colour(deep), 0.7 * smooth(0.45, 0.15, knob))
      },
    })
  }
export const raspberry = clustered('#d63a55', '#8a1230', 0.95, 2.7)
export const blackberry = clustered('#3b2142', '#150a1c', 1, 2.5)
export const blueberry = ball('#3f4f86', 0.72, { surface: 'satin', skin: '#8492bd', spot: '#262f58' })
export const redcurrant = ball('#d4201f', 0.42)
export const grape = ball('#a8bf5a', 1, { long: 1.2, skin: '#c9d88a' })
export const redGrape = ball('#5d1f3c', 1, { long: 1.2, skin: '#8a4a66' })
export const cherry = ball('#8e1226', 1.05, { spot: '#4a0814' })
export const apricot = ball('#f0a04a', 1.9, { surface: 'satin', skin: '#e2703a' })

export const figHalf = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 2.8,
    outline: (x, y) => 1.7 - 0.22 * x - Math.sqrt((x * 0.86) ** 2 + y * y),
    high: 1.2,
    edge: 0.3,
    colour: '#c2506a',
    surface: 'wet',
    detail(touch, x, y, inside) {
      // Bands from the rim inwards: skin to 0.14, pale flesh to 0.48, then the seedy heart. The
      // order of the tests makes the bands, so keep the limits rising.
      if (inside < 0.14) dye(touch, colour('#3f2440'))
      else if (inside < 0.48) dye(touch, colour('#f2e2c4'))
      else {
        const seeds = cells(x * 4 + seed, y * 4)
        tint(touch, colour('#f3cf8c'), 0.8 * smooth(0.7, 0.85, seeds))
        touch.high += 0.08 * seeds
      }
    },
  })
}
const citrus = (peel: string, pith: string, flesh: string, r: number): Thing =>
  body({
    reach: r,
    outline: disc(r),
    high: 0.5,
    edge: 0.12,
    colour: pith,
    surface: 'wet',
    detail(touch, x, y, inside) {
      if (inside < 0.16) return dye(touch, colour(peel))
      const distance = Math.sqrt(x * x + y * y)
      const angle = Math.atan2(y, x)
      // Ten segments. The fraction is folded to 0 at a wall and 0.5 in mid-segment, then
      // multiplied by distance to make it a width: at distance 2 the middle gives 0.6. Adding 10
      // keeps negative angles positive. The angle's jump at the negative x axis falls on a wall,
      // where the pith hides it.
      const wall = (0.5 - Math.abs((((angle / 6.2832) * 10 + 10) % 1) - 0.5)) * distance * 0.6
      if (inside < 0.34 || distance < 0.2 || wall < 0.05) return
      dye(touch, colour(flesh), 1 + 0.16 * cloud(angle * 6, distance * 2))
      touch.high += 0.05 * rounded(wall - 0.05, 0.2)
    },
  })
export const orangeSlice = citrus('#ee8a1c', '#fbe6c0', '#f5a02c', 2.7)
export const kiwi = body({
  reach: 1.8,
  outline: disc(1.8),
  high: 0.45,
  edge: 0.12,
  colour: '#8fbf3a',
  surface: 'wet',
  detail(touch, x, y, inside) {
    const distance = Math.sqrt(x * x + y * y)
    if (inside < 0.1) return dye(touch, colour('#6f5a34'))
    // A pale heart up to 0.35, fading by 0.55, plus 24 rays, since the absolute sine peaks twice
    // in each of its 12 waves.
    tint(
      touch,
      colour('#f0f3d4'),
      smooth(0.55, 0.35, distance) +
        0.35 * Math.abs(Math.sin(Math.atan2(y, x) * 12)) * smooth(1.5, 0.7, distance),
    )
    // Sampling the cells by angle and distance instead of x and y lays the dark seeds round the
    // heart.
    if (distance > 0.55 && distance < 0.95 && cells(Math.atan2(y, x) * 4.4, distance * 2) > 0.66)
      dye(touch, colour('#1f1a14'))
  },
})
export const melon =
  (tone = '#f59c4a') =>
  (chance: Chance): Thing =>
    body({
      reach: 2,
      outline: uneven(box(1.4, 1.1, 0.3), 0.06, 1, chance.seed()),
      high: 1.1,
      edge: 0.3,
      colour: tone,
      surface: 'wet',
    })
export const appleSlice = (chance: Chance): Thing =>
  body({
    reach: 2.6,
    // A band 0.62 to either side of the curve 0.11 * x * x, cut off at x 2.5 both ways. At x 2 the
    // middle of the band lies at y 0.44.
    outline: (x, y) => Math.min(0.62 - Math.abs(y - 0.11 * x * x), 2.5 - Math.abs(x)),
    high: 0.6,
    edge: 0.2,
    colour: '#f6edc6',
    surface: 'moist',
    seed: chance.seed(),
    detail: (touch, x, y) => {
      // Measured from the same curve as the outline, so the peel is an even strip, from 0.42 to
      // 0.62, along one long side.
      if (y - 0.11 * x * x > 0.42) dye(touch, colour('#c4342c'))
    },
  })
export const pomegranate = ball('#b5183c', 0.34, { long: 1.25 })

/* ---------- Nuts and seeds ---------- */

export const almond = (chance: Chance): Thing =>
  body({
    reach: 2,
    outline: (x, y) => 0.68 * (1 - 0.4 * (x / 1.2)) - Math.sqrt((x * 0.56) ** 2 + y * y),
    high: 0.6,
    edge: 0.5,
    colour: '#a9683a',
    surface: 'satin',
    seed: chance.seed(),
    // The stripes change quickly with y and slowly with x, so they run nearly lengthwise.
    detail: (touch, x, y) => tint(touch, colour('#7a4420'), 0.5 * Math.abs(Math.sin(y * 11 + x))),
  })
export const hazelnut = ball('#b5793f', 0.68, { surface: 'satin', skin: '#dcb47c' })
export const walnut = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 1.5,
    outline: uneven(oval(1.4, 1.05), 0.16, 0.7, seed),
    high: 0.9,
    edge: 0.7,
    colour: '#c2935a',
    surface: 'satin',
    bumps: [0.34, 0.5],
    seed,
    detail: (touch, x, y) =>
      tint(touch, colour('#7a4c22'), 0.6 * smooth(0.05, 0.5, cloud(x * 2 + seed, y * 2 - seed))),
  })
}
export const pistachio = ball('#9db04e', 0.42, { long: 1.4, surface: 'satin', skin: '#7a4a5c' })
/**
 * Inside the factories above, a local number called seed hides this export.
 */
export const seed = (tone = '#f0dcae', r = 0.13) => ball(tone, r, { long: 1.7, surface: 'satin' })
