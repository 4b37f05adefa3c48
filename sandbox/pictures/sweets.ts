/*
 * Builds pictures of desserts as strings of SVG markup. Each exported function joins its shapes
 * with plus signs, and what comes later in the string is painted over what came before, so the
 * order of the terms is the order from back to front. The drawings stand near y = 0 and rise into
 * negative y. The one object they share is the ink, passed down to the helpers, which supplies
 * gradients, clip paths and the varying numbers for specks and edges. Small pieces such as fruit
 * and scoops are drawn once here and reused by the larger desserts.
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
import { mint } from './drinks'

/**
 * Drawn around its own origin, from the leaf tip at y = -24 down to the point at y = 16, so that
 * callers can move, scale and turn it with placed. The leaves come last because they must cover
 * the top of the fruit.
 */
const strawberry = (ink: Ink) =>
  path(
    'M0 16C-16 6 -20 -8 -12 -14C-6 -18 6 -18 12 -14C20 -8 16 6 0 16Z',
    ink.radial(
      [
        [0, '#ff7a66'],
        [0.5, '#dd2b35'],
        [1, '#a3141f'],
      ],
      0.35,
      0.3,
      0.8,
    ),
  ) +
  path(
    spots([
      [-6, -6, 1, 1.6],
      [5, -7, 1, 1.6],
      [0, 1, 1, 1.6],
      [-8, 2, 1, 1.6],
      [8, 2, 1, 1.6],
      [1, 9, 1, 1.6],
    ]),
    '#ffe08a',
  ) +
  path('M-11 -14L-4 -17L0 -24L4 -17L11 -14L3 -12L0 -9L-3 -12Z', '#5a9a38')

/**
 * The places are circle centres in the caller's own coordinates, and each berry has a radius of 8,
 * so neighbours less than 16 apart overlap, the later one in front. An empty list gives an empty
 * string.
 */
const berries = (ink: Ink, places: readonly (readonly [number, number])[], colour = '#3b3f7c') =>
  places
    .map(
      ([x, y]) =>
        `<circle cx="${x}" cy="${y}" r="8" fill="${ink.radial(
          [
            [0, lighter(colour, 0.5)],
            [0.5, colour],
            [1, darker(colour, 0.4)],
          ],
          0.35,
          0.3,
          0.8,
        )}"/>`,
    )
    .join('')

/**
 * Draws a ball of ice cream as a rippled skirt with a smooth dome over it. The dome rises to y -
 * reach and ends flat at y + 0.3 * reach, while the skirt hangs lower. With y = -170 and reach =
 * 50 the dome runs from -220 to -155, and the middle of the skirt lies at -136.
 */
const scoop = (ink: Ink, x: number, y: number, reach: number, colour: string) => {
  // The points run from right to left, since the outline they join starts at the right shoulder
  // and ends at the left one. In the other direction the outline would cross itself.
  const skirt: Point[] = Array.from({ length: 13 }, (_, index) => {
    // Runs from -1 at index 0 through 0 at index 6 to 1 at index 12. The divisor is one less than
    // the number of points, so both ends are reached. If one changes, the other must follow.
    const share = (index / 12) * 2 - 1
    // The root gives a half ellipse that sags most in the middle, and every odd point hangs 4
    // lower, which makes the ripple. Math.max keeps the root from turning into NaN should share
    // ever pass 1.
    return [
      x - share * reach * 1.1,
      y + reach * 0.42 + Math.sqrt(Math.max(0, 1 - share * share)) * reach * 0.26 + (index % 2) * 4,
    ]
  })
  // The left half is spelled out as a C curve. S mirrors its last control point about the top of
  // the dome, so the right half comes out symmetrical as long as its own numbers match those on
  // the left.
  const d = `M${round(x - reach)} ${round(y + reach * 0.3)}C${round(x - reach * 1.05)} ${round(y - reach * 0.8)} ${round(x - reach * 0.5)} ${round(y - reach)} ${x} ${round(y - reach)}S${round(x + reach * 1.05)} ${round(y - reach * 0.8)} ${round(x + reach)} ${round(y + reach * 0.3)}Z`
  const fill = ink.radial(
    [
      [0, lighter(colour, 0.75)],
      [0.4, lighter(colour, 0.25)],
      [0.8, colour],
      [1, darker(colour, 0.2)],
    ],
    0.36,
    0.28,
    0.82,
  )
  // The specks are painted last and stay on the dome: 0.7 * reach to either side, at most 0.7 *
  // reach above the centre and 0.3 * reach below it, where the flat edge lies.
  return (
    path(curve([[x + reach, y], ...skirt, [x - reach, y]]), fill) +
    path(d, fill) +
    path(
      spots(
        Array.from(
          { length: 12 },
          () => [x + ink.between(-0.7, 0.7) * reach, y + ink.between(-0.7, 0.3) * reach, 2.4, 1.2] as const,
        ),
      ),
      darker(colour, 0.14),
      'opacity=".4"',
    )
  )
}

