/*
 * Builds SVG markup for fried and baked pieces, heaps of them, fries in a scoop, a paper tray and
 * a lemon wedge. A piece is a function that takes the drawing's Ink and returns markup around (0,
 * 0); heap calls it again for each place, so the copies differ. Uneven outlines, crumbs and fries
 * draw their variation from the one random sequence inside Ink, which makes the order of the calls
 * part of the picture. Markup is joined back to front, because later shapes cover earlier ones.
 */
import {
  blend,
  curve,
  darker,
  ellipse,
  glow,
  Ink,
  lighter,
  line,
  path,
  placed,
  round,
  shadow,
  spots,
  type Point,
} from './ink'

/** How one fried or baked piece looks; it lies around (0, 0). */
export type Piece = (ink: Ink) => string

/**
 * The gradient's centre sits at 38% across and 28% down the shape, so the light seems to fall from
 * the upper left. It takes nothing from the random sequence, and equal colours share one gradient
 * definition.
 */
const crust = (ink: Ink, colour: string) =>
  ink.radial(
    [
      [0, lighter(colour, 0.5)],
      [0.35, lighter(colour, 0.2)],
      [0.7, colour],
      [1, darker(colour, 0.36)],
    ],
    0.38,
    0.28,
    0.78,
  )

/**
 * Scatters crumbs in two layers, the pale full-sized ones first and then darker ones at 0.8 of the
 * size. Every crumb takes four random numbers, so another count shifts everything drawn after it.
 */
const crumbs = (ink: Ink, rx: number, ry: number, colour: string, count: number) =>
  (
    [
      [lighter(colour, 0.55), 0.75, 1],
      [darker(colour, 0.3), 0.4, 0.8],
    ] as const
  )
    .map(([shade, opacity, size]) =>
      path(
        spots(
          Array.from({ length: count }, () => {
            const angle = ink.between(0, Math.PI * 2)
            // The square root spreads the crumbs evenly over the area; without it they would crowd
            // the middle. A draw of 0.25 gives 0.5 * 0.82 = 0.41 of the radius, and 0.82 keeps the
            // centres away from the edge.
            const reach = Math.sqrt(ink.chance()) * 0.82
            const wide = ink.between(1.4, 3.4) * size
            return [
              Math.cos(angle) * rx * reach,
              Math.sin(angle) * ry * reach,
              wide,
              wide * 0.6,
              Math.round(ink.between(0, 90)),
            ] as const
          }),
        ),
        shade,
        `opacity="${opacity}"`,
      ),
    )
    .join('')

/**
 * Returns a Piece, so the sizes are fixed once while the outline is drawn anew for each Ink call.
 */
const breaded =
  (rx: number, ry: number, colour: string, unevenness = 0.07): Piece =>
  (ink) => {
    // The outline is kept in a variable because shadow and body must match; a second blob call
    // would give a different shape.
    const shape = ink.blob(0, 0, rx, ry, unevenness, 14)
    return (
      path(shape, '#2a0f02', 'opacity=".3" transform="translate(2 6)"') +
      path(shape, crust(ink, colour)) +
      crumbs(ink, rx, ry, colour, 16)
    )
  }

export const nugget = breaded(31, 23, '#dc8f2e')
export const bite = breaded(21, 18, '#c98536', 0.1)
export const falafel = breaded(24, 21, '#8d6a2b', 0.05)
export const tender: Piece = (ink) => {
  const top: Point[] = [
    [-64, 6],
    [-50, -13],
    [-20, -18],
    [12, -13],
    [42, -17],
    [62, -6],
    [66, 7],
    [44, 15],
    [14, 13],
    [-18, 19],
    [-48, 18],
  ]
  // The points run clockwise from the left end. Each one moves by up to 4 across and 3 down or up,
  // so no two tenders match while the order that curve needs stays the same.
  const shape = curve(top.map(([x, y]): Point => [x + ink.between(-4, 4), y + ink.between(-3, 3)]))
  const colour = '#d78729'
  return (
    path(shape, '#2a0f02', 'opacity=".3" transform="translate(2 7)"') +
    path(shape, crust(ink, colour)) +
    crumbs(ink, 56, 14, colour, 26)
  )
}
/**
 * The outline is fixed here, so two sticks differ in their crumbs alone.
 */
