/*
 * Makes leaves, herb sprigs, chives and flowers. Broad leaves and flowers give body an outline and
 * draw ribs or petals in detail. Dill and sprig draw their threads or leaves from chance
 * beforehand, and paint then keeps the part that covers a point most deeply. That split matters:
 * drawing inside paint would change the plant from point to point.
 */
import { cloud, type Chance } from '../noise'
import { body, dye, oval, rounded, smooth, stick, tint, uneven } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

/** A crisp leaf with a frilled edge. */
export const frill =
  (tone = '#7fae3d', r = 3.2, edge = '#4c7f22') =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * 1.25,
      outline: uneven(uneven(oval(r, r * 0.78), r * 0.13, r * 0.5, seed), 0.13, 0.42, seed),
      high: 0.6,
      edge: 0.4,
      colour: tone,
      surface: 'leaf',
      seed,
      waves: [0.62, 0.95],
      detail(touch, x, y, inside) {
        // The wavering midrib, bright at the negative x end and fading towards the tip.
        const rib = Math.abs(y + 0.2 * cloud(x * 0.6 + seed, 3))
        tint(touch, colour('#e3edbd'), 0.6 * smooth(0.32, 0.05, rib) * smooth(r, -r * 0.4, x))
        // Side veins 0.9 apart. The absolute y mirrors them about the middle, and subtracting half
        // of x slants them.
        const vein = Math.abs(((Math.abs(y) - x * 0.5 + 40) % 0.9) - 0.45)
        tint(touch, colour('#cfe09a'), 0.22 * smooth(0.1, 0, vein))
        tint(touch, colour(edge), 0.55 * smooth(0.7, 0, inside))
      },
    })
  }

/** A smooth leaf: basil, mint, spinach, bay. */
export const leaf =
  (tone = '#4d8a2c', long = 1.6, wide = 0.75) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: long * 1.1,
      // Closes to a point at both ends, where x equals plus or minus long. The last factor makes
      // it fuller on the negative side: halfway out the half width is 0.84 of wide there and 0.66
      // on the other. The middle line bends by 0.08 * x * x.
      outline: (x, y) => wide * (1 - (x / long) ** 2) * (1 - 0.25 * (x / long)) - Math.abs(y + 0.08 * x * x),
      high: 0.34,
      edge: wide * 0.6,
      colour: tone,
      surface: 'leaf',
      bumps: [0.1, 0.8],
      seed,
      detail(touch, x, y) {
        // Distance from the same bent line as in outline, so rib and veins stay in the middle of
        // the leaf. Change both bends together.
        const off = Math.abs(y + 0.08 * x * x)
        tint(touch, colour('#b9d488'), 0.55 * smooth(0.07, 0.02, off))
        // Lifts the margins by up to 0.16 and presses a narrow groove along the rib.
        touch.high += 0.16 * smooth(0, wide, off) - 0.05 * smooth(0.06, 0, off)
        const vein = Math.abs(((off * 0.8 - x + 40) % 0.42) - 0.21)
        tint(touch, colour('#a9c877'), 0.22 * smooth(0.05, 0, vein))
      },
    })
  }

/** Fine threads on a stalk: dill, fennel. */
export const dill = (chance: Chance): Thing => {
  // A thread is stored as its foot on the stalk, the cosine and sine of its direction, and its
  // length. Odd and even ones go to opposite sides. Lengths shrink along the stalk, from a factor
  // of 1.15 at the first to 0.43 at the last. The trigonometry is done here once, not for each
  // point painted.
  const hairs = Array.from({ length: 24 }, (_, index) => {
    const share = index / 24
    const turn = (index % 2 ? 1 : -1) * chance.between(0.5, 1.05)
    return [
      -1.5 + 2.9 * share,
      Math.cos(turn),
      Math.sin(turn),
      chance.between(0.5, 1) * (1.15 - share * 0.75),
    ] as const
  })
  const seed = chance.seed()
  return {
    reach: 2.2,
    paint(x, y, touch) {
      let best = x > -2.1 && x < 1.4 ? 0.05 - Math.abs(y) : 0
      for (const [at, cos, sin, long] of hairs) {
        // Turns the point into the thread's own direction: along is measured from its foot, and
        // the width below is taken across it. The 0.12 * along * along bends the thread, by 0.12
        // at length 1.
        const along = (x - at) * cos + y * sin
        if (along < 0 || along > long) continue
        const width = 0.048 - Math.abs(y * cos - (x - at) * sin - 0.12 * along * along)
        if (width > best) best = width
      }
      if (best <= 0) return
      touch.high = 0.26 + best * 2 + 0.14 * cloud(x * 0.8 + seed, y * 0.8)
      touch.surface = surfaceIndex('leaf')
      // best is at most 0.05, so brightness runs from 0.85 at the edge of a thread to 1.2 on the
      // stalk's middle.
      dye(touch, colour('#55822f'), 0.85 + best * 7)
    },
  }
}