/**
 * The colours and garnish of one sundae. Without a topping it gets nuts.
 */
export interface Sundae {
  /**
   * In the order left, right, top. The first two sit behind the glass and also blend into the tint
   * of its bowl.
   */
  scoops: readonly [string, string, string]
  sauce: string
  topping?: 'nuts' | 'berries' | 'cookie'
}

/** Ice cream in a footed glass. */
export function sundae(ink: Ink, { scoops, sauce, topping = 'nuts' }: Sundae): string {
  // Used twice: first as a tinted back wall, then as a clear sheen over the two lower scoops. The
  // rim is at y = -128, and those scoops sink below it, while the skirt points of the top scoop
  // stop at about -132.
  const wall = 'M-92 -128C-90 -74 -50 -50 -18 -42L-12 -14L12 -14L18 -42C50 -50 90 -74 92 -128Z'
  // Painted twice as well. The first copy is darker, faint and 4 lower, and shows below the sauce
  // as its shadow.
  const drip =
    'M-52 -196C-40 -232 40 -236 54 -196C58 -176 44 -172 40 -184C34 -166 22 -170 16 -186C8 -160 -8 -166 -12 -188C-22 -168 -34 -172 -36 -186C-42 -174 -56 -178 -52 -196Z'
  // The third scoop must follow the sheen, or it would look as if it were inside the glass. The
  // sauce then covers that scoop, and the topping lies on the sauce. A topping that is neither
  // nuts nor berries falls through to the cookie.
  return (
    shadow(ink, 12, 0, 100, 20, 0.5) +
    ellipse(0, -4, 52, 12, '#cfdde0') +
    ellipse(0, -8, 50, 11, '#f4fafa') +
    path(wall, blend(scoops[0], scoops[1], 0.4), 'opacity=".9"') +
    scoop(ink, -44, -138, 46, scoops[0]) +
    scoop(ink, 44, -138, 46, scoops[1]) +
    path(
      wall,
      ink.linear(
        [
          [0, '#ffffff', 0.75],
          [0.25, '#ffffff', 0.1],
          [0.75, '#24424a', 0.05],
          [1, '#24424a', 0.3],
        ],
        [0, 0, 1, 0],
      ),
    ) +
    scoop(ink, 0, -170, 50, scoops[2]) +
    path(drip, darker(sauce, 0.3), 'opacity=".4" transform="translate(0 4)"') +
    path(
      drip,
      ink.linear([
        [0, lighter(sauce, 0.25)],
        [1, sauce],
      ]),
    ) +
    glow(ink, -18, -212, 20, 7, '#ffffff', 0.7, -14) +
    (topping === 'nuts'
      ? path(
          spots(
            Array.from(
              { length: 24 },
              () =>
                [
                  ink.between(-40, 42),
                  ink.between(-220, -186),
                  4,
                  2.2,
                  Math.round(ink.between(0, 90)),
                ] as const,
            ),
          ),
          '#e8c07a',
        )
      : topping === 'berries'
        ? berries(ink, [
            [-12, -226],
            [8, -230],
            [26, -218],
          ]) + placed(strawberry(ink), -30, -222, 0.95, -14)
        : placed('<circle r="22" fill="#4a2a1c"/><circle r="17" fill="#5d3826"/>', 22, -228, 1, 10)) +
    placed(
      path(
        'M-5 0L5 0L9 -66L-1 -68Z',
        ink.linear([
          [0, '#e7b35c'],
          [1, '#c47f2c'],
        ]),
      ) + line('M-3 -8L7 -12M-2 -24L8 -28M-1 -40L8 -44M0 -56L9 -60', '#a8641c', 1.6),
      44,
      -200,
      1.05,
      18,
    )
  )
}

