import { cells, cloud, type Chance } from '../noise'
import { body, disc, dye, oval, rounded, smooth, stick, tint, uneven } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

const anySeed = (chance: Chance) => chance.between(0, 50)

/** A crisp leaf with a frilled edge. */
export const frill =
  (tone = '#7fae3d', r = 3.2, edge = '#4c7f22') =>
  (chance: Chance): Thing => {
    const seed = anySeed(chance)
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
        const rib = Math.abs(y + 0.2 * cloud(x * 0.6 + seed, 3))
        tint(touch, colour('#e3edbd'), 0.6 * smooth(0.32, 0.05, rib) * smooth(r, -r * 0.4, x))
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
    const seed = anySeed(chance)
    return body({
      reach: long * 1.1,
      outline: (x, y) => wide * (1 - (x / long) ** 2) * (1 - 0.25 * (x / long)) - Math.abs(y + 0.08 * x * x),
      high: 0.34,
      edge: wide * 0.6,
      colour: tone,
      surface: 'leaf',
      bumps: [0.1, 0.8],
      seed,
      detail(touch, x, y) {
        const off = Math.abs(y + 0.08 * x * x)
        tint(touch, colour('#b9d488'), 0.55 * smooth(0.07, 0.02, off))
        touch.high += 0.16 * smooth(0, wide, off) - 0.05 * smooth(0.06, 0, off)
        const vein = Math.abs(((off * 0.8 - x + 40) % 0.42) - 0.21)
        tint(touch, colour('#a9c877'), 0.22 * smooth(0.05, 0, vein))
      },
    })
  }

/** Fine threads on a stalk: dill, fennel. */
export const dill = (chance: Chance): Thing => {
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
  const seed = anySeed(chance)
  return {
    reach: 2.2,
    paint(x, y, touch) {
      let best = x > -2.1 && x < 1.4 ? 0.05 - Math.abs(y) : 0
      for (const [at, cos, sin, long] of hairs) {
        const along = (x - at) * cos + y * sin
        if (along < 0 || along > long) continue
        const width = 0.048 - Math.abs(y * cos - (x - at) * sin - 0.12 * along * along)
        if (width > best) best = width
      }
      if (best <= 0) return
      touch.high = 0.26 + best * 2 + 0.14 * cloud(x * 0.8 + seed, y * 0.8)
      touch.surface = surfaceIndex('leaf')
      dye(touch, colour('#55822f'), 0.85 + best * 7)
    },
  }
}

/** Small round leaves on stalks: cress, thyme, pea shoots. */
export const sprig =
  (tone = '#5f9136', size = 0.26, long = 1.6) =>
  (chance: Chance): Thing => {
    const leaves = Array.from({ length: 9 }, (_, index) => [
      -long + (index / 8) * long * 2,
      (index % 2 ? 1 : -1) * size * chance.between(0.7, 1.3),
      size * chance.between(0.75, 1.15),
    ])
    return {
      reach: long + size * 2,
      paint(x, y, touch) {
        let best = Math.abs(x) < long ? 0.045 - Math.abs(y) : 0
        const isStalk = best > 0
        for (const [lx, ly, r] of leaves) {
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
    touch.high = r < 0.055 ? 0.02 : 0.12
    touch.surface = surfaceIndex('leaf')
    dye(touch, colour(r < 0.055 ? '#2f5216' : '#63a035'))
  },
}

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
      if (inside < r * 0.07) dye(touch, colour(skin))
      else middle(Math.sqrt(x * x + y * y), Math.atan2(y, x), touch, inside)
    },
  })

