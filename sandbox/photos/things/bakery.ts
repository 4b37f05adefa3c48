/*
 * Makes breads and pastries by handing body an outline, a height and a detail callback that paints
 * crust, pores, seeds or filling. Most exports are, or return, a function of Chance: Spot calls it
 * for each piece it lays out, and the seed drawn there shifts the noise so that pieces differ.
 * Before detail runs, body has already set height and base colour in the touch, and detail changes
 * them in place, so later strokes cover earlier ones. A point that ends up below height 0 is
 * skipped by Table.put.
 */
import { cells, cloud, swell, type Chance } from '../noise'
import { body, box, disc, dye, oval, smooth, tint, uneven, type Outline } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

/** Danish rye bread: dark, with whole grains. */
export const rye = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 7.4,
    outline: uneven(box(6, 3.9, 1.1), 0.1, 1.5, seed),
    high: 1.1,
    edge: 0.35,
    colour: '#6e4527',
    surface: 'matte',
    seed,
    detail(touch, x, y, inside) {
      const pore = cells(x * 2.6 + seed, y * 2.6)
      tint(touch, colour('#3c2312'), 0.35 * smooth(0.55, 0.8, pore))
      touch.high -= 0.12 * smooth(0.6, 0.85, pore)
      if (inside < 0.3) tint(touch, colour('#2f1a0d'), 0.7)
      // Grains come last so that they also lie over crust and pores. Their own scale and the shift
      // of 5 keep them from following the pore pattern.
      if (cells(x * 1.1 + seed + 5, y * 1.4) > 0.86) {
        tint(touch, colour('#cfa35f'), 0.8)
        touch.high += 0.08
      }
    },
  })
}

/** White bread in slices; toasted when its brown is strong. */
export const breadSlice =
  (outline: Outline, reach: number, { crumb = '#f3e2bd', crust = '#a8662a', toast = 0.15 } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    // Table.put visits only points within reach, so the extra 5% leaves room for the bulges that
    // uneven adds to the outline.
    return body({
      reach: reach * 1.05,
      outline: uneven(outline, 0.08, 1.2, seed),
      high: 1.2,
      edge: 0.3,
      colour: crumb,
      surface: 'matte',
      seed,
      detail(touch, x, y, inside) {
        // The slow swell raises and lowers the pore value from patch to patch, so some parts of
        // the crumb pass the 0.6 threshold more often than others.
        const pore = cells(x * 1.6 + seed, y * 2.1) * (0.86 + 0.22 * swell(x * 0.5 + seed, y * 0.5))
        touch.high -= 0.14 * smooth(0.6, 0.85, pore)
        tint(touch, colour('#b9905a'), 0.3 * smooth(0.6, 0.85, pore))
        // The toast value is the largest share of brown a point can get: 0.6 moves the darkest
        // patches 60% of the way.
        tint(touch, colour('#b5702c'), toast * smooth(-0.3, 0.5, cloud(x * 0.4 + seed, y * 0.4)))
        // With its bounds reversed, smooth falls as the value grows: full crust up to 0.16 from
        // the edge, half at 0.29, none from 0.42 inwards.
        tint(touch, colour(crust), smooth(0.42, 0.16, inside))
      },
    })
  }
export const toast = breadSlice(box(5.6, 4.3, 1.2), 7, { toast: 0.6 })
export const baguetteSlice = breadSlice(oval(3, 2.3), 3)
export const croute = breadSlice(disc(2.1), 2.1, { toast: 0.7 })