/**
 * Stacks five flattened rounds on a cone. The sauce is laid over the finished stack as three wavy
 * strokes, and nothing is added when it is missing or empty.
 */
export function softIce(ink: Ink, colour: string, sauce?: string): string {
  // Each row holds the sideways shift, the height and the half width of one round. They go from
  // the bottom up, because each must cover the top of the one below. The defaults where the rows
  // are unpacked do not take effect, since every row has three numbers.
  const tiers = [
    [0, -112, 62],
    [2, -142, 50],
    [-2, -170, 37],
    [2, -194, 24],
    [0, -212, 12],
  ]
  // The collar follows the lattice so that it hides the ends of the lines at the mouth of the
  // cone, and the lowest round in turn covers the upper edge of the collar.
  return (
    shadow(ink, 8, 0, 70, 15, 0.5) +
    path(
      'M-46 -108L-24 -6C-22 2 22 2 24 -6L46 -108Z',
      ink.linear([
        [0, '#e9b35a'],
        [1, '#c07c2c'],
      ]),
    ) +
    line(
      'M-42 -90L20 -2M-36 -62L0 -4M-30 -104L27 -20M-4 -106L33 -46M22 -106L40 -82M42 -90L-20 -2M36 -62L0 -4M30 -104L-27 -20M4 -106L-33 -46M-22 -106L-40 -82',
      '#a8641c',
      2.2,
      'opacity=".6"',
    ) +
    path(
      'M-54 -116L-50 -100C-30 -92 30 -92 50 -100L54 -116Z',
      ink.linear([
        [0, '#f0c274'],
        [1, '#cf8d3a'],
      ]),
    ) +
    tiers
      .map(([x = 0, y = 0, reach = 1]) => {
        // The right end sits 6 higher than the left, so the rounds lean like a coil. For the row
        // 0, -112, 62 the outline goes from (-62, -112) to (62, -118), with upper control points
        // at -151 and about -160. The fixed 8 and 10 keep the smallest round from becoming too
        // flat.
        const d = `M${x - reach} ${y}C${x - reach} ${y - reach * 0.5 - 8} ${x + reach} ${y - reach * 0.62 - 10} ${x + reach} ${y - 6}C${x + reach} ${y + reach * 0.34 + 4} ${x - reach} ${y + reach * 0.4 + 6} ${x - reach} ${y}Z`
        // The dark copy comes 5 lower and before its own round, so it falls on the round below as
        // a shadow.
        return (
          path(d, darker(colour, 0.25), 'opacity=".45" transform="translate(0 5)"') +
          path(
            d,
            ink.linear(
              [
                [0, lighter(colour, 0.8)],
                [0.55, colour],
                [1, darker(colour, 0.14)],
              ],
              [0, 0, 0.55, 1],
            ),
          )
        )
      })
      .join('') +
    path('M-6 -214C-8 -228 0 -238 8 -242C6 -232 12 -224 8 -214Z', lighter(colour, 0.5)) +
    (sauce
      ? line(
          'M-44 -122Q-20 -98 4 -116T50 -128M-34 -150Q-8 -130 14 -146T38 -154M-22 -178Q0 -164 20 -178',
          sauce,
          7,
          'opacity=".95"',
        )
      : '')
  )
}