export const cucumber = slice(1.75, 0.3, '#2f6b25', '#d9ebb2', (r, angle, touch, inside) => {
  tint(touch, colour('#a9d07a'), smooth(0.5, 0.15, inside) * 0.8)
  const seed = Math.abs(Math.sin(angle * 6)) * smooth(0.35, 0.6, r) * smooth(1.15, 0.9, r)
  tint(touch, colour('#f2f7da'), seed * 0.8)
  touch.high -= 0.04 * seed
})
export const radish = slice(1.15, 0.18, '#d0264f', '#fdf6f4', (r, angle, touch) =>
  tint(touch, colour('#f3d9dc'), 0.4 * Math.abs(Math.sin(angle * 5)) * smooth(0.1, 0.6, r)),
)
export const tomato = slice(2.3, 0.55, '#c62f1c', '#e2503a', (r, angle, touch, inside) => {
  const chamber = Math.abs(Math.sin(angle * 2.5))
  if (r > 0.5 && inside > 0.42 && chamber > 0.35) {
    tint(touch, colour('#f08a4a'), 0.6)
    touch.high -= 0.08
    if (cells(r * 3, angle * 4) > 0.72) {
      dye(touch, colour('#f6dc8c'))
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
    const size = r * chance.between(0.6, 1.1)
    return {
      reach: size + 0.1,
      paint(x, y, touch) {
        const off = 0.13 - Math.abs(Math.sqrt(x * x + (y * 1.15) ** 2) - size + 0.13)
        if (off <= 0) return
        touch.high = 0.34 * rounded(off, 0.12)
        touch.surface = surfaceIndex('wet')
        dye(touch, colour(tone))
        tint(touch, colour('#f6eaf0'), smooth(0.03, 0.1, off) * 0.75)
      },
    }
  }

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
    const seed = anySeed(chance)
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

export const potatoSlice = (chance: Chance): Thing =>
  body({
    reach: 1.9,
    outline: uneven(oval(1.8, 1.45), 0.06, 1, anySeed(chance)),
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
        tint(touch, colour(tip), smooth(long * 0.4, long * 0.9, x))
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
    const seed = anySeed(chance)
    return body({
      reach: 5.2,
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
        if (x < -4.3) dye(touch, colour('#6f8f3a'))
      },
    })
  }

/** Florets pressed together: cauliflower, broccoli. */
export const florets =
  (tone = '#f0e6c8', r = 6, roast = '#b5793a') =>
  (chance: Chance): Thing => {
    const seed = anySeed(chance)
    return body({
      reach: r * 1.1,
      outline: uneven(disc(r), r * 0.07, r * 0.3, seed),
      high: r * 0.72,
      edge: r,
      colour: tone,
      surface: 'satin',
      seed,
      detail(touch, x, y, inside) {
        const large = cells((x / r) * 2.6 + seed, (y / r) * 2.6)
        const fine = cells(x * 2.4 + seed, y * 2.4)
        touch.high += large * r * 0.2 + fine * 0.22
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
    seed: anySeed(chance),
    detail: (touch, x, y) => tint(touch, colour('#7a9c34'), smooth(0.15, 0.7, y - 0.14 * x * x) * 0.85),
  })

/** A rose, or another flower of many petals. */
export const flower =
  (tone = '#d98a9c', r = 2.4, heart = '#a84a62') =>
  (chance: Chance): Thing => {
    const turn = chance.between(0, 6)
    return body({
      reach: r * 1.1,
      outline: (x, y) => r * (0.94 + 0.07 * Math.cos(Math.atan2(y, x) * 5 + turn)) - Math.sqrt(x * x + y * y),
      high: r * 0.8,
      edge: r,
      colour: tone,
      surface: 'leaf',
      detail(touch, x, y) {
        const distance = Math.sqrt(x * x + y * y)
        const petal =
          (distance / r) * 3.4 - Math.atan2(y, x) / 6.2832 + 0.22 * Math.sin(Math.atan2(y, x) * 3 + turn) + 40
        const edge = petal - Math.floor(petal)
        touch.high += 0.5 * edge
        tint(touch, colour(heart), 0.7 * smooth(0.5, 0, edge) + 0.35 * smooth(r * 0.5, 0, distance))
      },
    })
  }