export const stick: Piece = (ink) => {
  const shape =
    'M-52 -9C-56 -15 -44 -17 -38 -16L40 -15C52 -15 56 -8 55 1S48 15 38 15L-40 14C-54 14 -57 2 -52 -9Z'
  const colour = '#dd9a38'
  return (
    path(shape, '#2a0f02', 'opacity=".3" transform="translate(2 6)"') +
    path(shape, crust(ink, colour)) +
    crumbs(ink, 46, 11, colour, 22)
  )
}
export const ring: Piece = (ink) => {
  const colour = '#dd9530'
  // Each oval is made of two half arcs, from the left end to the right and back, since SVG draws
  // nothing for a single arc that ends where it starts.
  const round1 = (rx: number, ry: number) => `M${-rx} 0A${rx} ${ry} 0 1 0 ${rx} 0A${rx} ${ry} 0 1 0 ${-rx} 0Z`
  const shape = round1(40, 30) + round1(20, 13)
  // Both ovals run the same way round, so the default fill rule would paint over the hole;
  // "evenodd" leaves it open for shadow and body alike.
  const more = 'fill-rule="evenodd"'
  const specks = spots(
    Array.from({ length: 30 }, () => {
      const angle = ink.between(0, Math.PI * 2)
      // Keeps the specks on the dough: at 0.62 they lie 24.8 across or 18.6 down, just outside the
      // hole of 20 by 13, and at 0.9 they stay within the outer edge.
      const reach = ink.between(0.62, 0.9)
      return [
        Math.cos(angle) * 40 * reach,
        Math.sin(angle) * 30 * reach,
        ink.between(1.4, 3),
        1.2,
        20,
      ] as const
    }),
  )
  // The last two lines follow the rim of the hole, dark along its upper half and light along its
  // lower half, which gives the ring its thickness.
  return (
    path(shape, '#2a0f02', `${more} opacity=".3" transform="translate(2 7)"`) +
    path(shape, crust(ink, colour), more) +
    path(specks, lighter(colour, 0.55), 'opacity=".8"') +
    line('M-20 0A20 13 0 0 1 20 0', darker(colour, 0.45), 3, 'opacity=".45"') +
    line('M-20 2A20 13 0 0 0 20 2', lighter(colour, 0.5), 2, 'opacity=".6"')
  )
}
/**
 * A factory with a default colour: wing() returns the Piece, and that one then takes the ink. The
 * outline is fixed; the nine pale flecks are what varies.
 */
export const wing =
  (colour = '#b5441a'): Piece =>
  (ink) => {
    const shape = curve([
      [-44, 8],
      [-32, -14],
      [-6, -22],
      [20, -14],
      [44, -16],
      [54, -4],
      [40, 8],
      [16, 12],
      [-6, 22],
      [-32, 22],
    ])
    return (
      path(shape, '#2a0f02', 'opacity=".32" transform="translate(2 7)"') +
      path(shape, crust(ink, colour)) +
      glow(ink, -14, -8, 20, 7, '#ffffff', 0.65, -12) +
      glow(ink, 28, -9, 12, 4, '#ffffff', 0.5, 8) +
      path(
        spots(
          Array.from({ length: 9 }, () => [ink.between(-30, 36), ink.between(-10, 12), 3, 1.2, 30] as const),
        ),
        '#f4e3b4',
      )
    )
  }

/** Pieces heaped up, the ones at the back first. */
export function heap(
  ink: Ink,
  piece: Piece,
  places: readonly (readonly [x: number, y: number, turn: number])[],
  scale = 1,
) {
  // Each turn gets up to 6 degrees either way, so a place with -8 ends between -14 and -2. The
  // piece takes its random numbers before its turn does.
  return places.map(([x, y, turn]) => placed(piece(ink), x, y, scale, turn + ink.between(-6, 6))).join('')
}

/**
 * Places for heap as x, y and turn in degrees. Negative y is up, and the lists run broadly from
 * the top down so that the lower pieces cover the ones behind. The const assertion keeps the
 * entries as the triples that heap expects.
 */