/**
 * Two equal ellipses 5 apart show the thickness of the rim, and two smaller ones show the hollow.
 * Callers put the plate first, since it would otherwise cover the food.
 */
const dessertPlate = (ink: Ink) =>
  shadow(ink, 12, 8, 180, 40, 0.42) +
  ellipse(0, -2, 158, 42, '#d9cfc4') +
  ellipse(
    0,
    -7,
    158,
    42,
    ink.linear([
      [0, '#ffffff'],
      [1, '#f0e8de'],
    ]),
  ) +
  ellipse(0, -7, 116, 28, '#f4ece2') +
  ellipse(0, -5, 114, 26, '#fbf6ef')

/**
 * Describes one slice. A layer should be more than 5 thick, because its specks keep 3 from its
 * foot and 2 from its top.
 */
export interface Cake {
  /** Layers from the bottom up: thickness and colour. */
  layers: readonly (readonly [thickness: number, colour: string])[]
  /**
   * The colour of the upper surface, which does not affect the layers.
   */
  top: string
  /**
   * Berries when left out. Each name must have an entry in the table of toppings inside cake.
   */
  topping?: 'strawberry' | 'berries' | 'mint' | 'cream'
  /** Runs down the side. */
  drip?: string
}

/** A wedge of cake with its cut side to the front. */
export function cake(ink: Ink, { layers, top, topping = 'berries', drip }: Cake): string {
  // The front face is 200 wide between these two edges. Its left end is drawn 6 higher and its
  // right end 6 lower than the height in y, which gives the slant that the lid, the end face and
  // the drip repeat.
  const left = -104
  const right = 96
  // The height reached so far. Layers of 30 and 12 take it from -8 to -38 and then to -50. The
  // lid, drip and toppings are measured from the final value, so they have to be built after the
  // layers.
  let y = -8
  const faces = layers
    .map(([thickness, colour]) => {
      // With y = -8 and a thickness of 30 the corners are (-104, -14), (96, -2), (96, -32) and
      // (-104, -44).
      const side = `M${left} ${y - 6}L${right} ${y + 6}L${right} ${y + 6 - thickness}L${left} ${y - 6 - thickness}Z`
      // Shares the right edge of the front face and goes back 36 to the right and 32 up. Its
      // darker fill sets it apart as the shaded side.
      const end = `M${right} ${y + 6}L${right + 36} ${y - 26}L${right + 36} ${y - 26 - thickness}L${right} ${y + 6 - thickness}Z`
      // The number of specks grows with the thickness, so thin and thick layers look equally
      // dense: a thickness of 12 gives 13.2, rounded up to 14.
      const specks = spots(
        Array.from(
          { length: Math.ceil(thickness * 1.1) },
          () => [ink.between(left + 4, right - 4), y - ink.between(3, thickness - 2), 2.4, 1.1] as const,
        ),
      )
      // Must wait until here, as the two faces and the specks are measured from the foot of the
      // layer.
      y -= thickness
      return (
        path(
          side,
          ink.linear([
            [0, lighter(colour, 0.14)],
            [1, darker(colour, 0.08)],
          ]),
        ) +
        path(end, darker(colour, 0.24)) +
        path(specks, darker(colour, 0.25), 'opacity=".35"')
      )
    })
    .join('')
  // Follows the top edges of both faces, then curves back to the left end, which makes that end
  // the tip of the wedge. For y = -50 the corners are (-104, -56), (96, -44) and (132, -76).
  const lid = `M${left} ${y - 6}L${right} ${y + 6}L${right + 36} ${y - 26}Q${right - 30} ${y - 66} ${left} ${y - 6}Z`
  // The upper edge lies 2 above the edge of the lid, so no gap shows between them. The tongues are
  // then drawn from right to left, most of them as offsets from right, so changing the width of
  // the slice would stretch or squeeze the last one.
  const running = drip
    ? path(
        `M${left} ${y - 8}L${right} ${y + 4}L${right + 36} ${y - 28}L${right + 36} ${y - 12}Q${right + 26} ${y + 6} ${right + 20} ${y - 8}Q${right + 8} ${y + 24} ${right} ${y + 12}` +
          `Q${right - 14} ${y + 38} ${right - 24} ${y + 10}Q${right - 48} ${y + 22} ${right - 60} ${y + 4}Q${right - 78} ${y + 36} ${right - 92} ${y + 1}Q${right - 120} ${y + 16} ${right - 134} ${y - 3}Q${right - 152} ${y + 20} ${right - 166} ${y - 4}Q${left + 14} ${y + 10} ${left} ${y + 2}Z`,
        ink.linear([
          [0, lighter(drip, 0.2)],
          [1, drip],
        ]),
      )
    : ''
  // All four toppings are built on each call, gradients included, and one is picked by name below.
  // They stand on the final height, so they rise with the number and thickness of the layers.
  const tops = {
    strawberry: placed(strawberry(ink), 24, y - 28, 1.5, 8) + placed(strawberry(ink), 58, y - 20, 1.2, -14),
    berries:
      berries(ink, [
        [22, y - 26],
        [42, y - 30],
        [34, y - 16],
        [58, y - 20],
      ]) + placed(mint(ink), 10, y - 18, 0.6, -40),
    mint: placed(mint(ink), 40, y - 16, 0.85),
    cream: path(
      `M10 ${y - 14}C6 ${y - 44} 28 ${y - 40} 34 ${y - 62}C40 ${y - 40} 66 ${y - 42} 62 ${y - 14}C50 ${y - 4} 20 ${y - 4} 10 ${y - 14}Z`,
      ink.linear([
        [0, '#ffffff'],
        [1, '#f0e2cc'],
      ]),
    ),
  }
  // The slice is moved as one group, so its parts keep their places relative to each other. It
  // spans -104 to 132 and is shifted 10 to the left, which brings it closer to the middle of the
  // plate.
  return (
    dessertPlate(ink) +
    placed(
      shadow(ink, 16, -10, 150, 24, 0.4) +
        faces +
        path(
          lid,
          ink.linear(
            [
              [0, lighter(top, 0.3)],
              [1, top],
            ],
            [0, 0, 1, 1],
          ),
        ) +
        running +
        glow(ink, -10, y - 18, 60, 9, '#ffffff', 0.4, 3) +
        tops[topping],
      -10,
      4,
    )
  )
}