/** Loaves and rolls, with what was strewn on them and the cuts of the knife. */
export const loaf =
  ({
    a = 3.4,
    b = 3.4,
    tone = '#c98a45',
    dark = '#7d4518',
    flour = 0.25,
    cuts = 0,
    seeds = '',
    shiny = false,
  } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    // The rounding is as wide as b, so a loaf with a no smaller than b is a dome that peaks in its
    // middle: b = 3 gives about 3.45 centimetres.
    return body({
      reach: Math.max(a, b) * 1.08,
      outline: uneven(oval(a, b), 0.12, 2.4, seed),
      high: b * 1.15,
      edge: b,
      colour: tone,
      surface: shiny ? 'wet' : 'satin',
      seed,
      bumps: [0.05, 0.6],
      detail(touch, x, y, inside) {
        tint(
          touch,
          colour(dark),
          0.6 * smooth(b * 0.5, 0, inside) + 0.3 * smooth(0, 0.7, cloud(x * 0.5 + seed, y * 0.5)),
        )
        if (cuts) {
          // Cuts lie 2a / cuts apart, slanted by the share of y: a = 9.5 with 3 cuts puts them 6.3
          // centimetres apart. The half in 40.5 centres one of them on the middle of the loaf,
          // where cut is 0.
          const across = (((x + y * 0.45) / a) * cuts) / 2 + 40.5
          const cut = Math.abs(across - Math.floor(across) - 0.5)
          const open = smooth(0.22, 0.1, cut) * smooth(b * 0.12, b * 0.36, inside)
          tint(touch, colour('#f0d9aa'), open * 0.85)
          // An open cut sinks by 0.22, while the strip just beside it rises by up to 0.12 as a
          // torn lip. At cut = 0.22 the opening is 0 and the lip is at its full height.
          touch.high -= 0.22 * open - 0.12 * smooth(0.3, 0.22, cut) * (1 - open)
        }
        tint(touch, colour('#fbf4e6'), flour * smooth(-0.5, 0.7, cloud(x * 0.7 + seed + 9, y * 0.7)))
        if (seeds && inside > b * 0.16) {
          const grain = cells(x * 2.3 + seed, y * 2.3)
          if (grain > 0.8) {
            // Replaces the colour instead of tinting it, so flour and browning do not show on the
            // seeds.
            dye(touch, colour(seeds))
            touch.high += 0.12
          }
        }
      },
    })
  }
export const roll = loaf({ a: 3, b: 3, seeds: '#2b2a33', flour: 0 })
export const sesameBun = loaf({
  a: 3,
  tone: '#c8792e',
  dark: '#8a4716',
  seeds: '#f6e4b8',
  flour: 0,
  shiny: true,
})
export const sourdough = loaf({ a: 9.5, b: 7, cuts: 3, flour: 0.6 })
export const baguette = loaf({ a: 15, b: 3, cuts: 5, flour: 0.2 })

export const croissant = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 5.4,
    // A band around the curve y = 0.075x² - 0.6 whose half width shrinks towards the tips: 2.3 at
    // x = 0, about 1.3 at x = 4. It is measured along y, so it only approximates the distance to
    // the edge.
    outline: (x, y) => 2.3 - 0.062 * x * x - Math.abs(y - 0.075 * x * x + 0.6),
    high: 2.4,
    edge: 2,
    colour: '#d4913f',
    surface: 'wet',
    seed,
    detail(touch, x, y) {
      // Runs from 0 in a groove to 1 halfway to the next, about 1.4 centimetres apart along x.
      // Math.abs(x) mirrors the two halves, and the 40.3 keeps the remainder from going negative.
      const ridge = Math.abs(((Math.abs(x) * 0.72 + y * 0.12 + 40.3) % 1) - 0.5) * 2
      touch.high -= 0.42 * smooth(0.3, 0, ridge)
      tint(touch, colour('#7f4313'), 0.55 * smooth(0.4, 0.9, ridge) + 0.25 * cloud(x + seed, y))
      tint(touch, colour('#efc67c'), 0.6 * smooth(0.35, 0.05, ridge))
    },
  })
}

/** Dough rolled up with filling: cinnamon rolls, Danish pastry. */
export const swirl =
  ({ r = 3.2, filling = '#6d3514', icing = '#fdf6ea' } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * 1.05,
      outline: uneven(disc(r), 0.1, 2, seed),
      high: 1.9,
      edge: 0.9,
      colour: '#dba257',
      surface: 'moist',
      seed,
      detail(touch, x, y) {
        const distance = Math.sqrt(x * x + y * y)
        const turn = Math.atan2(y, x) / 6.2832
        // A spiral: one full turn moves the line outwards by 0.26r, about 0.83 centimetres at r =
        // 3.2. Where atan2 jumps from half a turn to minus half, the sum changes by exactly 1,
        // which the remainder hides, so there is no seam.
        const line = Math.abs(((distance / (r * 0.26) - turn + 40) % 1) - 0.5) * 2
        touch.high -= 0.4 * smooth(0.35, 0.05, line)
        tint(touch, colour(filling), 0.85 * smooth(0.4, 0.15, line))
        if (!icing) return
        const stripe = cloud(x * 0.5 + seed, y * 0.5 + 4)
        if (stripe > 0.12 && distance < r * 0.8) {
          dye(touch, colour(icing))
          touch.high += 0.1 * smooth(0.12, 0.3, stripe)
          touch.surface = surfaceIndex('wet')
        }
      },
    })
  }

