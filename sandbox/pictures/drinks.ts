/*
 * Draws cold and hot drinks as SVG markup, each standing at about (0, 0) and growing upwards into
 * negative y. Every vessel is one string joined from back to front: shadow first, then the body,
 * what is in it, the shine and the trimmings, so moving a piece in the string changes what covers
 * it. Gradients and scattered spots come from the ink passed in, while colours are mostly derived
 * from one base colour with lighter and darker. The fruit slice and the mint sprig are exported
 * because they are also laid beside a glass.
 */
import { blend, darker, ellipse, glow, Ink, lighter, line, path, placed, round, shadow, spots } from './ink'

/**
 * Lays a sideways gradient over the outline d: white is strong at 0 and again at 0.2 with a dip
 * between them, which reads as two streaks on the left, and the right edge darkens. Pass the same
 * outline as the vessel's and call it after the contents, or they will cover the shine.
 */
const glassShine = (ink: Ink, d: string) =>
  path(
    d,
    ink.linear(
      [
        [0, '#ffffff', 0.5],
        [0.1, '#ffffff', 0.12],
        [0.2, '#ffffff', 0.42],
        [0.3, '#ffffff', 0],
        [0.8, '#1d2a30', 0.04],
        [1, '#1d2a30', 0.24],
      ],
      [0, 0, 1, 0],
    ),
  )

/**
 * Two translucent squares, centred so that the turn goes round the middle. With size 27 the inner
 * one is 18 wide and sits 3 from the left and top but 6 from the right and bottom. Where both
 * overlap the white adds up to about 0.56, so the cube seems to have thick walls.
 */
const iceCube = (ink: Ink, x: number, y: number, turn: number, size = 27) =>
  placed(
    `<rect x="${-size / 2}" y="${-size / 2}" width="${size}" height="${size}" rx="6" fill="#ffffff" opacity=".34"/>` +
      `<rect x="${-size / 2 + 3}" y="${-size / 2 + 3}" width="${size - 9}" height="${size - 9}" rx="4" fill="#ffffff" opacity=".34"/>` +
      line(
        `M${-size / 2 + 5} ${size / 2 - 4}L${-size / 2 + 4} ${-size / 2 + 6}`,
        '#ffffff',
        2,
        'opacity=".8"',
      ),
    x,
    y,
    1,
    turn,
  )

/**
 * A slice centred on the origin, built from shrinking circles: with reach 24 the rind has radius
 * 24, the pale ring about 20.6 and the flesh about 18.7. The dividing lines end at 0.74 of reach,
 * just inside the flesh.
 */
export const citrus = (ink: Ink, colour: string, reach = 24): string => {
  const wedges = Array.from({ length: 8 }, (_, index) => {
    // Eighths of a full turn, so the lines stand 45 degrees apart; index 2 points straight down,
    // since y grows downwards.
    const angle = (index / 8) * Math.PI * 2
    return `M0 0L${round(Math.cos(angle) * reach * 0.74)} ${round(Math.sin(angle) * reach * 0.74)}`
  }).join('')
  return (
    `<circle r="${reach}" fill="${colour}"/><circle r="${reach * 0.86}" fill="#fff8e0"/>` +
    `<circle r="${reach * 0.78}" fill="${ink.radial([
      [0, lighter(colour, 0.55)],
      [1, lighter(colour, 0.12)],
    ])}"/>` +
    line(wedges, '#fff8e0', 2)
  )
}

/**
 * One upright leaf repeated at four angles. Its base lies on the origin, so all the leaves fan out
 * from one point.
 */
export const mint = (ink: Ink): string =>
  [-46, -10, 30, 64]
    .map((turn) =>
      placed(
        path(
          'M0 0C-11 -10 -9 -27 0 -35C9 -27 11 -10 0 0Z',
          ink.linear([
            [0, '#8ecb5c'],
            [1, '#3f8a34'],
          ]),
        ) + line('M0 -2L0 -29', '#c6e8a4', 1.2, 'opacity=".8"'),
        0,
        0,
        1,
        turn,
      ),
    )
    .join('')