/**
 * Paints dough, icing, hole and sprinkles in that order. Each sprinkle colour gets 11 pieces of
 * its own, and an empty list leaves the icing plain.
 */
export function donut(ink: Ink, icing: string, sprinkles: readonly string[]): string {
  // Two half arcs, because a single SVG arc cannot end where it starts. The shape is first cut out
  // of the icing and then painted as the dark inside.
  const hole = 'M-34 -58A34 13 0 1 0 34 -58A34 13 0 1 0 -34 -58Z'
  // Goes once round an ellipse of 112 by 46 centred on (0, -62). Dividing by 24 stops one step
  // short of the full turn, where a point would repeat the first.
  const icingEdge: Point[] = Array.from({ length: 24 }, (_, index) => {
    const angle = (index / 24) * Math.PI * 2
    // Odd points land between 1.025 and 1.065, even ones between 0.95 and 0.99. The ranges do not
    // meet, so the edge stays wavy whatever numbers are drawn.
    const reach = 1 + (index % 2 ? 0.045 : -0.03) + ink.between(-0.02, 0.02)
    return [Math.cos(angle) * 112 * reach, -62 + Math.sin(angle) * 46 * reach]
  })
  // The evenodd rule cuts the hole out of the icing whichever way the two outlines run.
  return (
    dessertPlate(ink) +
    shadow(ink, 10, -6, 150, 34, 0.5) +
    path(
      'M-122 -50C-124 -120 124 -120 122 -50C120 6 -120 6 -122 -50Z',
      ink.linear([
        [0, '#f0bb6a'],
        [0.6, '#d8913a'],
        [1, '#a8601c'],
      ]),
    ) +
    path(
      curve(icingEdge) + hole,
      ink.radial(
        [
          [0, lighter(icing, 0.5)],
          [0.5, icing],
          [1, darker(icing, 0.2)],
        ],
        0.36,
        0.25,
        0.8,
      ),
      'fill-rule="evenodd"',
    ) +
    path(hole, '#a8601c', 'opacity=".9"') +
    path('M-30 -55A30 10 0 0 0 30 -55A34 13 0 0 1 -30 -55Z', '#f0bb6a') +
    glow(ink, -50, -88, 36, 9, '#ffffff', 0.75, -12) +
    sprinkles
      .map((colour) =>
        path(
          spots(
            Array.from({ length: 11 }, () => {
              // A random direction and distance on the same ellipse as the icing. From 0.46 to
              // 0.88 the centres stay outside the hole and inside the lowest edge value of 0.95.
              const angle = ink.between(0, Math.PI * 2)
              const reach = ink.between(0.46, 0.88)
              return [
                Math.cos(angle) * 112 * reach,
                -62 + Math.sin(angle) * 46 * reach,
                5,
                1.9,
                Math.round(ink.between(-80, 80)),
              ] as const
            }),
          ),
          colour,
        ),
      )
      .join('')
  )
}

