/*
 * Makes seafood pieces, from a curled prawn to an open mussel. The prawn works in angle and
 * distance and fills touch by itself, while the others give body an outline and mostly add flesh
 * lines or colour in detail. Apart from roe, which varies in size, they draw one seed per piece
 * and use it to shift the noise, so that neighbours differ.
 */
import { cloud, type Chance } from '../noise'
import { body, box, disc, dye, oval, rounded, smooth, tint, uneven } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

export const prawn = (chance: Chance): Thing => {
  const seed = chance.seed()
  return {
    reach: 1.6,
    paint(x, y, touch) {
      const r = Math.sqrt(x * x + (y + 0.1) ** 2)
      // A cheap early exit. The body is centred on radius 0.95 and at most 0.5 to either side, so
      // it lies between 0.45 and 1.45 and these bounds cut nothing off.
      if (r > 1.5 || r < 0.4) return
      const angle = Math.atan2(y + 0.1, x)
      // Position round the curl, from 0 to 1, starting at the negative x axis.
      const along = (angle + Math.PI) / 6.2832
      // Half the body's thickness at this place, less the distance from its centre line. It swells
      // to 0.5 near the start and tapers to 45 percent of that, 0.225, at the far end.
      const inside = 0.5 * smooth(0.1, 0.3, along) * (1 - 0.55 * smooth(0.5, 1, along)) - Math.abs(r - 0.95)
      if (along < 0.12 || inside <= 0) return
      const band = 0.5 + 0.5 * Math.cos(angle * 9)
      touch.high = 0.8 * rounded(inside, 0.46) - 0.07 * band ** 6
      touch.surface = surfaceIndex('wet')
      dye(touch, colour('#f7b195'), 1 + 0.1 * cloud(x + seed, y))
      tint(touch, colour('#e86842'), 0.7 * band * band * band * smooth(0.6, 1.25, r))
      tint(touch, colour('#fff0e4'), 0.5 * smooth(1, 0.6, r))
    },
  }
}

/** A piece of fish whose flakes part in curved lines. */
export const fillet =
  (tone = '#f0865a', line = '#fbd3b4', { a = 5.6, b = 2.9, high = 1.6, seared = '' } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: a * 1.1,
      outline: uneven(box(a, b, b * 0.7), 0.18, 2.2, seed),
      high,
      edge: 0.9,
      colour: tone,
      surface: 'moist',
      seed,
      detail(touch, x, y) {
        // Folds a repeating stripe so that 1 is the seam and 0 the middle of a flake: a remainder
        // of 1.2 gives 0.92. Using the absolute y makes the seams bend alike on both sides of the
        // middle, and 40 keeps the remainder positive.
        const flake = Math.abs(
          (((x + 0.55 * Math.abs(y) + 0.3 * cloud(x * 0.3 + seed, y * 0.3) + 40) % 1.25) - 0.625) / 0.625,
        )
        tint(touch, colour(line), 0.8 * smooth(0.8, 0.98, flake))
        touch.high -= 0.05 * smooth(0.8, 1, flake)
        if (seared) tint(touch, colour(seared), 0.75 * smooth(-0.2, 0.55, cloud(x * 0.6 + seed, y * 0.6)))
      },
    })
  }

export const roe =
  (tone = '#e8642a', r = 0.17) =>
  (chance: Chance): Thing => {
    // Drawn once, so outline, height and edge agree for this egg.
    const size = r * chance.between(0.9, 1.1)
    return body({
      reach: size,
      outline: disc(size),
      high: size * 1.7,
      edge: size,
      colour: tone,
      surface: 'wet',
      mottled: 0,
    })
  }
export const herring = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 2.2,
    outline: uneven(box(1.9, 1.1, 0.3), 0.1, 1, seed),
    high: 0.75,
    edge: 0.3,
    colour: '#c9c4c0',
    surface: 'wet',
    detail: (touch, x, y) =>
      tint(touch, colour('#58636c'), 0.75 * smooth(0.1, 0.7, y + 0.2 * cloud(x * 1.4 + seed, y))),
  })
}

/** Open, with its two shells. */
export const mussel = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 2.6,
    outline: (x, y) => 1.15 * (1 - 0.3 * (x / 2)) - Math.sqrt((x * 0.56) ** 2 + y * y),
    high: 0.9,
    edge: 0.5,
    colour: '#23232e',
    surface: 'wet',
    seed,
    detail(touch, x, y, inside) {
      // The outer 0.2 stays dark as the shell's lip. Further in, the floor drops by 0.2 before the
      // meat rises from it, so the order matters.
      if (inside < 0.2) return
      dye(touch, colour('#c9c6cf'))
      touch.high -= 0.2
      const meat = oval(1.25, 0.6)(x + 0.1, y + 0.1 * Math.sin(x * 2 + seed))
      if (meat <= 0) return
      dye(touch, colour('#ee9a3c'), 1 + 0.2 * cloud(x * 2 + seed, y * 2))
      touch.high += 0.5 * rounded(meat, 0.5)
    },
  })
}