export interface Soda {
  colour: string
  garnish?: 'lemon' | 'orange' | 'lime' | 'mint' | 'berries'
  straw?: string
  /**
   * Foam takes the place of the liquid's flat surface and also drops the straw, even when a colour
   * for it is given.
   */
  foam?: boolean
  /**
   * Counts as true when left out, so a drink without ice has to say false.
   */
  ice?: boolean
}

/**
 * All five pictures are built on each call and soda then picks one by its key. The Record type
 * asks for an entry for each garnish, so a new name in Soda won't compile until it is drawn here.
 */
const garnishes = (ink: Ink): Record<NonNullable<Soda['garnish']>, string> => ({
  lemon: citrus(ink, '#f6cf35'),
  orange: citrus(ink, '#f3922a'),
  lime: citrus(ink, '#8fbf3a'),
  mint: mint(ink),
  berries:
    path(
      spots([
        [-8, 0, 9, 9],
        [8, 3, 9, 9],
        [1, -11, 9, 9],
      ]),
      '#c22a4a',
    ) +
    path(
      spots([
        [-11, -3, 2.4, 2.4],
        [5, 0, 2.4, 2.4],
        [-2, -14, 2.4, 2.4],
      ]),
      '#ffffff',
      'opacity=".7"',
    ),
})

/** A tall glass with ice that stands on (0, 0). */
export function soda(ink: Ink, { colour, garnish, straw = '#e5533d', foam, ice = true }: Soda): string {
  const wall = 'M-62 -226L-50 -14C-49 -2 -24 4 0 4S49 -2 50 -14L62 -226Z'
  // The liquid stands at -196, some 30 below the rim at -226, and a little inside the wall. The
  // surface ellipse and the foam repeat that level and the half width of 56.5, so they have to
  // move along with this path.
  const liquid = 'M-56.5 -196L-46 -20C-45 -9 -22 -5 0 -5S45 -9 46 -20L56.5 -196Z'
  const bubbles = spots(
    Array.from({ length: 26 }, () => {
      // y and reach are fixed first because reach serves as both radii; two separate calls would
      // give ovals. The range for y keeps the centres between the surface and the bottom.
      const y = ink.between(-186, -18)
      const reach = ink.between(1, 2.8)
      return [ink.between(-44, 44), y, reach, reach] as const
    }),
  )
  // The straw comes before the liquid, whose opacity of .93 lets its lower part show only faintly.
  // Ice and bubbles lie on the liquid, the shine and rim over them. The garnish is last: slices
  // and berries sit on the left rim at (-56, -226), mint lower and nearer the middle.
  return (
    shadow(ink, 12, -2, 88, 18, 0.5) +
    glow(ink, 46, 2, 70, 12, colour, 0.35) +
    path(wall, '#dfeaec', 'opacity=".45"') +
    (straw && !foam
      ? line('M14 -40L34 -262L58 -276', straw, 9) + line('M12 -40L32 -262', '#ffffff', 2, 'opacity=".5"')
      : '') +
    path(
      liquid,
      ink.linear([
        [0, lighter(colour, 0.28)],
        [0.35, colour],
        [1, darker(colour, 0.3)],
      ]),
      'opacity=".93"',
    ) +
    (ice
      ? [
          [-26, -170, 14],
          [12, -178, -16],
          [34, -152, 24],
          [-6, -144, -8],
          [-32, -128, 30],
        ]
          .map(([x = 0, y = 0, turn = 0]) => iceCube(ink, x, y, turn))
          .join('')
      : '') +
    path(bubbles, '#ffffff', 'opacity=".5"') +
    (foam
      ? path(
          'M-57.5 -204C-58 -232 58 -232 57.5 -204L55.5 -178C30 -168 -30 -168 -55.5 -178Z',
          ink.linear([
            [0, '#ffffff'],
            [1, '#f4e6c8'],
          ]),
        ) +
        path(
          spots(
            Array.from({ length: 18 }, () => [ink.between(-48, 48), ink.between(-210, -178), 3, 2] as const),
          ),
          '#e8d4a8',
          'opacity=".6"',
        )
      : ellipse(0, -196, 56.5, 9, lighter(colour, 0.36), 'opacity=".85"')) +
    glassShine(ink, wall) +
    `<ellipse cx="0" cy="-226" rx="62" ry="10" fill="none" stroke="#ffffff" stroke-width="3" opacity=".85"/>` +
    (garnish
      ? placed(
          garnishes(ink)[garnish],
          garnish === 'mint' ? -18 : -56,
          garnish === 'mint' ? -208 : -226,
          garnish === 'mint' ? 1.1 : 1.15,
          -12,
        )
      : '')
  )
}

