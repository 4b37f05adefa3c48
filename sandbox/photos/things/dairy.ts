/*
 * Makes cheeses, eggs, sauces, crusts and bowl fillings as Things for the table. Most give body an
 * outline, a number above zero inside the shape and falling to zero at its edge, and a detail
 * callback that recolours or lifts one point of touch. Where a piece should vary, the call takes a
 * Chance and draws a seed that outline, noise and body share. The egg slice and egg half are
 * single objects made once, and filled writes touch itself without body.
 */
import { cells, cloud, swell, type Chance } from '../noise'
import { body, box, disc, dye, rounded, smooth, tint, uneven, type Outline } from '../shapes'
import { colour, surfaceIndex, type SurfaceName, type Thing } from '../table'

/** A piece cut from a round cheese. */
export const wedge =
  ({ tone = '#f3d98a', rind = '#c98a3c', long = 7, holes = 0, mould = '' } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    // The smaller of two limits wins: the straight cut sides and the round back. With long 7 the
    // sides meet in a tip at x -3.5 and the back stands at x 3.5. The y * y term pulls the back in
    // away from the middle, to 3.34 at y 2, which gives the curve of the cheese.
    const outline: Outline = (x, y) =>
      Math.min((x + long * 0.5) * 0.42 - Math.abs(y) * 0.92, long * 0.5 - x - 0.04 * y * y)
    return body({
      reach: long * 0.75,
      outline: uneven(outline, 0.03, 1, seed),
      high: 2.4,
      edge: 0.22,
      colour: tone,
      surface: 'satin',
      mottled: 0.06,
      seed,
      detail(touch, x, y) {
        // Repeats the back's half of the outline instead of using inside, which is small along the
        // cut sides too. So the rind stays on the curved back, 0.3 deep.
        if (long * 0.5 - x - 0.04 * y * y < 0.3) dye(touch, colour(rind), 1 + 0.2 * cloud(x * 3, y * 3))
        const pore = cells(x * 0.9 + seed, y * 0.9)
        // A non-zero holes merely switches the pores on; 1 and 5 look the same. The height is
        // lowered from what touch already holds, and the floor is darkened to 0.78 of the tone.
        if (holes && pore > 0.72) {
          touch.high -= 0.6 * smooth(0.72, 0.85, pore)
          dye(touch, colour(tone), 0.78)
        }
        if (mould) tint(touch, colour(mould), 0.9 * smooth(0.2, 0.45, cloud(x * 1.5 + seed, y * 1.5)))
      },
    })
  }
export const blueCheese = wedge({ tone: '#f4efdc', rind: '#c9b48c', mould: '#4f6a7c', long: 6 })
export const hardCheese = wedge({ tone: '#ecc565', rind: '#8d5a24' })
export const holeyCheese = wedge({ tone: '#f5dd86', rind: '#d8913a', holes: 1 })

/** A small white cheese with a bloomy rind, one piece cut out. */
export const brie =
  (r = 4) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r,
      // To the right of the middle a notch is taken out of the disc. On the axis it starts at x
      // 0.59, where 0.34x passes 0.2, and at x 3 the cheese begins about 0.91 from the axis. The
      // left half answers r, so that the disc decides there.
      outline: (x, y) => Math.min(disc(r)(x, y), x > 0 ? Math.abs(y) * 0.9 - x * 0.34 + 0.2 : r),
      high: 2.2,
      edge: 0.45,
      colour: '#f6f1e4',
      surface: 'matte',
      seed,
      bumps: [0.05, 0.5],
      detail(touch, x, y, inside) {
        tint(touch, colour('#dcc9a4'), 0.35 * smooth(0.1, 0.6, cloud(x + seed, y)))
        // A low inside also occurs at the outer rim, so the notch distance is worked out again to
        // find the cut faces. Change the notch in outline and here together, or the creamy colour
        // leaves the cut.
        if (x > 0.4 && Math.abs(y) * 0.9 - x * 0.34 + 0.2 < 0.4 && inside < 0.4) dye(touch, colour('#f7dfa0'))
      },
    })
  }