export function pancakes(ink: Ink): string {
  const stack = Array.from({ length: 4 }, (_, index) => {
    // From the bottom up at -14, -33, -52 and -71, so each pancake covers the one below.
    const y = -14 - index * 19
    // Drawn once per pancake and shared by its three ellipses, so that rim and face slide
    // together.
    const x = ink.between(-5, 5)
    const rx = 106 - index * 2
    return (
      ellipse(x, y + 5, rx, 33, '#8a4a14') +
      ellipse(x, y, rx, 33, '#f3cf8e') +
      ellipse(
        x,
        y - 4,
        rx - 1,
        32,
        ink.radial([
          [0, '#d8913a'],
          [0.75, '#c9792a'],
          [0.93, '#e9b160'],
          [1, '#f3cf8e'],
        ]),
      )
    )
  }).join('')
  // The syrup, scoop and fruit have fixed heights that fit a top pancake at -71. With more or
  // fewer pancakes they would have to move too.
  return (
    dessertPlate(ink) +
    stack +
    path(
      'M-60 -84C-50 -108 54 -110 66 -82C72 -66 66 -40 58 -40C50 -42 54 -60 40 -62C34 -44 20 -46 18 -60C2 -56 -4 -30 -14 -32C-22 -36 -14 -54 -28 -60C-40 -48 -66 -62 -60 -84Z',
      ink.linear([
        [0, '#e39a35'],
        [1, '#b8631a'],
      ]),
      'opacity=".93"',
    ) +
    glow(ink, -20, -92, 30, 6, '#ffffff', 0.7, -6) +
    scoop(ink, 4, -116, 34, '#fff0d4') +
    placed(strawberry(ink), -50, -86, 1.2, -20) +
    berries(ink, [
      [46, -92],
      [60, -84],
      [52, -100],
    ]) +
    placed(mint(ink), 28, -136, 0.6, 30)
  )
}