/** A take-away cup with lid and straw. */
export function cup(ink: Ink, paper: string, stripe: string, straw = '#f4f0ea'): string {
  // This outline is painted twice, first in the paper colour and again as a sideways shade after
  // the coloured band. That way the band is shaded along with the cup. The lid follows later and
  // hides where the straw enters.
  const wall = 'M-58 -190L-44 -10C-43 -1 -20 4 0 4S43 -1 44 -10L58 -190Z'
  return (
    shadow(ink, 10, 0, 80, 17, 0.5) +
    line('M8 -190L20 -262L44 -270', straw, 9) +
    line('M6 -192L18 -262', '#ffffff', 2, 'opacity=".7"') +
    path(
      wall,
      ink.linear([
        [0, paper],
        [1, darker(paper, 0.1)],
      ]),
    ) +
    path('M-53 -128Q0 -112 53 -128L48 -60Q0 -44 -48 -60Z', stripe) +
    path(
      wall,
      ink.linear(
        [
          [0, '#2a0f02', 0.32],
          [0.22, '#ffffff', 0.28],
          [0.5, '#ffffff', 0],
          [1, '#2a0f02', 0.34],
        ],
        [0, 0, 1, 0],
      ),
    ) +
    path(
      'M-64 -196C-64 -206 64 -206 64 -196L62 -184C40 -176 -40 -176 -62 -184Z',
      ink.linear([
        [0, '#ffffff'],
        [1, '#d8d4cc'],
      ]),
    ) +
    path(
      'M-50 -200L-46 -212C-30 -219 30 -219 46 -212L50 -200C30 -194 -30 -194 -50 -200Z',
      ink.linear([
        [0, '#ffffff'],
        [1, '#e4e0d8'],
      ]),
    ) +
    ellipse(0, -211, 45, 5.5, '#ffffff')
  )
}

export function bottle(ink: Ink, glass: string, label: string, cap: string, tall = false): string {
  // A tall bottle is 12 units higher. Neck, shoulders and cap are all measured from this value, so
  // the shoulders end at -126 or -138, while the base and the label stay where they are.
  const neck = tall ? -262 : -250
  const body = `M-15 ${neck}L-16 ${neck + 52}C-18 ${neck + 84} -43 ${neck + 88} -43 ${neck + 124}L-42 -14C-42 -2 -20 4 0 4S42 -2 42 -14L43 ${neck + 124}C43 ${neck + 88} 18 ${neck + 84} 16 ${neck + 52}L15 ${neck}Z`
  return (
    shadow(ink, 10, 0, 70, 15, 0.5) +
    glow(ink, 40, 2, 56, 10, glass, 0.4) +
    path(
      body,
      ink.linear([
        [0, lighter(glass, 0.25)],
        [0.5, glass],
        [1, darker(glass, 0.25)],
      ]),
    ) +
    path('M-43 -112Q0 -100 43 -112L42.5 -48Q0 -36 -42.5 -48Z', label) +
    path('M-42.8 -100Q0 -88 42.8 -100L42.7 -94Q0 -82 -42.7 -94Z', '#ffffff', 'opacity=".65"') +
    glassShine(ink, body) +
    `<rect x="-17" y="${neck - 12}" width="34" height="19" rx="5" fill="${ink.linear([
      [0, lighter(cap, 0.2)],
      [1, darker(cap, 0.2)],
    ])}"/>` +
    path(
      spots(
        Array.from({ length: 16 }, () => [ink.between(-38, 38), ink.between(-150, -14), 2, 2.6] as const),
      ),
      '#ffffff',
      'opacity=".4"',
    )
  )
}

/**
 * Stacks four tiers from the widest up, each partly covering the one below. reach is the half
 * width of the lowest tier; with 56 the top one is about 14.6.
 */