/**
 * Draws from chance in the order the properties stand: depth, outline seed, body seed. Moving them
 * hands the draws to other uses.
 */
export const cube =
  (tone = '#faf6ea', half = 0.75, surface: SurfaceName = 'matte') =>
  (chance: Chance): Thing =>
    body({
      reach: half * 1.5,
      outline: uneven(box(half, half * chance.between(0.8, 1.1), 0.12), 0.07, 0.8, chance.seed()),
      high: half * 1.5,
      edge: 0.14,
      colour: tone,
      surface,
      bumps: [0.05, 0.4],
      seed: chance.seed(),
    })
export const mozzarella =
  (r = 1.9) =>
  (): Thing =>
    body({
      reach: r,
      outline: disc(r),
      high: r * 1.1,
      edge: r,
      colour: '#fdfbf4',
      surface: 'wet',
      mottled: 0.02,
    })
export const cheeseSlice =
  (tone = '#f3c95c') =>
  (chance: Chance): Thing =>
    body({
      reach: 5,
      outline: uneven(box(3.6, 2.9, 0.2), 0.05, 2, chance.seed()),
      high: 0.3,
      edge: 0.1,
      colour: tone,
      surface: 'satin',
      mottled: 0.04,
    })

export const eggSlice: Thing = body({
  reach: 2.4,
  // An ellipse reaching 1.9 / 0.83, about 2.29, along x and 1.9 along y, which stays within the
  // reach of 2.4.
  outline: (x, y) => 1.9 - Math.sqrt((x * 0.83) ** 2 + y * y),
  high: 0.42,
  edge: 0.16,
  colour: '#fdfbf4',
  surface: 'moist',
  mottled: 0.03,
  detail(touch, x, y) {
    // The yolk is measured with its own disc, centred at x -0.15, and points outside it keep the
    // plain white.
    const yolk = disc(1.2)(x + 0.15, y)
    if (yolk <= 0) return
    dye(touch, colour('#f6b42c'), 1 + 0.12 * cloud(x * 3, y * 3))
    touch.high += 0.05 * rounded(yolk, 0.5) + 0.012 * cloud(x * 5, y * 5)
  },
})
export const eggHalf: Thing = body({
  reach: 2.7,
  // The allowed radius shrinks as x grows, from 1.95 in the middle to 1.85 at x 1.1, so the broad
  // end lies towards negative x. The yolk is moved 0.25 the same way.
  outline: (x, y) => 1.95 * (1 - 0.12 * (x / 2.6)) - Math.sqrt((x * 0.76) ** 2 + y * y),
  high: 1.5,
  edge: 0.5,
  colour: '#fefcf6',
  surface: 'moist',
  mottled: 0.02,
  detail(touch, x, y) {
    const yolk = disc(1.15)(x + 0.25, y)
    if (yolk > 0) dye(touch, colour('#f5a91f'), 1 + 0.1 * cloud(x * 2, y * 2))
  },
})
export const friedEgg = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 4.8,
    outline: uneven(disc(4), 0.7, 2.4, seed),
    high: 0.5,
    edge: 0.6,
    colour: '#fdfaf2',
    surface: 'wet',
    mottled: 0.02,
    seed,
    detail(touch, x, y, inside) {
      // The crisp brown rim comes before the yolk test, since that test returns early for the
      // white.
      tint(touch, colour('#b5742c'), 0.6 * smooth(0.3, 0, inside))
      const yolk = disc(1.7)(x - 0.3, y + 0.2)
      if (yolk <= 0) return
      dye(touch, colour('#f7a51c'))
      touch.high += 1.1 * rounded(yolk, 1.5)
    },
  })
}

