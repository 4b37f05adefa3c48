/*
 * Builds the meat and fish of a table picture, each kind from an outline, a colour and a texture.
 * A recipe with options is called twice: the first call fixes tone and size, the second takes a
 * chance and returns the Thing. A seed drawn there shifts the noise, so that two portions of one
 * recipe differ. The outline and a detail callback then go to body. Inside detail the shared touch
 * is changed in place, so a later tint lies over an earlier one and changes of height add up.
 */
import { cells, cloud, swell, type Chance } from '../noise'
import { body, box, disc, dye, oval, rounded, smooth, stick, tint, uneven } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

/** A slice of a roast: crust, a line of fat, and the colour of its middle. */
export const roastSlice =
  (middle = '#c4625a', crust = '#5d2f1b', { a = 3.4, b = 2.5, grain = 0.25 } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: a * 1.1,
      outline: uneven(oval(a, b), 0.18, 1.6, seed),
      high: 0.5,
      edge: 0.2,
      colour: middle,
      surface: 'moist',
      seed,
      bumps: [0.05, 0.8],
      detail(touch, x, y, inside) {
        const fibre = cloud(x * 0.5 + seed, y * 2.6)
        tint(touch, colour('#f2d9c8'), grain * smooth(0.15, 0.7, fibre))
        touch.high += 0.02 * fibre
        // Both ramps run from a larger to a smaller inside, so the crust grows toward the rim: the
        // first gives a soft browning up to half strength, the second adds the other half close to
        // the edge. At inside 0.12 or less the two sum to 1. This comes last so that it covers the
        // pale fibres.
        tint(touch, colour(crust), 0.5 * smooth(0.9, 0.3, inside) + 0.5 * smooth(0.3, 0.12, inside))
      },
    })
  }

/** Thin meat that falls in folds. */
export const fold =
  (tone: string, edge: string, { r = 2.2, marbled = 0.3 } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * 1.3,
      outline: uneven(oval(r * 1.15, r * 0.85), r * 0.2, r * 0.7, seed),
      high: 0.9,
      edge: 0.45,
      colour: tone,
      surface: 'moist',
      seed,
      detail(touch, x, y, inside) {
        // Dividing by r keeps the number of folds the same at any size: the oval is 2.3 r wide,
        // which makes about 10.6 radians, or 1.7 waves. The swell bends them so that they don't
        // run straight.
        const wave = Math.sin(x * (4.6 / r) + 3 * swell(x * 0.3 + seed, y * 0.3))
        // The wave fades out with inside, so the folds don't tear the rim up or down.
        touch.high += 0.34 * wave * rounded(inside, 0.6)
        const fat = cloud(x * 0.7 + seed, y * 1.9 + seed)
        tint(touch, colour(edge), marbled * smooth(0.25, 0.6, fat) + 0.9 * smooth(0.24, 0.1, inside))
      },
    })
  }
export const ham = fold('#e79a92', '#f7dcd4')
export const serrano = fold('#a63a34', '#eebfa8', { marbled: 0.55 })
export const roastBeef = fold('#bd6f66', '#6b3a26', { r: 2.5, marbled: 0.3 })
export const smokedSalmon = fold('#f07f4f', '#f7b48c', { r: 2.3, marbled: 0.55 })

/** Salami and other sausage in slices. */
export const salami =
  (tone = '#9c3029', r = 1.6) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r,
      outline: disc(r),
      high: 0.2,
      edge: 0.08,
      colour: tone,
      surface: 'moist',
      detail(touch, x, y, inside) {
        const speck = cells(x * 2.2 + seed, y * 2.2)
        tint(touch, colour('#f3d6c4'), smooth(0.62, 0.72, speck) * 0.85)
        // The casing is dyed after the specks, otherwise fat would show through it.
        if (inside < 0.09) dye(touch, colour('#f0e4da'))
      },
    })
  }

export const bacon = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 4.6,
    // The smaller of two distances wins: 4.4 to either end along x, and 0.85 to either side of a
    // wavy middle line. Positive means inside the rasher.
    outline: (x, y) => Math.min(4.4 - Math.abs(x), 0.85 - Math.abs(y + 0.18 * Math.sin(x * 1.6 + seed))),
    high: 0.55,
    edge: 0.14,
    colour: '#8e3220',
    surface: 'wet',
    detail(touch, x, y) {
      // The same sine as in the outline is added to y, so the streaks of fat follow the bends of
      // the rasher. Change both together. One streak lies around 0.1, the other covers the side
      // beyond 0.62.
      const across = y + 0.18 * Math.sin(x * 1.6 + seed) + 0.15 * cloud(x * 0.5 + seed, 2)
      tint(
        touch,
        colour('#e3a468'),
        0.85 * smooth(0.13, 0.04, Math.abs(across - 0.1)) + 0.85 * smooth(0.5, 0.62, across),
      )
      touch.high += 0.24 * Math.sin(x * 2.1 + seed)
      // The wave takes off as much as 0.24, which near the thin rim could bring the height to zero
      // or below.
      if (touch.high < 0.05) touch.high = 0.05
    },
  })
}