const swirl = (ink: Ink, colour: string, reach = 56) =>
  [
    [0, 0, 1],
    [2, -19, 0.76],
    [-1, -36, 0.5],
    [2, -50, 0.26],
  ]
    .map(([x = 0, y = 0, scale = 1]) => {
      const rx = reach * scale
      // One curve goes over the top and ends 3 higher on the right, the next returns underneath,
      // which gives the tier its twist. The fixed 7 and 9 keep small tiers from going flat: at
      // scale 0.26 the upper control points still lie about 12 and 15 above y.
      const d = `M${round(x - rx)} ${y}C${round(x - rx)} ${round(y - 20 * scale - 7)} ${round(x + rx)} ${round(y - 24 * scale - 9)} ${round(x + rx)} ${y - 3}C${round(x + rx)} ${round(y + 15 * scale + 3)} ${round(x - rx)} ${round(y + 17 * scale + 4)} ${round(x - rx)} ${y}Z`
      return (
        path(d, darker(colour, 0.2), 'opacity=".5" transform="translate(0 4)"') +
        path(
          d,
          ink.linear(
            [
              [0, lighter(colour, 0.7)],
              [0.6, colour],
              [1, darker(colour, 0.12)],
            ],
            [0, 0, 0.5, 1],
          ),
        )
      )
    })
    .join('')

export interface Shake {
  colour: string
  /**
   * Used twice when given: as streaks inside the glass and as a line over the cream.
   */
  sauce?: string
  topping?: 'cherry' | 'cookie' | 'sprinkles'
}

/** A milkshake with cream on top. */
export function shake(ink: Ink, { colour, sauce, topping = 'cherry' }: Shake): string {
  const wall = 'M-56 -186C-58 -110 -42 -70 -32 -34L-30 -22L30 -22L32 -34C42 -70 58 -110 56 -186Z'
  // The cream goes on after the shine and hides the top edge of the glass; its reach of 56 equals
  // the glass's half width there. The cherry's centre at -252 rests on the highest tier, which
  // lies at -242, so both have to move together.
  return (
    shadow(ink, 10, 0, 80, 16, 0.5) +
    line('M24 -150L46 -284', '#e5533d', 9) +
    line('M22 -150L44 -284', '#ffffff', 2.4, 'opacity=".6"') +
    ellipse(0, -4, 40, 9, '#d5e0e2') +
    ellipse(0, -7, 38, 8, '#f5fafa') +
    path('M-9 -24L-12 -8L12 -8L9 -24Z', '#e6eeef') +
    path(
      wall,
      ink.linear([
        [0, lighter(colour, 0.3)],
        [0.5, colour],
        [1, darker(colour, 0.14)],
      ]),
    ) +
    (sauce
      ? line(
          'M-46 -180Q-44 -130 -38 -96M-14 -180Q-18 -120 -12 -70M26 -180Q32 -140 24 -88',
          sauce,
          8,
          'opacity=".75"',
        )
      : '') +
    glassShine(ink, wall) +
    placed(swirl(ink, '#fff4e2'), 0, -192) +
    (sauce ? placed(line('M-40 2Q-20 -18 0 -6T38 -8M-24 -22Q0 -34 22 -22', sauce, 5), 0, -196) : '') +
    (topping === 'cherry'
      ? line('M2 -258Q10 -278 22 -282', '#5c7a2a', 2.6) +
        `<circle cx="2" cy="-252" r="12" fill="${ink.radial(
          [
            [0, '#ff8a7a'],
            [0.4, '#d8232f'],
            [1, '#8a0f1c'],
          ],
          0.35,
          0.3,
          0.8,
        )}"/>`
      : topping === 'cookie'
        ? placed(
            `<circle r="21" fill="#4a2a1c"/><circle r="17" fill="#5d3826"/><circle r="12" fill="none" stroke="#3a1f14" stroke-width="3" stroke-dasharray="4 4"/>`,
            -20,
            -238,
            1,
            10,
          )
        : path(
            spots(
              Array.from(
                { length: 20 },
                () =>
                  [
                    ink.between(-34, 34),
                    ink.between(-240, -196),
                    4,
                    1.6,
                    Math.round(ink.between(0, 90)),
                  ] as const,
              ),
            ),
            '#e5533d',
          ))
  )
}