export const heaps = {
  high: [
    [-18, -74, -8],
    [24, -70, 10],
    [-50, -50, -10],
    [2, -50, 6],
    [52, -46, 14],
    [-78, -22, 12],
    [-28, -24, -8],
    [22, -22, 4],
    [74, -20, -14],
  ],
  small: [
    [-44, -34, -10],
    [6, -40, 6],
    [50, -32, 14],
    [-66, -12, 12],
    [-18, -8, -8],
    [34, -10, 4],
    [72, -8, -14],
  ],
  long: [
    [4, -74, -8],
    [-34, -56, 12],
    [34, -54, -14],
    [-16, -34, -4],
    [-44, -16, 8],
    [38, -18, -8],
  ],
  rings: [
    [-6, -84, 8],
    [-52, -54, -8],
    [48, -56, 12],
    [0, -44, 4],
    [-74, -20, 10],
    [-24, -16, 6],
    [30, -16, -10],
    [78, -20, -6],
  ],
} as const

/**
 * Draws one fry upright from its foot at (0, 0) to -tall, then moves the foot to (x, y) and leans
 * the fry around it. A positive lean tips it to the right.
 */
const stickOf = (
  ink: Ink,
  x: number,
  y: number,
  tall: number,
  lean: number,
  colour: string,
  width: number,
  crinkled = false,
) => {
  const top = -tall
  const edge = (side: number) => {
    if (!crinkled) return `L${side} ${top}`
    // Splits the height into waves of about 12 units: a fry 120 tall gets ten, each 12 high and
    // bending 3 outwards.
    const waves = Math.round(tall / 12)
    return Array.from(
      { length: waves },
      () => `q${side > 0 ? 3 : -3} ${-tall / waves / 2} 0 ${round(-tall / waves)}`,
    ).join('')
  }
  const half = width / 2
  const body = crinkled
    ? `M${-half} 0${edge(-half)}L${half} ${top}L${half} 0Z`
    : `M${-half} 0L${-half + 0.5} ${top + 1}L${half - 0.5} ${top}L${half} 0Z`
  // Over the body come a light strip on the left, a dark one on the right and a pale cut end. At
  // width 14.5 the light strip covers 5.2 units and the dark one 2.9.
  return group3(
    path(body, colour) +
      path(
        `M${-half} 0L${-half + 0.5} ${top + 1}L${-half + width * 0.36} ${top + 0.6}L${-half + width * 0.36} 0Z`,
        lighter(colour, 0.42),
        'opacity=".8"',
      ) +
      path(
        `M${half} 0L${half - 0.5} ${top}L${half - width * 0.2} ${top + 0.4}L${half - width * 0.2} 0Z`,
        darker(colour, 0.3),
        'opacity=".55"',
      ) +
      path(
        `M${-half + 0.5} ${top + 1}L${half - 0.5} ${top}L${half - 2} ${top - 3}L${-half + 2.5} ${top - 2.4}Z`,
        lighter(colour, 0.58),
      ),
    x,
    y,
    lean,
  )
}
const group3 = (content: string, x: number, y: number, turn: number) =>
  `<g transform="translate(${round(x)} ${round(y)}) rotate(${round(turn)})">${content}</g>`

export interface Fries {
  colour?: string
  width?: number
  crinkled?: boolean
  /** Colour of the paper scoop. */
  paper: string
  /**
   * Colour of the band across the front of the scoop.
   */
  stripe: string
  /** What lies on top. */
  topping?: (ink: Ink) => string
}

