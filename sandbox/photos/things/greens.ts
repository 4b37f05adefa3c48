/*
 * Makes vegetables: round slices, rings, spears, whole carrots, florets and thin strands. The
 * slices go through one helper that paints the skin and passes distance and angle to a callback
 * for the middle; they are made once, without chance, so two slices of a kind are identical. The
 * others are mostly factories that draw a length, bend or seed when called, and all but the onion
 * ring let body do the basic painting.
 */
import { cells, cloud, type Chance } from '../noise'
import { body, disc, dye, oval, rounded, smooth, stick, tint, uneven } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

/** A slice across something round: skin, flesh and what its middle shows. */
const slice = (
  r: number,
  high: number,
  skin: string,
  flesh: string,
  middle: (r: number, angle: number, touch: Parameters<Thing['paint']>[2], inside: number) => void,
): Thing =>
  body({
    reach: r,
    outline: disc(r),
    high,
    edge: 0.1,
    colour: flesh,
    surface: 'wet',
    mottled: 0.06,
    detail(touch, x, y, inside) {
      // The skin takes 7 percent of the radius, about 0.12 on the cucumber. The callbacks name
      // their first argument r too, but there it is the distance from the centre, not the slice's
      // radius.
      if (inside < r * 0.07) dye(touch, colour(skin))
      else middle(Math.sqrt(x * x + y * y), Math.atan2(y, x), touch, inside)
    },
  })

export const cucumber = slice(1.75, 0.3, '#2f6b25', '#d9ebb2', (r, angle, touch, inside) => {
  tint(touch, colour('#a9d07a'), smooth(0.5, 0.15, inside) * 0.8)
  // Twelve seeds round the circle, held to a ring because the two distance factors are multiplied:
  // one is zero up to 0.35, the other from 1.15 outwards.
  const seed = Math.abs(Math.sin(angle * 6)) * smooth(0.35, 0.6, r) * smooth(1.15, 0.9, r)
  tint(touch, colour('#f2f7da'), seed * 0.8)
  touch.high -= 0.04 * seed
})
export const radish = slice(1.15, 0.18, '#d0264f', '#fdf6f4', (r, angle, touch) =>
  tint(touch, colour('#f3d9dc'), 0.4 * Math.abs(Math.sin(angle * 5)) * smooth(0.1, 0.6, r)),
)
export const tomato = slice(2.3, 0.55, '#c62f1c', '#e2503a', (r, angle, touch, inside) => {
  // Falls to zero five times round the circle, and those places stay as solid walls between five
  // chambers.
  const chamber = Math.abs(Math.sin(angle * 2.5))
  if (r > 0.5 && inside > 0.42 && chamber > 0.35) {
    tint(touch, colour('#f08a4a'), 0.6)
    touch.high -= 0.08
    if (cells(r * 3, angle * 4) > 0.72) {
      dye(touch, colour('#f6dc8c'))
      // Gives back the 0.08 taken from the chamber, so seeds lie level with the flesh around it.
      touch.high += 0.08
    }
  }
})
export const beet = slice(1.9, 0.34, '#5a0f26', '#8c1838', (r, _angle, touch) =>
  tint(touch, colour('#c24a6a'), 0.32 * Math.abs(Math.sin(r * 7))),
)
export const carrotCoin = slice(0.95, 0.3, '#d9701c', '#f28d2c', (r, _angle, touch) =>
  tint(touch, colour('#f9b052'), smooth(0.45, 0.3, r) * 0.7),
)
export const lemonSlice = slice(2, 0.45, '#f2cd2c', '#fbf3cf', (r, angle, touch, inside) => {
  // Nine segments; 0 is mid-segment and 0.5 a wall. The next line turns this into a width that
  // grows outwards, 0.51 in mid-segment at r 1.5, and anything up to 0.05 is left as pith.
  const segment = Math.abs((((angle / 6.2832) * 9 + 9) % 1) - 0.5)
  const wall = (0.5 - segment) * r * 0.68
  if (inside > 0.36 && r > 0.2 && wall > 0.05) {
    dye(touch, colour('#f5d04c'), 1 + 0.18 * cloud(angle * 6, r * 2))
    touch.high += 0.05 * rounded(wall - 0.05, 0.2)
  }
})

export const onionRing =
  (tone = '#a8487a', r = 1.3) =>
  (chance: Chance): Thing => {
    // Kept for reach and paint alike, so that the ring keeps one size however many points are
    // painted.
    const size = r * chance.between(0.6, 1.1)
    return {
      reach: size + 0.1,
      paint(x, y, touch) {
        // A band 0.26 wide whose outer edge is at size: for 1.3 it runs from 1.04 to 1.3 along x.
        // Stretching y by 1.15 before measuring makes the ring slightly flat.
        const off = 0.13 - Math.abs(Math.sqrt(x * x + (y * 1.15) ** 2) - size + 0.13)
        if (off <= 0) return
        touch.high = 0.34 * rounded(off, 0.12)
        touch.surface = surfaceIndex('wet')
        dye(touch, colour(tone))
        // Pales the middle of the band after dyeing it, which leaves the coloured skin along both
        // edges.
        tint(touch, colour('#f6eaf0'), smooth(0.03, 0.1, off) * 0.75)
      },
    }
  }

export const potatoSlice = (chance: Chance): Thing =>
  body({
    reach: 1.9,
    outline: uneven(oval(1.8, 1.45), 0.06, 1, chance.seed()),
    high: 0.42,
    edge: 0.12,
    colour: '#f1dfa2',
    surface: 'satin',
    mottled: 0.08,
  })