export interface Coffee {
  /** What one sees in the cup. */
  top: string
  art?: boolean
  /**
   * Draws a swirl where the plain drink would get a highlight. It is painted after the art and
   * covers it if both are set.
   */
  cream?: boolean
  cup?: string
  glass?: boolean
}

/**
 * cup is renamed to china here, which leaves the function cup of this module reachable by its own
 * name.
 */
export function coffee(ink: Ink, { top, art, cream, cup: china = '#fbf7f0' }: Coffee): string {
  const wall = 'M-88 -112C-88 -50 -66 -14 -38 -10L38 -10C66 -14 88 -50 88 -112Z'
  // The saucer is two ellipses 4 units apart, and the strip of the darker one that stays visible
  // is its edge. The handle comes before the wall so that the wall covers its ends. The art is
  // squeezed to 0.32 of its height to lie flat on the drink: its range of -44 to 52 shrinks to
  // about -14 to 17, inside the surface's 22.
  return (
    shadow(ink, 14, 4, 150, 30, 0.45) +
    ellipse(0, -4, 128, 30, darker(china, 0.16)) +
    ellipse(
      0,
      -8,
      128,
      30,
      ink.linear([
        [0, lighter(china, 0.5)],
        [1, darker(china, 0.08)],
      ]),
    ) +
    ellipse(0, -9, 74, 16, darker(china, 0.12)) +
    `<path d="M84 -96C128 -104 132 -52 70 -46" fill="none" stroke="${darker(china, 0.1)}" stroke-width="14"/><path d="M84 -98C126 -106 130 -54 70 -48" fill="none" stroke="${lighter(china, 0.4)}" stroke-width="9"/>` +
    path(
      wall,
      ink.linear(
        [
          [0, lighter(china, 0.5)],
          [0.3, china],
          [1, darker(china, 0.24)],
        ],
        [0, 0, 1, 0.4],
      ),
    ) +
    ellipse(0, -112, 88, 27, lighter(china, 0.6)) +
    ellipse(
      0,
      -110,
      79,
      22,
      ink.radial([
        [0, lighter(top, 0.14)],
        [0.8, top],
        [1, darker(top, 0.4)],
      ]),
    ) +
    (art
      ? `<g transform="translate(0 -110) scale(1 .32)" fill="#fff3dc" opacity=".94"><path d="M0 52C-40 18 -50 -8 -34 -30C-22 -44 -6 -38 0 -22C6 -38 22 -44 34 -30C50 -8 40 18 0 52Z"/><path d="M0 30C-20 10 -26 -4 -18 -15C-11 -22 -3 -18 0 -10C3 -18 11 -22 18 -15C26 -4 20 10 0 30Z" fill="${top}" opacity=".8"/></g>`
      : '') +
    (cream ? placed(swirl(ink, '#fff6e8', 52), 0, -118, 0.95) : glow(ink, -34, -116, 26, 6, '#ffffff', 0.5))
  )
}

/** A carton with a bent straw. */
export function juiceBox(ink: Ink, colour: string): string {
  // Three faces make the carton: the front in the plain colour, the side darker, the top lighter.
  // Front and side share the edge at x 22, so change it in both. The top is painted after the
  // straw and covers its lower end. The fruit's colour is mixed from the carton's and an orange,
  // and it sits at -14, the middle of the front.
  return (
    shadow(ink, 10, 0, 84, 17, 0.5) +
    line('M-8 -176L2 -236L30 -246', '#ffffff', 8) +
    path(
      'M-50 -172L22 -180L22 4L-50 -6Z',
      ink.linear([
        [0, lighter(colour, 0.2)],
        [1, colour],
      ]),
    ) +
    path('M22 -180L54 -168L54 -10L22 4Z', darker(colour, 0.22)) +
    path('M-50 -172L-18 -184L54 -168L22 -158Z', lighter(colour, 0.5)) +
    path('M-50 -120L22 -124L22 -52L-50 -52Z', '#fff7e4') +
    placed(citrus(ink, blend(colour, '#f3922a', 0.4), 26), -14, -88)
  )
}