export const crispbread = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 5,
    outline: uneven(box(3.6, 2.6, 0.3), 0.16, 0.9, seed),
    high: 0.4,
    edge: 0.1,
    colour: '#c99c5e',
    surface: 'matte',
    detail(touch, x, y) {
      const seeds = cells(x * 1.7 + seed, y * 1.7)
      touch.high += 0.12 * seeds
      // A second, independent sample picks between dark and pale seeds.
      if (seeds > 0.74) dye(touch, colour(cells(x + seed, y) > 0.5 ? '#5b4630' : '#efdcae'))
    },
  })
}
/** Round crackers with holes. */
export const cracker: Thing = body({
  reach: 1.9,
  outline: disc(1.9),
  high: 0.35,
  edge: 0.12,
  colour: '#e3bd7c',
  surface: 'matte',
  detail(touch, x, y, inside) {
    // Distance to the nearest hole in a grid of 0.8 centimetres. As 40 is a multiple of 0.8, it
    // keeps the remainder positive without moving the grid; holes sit at 0.4, 1.2 and so on, on
    // both sides of the middle.
    const hole = Math.sqrt((((x + 40) % 0.8) - 0.4) ** 2 + (((y + 40) % 0.8) - 0.4) ** 2)
    if (hole < 0.08) dye(touch, colour('#8a5a26'))
    tint(touch, colour('#b97b34'), 0.5 * smooth(0.4, 0, inside))
  },
})

/** A wrap cut across: a soft shell around sectors of what it holds. */
export const wrapHalf =
  (fillings: readonly string[]) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: 4.2,
      outline: uneven(disc(3.9), 0.14, 2.4, seed),
      high: 3.4,
      edge: 0.4,
      colour: '#f0dcae',
      surface: 'moist',
      seed,
      detail(touch, x, y, inside) {
        if (inside < 0.42) {
          tint(touch, colour('#b98544'), 0.5 * smooth(0, 0.6, swell(x * 1.2 + seed, y * 1.2)))
          return
        }
        // The dough goes once around inside, and the filling lies between.
        const turn = Math.atan2(y, x) / 6.2832
        // Grows by 1 for every 1.25 centimetres inwards and for every turn around, which makes the
        // dough a spiral; the swell makes it wobble.
        const layer = inside / 1.25 + turn + 0.25 * swell(x * 0.5 + seed, y * 0.5) + 10
        const along = layer - Math.floor(layer)
        // Leaves the base colour standing as a line of dough about 0.18 centimetres thick; further
        // in than 2.4 there is filling only.
        if (along < 0.14 && inside < 2.4) return
        const bit = cells(x * 1.3 + seed, y * 1.3)
        // The added 1 keeps the index positive and drops out in the remainder. With four fillings,
        // turn 0.3 gives sector 5, and in layer 11 that picks 16 % 4 = 0. The list needs at least
        // one colour: with none, colour gets undefined and throws.
        const sector = Math.floor((turn + 1 + 0.08 * swell(x + seed, y)) * fillings.length)
        dye(touch, colour(fillings[(sector + Math.floor(layer)) % fillings.length]!), 0.75 + 0.45 * bit)
        touch.high += 0.45 * bit - 0.4
      },
    })
  }

export const bagel = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 4.8,
    // A ring whose crest runs 2.75 from the middle: the hole has a radius of 0.9 and the outer
    // edge lies at 4.6. Nothing is painted in the hole, so whatever is below stays visible.
    outline: (x, y) => 1.85 - Math.abs(Math.sqrt(x * x + y * y) - 2.75),
    high: 2.2,
    edge: 1.85,
    colour: '#c98440',
    surface: 'wet',
    seed,
    detail(touch, x, y, inside) {
      tint(touch, colour('#7d4216'), 0.5 * smooth(0.9, 0, inside))
      const grain = cells(x * 2.2 + seed, y * 2.2)
      if (grain > 0.8 && inside > 0.5) {
        // One sample serves twice: above 0.8 there is a seed, and above 0.86 it is dark.
        dye(touch, colour(grain > 0.86 ? '#2b2a33' : '#f6e4b8'))
        touch.high += 0.1
      }
    },
  })
}

/** Flat and round from the pan: pancakes, tortillas. */
export const flatbread =
  (r = 5.4, tone = '#e3b062', browned = '#a8621f', high = 0.8) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * 1.05,
      outline: uneven(disc(r), 0.12, 2.4, seed),
      high,
      edge: 0.4,
      colour: tone,
      surface: 'satin',
      seed,
      detail(touch, x, y, inside) {
        const heat = swell(x * 0.4 + seed, y * 0.4) + 0.4 * cloud(x * 1.2 + seed, y * 1.2)
        // Browning needs both a hot patch and distance from the edge, so the outermost 0.2
        // centimetres stay pale.
        tint(touch, colour(browned), 0.75 * smooth(0.05, 0.6, heat) * smooth(0.2, 0.9, inside))
        tint(touch, colour('#f7e3b4'), 0.6 * smooth(0.5, 0.1, inside))
      },
    })
  }