/** Small round things in a row, such as cookies or pancake balls. */
export function cookies(ink: Ink, colour: string, chips: string): string {
  // Drawn around its own origin and then moved and turned as a whole. The centres of the chips
  // stay within 42 by 34, well inside the 62 by 52 outline.
  const cookie = (x: number, y: number, turn: number) =>
    placed(
      path(ink.blob(0, 0, 62, 52, 0.04, 16), '#2a0f02', 'opacity=".3" transform="translate(3 9)"') +
        path(ink.blob(0, 5, 62, 52, 0.03, 16), darker(colour, 0.3)) +
        path(
          ink.blob(0, 0, 62, 52, 0.04, 16),
          ink.radial(
            [
              [0, lighter(colour, 0.35)],
              [0.7, colour],
              [1, darker(colour, 0.2)],
            ],
            0.38,
            0.3,
            0.75,
          ),
        ) +
        path(
          spots(
            Array.from(
              { length: 11 },
              () =>
                [ink.between(-42, 42), ink.between(-34, 34), ink.between(5, 9), ink.between(4, 7)] as const,
            ),
          ),
          chips,
        ) +
        path(
          spots(
            Array.from({ length: 11 }, () => [ink.between(-42, 42), ink.between(-34, 34), 1.6, 1] as const),
          ),
          '#ffffff',
          'opacity=".5"',
        ),
      x,
      y,
      1,
      turn,
    )
  // The front cookie comes last so that it overlaps the two behind it. The outer placed shrinks
  // the group to 0.94 without touching the plate.
  return (
    dessertPlate(ink) + placed(cookie(-52, -58, 0) + cookie(52, -62, 40) + cookie(0, -34, 80), 0, 0, 0.94)
  )
}

export function pancakeBalls(ink: Ink): string {
  // The shadow circle and the ball have the same radius, so the offset of 2 and 7 is what leaves a
  // dark edge at the lower right.
  const ball = (x: number, y: number) =>
    placed(
      `<circle r="36" cx="2" cy="7" fill="#2a0f02" opacity=".25"/><circle r="36" fill="${ink.radial(
        [
          [0, '#f6cc82'],
          [0.45, '#dd9a42'],
          [1, '#9a5418'],
        ],
        0.36,
        0.28,
        0.8,
      )}"/>` +
        glow(ink, -8, -16, 18, 9, '#ffffff', 0.85) +
        path(
          spots(
            Array.from({ length: 16 }, () => [ink.between(-20, 18), ink.between(-30, -6), 1.7, 1.3] as const),
          ),
          '#ffffff',
          'opacity=".85"',
        ),
      x,
      y,
    )
  // The two balls at the back come before the three in front, and the cup comes last, so nearer
  // things cover those farther away.
  return (
    dessertPlate(ink) +
    placed(ball(-56, -52) + ball(16, -62) + ball(-88, -22) + ball(-20, -22) + ball(50, -28), 4, 0) +
    placed(
      path('M-34 -30L-28 2C-24 8 24 8 28 2L34 -30Z', '#ffffff') +
        ellipse(0, -30, 34, 10, '#f3ece2') +
        ellipse(0, -30, 28, 7, '#b3213a') +
        glow(ink, -8, -32, 10, 3, '#ffffff', 0.7),
      102,
      -4,
      0.9,
    )
  )
}