/** Small round leaves on stalks: cress, thyme, pea shoots. */
export const sprig =
  (tone = '#5f9136', size = 0.26, long = 1.6) =>
  (chance: Chance): Thing => {
    // Nine leaves from one end to the other, 0.4 apart when long is 1.6, on alternating sides.
    const leaves = Array.from({ length: 9 }, (_, index) => [
      -long + (index / 8) * long * 2,
      (index % 2 ? 1 : -1) * size * chance.between(0.7, 1.3),
      size * chance.between(0.75, 1.15),
    ])
    return {
      reach: long + size * 2,
      paint(x, y, touch) {
        let best = Math.abs(x) < long ? 0.045 - Math.abs(y) : 0
        // Must be noted before the loop, as best may then belong to a leaf. The stalk gives at
        // most 0.045, so a best of 0.05 or more further down means a leaf covers it.
        const isStalk = best > 0
        for (const [lx, ly, r] of leaves) {
          // The 1.7 on y squared flattens the leaf, to about 0.77 of its length across.
          const inside = r! - Math.sqrt((x - lx!) ** 2 + (y - ly!) ** 2 * 1.7)
          if (inside > best) best = inside
        }
        if (best <= 0) return
        touch.high = 0.22 + 0.2 * rounded(best, 0.14)
        touch.surface = surfaceIndex('leaf')
        dye(touch, colour(isStalk && best < 0.05 ? '#a8bd72' : tone), 0.85 + 0.5 * best)
      },
    }
  }

/** A piece of chive, cut off at both ends. */
export const chive = (chance: Chance): Thing =>
  body({
    reach: 1.2,
    outline: stick(chance.between(0.4, 1), 0.075, 0.04),
    high: 0.14,
    colour: '#5c9233',
    surface: 'leaf',
  })
/** Rings of chives. */
export const chiveRing: Thing = {
  reach: 0.13,
  paint(x, y, touch) {
    const r = Math.sqrt(x * x + y * y)
    if (r > 0.13) return
    // The hole is painted too, low and dark, instead of being left open to what lies beneath.
    touch.high = r < 0.055 ? 0.02 : 0.12
    touch.surface = surfaceIndex('leaf')
    dye(touch, colour(r < 0.055 ? '#2f5216' : '#63a035'))
  },
}

/** A rose, or another flower of many petals. */
export const flower =
  (tone = '#d98a9c', r = 2.4, heart = '#a84a62') =>
  (chance: Chance): Thing => {
    const turn = chance.between(0, 6)
    return body({
      reach: r * 1.1,
      // Five shallow lobes, with the rim moving between 0.87 and 1.01 of r. The same turn shifts
      // the petals in detail.
      outline: (x, y) => r * (0.94 + 0.07 * Math.cos(Math.atan2(y, x) * 5 + turn)) - Math.sqrt(x * x + y * y),
      high: r * 0.8,
      edge: r,
      colour: tone,
      surface: 'leaf',
      detail(touch, x, y) {
        const distance = Math.sqrt(x * x + y * y)
        const petal =
          (distance / r) * 3.4 - Math.atan2(y, x) / 6.2832 + 0.22 * Math.sin(Math.atan2(y, x) * 3 + turn) + 40
        // The fraction climbs from 0 to 1 along a spiral and then drops, so petals rise outwards
        // and step down to the next. A full turn changes petal by exactly 1, which floor removes,
        // so no seam shows.
        const edge = petal - Math.floor(petal)
        touch.high += 0.5 * edge
        // Darkens the foot of a petal and, separately, the flower's centre out to half of r.
        tint(touch, colour(heart), 0.7 * smooth(0.5, 0, edge) + 0.35 * smooth(r * 0.5, 0, distance))
      },
    })
  }