/** Fries in a paper scoop that stands on (0, 0). */
export function fries(
  ink: Ink,
  { colour = '#f9c548', width = 14.5, crinkled, paper, stripe, topping }: Fries,
): string {
  const tones = [colour, lighter(colour, 0.12), blend(colour, '#e8912a', 0.22)]
  // One row of fries from left to right, with their feet at the height given by base; dark is the
  // share of brown mixed in.
  const row = (count: number, reach: number, base: number, low: number, high: number, dark: number) =>
    Array.from({ length: count }, (_, index) => {
      // Runs from -1 at the left to 1 at the right: with 11 fries, index 0 gives -1, 5 gives 0 and
      // 10 gives 1. A single fry is set to 0, as the division would be 0 by 0.
      const share = count === 1 ? 0 : (index / (count - 1)) * 2 - 1
      const x = share * reach
      // The outermost fries lose a fifth of their height, which rounds off the top of the row.
      const tall = ink.between(low, high) * (1 - share * share * 0.2)
      return stickOf(
        ink,
        x,
        base,
        tall,
        share * 13 + ink.between(-6, 6),
        blend(ink.pick(tones), '#b8661a', dark),
        width,
        crinkled,
      )
    }).join('')
  const scoop = 'M-78 -118Q0 -76 78 -118L58 -10Q56 0 44 2Q0 12 -44 2Q-56 0 -58 -10Z'
  const back = 'M-78 -118Q0 -160 78 -118Q0 -70 -78 -118Z'
  // The inner paper comes first, then three rows from the dark one at the back to the plain one in
  // front, then the topping. The front wall has to follow them, because it hides the feet of the
  // fries.
  return (
    shadow(ink, 8, 0, 96, 20, 0.55) +
    path(back, darker(paper, 0.22)) +
    row(11, 64, -84, 104, 142, 0.42) +
    row(10, 62, -70, 92, 128, 0.2) +
    row(9, 58, -54, 72, 106, 0) +
    (topping?.(ink) ?? '') +
    path(scoop, '#2a0f02', 'opacity=".22" transform="translate(0 -4)"') +
    path(
      scoop,
      ink.linear([
        [0, lighter(paper, 0.1)],
        [1, darker(paper, 0.14)],
      ]),
    ) +
    path('M-68 -62Q0 -34 68 -62L62 -32Q0 -6 -62 -32Z', stripe) +
    path(
      scoop,
      ink.linear(
        [
          [0, '#2a0f02', 0.26],
          [0.25, '#2a0f02', 0],
          [0.7, '#2a0f02', 0.05],
          [1, '#2a0f02', 0.3],
        ],
        [0, 0, 1, 0],
      ),
    ) +
    line('M-77 -116Q0 -74 77 -116', lighter(paper, 0.6), 2.4, 'opacity=".9"')
  )
}

/** A paper tray seen from the front, filled before its front wall is drawn. */
export function tray(ink: Ink, content: string, paper: string, stripe: string): string {
  return (
    shadow(ink, 8, 2, 150, 26, 0.5) +
    path('M-118 -44Q0 -66 118 -44L104 -14Q0 8 -104 -14Z', darker(paper, 0.3)) +
    placed(content, 0, -26) +
    path(
      'M-124 -40Q0 -6 124 -40L106 -2Q104 4 94 6Q0 20 -94 6Q-104 4 -106 -2Z',
      ink.linear([
        [0, paper],
        [1, darker(paper, 0.16)],
      ]),
    ) +
    path('M-118 -26Q0 8 118 -26L113 -15Q0 19 -113 -15Z', stripe) +
    line('M-123 -39Q0 -5 123 -39', lighter(paper, 0.6), 2.4, 'opacity=".9"')
  )
}

/** Loose fries beside a dish on a plate. */
export const looseFries = (ink: Ink, colour = '#f9c548'): string =>
  Array.from({ length: 26 }, (_, index) => {
    const x = ink.between(-52, 52)
    // The heap is tallest in the middle: at x = 20 a fry may rise by 20, at x = 52 by 4. The index
    // adds a slide from -10 to about 7, so later fries lie lower and in front.
    const y = -Math.max(0, 30 - Math.abs(x) * 0.5) * ink.chance() + (index / 26) * 18 - 10
    const turn = ink.between(55, 125)
    // The negative turn lays the fry over to the left from its foot, and the 24 added to x brings
    // the heap back towards the middle. Brown falls from 0.3 to 0.025 as the fries come forward.
    return stickOf(
      ink,
      x + 24,
      y,
      ink.between(46, 66),
      -turn,
      blend(ink.pick([colour, lighter(colour, 0.15)]), '#c9741c', 0.3 - index * 0.011),
      11,
    )
  }).join('')

/**
 * Uses ink for the peel's gradient but takes no random number, so adding a lemon leaves the rest
 * of a drawing as it was.
 */
export const lemon = (ink: Ink): string =>
  path(
    'M-24 6C-20 -18 20 -18 24 6C12 14 -12 14 -24 6Z',
    '#2a0f02',
    'opacity=".25" transform="translate(1 5)"',
  ) +
  path(
    'M-24 6C-20 -18 20 -18 24 6C12 14 -12 14 -24 6Z',
    ink.linear([
      [0, '#ffe36a'],
      [1, '#f0b71c'],
    ]),
  ) +
  path('M-20 5C-17 -13 17 -13 20 5Z', '#fff6c0') +
  line('M0 5L0 -8M0 5L-11 -5M0 5L11 -5', '#f6d33c', 2) +
  ellipse(-6, -3, 3, 1.4, '#ffffff', 'opacity=".8"')