/** Layers of fruit, crumble and cream in a glass. */
export function trifle(ink: Ink, layers: readonly string[]): string {
  // Serves both as the clip path that cuts the layers to shape and as the outline of the sheen
  // painted over them.
  const wall = 'M-70 -190L-58 -14C-56 -2 -28 4 0 4S56 -2 58 -14L70 -190Z'
  // The layers share a height of 176 equally, so four of them get 44 each. With no layers the
  // division gives Infinity, but nothing uses it and the glass stays empty.
  const deep = 176 / layers.length
  const bands = layers
    .map((colour, index) => {
      // The first colour is at the bottom. Four layers start at -4, -48, -92 and -136.
      const y = -4 - index * deep
      // Each band is wider than the glass and reaches 6 above its share, while the wavy foot of
      // the next one dips 4 to 12 below its own start. They therefore overlap without gaps, and
      // the clip path trims the sides. The specks need it too, because the glass is narrower at
      // the foot than their spread of 60.
      return (
        `<path clip-path="${ink.clip(wall)}" d="M-80 ${round(y + 12)}Q-40 ${round(y + 4)} 0 ${round(y + 10)}T80 ${round(y + 8)}L80 ${round(y - deep - 6)}L-80 ${round(y - deep - 6)}Z" fill="${ink.linear(
          [
            [0, lighter(colour, 0.22)],
            [1, colour],
          ],
        )}"/>` +
        `<g clip-path="${ink.clip(wall)}">${path(spots(Array.from({ length: 16 }, () => [ink.between(-60, 60), y - ink.between(0, deep), 4, 2.6, 20] as const)), darker(colour, 0.2), 'opacity=".35"')}</g>`
      )
    })
    .join('')
  // The sheen has to come after the layers to look like glass in front of them. The cream then
  // hides their upper edge, and the rim is drawn across the cream.
  return (
    shadow(ink, 10, 0, 92, 18, 0.5) +
    bands +
    path(
      wall,
      ink.linear(
        [
          [0, '#ffffff', 0.6],
          [0.12, '#ffffff', 0.1],
          [0.22, '#ffffff', 0.4],
          [0.32, '#ffffff', 0],
          [1, '#24424a', 0.26],
        ],
        [0, 0, 1, 0],
      ),
    ) +
    path(
      'M-62 -188C-66 -220 -26 -214 -18 -232C-8 -250 22 -246 26 -226C52 -226 66 -206 62 -188C30 -174 -30 -174 -62 -188Z',
      ink.linear([
        [0, '#ffffff'],
        [1, '#f2e5d0'],
      ]),
    ) +
    `<ellipse cx="0" cy="-190" rx="70" ry="10" fill="none" stroke="#ffffff" stroke-width="3" opacity=".7"/>` +
    berries(
      ink,
      [
        [-8, -228],
        [10, -224],
      ],
      '#c22a4a',
    ) +
    placed(mint(ink), 24, -220, 0.7, 20)
  )
}

/** A small pot of dip. */
export function dip(ink: Ink, colour: string, sprinkle?: string, pot = '#fbf6ee'): string {
  // Stroked twice, first dark and slightly shifted, then light, which makes the swirl look raised.
  const swirl = 'M-58 -92C-40 -112 30 -114 50 -96C62 -82 20 -72 -8 -78C-34 -84 -22 -98 6 -98'
  // Three shrinking ellipses, each a little lower, form the rim, the shaded inner wall and the dip
  // itself. The sprinkles keep within 60 by 13 of the middle, inside the dip's 92 by 24, and are
  // left out when no colour is given.
  return (
    shadow(ink, 12, 2, 120, 24, 0.5) +
    path(
      'M-104 -98L-86 -12C-82 2 -40 10 0 10S82 2 86 -12L104 -98Z',
      ink.linear(
        [
          [0, darker(pot, 0.12)],
          [0.25, lighter(pot, 0.7)],
          [0.6, pot],
          [1, darker(pot, 0.26)],
        ],
        [0, 0, 1, 0],
      ),
    ) +
    line(
      'M-60 -66L-54 -4M-30 -60L-28 4M0 -58L0 6M30 -60L28 4M60 -66L54 -4',
      darker(pot, 0.3),
      2.4,
      'opacity=".28"',
    ) +
    ellipse(0, -98, 104, 32, lighter(pot, 0.8)) +
    ellipse(0, -95, 94, 26, darker(colour, 0.28)) +
    ellipse(
      0,
      -93,
      92,
      24,
      ink.radial(
        [
          [0, lighter(colour, 0.3)],
          [0.7, colour],
          [1, darker(colour, 0.16)],
        ],
        0.4,
        0.3,
        0.8,
      ),
    ) +
    line(swirl, darker(colour, 0.2), 9, 'opacity=".5" transform="translate(1 3)"') +
    line(swirl, lighter(colour, 0.4), 8) +
    glow(ink, -34, -104, 24, 5, '#ffffff', 0.7, -6) +
    (sprinkle
      ? path(
          spots(
            Array.from(
              { length: 22 },
              () =>
                [
                  ink.between(-60, 60),
                  -94 + ink.between(-13, 13),
                  ink.between(1.8, 3.6),
                  1.4,
                  Math.round(ink.between(0, 90)),
                ] as const,
            ),
          ),
          sprinkle,
        )
      : '')
  )
}