const spear =
  (long: number, r: number, tone: string, tip: string) =>
  (chance: Chance): Thing => {
    const bend = chance.between(-0.4, 0.4)
    return body({
      reach: long + r,
      outline: stick(long, r, bend),
      high: r * 1.6,
      edge: r,
      colour: tone,
      surface: 'moist',
      detail(touch, x, y) {
        // The tip colour comes in along the last part: for a length of 6.2 it starts at x 2.48 and
        // is full at 5.58.
        tint(touch, colour(tip), smooth(long * 0.4, long * 0.9, x))
        // Distance from a repeating scale mark. The absolute y slants the marks into arrowheads,
        // and 40 keeps the remainder positive. The spacing follows the length, about 1.9 along x
        // for a spear of 6.2.
        const scale = Math.abs(((x * 0.9 + Math.abs(y) * 1.4 + 40) % (long * 0.28)) - 0.2)
        if (x > long * 0.45 || scale < 0.06) touch.high += 0.06 * cells(x * 4, y * 5)
        if (scale < 0.07) tint(touch, colour(tip), 0.4)
      },
    })
  }
export const asparagus = spear(6.2, 0.42, '#7fa53c', '#54702f')
export const whiteAsparagus = spear(6.4, 0.55, '#efe6c4', '#e2d7c2')
export const bean = (chance: Chance): Thing =>
  body({
    reach: 4.3,
    outline: stick(chance.between(3, 3.8), 0.3, chance.between(-0.7, 0.7)),
    high: 0.5,
    edge: 0.3,
    colour: '#5f8f34',
    surface: 'wet',
  })
export const carrot =
  (tone = '#e8822a') =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: 5.2,
      // Tapers in a straight line from a half width of 0.95 at x -4.8 to 0.23 at 4.8, around a
      // gently bent middle. Past the ends it answers -1, since the taper alone would carry on.
      outline: (x, y) => (Math.abs(x) > 4.8 ? -1 : 0.95 - (x + 4.8) * 0.075 - Math.abs(y + 0.02 * x * x)),
      high: 1.3,
      edge: 0.9,
      colour: tone,
      surface: 'moist',
      seed,
      detail(touch, x, y) {
        const ring = Math.abs((x + 0.3 * cloud(y + seed, x)) % 0.7)
        tint(
          touch,
          colour('#9a4c14'),
          0.35 * smooth(0.07, 0, ring) + 0.4 * smooth(0.1, 0.7, cloud(x * 0.7 + seed, y)),
        )
        // Greens the last half unit of the thick end, after the rings so that they don't show
        // through.
        if (x < -4.3) dye(touch, colour('#6f8f3a'))
      },
    })
  }

/** Florets pressed together: cauliflower, broccoli. */
export const florets =
  (tone = '#f0e6c8', r = 6, roast = '#b5793a') =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * 1.1,
      outline: uneven(disc(r), r * 0.07, r * 0.3, seed),
      high: r * 0.72,
      edge: r,
      colour: tone,
      surface: 'satin',
      seed,
      detail(touch, x, y, inside) {
        // Heads are measured against r, so a larger vegetable has larger heads, not more of them.
        // The fine grain below keeps its own size whatever r is.
        const large = cells((x / r) * 2.6 + seed, (y / r) * 2.6)
        const fine = cells(x * 2.4 + seed, y * 2.4)
        touch.high += large * r * 0.2 + fine * 0.22
        // Roasting follows height: large heads brown on top, more so on the fine bumps, and the
        // rim gets a little besides. The olive tint afterwards goes into the gaps between heads.
        tint(
          touch,
          colour(roast),
          0.75 * smooth(0.35, 0.8, large) * (0.5 + 0.5 * fine) + 0.25 * smooth(r * 0.2, 0, inside),
        )
        tint(touch, colour('#6d6a3a'), 0.3 * smooth(0.25, 0.05, large))
      },
    })
  }

/** Thin strips in a tangle: cabbage, carrot, celeriac, onions. */
export const strand =
  (tones: readonly string[], long = 1.5, r = 0.11) =>
  (chance: Chance): Thing =>
    body({
      reach: long + r,
      outline: stick(long * chance.between(0.6, 1), r, chance.between(-0.8, 0.8)),
      high: 0.2,
      edge: r,
      colour: chance.pick(tones),
      surface: 'moist',
    })
export const cabbageStrand = strand(['#e9edc9', '#cfe0a0', '#f5f3dc', '#f0a04a'])
export const redCabbage = strand(['#6d1f4a', '#8a2c5a', '#55163a'], 1.4, 0.14)
export const friedOnion = strand(['#b5712c', '#8f5220', '#d1924a'], 0.75, 0.13)
export const horseradish = strand(['#fdfbf2', '#f3efdf'], 0.7, 0.05)
/**
 * Red stands twice in the list and so holds two of its three places.
 */
export const pepperStrip = strand(['#d8412a', '#e9b22c', '#d8412a'], 1.7, 0.22)

/** Half an avocado's slices, fanned. */
export const avocado = (chance: Chance): Thing =>
  body({
    reach: 2.5,
    outline: (x, y) => Math.min(0.75 - Math.abs(y - 0.14 * x * x), 2.4 - Math.abs(x)),
    high: 0.6,
    edge: 0.2,
    colour: '#d6dc7c',
    surface: 'moist',
    seed: chance.seed(),
    // Uses the outline's own curve, so the green deepens evenly towards one long side: none at
    // 0.15 from the middle line, full at 0.7.
    detail: (touch, x, y) => tint(touch, colour('#7a9c34'), smooth(0.15, 0.7, y - 0.14 * x * x) * 0.85),
  })