/** Sauce or dressing that has found its level. */
export const puddle =
  (
    tone: string,
    a: number,
    b = a,
    { high = 0.28, surface = 'wet' as SurfaceName, loose = 0.14, spots = '', lumps = 0, browned = '' } = {},
  ) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    // The ellipse formula runs from 1 in the centre to 0 at the edge, whatever the size.
    // Multiplying by the shorter half-axis turns it into something like a length: with a 4 and b 2
    // the centre gives 2 and the point (2, 0) gives 1. The unevenness is scaled by it as well, so
    // small and large puddles wobble in proportion.
    const size = Math.min(a, b)
    return body({
      reach: Math.max(a, b) * 1.2,
      outline: uneven(
        (x, y) => (1 - Math.sqrt((x / a) ** 2 + (y / b) ** 2)) * size,
        size * loose,
        size * 0.9,
        seed,
      ),
      high,
      edge: 0.45,
      colour: tone,
      surface,
      mottled: 0.05,
      waves: [lumps, 1.1],
      seed,
      detail(touch, x, y) {
        // Browning goes on first, so that spots dyed afterwards keep their full colour on top of
        // it.
        if (browned)
          tint(
            touch,
            colour(browned),
            smooth(0, 0.75, swell(x * 0.9 + seed, y * 0.9) + 0.35 * cloud(x * 2, y * 2)),
          )
        if (spots && cells(x * 2.4 + seed, y * 2.4) > 0.8) {
          dye(touch, colour(spots))
          touch.high += 0.04
        }
      },
    })
  }

/** The golden lid of what comes out of the oven in its dish. */
export const crust = (a: number, b: number, tone: string, browned: string, { rough = 0.5 } = {}): Thing => ({
  ...body({
    reach: Math.hypot(a, b),
    outline: box(a, b, 1.4),
    high: 2,
    edge: 0.8,
    colour: tone,
    surface: 'moist',
    waves: [rough, 0.9],
    bumps: [0.07, 0.4],
    detail(touch, x, y, inside) {
      // Broad patches, finer mottling and a bonus of up to 0.5 near the rim, gone 1.4 inwards, add
      // up to how browned a point is. There is no seed, so two crusts of the same size brown
      // alike.
      const heat =
        swell(x * 0.55 + 3, y * 0.55) + 0.4 * cloud(x * 1.6, y * 1.6) + 0.5 * smooth(1.4, 0, inside)
      tint(touch, colour(browned), 0.9 * smooth(-0.1, 0.85, heat))
    },
  }),
})

/** What fills a bowl to a level: soup, cream, salad dressing, jam. */
export const filled = (
  r: number,
  tone: string,
  { high = 2.4, surface = 'wet' as SurfaceName, swirl = '', rough = 0.02 } = {},
): Thing => ({
  reach: r,
  // Without body, height, surface and colour must be set here. A point outside the disc returns
  // with touch as it was, leaving whatever lies there.
  paint(x, y, touch) {
    const inside = disc(r)(x, y)
    if (inside <= 0) return
    touch.high = high + rough * cloud(x * 0.8, y * 0.8)
    touch.surface = surfaceIndex(surface)
    dye(touch, colour(tone), 1 + 0.04 * cloud(x, y))
    if (!swirl) return
    // A spiral: distance and angle are added and the fraction is folded, so line is 0 in the
    // middle of the stripe. One full turn changes the sum by exactly 1, which the remainder drops,
    // so no seam shows where the angle jumps. Adding 40 keeps the remainder positive. Neighbouring
    // stripes lie 1 / 0.55, about 1.8, apart.
    const line = Math.abs(
      ((Math.sqrt(x * x + y * y) * 0.55 - Math.atan2(y, x) / 6.2832 + 0.3 * cloud(x * 0.3, y * 0.3) + 40) %
        1) -
        0.5,
    )
    if (inside > r * 0.2) tint(touch, colour(swirl), 0.85 * smooth(0.1, 0.04, line))
  },
})