/** Fried or roasted lumps: meatballs, falafel, nuggets, chicken. */
export const lump =
  (tone: string, r: number, { long = 1, crust = '#6b3a1a', rough = 0.1, wet = false } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: r * long * 1.15,
      outline: uneven(oval(r * long, r), r * 0.12, r, seed),
      high: r * 1.1,
      edge: r * 0.9,
      colour: tone,
      surface: wet ? 'wet' : 'satin',
      seed,
      bumps: [rough, 0.45],
      detail(touch, x, y, inside) {
        // The browning is patchy through the noise and is faded out at the rim by the second
        // factor, which reaches full strength at 0.4 r inside.
        tint(
          touch,
          colour(crust),
          0.7 * smooth(-0.25, 0.6, cloud(x * 0.9 + seed, y * 0.9)) * smooth(0, r * 0.4, inside),
        )
        touch.high += rough * 0.7 * cells(x * 2.6 + seed, y * 2.6)
      },
    })
  }
export const meatball = lump('#a8662f', 1.7, { crust: '#5f3115' })
export const falafel = lump('#a5803a', 1.6, { crust: '#5f4418', rough: 0.16 })
export const chicken = lump('#d79a4e', 3, { long: 1.5, crust: '#9a5a20', rough: 0.05, wet: true })
export const sausage = (chance: Chance): Thing =>
  body({
    reach: 4.4,
    outline: stick(3.2, 0.95, chance.between(0.2, 0.9)),
    high: 1.6,
    edge: 0.95,
    colour: '#a5502a',
    surface: 'wet',
    // Dark cuts stand 1.5 apart. Adding 40 keeps the left side of the remainder positive, since in
    // JavaScript it takes the sign of x. At x = -0.25 the remainder is 0.75, the middle of a cut;
    // at x = 0 it is 1, which gives 0.19 and no tint.
    detail: (touch, x) =>
      tint(touch, colour('#5c2412'), 0.6 * smooth(0.16, 0, Math.abs(((x + 40) % 1.5) - 0.75) - 0.06)),
  })

/** Pork with crackling: ribs of crisp skin over pale meat. */
export const porkSlice = (chance: Chance): Thing => {
  const seed = chance.seed()
  return body({
    reach: 4.6,
    outline: uneven(box(4, 2.5, 1), 0.15, 1.6, seed),
    high: 0.85,
    edge: 0.25,
    colour: '#e0bfa2',
    surface: 'moist',
    seed,
    detail(touch, x, y) {
      const fibre = cloud(x * 0.5 + seed, y * 2)
      tint(touch, colour('#b98a68'), 0.4 * smooth(0.1, 0.7, fibre))
      // Smaller y holds the skin: crackling below -1.35, then a band of pale fat up to -0.95, then
      // plain meat.
      if (y < -1.35) {
        // Runs from 0 on the crest of a rib to 1 in the groove, every 0.7 along x. At x = 0 the
        // remainder is 0.1 and rib is 0.71, so the dye gets 0.85 and the height gains 0.34 before
        // the crumbs of noise.
        const rib = Math.abs((((x + 40) % 0.7) - 0.35) / 0.35)
        dye(touch, colour('#c9822c'), 1.1 - 0.35 * rib)
        touch.high += 0.55 - 0.3 * rib + 0.1 * cells(x * 3, y * 3)
        touch.surface = surfaceIndex('wet')
      } else if (y < -0.95) tint(touch, colour('#faeede'), 0.85)
    },
  })
}

/** A whole piece with lines from the grill, or none. */
export const steak =
  (tone = '#6d3620', { a = 5.4, b = 3.2, grilled = true, high = 1.9, glaze = '#3b170c' } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: a * 1.1,
      outline: uneven(oval(a, b), 0.35, 2.6, seed),
      high,
      edge: 1.3,
      colour: tone,
      surface: 'wet',
      seed,
      bumps: [0.12, 0.7],
      detail(touch, x, y) {
        // Distance from the middle of a slanted bar, 0 to 1, with 1.9 between bars along x. At the
        // centre of the steak 40 % 1.9 is 0.1, so bar is 0.89 and the spot stays unmarked; at x =
        // 0.85 it is 0 and fully glazed.
        const bar = Math.abs((((x + y * 0.5 + 40) % 1.9) - 0.95) / 0.95)
        if (grilled) {
          tint(touch, colour(glaze), 0.8 * smooth(0.32, 0.16, bar))
          touch.high -= 0.08 * smooth(0.3, 0.15, bar)
        }
        // Applied with or without the grill, so a plain steak still gets uneven browning.
        tint(touch, colour(glaze), 0.4 * smooth(0, 0.8, cloud(x * 0.8 + seed, y * 0.8)))
      },
    })
  }

/** Fish or cutlet in breadcrumbs. */
export const crumbed =
  (tone = '#d99a3e', { a = 5.4, b = 2.9 } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: a * 1.1,
      outline: uneven(oval(a, b), 0.3, 1.8, seed),
      high: 1.2,
      edge: 0.6,
      colour: tone,
      surface: 'satin',
      seed,
      detail(touch, x, y) {
        const crumb = cells(x * 3.2 + seed, y * 3.2)
        touch.high += 0.16 * crumb
        // Low noise darkens the gaps and high noise lightens the crumb tops. Between 0.5 and 0.7
        // neither tint applies and the tone shows as given.
        tint(touch, colour('#8e5218'), 0.55 * smooth(0.5, 0.15, crumb))
        tint(touch, colour('#f2cd7c'), 0.5 * smooth(0.7, 0.9, crumb))
      },
    })
  }
