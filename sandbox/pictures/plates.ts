/*
 * Builds SVG markup for plated food: small helpings, a bowl, main courses, a wrap, a sandwich and
 * a pizza. Helpings are functions of Ink that draw around (0, 0); bowls and mains call them and
 * use placed to move, scale and turn the result. Ink gathers gradients, clip paths and stamps
 * along the way and supplies the random numbers, so the order of calls shapes the picture as much
 * as the numbers do. Strings are joined from back to front, since what comes later covers what
 * came before.
 */
import { citrus, mint } from './drinks'
import { falafel, lemon, looseFries } from './fried'
import {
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

/** A helping of something; it lies around (0, 0) and is about 90 wide. */
export type Helping = (ink: Ink) => string

/**
 * The index also sets the painting order: a higher one lies on top.
 */
const many = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

/**
 * The colour is part of the stamp's name, so each shade has its own set of at most three leaves,
 * reused however many are shown.
 */
const leaf = (ink: Ink, colour: string): string => ink.stamp(`leaf${colour}`, 3, () => drawLeaf(ink, colour))
/**
 * Outlines a leaf from its foot at the bottom, up the right side to the tip and down the left. The
 * sides get separate random widths, so the leaf is not a mirror image of itself.
 */
const drawLeaf = (ink: Ink, colour: string, long = 46): string => {
  // Half the leaf's width: a length of 46 gives between 15.6 and 23.
  const wide = long * ink.between(0.34, 0.5)
  const edge: Point[] = [[0, long * 0.5]]
  for (const [share, reach] of [
    [0.3, 0.8],
    [0.05, 1],
    [-0.25, 0.85],
    [-0.42, 0.4],
  ] as const)
    edge.push([wide * reach * ink.between(0.85, 1.15), long * share])
  edge.push([0, -long * 0.54])
  for (const [share, reach] of [
    [-0.42, 0.4],
    [-0.25, 0.85],
    [0.05, 1],
    [0.3, 0.8],
  ] as const)
    edge.push([-wide * reach * ink.between(0.85, 1.15), long * share])
  const d = curve(edge)
  return (
    path(d, '#17300c', 'opacity=".28" transform="translate(1 4)"') +
    path(
      d,
      ink.linear(
        [
          [0, lighter(colour, 0.32)],
          [0.6, colour],
          [1, darker(colour, 0.22)],
        ],
        [0, 0, 1, 1],
      ),
    ) +
    line(`M0 ${round(long * 0.46)}L0 ${round(-long * 0.4)}`, lighter(colour, 0.5), 1.6, 'opacity=".7"')
  )
}

/**
 * The outer function fixes colours, number and spread; the Helping it returns does the drawing.
 */
export const greens =
  (colours: readonly string[], count = 16, reach = 46): Helping =>
  (ink) =>
    many(count, (index) => {
      // A step of 2.4 radians, about 137.5 degrees, keeps neighbours in the list far apart, so the
      // leaves do not line up in rows.
      const angle = index * 2.4
      // Starts at the rim and works inwards, so the middle leaves end up on top. With 16 leaves
      // and a reach of 46, index 0 lies at 46 and index 12 at 23.
      const far = Math.sqrt((count - index) / count) * reach
      // The height is pressed to 0.55 for a slanting view. A leaf's tip points up, so its angle
      // plus 90 degrees turns the tip outwards, with up to 30 degrees of play.
      return placed(
        leaf(ink, ink.pick(colours)),
        Math.cos(angle) * far,
        Math.sin(angle) * far * 0.55,
        ink.between(0.85, 1.15),
        (angle * 180) / Math.PI + 90 + ink.between(-30, 30),
      )
    })

/**
 * One variant means that all the tomatoes share a single stamp; their places and turns set them
 * apart.
 */
const halfTomato = (ink: Ink) => ink.stamp('tomato', 1, () => drawTomato(ink))
const drawTomato = (ink: Ink) =>
  `<circle r="16" cx="1" cy="4" fill="#2a0f02" opacity=".25"/><circle r="16" fill="${ink.radial(
    [
      [0, '#ff8f73'],
      [0.6, '#e8432c'],
      [1, '#b3200f'],
    ],
    0.4,
    0.3,
    0.75,
  )}"/><circle r="12" fill="#f47a5c"/>` +
  path('M-8 -2C-7 -9 -1 -8 -1 -1C-1 5 -7 5 -8 -2ZM2 -5C7 -9 11 -3 8 2C5 6 1 0 2 -5Z', '#d8331f') +
  path(
    spots([
      [-5, -2, 1.2, 1.8],
      [5, -2, 1.2, 1.8],
      [-3, 3, 1.2, 1.6],
    ]),
    '#ffe49a',
  )
/**
 * The lists hold one entry for each of the six, so raising the count without extending them would
 * stack the extra ones at (0, 0).
 */
export const tomatoes: Helping = (ink) =>
  many(6, (index) =>
    placed(
      halfTomato(ink),
      [-30, 4, 34, -16, 20, -40][index] ?? 0,
      [-14, -20, -12, 6, 8, 10][index] ?? 0,
      1,
      index * 50,
    ),
  )

/**
 * The slice is defined once and then reused, like the tomato.
 */
const cucumberSlice = (ink: Ink) => ink.stamp('cucumber', 1, () => drawCucumber(ink))
/**
 * The seven seeds sit 0.9 radians apart, about 51.6 degrees, which makes one full ring. Each seed
 * is turned by its own angle so that it points away from the centre.
 */
const drawCucumber = (ink: Ink) =>
  `<ellipse rx="20" ry="17" cx="1" cy="4" fill="#17300c" opacity=".28"/><ellipse rx="20" ry="17" fill="#4d8a34"/><ellipse rx="17.5" ry="14.6" fill="${ink.radial(
    [
      [0, '#eef6c8'],
      [1, '#c3dd8e'],
    ],
  )}"/>` +
  path(
    spots(
      many7(
        (index) =>
          [
            Math.cos(index * 0.9) * 8,
            Math.sin(index * 0.9) * 7,
            2.4,
            1.3,
            Math.round((index * 0.9 * 180) / Math.PI),
          ] as const,
      ),
    ),
    '#f9fbe2',
  )
/**
 * Works like many but returns the values instead of joined text. The type parameter keeps each
 * result a tuple, which spots needs.
 */
const many7 = <T>(make: (index: number) => T): T[] => Array.from({ length: 7 }, (_, index) => make(index))
/**
 * The slices are 40 wide and 16 apart, so each one covers part of the one before it.
 */
export const cucumber: Helping = (ink) =>
  many(6, (index) => placed(cucumberSlice(ink), -40 + index * 16, Math.sin(index) * 7 - 2, 1, index * 12))

/**
 * Six equal slices, each 13 further right and turned 7 degrees more, from -14 to 21, open out like
 * a fan. No random numbers are used. The gradient runs from pale flesh on the left to dark skin on
 * the right.
 */
export const avocadoFan: Helping = (ink) =>
  many(6, (index) => {
    const d = 'M-9 -34C6 -38 20 -14 16 10C13 28 -4 36 -10 30C2 22 8 2 2 -12C0 -22 -4 -28 -9 -34Z'
    return placed(
      path(d, '#17300c', 'opacity=".25" transform="translate(2 3)"') +
        path(
          d,
          ink.linear(
            [
              [0, '#f2eeA4'.toLowerCase()],
              [0.55, '#d3df80'],
              [0.9, '#7fa63c'],
              [1, '#3f6a20'],
            ],
            [0, 0, 1, 0],
          ),
        ),
      -34 + index * 13,
      (index % 2) * 2,
      1,
      -14 + index * 7,
    )
  })

/**
 * Makes a helping of loose cubes, each seen from a corner with three faces showing. The size is
 * roughly half the width of a cube.
 */
const cubes =
  (colour: string, count = 12, size = 13): Helping =>
  (ink) =>
    many(count, (index) => {
      const x = ink.between(-38, 38)
      // The height grows with the index, from -18 to about 13 with twelve cubes, so the nearer
      // cubes are painted over the farther ones.
      const y = -18 + (index / count) * 34
      const s = size * ink.between(0.8, 1.15)
      // The shadow is the whole outline. The top, left and right faces then meet in one point at
      // (0, s * 0.1); change that point in all three or gaps appear. The top is lightest and the
      // right side darkest.
      return placed(
        path(
          `M${-s} ${-s * 0.4}L0 ${-s * 0.9}L${s} ${-s * 0.4}L${s} ${s * 0.6}L0 ${s * 1.1}L${-s} ${s * 0.6}Z`,
          '#2a0f02',
          'opacity=".22" transform="translate(1 4)"',
        ) +
          path(`M${-s} ${-s * 0.4}L0 ${-s * 0.9}L${s} ${-s * 0.4}L0 ${s * 0.1}Z`, lighter(colour, 0.45)) +
          path(`M${-s} ${-s * 0.4}L0 ${s * 0.1}L0 ${s * 1.1}L${-s} ${s * 0.6}Z`, colour) +
          path(`M${s} ${-s * 0.4}L0 ${s * 0.1}L0 ${s * 1.1}L${s} ${s * 0.6}Z`, darker(colour, 0.14)),
        x,
        y,
        1,
        ink.between(-12, 12),
      )
    })
export const feta = cubes('#f7f1e4')
export const croutons = cubes('#d9a04e', 11, 12)
export const mango = cubes('#f5b02e', 11, 13)
export const tofu = cubes('#e6bf78', 10, 15)

/**
 * Five pieces of one fixed shape. The two lists of places must keep as many entries as there are
 * pieces.
 */
export const salmon: Helping = (ink) =>
  many(5, (index) => {
    const d = 'M-24 -10C-10 -18 18 -16 27 -6C30 4 22 13 4 14C-16 15 -30 4 -24 -10Z'
    return placed(
      path(d, '#2a0f02', 'opacity=".25" transform="translate(2 4)"') +
        path(
          d,
          ink.linear([
            [0, '#ffb08a'],
            [0.6, '#f47f55'],
            [1, '#dd5e38'],
          ]),
        ) +
        line('M-18 -6Q-4 2 -8 12M-4 -13Q10 -2 6 12M12 -13Q22 -4 18 8', '#ffe0cc', 2.4, 'opacity=".9"'),
      [-30, 6, -22, 22, 0][index] ?? 0,
      [-12, -18, 8, 0, 14][index] ?? 0,
      1.05,
      index * 17 - 30,
    )
  })

/** Slices of grilled meat with darker edges. */
const slices =
  (flesh: string, crust: string, inside?: string): Helping =>
  (ink) =>
    many(6, (index) => {
      // The outer shape is filled with the crust colours and the smaller core with flesh, so the
      // difference between the two outlines is what shows as the browned edge.
      const d = 'M-12 -30C4 -36 16 -24 14 2C13 24 2 34 -10 30C-18 20 -20 -20 -12 -30Z'
      const core = 'M-8 -23C3 -27 10 -18 9 2C8 18 1 25 -7 22C-12 14 -14 -15 -8 -23Z'
      // The slices step 15 to the right and turn from -16 to 14 degrees, each lying on the one
      // before. The inner patch is left out when no colour is given for it.
      return placed(
        path(d, '#2a0f02', 'opacity=".3" transform="translate(3 4)"') +
          path(
            d,
            ink.linear([
              [0, lighter(crust, 0.2)],
              [1, darker(crust, 0.2)],
            ]),
          ) +
          path(
            core,
            ink.linear([
              [0, lighter(flesh, 0.3)],
              [1, flesh],
            ]),
          ) +
          (inside ? path('M-5 -14C2 -16 5 -8 4 4C3 13 0 16 -4 14Z', inside, 'opacity=".75"') : ''),
        -36 + index * 15,
        Math.sin(index * 0.9) * 3,
        1,
        -16 + index * 6,
      )
    })
/**
 * Passes no third colour, so chicken has no pink centre, unlike the steak below.
 */
export const chickenSlices = slices('#f6dfba', '#c17a30')
export const steakSlices = slices('#c9694f', '#5f2f1c', '#d9534a')

/**
 * Takes no random numbers, so both halves in eggs are the same drawing and share their gradients.
 */
const halfEgg = (ink: Ink) =>
  `<ellipse rx="23" ry="18" cx="2" cy="5" fill="#2a0f02" opacity=".25"/><ellipse rx="23" ry="18" fill="${ink.linear(
    [
      [0, '#ffffff'],
      [1, '#ece3d6'],
    ],
  )}"/><circle r="10.5" cx="1" fill="${ink.radial([
    [0, '#ffc93c'],
    [0.7, '#f59f1c'],
    [1, '#e38510'],
  ])}"/>` + ellipse(-3, -4, 3.4, 1.8, '#ffffff', 'opacity=".7"')
export const eggs: Helping = (ink) =>
  placed(halfEgg(ink), -20, -6, 1, -14) + placed(halfEgg(ink), 18, 6, 1, 12)

/**
 * Scatters small ovals over a mound tinted with the first colour. The count is split between the
 * colours and rounded up: 130 over three gives 44 each, 132 in all. Every colour becomes one path,
 * so the last colour in the list lies on top.
 */
const grains =
  (colours: readonly string[], count = 110, size = 3.4): Helping =>
  (ink) =>
    path(ink.blob(0, 0, 60, 30, 0.05), darker(colours[0] ?? '#ffffff', 0.09)) +
    colours
      .map((colour) =>
        path(
          spots(
            Array.from({ length: Math.ceil(count / colours.length) }, () => {
              const angle = ink.between(0, 6.28)
              // As with the crumbs on fried pieces, the square root keeps the grains from crowding
              // the centre.
              const far = Math.sqrt(ink.chance())
              return [
                Math.cos(angle) * 56 * far,
                Math.sin(angle) * 26 * far - 3,
                size * 1.4,
                size * 0.75,
                Math.round(ink.between(0, 170)),
              ] as const
            }),
          ),
          colour,
        ),
      )
      .join('')
/**
 * The three numbers set the colours, how many grains there are and their size; the larger the
 * grain, the fewer are needed to cover the mound.
 */
export const rice = grains(['#fbf4e4', '#ffffff', '#efe4cd'], 130, 2.4)
export const quinoa = grains(['#d9b878', '#f0dca8', '#b8543a'], 120, 2.4)
export const corn = grains(['#f2b824', '#ffd95a', '#fbe68e'], 54, 4.6)
export const peas = grains(['#5f9e34', '#8cc65a', '#a9d97c'], 60, 4.4)
export const beans = grains(['#8c2f24', '#6e1f1a', '#b04a38'], 50, 4.8)
/**
 * Two variants are stamped because one drawing holds 70 strands; repeating it in full would make
 * the picture much longer.
 */
export const slaw: Helping = (ink) => ink.stamp('slaw', 2, () => drawSlaw(ink))
/**
 * Each strand is a short curve from (0, 0), moved into place by its transform. The curve takes its
 * random numbers first, then the colour, then the place.
 */
const drawSlaw: Helping = (ink) =>
  path(ink.blob(0, 0, 52, 26, 0.08), '#d9cfa4') +
  many(70, () =>
    line(
      `M0 0q${round(ink.between(-9, 9))} ${round(ink.between(-9, 9))} ${round(ink.between(10, 22))} ${round(ink.between(-5, 5))}`,
      ink.pick(['#fdf8e4', '#e9e3b8', '#f08a3a', '#b3cf7a', '#ffffff']),
      2.8,
      `transform="translate(${round(ink.between(-50, 32))} ${round(ink.between(-20, 18))})"`,
    ),
  )
/**
 * Built like the slaw strands but without a stamp, so each helping has its own 34 strips.
 */
export const carrots: Helping = (ink) =>
  many(34, () =>
    line(
      `M0 0q${round(ink.between(-10, 10))} ${round(ink.between(-12, 12))} ${round(ink.between(16, 30))} ${round(ink.between(-6, 6))}`,
      ink.pick(['#f08a2c', '#f6a850', '#dd6d16']),
      3.6,
      `transform="translate(${round(ink.between(-46, 22))} ${round(ink.between(-18, 18))})"`,
    ),
  )
/**
 * Two strokes on the same oval: the pale one is half as wide, so 1.1 units of purple remain on
 * either side of it.
 */
export const redOnion: Helping = (ink) =>
  many(9, () =>
    placed(
      `<ellipse rx="17" ry="9" fill="none" stroke="#9b3b66" stroke-width="4.4"/><ellipse rx="17" ry="9" fill="none" stroke="#f6dfe8" stroke-width="2.2"/>`,
      ink.between(-34, 34),
      ink.between(-16, 16),
      1,
      ink.between(0, 170),
    ),
  )
export const olives: Helping = (ink) =>
  many(8, () =>
    placed(
      `<ellipse rx="9" ry="8" cy="3" fill="#17100c" opacity=".3"/><ellipse rx="9" ry="8" fill="${ink.radial(
        [
          [0, '#7a6a7c'],
          [0.5, '#3d2f40'],
          [1, '#1c1420'],
        ],
        0.35,
        0.3,
        0.8,
      )}"/><ellipse rx="3" ry="2.4" fill="#120c14"/>`,
      ink.between(-38, 38),
      ink.between(-18, 18),
    ),
  )
/**
 * Takes no ink, since flat colours and fixed places need neither gradients nor chance.
 */
export const radish: Helping = () =>
  many(7, (index) =>
    placed(
      `<ellipse rx="14" ry="12" cy="3" fill="#2a0f02" opacity=".2"/><ellipse rx="14" ry="12" fill="#d8325a"/><ellipse rx="12" ry="10" fill="#fff4f6"/>`,
      -34 + index * 11,
      Math.sin(index * 1.6) * 9,
      1,
      index * 20,
    ),
  )
/**
 * The third ball is lower and painted last, so it sits in front of the other two. Each call draws
 * a new outline.
 */
export const falafels: Helping = (ink) =>
  placed(falafel(ink), -26, -6, 1) + placed(falafel(ink), 24, -8, 1) + placed(falafel(ink), 0, 12, 1)
export const shavings: Helping = (ink) =>
  many(13, () =>
    placed(
      path(
        'M-15 -4C-6 -9 10 -7 15 -1C8 5 -8 6 -15 -4Z',
        '#b88a3c',
        'opacity=".35" transform="translate(1 3)"',
      ) + path('M-15 -4C-6 -9 10 -7 15 -1C8 5 -8 6 -15 -4Z', '#fff0c4'),
      ink.between(-50, 50),
      ink.between(-22, 20),
      1,
      ink.between(0, 180),
    ),
  )
/**
 * Each body is one curved stroke drawn twice, 12 wide and then 9, which leaves a darker edge of
 * 1.5 on both sides. The short marks are the rings of the shell.
 */
export const shrimps: Helping = (ink) =>
  many(7, () =>
    placed(
      line('M-10 6C-14 -8 2 -16 11 -6', '#c9542f', 12) +
        line('M-10 6C-14 -8 2 -16 11 -6', '#ffa582', 9) +
        line('M-7 1L-12 -2M-3 -5L-6 -10M4 -7L4 -12', '#ffe3d4', 2),
      ink.between(-34, 34),
      ink.between(-16, 16),
      1,
      ink.between(-90, 90),
    ),
  )

/**
 * Stacks three slices from the bottom up, 8 units apart.
 */
export const cheeseSlices: Helping = (ink) =>
  [8, 0, -8]
    .map((y, index) => {
      // All the corners are written relative to y, so the whole outline moves with the slice.
      const d = `M-52 ${y}Q-50 ${y - 3} -44 ${y - 6}L-2 ${y - 24}Q2 ${y - 25} 6 ${y - 24}L50 ${y - 4}Q54 ${y} 48 ${y + 3}L6 ${y + 23}Q0 ${y + 26} -5 ${y + 23}L-48 ${y + 4}Z`
      return (
        path(d, '#8a4a10', 'opacity=".45" transform="translate(1 5)"') +
        path(
          d,
          ink.linear(
            [
              [0, '#ffd873'],
              [1, '#f3a428'],
            ],
            [0, 0, 1, 1],
          ),
          `transform="rotate(${(index - 1) * 5} 0 ${y})"`,
        )
      )
    })
    .join('')

/**
 * No chance is involved: the strips differ by place and turn alone.
 */
export const baconStrips: Helping = () =>
  many(4, (index) => {
    const d = 'M-56 4C-44 -8 -32 12 -18 2S8 -6 20 4S42 10 56 -2'
    // The same wavy line is drawn five times, getting thinner each time, so the stripes of meat
    // and fat follow every bend.
    const strip =
      line(d, '#3a1008', 17, 'opacity=".25" transform="translate(1 5)"') +
      line(d, '#8f2a1c', 16) +
      line(d, '#c8553a', 10, 'transform="translate(0 -1.5)"') +
      line(d, '#f3c9a2', 3.6, 'transform="translate(0 2)"') +
      line(d, '#f7dcc0', 1.8, 'transform="translate(0 -5)"')
    // Strips shift 2 to the left or right in turn, go down by 14 and turn from -5 to 4 degrees.
    return placed(strip, (index % 2) * 4 - 2, -22 + index * 14, 1, index * 3 - 5)
  })

/**
 * The side wall goes down first, and an almost even blob then covers its upper part as the top
 * face. The wall below the blob stays visible and gives the patty its height.
 */
export const grilledPatty: Helping = (ink) => {
  const side = 'M-58 -6C-60 14 -34 34 0 34S60 14 58 -6Z'
  return (
    path(side, '#2a0f02', 'opacity=".35" transform="translate(2 6)"') +
    path(side, '#4a2412') +
    path(
      ink.blob(0, -6, 58, 27, 0.03, 16),
      ink.radial(
        [
          [0, '#a5693f'],
          [0.6, '#74432a'],
          [1, '#52291a'],
        ],
        0.4,
        0.3,
        0.8,
      ),
    ) +
    line('M-38 -20L-20 16M-14 -28L6 20M12 -29L32 14', '#3a1a0c', 6, 'opacity=".6"') +
    glow(ink, -16, -18, 28, 7, '#ffffff', 0.4, -6)
  )
}

/**
 * The seeds use the same three centres as the pale chambers under them, so the two lists have to
 * change together.
 */
export const jalapenoSlices: Helping = (ink) =>
  many(6, (index) =>
    placed(
      ellipse(1, 4, 18, 15, '#17300c', 'opacity=".25"') +
        ellipse(0, 0, 18, 15, '#3f7a24') +
        ellipse(0, 0, 14, 11.4, '#b9d97a') +
        path(
          spots([
            [-6, -2, 4.6, 4],
            [6, -3, 4.6, 4],
            [0, 5, 4.6, 3.6],
          ]),
          '#8cb84e',
        ) +
        path(
          spots([
            [-6, -2, 1.8, 1.4],
            [6, -3, 1.8, 1.4],
            [0, 5, 1.8, 1.4],
          ]),
          '#fff6d0',
        ),
      [-32, 2, 34, -18, 18, -42][index] ?? 0,
      [-12, -18, -10, 8, 10, 12][index] ?? 0,
      1.1,
      ink.between(0, 180),
    ),
  )

/**
 * The height follows the index, from -22 to about 19, so strands nearer the front cover those
 * behind. The brown blob underneath closes the gaps between them.
 */
export const crispyOnions: Helping = (ink) =>
  path(ink.blob(0, 2, 52, 24, 0.08), '#a85a14') +
  many(80, (index) =>
    line(
      `M0 0q${round(ink.between(-8, 8))} ${round(ink.between(-9, 9))} ${round(ink.between(8, 18))} ${round(ink.between(-4, 4))}`,
      ink.pick(['#c77a22', '#e3a445', '#f0c070', '#b8661a']),
      4.4,
      `transform="translate(${round(ink.between(-52, 36))} ${round(-22 + (index / 80) * 42)})"`,
    ),
  )

export interface Bowl {
  /** Lies under everything. */
  base: Helping
  /** Up to seven helpings, laid around the bowl from the back. */
  helpings: readonly Helping[]
  /**
   * Colour of the bowl itself; its rim, walls and shading are mixed from it.
   */
  china?: string
  /**
   * Colour of the sauce poured over the top; without it there is no sauce.
   */
  drizzle?: string
  seeds?: boolean
}

/**
 * Listed roughly from the back to the front, as bowl paints the helpings in this order and the
 * last two must cover the others.
 */
const places: readonly Point[] = [
  [-56, -160],
  [58, -162],
  [0, -170],
  [-94, -134],
  [96, -136],
  [-42, -112],
  [44, -112],
]

/** A deep bowl seen from above its front edge. */
export function bowl(ink: Ink, { base, helpings, china = '#fbf7f0', drizzle, seeds }: Bowl): string {
  const outer = 'M-164 -134C-162 -62 -104 -6 -50 0L50 0C104 -6 162 -62 164 -134Z'
  const inside = 'M-152 -136A152 60 0 1 0 152 -136A152 60 0 1 0 -152 -136Z'
  // Lets food rise above the rim at the back but cuts it off along the front edge. The area is a
  // box down to y = -136 plus the lower half of the opening, which reaches 62 further down.
  const aboveRim = ink.clip('M-230 -420L230 -420L230 -136L156 -136A156 62 0 0 1 -156 -136L-230 -136Z')
  // The outside and the hollow come first, then the clipped food, then the rim, which has to cover
  // the cut edge. The base is enlarged 2.45 times, so a grain mound 60 across from its centre
  // reaches 147 of the hollow's 152. A helping past the seventh would land at (0, -140).
  return (
    shadow(ink, 14, -2, 170, 34, 0.5) +
    path(
      outer,
      ink.linear(
        [
          [0, darker(china, 0.1)],
          [0.3, lighter(china, 0.6)],
          [0.62, china],
          [1, darker(china, 0.3)],
        ],
        [0, 0, 1, 0.25],
      ),
    ) +
    path('M-58 -2C-56 8 56 8 58 -2Z', darker(china, 0.35)) +
    ellipse(0, -136, 164, 66, lighter(china, 0.7)) +
    path(inside, darker(china, 0.3)) +
    `<g clip-path="${aboveRim}">` +
    placed(base(ink), 0, -138, 2.45) +
    helpings
      .map((helping, index) => placed(helping(ink), ...(places[index] ?? ([0, -140] as const)), 1.06))
      .join('') +
    (drizzle
      ? line(
          'M-92 -162Q-66 -126 -40 -158T14 -158T66 -154T104 -132M-70 -118Q-30 -92 0 -122T60 -108',
          drizzle,
          5.5,
          'opacity=".92"',
        )
      : '') +
    (seeds
      ? path(
          spots(
            Array.from(
              { length: 44 },
              () =>
                [
                  ink.between(-104, 104),
                  ink.between(-176, -100),
                  3.2,
                  1.8,
                  Math.round(ink.between(0, 170)),
                ] as const,
            ),
          ),
          '#fff3d4',
        )
      : '') +
    '</g>' +
    `<path d="M-164 -136A164 66 0 0 0 164 -136" fill="none" stroke="${lighter(china, 0.85)}" stroke-width="7"/><path d="M-158 -132A158 62 0 0 0 158 -132" fill="none" stroke="${darker(china, 0.4)}" stroke-width="2" opacity=".3"/>` +
    glow(ink, -96, -70, 18, 44, '#ffffff', 0.6, 34)
  )
}

/**
 * Draws the empty plate. The lower ellipse shows 6 units below the top one as the thickness of the
 * rim, and two more ellipses form the sunken middle. Inside bowl the same name means a colour, not
 * this function.
 */
const china = (ink: Ink) =>
  shadow(ink, 14, 6, 214, 52, 0.45) +
  ellipse(0, 2, 188, 62, '#d6ccc0') +
  ellipse(
    0,
    -4,
    188,
    62,
    ink.linear([
      [0, '#ffffff'],
      [1, '#efe7dc'],
    ]),
  ) +
  ellipse(0, -4, 140, 43, '#e9e0d4') +
  ellipse(
    0,
    -1,
    138,
    41,
    ink.linear([
      [0, '#f4ede3'],
      [1, '#fffdf9'],
    ]),
  )

/**
 * Half-sized mint stands in for the herb. Its turn varies by up to 30 degrees either way.
 */
const parsley = (ink: Ink, x: number, y: number) => placed(mint(ink), x, y, 0.5, ink.between(-30, 30))

/** Dishes for knife and fork, by what lies on the plate. */
export const mains = {
  /** Breaded and pan-fried, with a lemon and an anchovy-like garnish. */
  schnitzel: (ink: Ink) => {
    // Shared by shadow and meat so that they match. It is made first, so its random numbers come
    // before those of the fries and peas.
    const d = ink.blob(0, 0, 92, 42, 0.08, 16)
    // The fries and peas are painted first and the meat overlaps them. Shadow, crumbs, lemon and
    // herb sit in the same group as the meat, so they move along with it.
    return (
      placed(looseFries(ink), 88, -20, 0.95) +
      placed(peas(ink), -98, -16, 0.62) +
      placed(
        path(d, '#2a0f02', 'opacity=".3" transform="translate(3 9)"') +
          path(
            d,
            ink.radial(
              [
                [0, '#f5c476'],
                [0.5, '#dd9638'],
                [1, '#a9621c'],
              ],
              0.4,
              0.3,
              0.8,
            ),
          ) +
          path(
            spots(
              Array.from(
                { length: 60 },
                () =>
                  [
                    ink.between(-74, 74),
                    ink.between(-27, 27),
                    3,
                    1.5,
                    Math.round(ink.between(0, 90)),
                  ] as const,
              ),
            ),
            '#ffe3a8',
            'opacity=".7"',
          ) +
          placed(citrus(ink, '#f6cf35', 20), -8, -14, 1) +
          parsley(ink, 22, -4),
        -24,
        -30,
      )
    )
  },
  fish: (ink: Ink) => {
    // A fixed outline; the crumbs and the fries account for the variation between drawings.
    const d = 'M-92 4C-86 -26 -30 -34 16 -30C58 -28 92 -14 96 -2C88 14 40 26 -6 26C-50 26 -94 22 -92 4Z'
    // The lemon and the cup of sauce come after the fish because they stand in front of it. The
    // crumbs are turned and scaled together with the fish.
    return (
      placed(looseFries(ink), 82, -24, 1.02) +
      placed(
        path(d, '#2a0f02', 'opacity=".3" transform="translate(3 9)"') +
          path(
            d,
            ink.radial(
              [
                [0, '#f9cf82'],
                [0.5, '#e3a03e'],
                [1, '#ad691f'],
              ],
              0.4,
              0.25,
              0.85,
            ),
          ) +
          path(
            spots(
              Array.from(
                { length: 70 },
                () =>
                  [
                    ink.between(-78, 78),
                    ink.between(-20, 18),
                    3.4,
                    1.8,
                    Math.round(ink.between(0, 90)),
                  ] as const,
              ),
            ),
            '#ffe9b8',
            'opacity=".75"',
          ) +
          glow(ink, -30, -18, 40, 8, '#ffffff', 0.5, -6),
        -34,
        -34,
        1.05,
        -8,
      ) +
      placed(lemon(ink), 26, 4, 1.1, 10) +
      placed(
        path('M-26 -20L-21 4C-18 9 18 9 21 4L26 -20Z', '#ffffff') +
          ellipse(0, -20, 26, 8, '#efe6d8') +
          ellipse(0, -19, 22, 6, '#f2e6a8') +
          path(
            spots([
              [-8, -20, 2, 1],
              [4, -18, 2, 1],
              [10, -21, 2, 1],
              [-2, -17, 2, 1],
            ]),
            '#5f9a34',
          ),
        -112,
        2,
        1.1,
      )
    )
  },
  steak: (ink: Ink) => {
    // The points go clockwise around the meat, and curve closes and smooths the outline without
    // any chance.
    const d = curve([
      [-84, 6],
      [-70, -26],
      [-26, -36],
      [22, -28],
      [66, -32],
      [88, -8],
      [74, 18],
      [26, 26],
      [-30, 28],
      [-70, 24],
    ])
    // The darker copy 6 units lower shows below the top face as the thickness of the steak. The
    // greens are configured for nine leaves within 26 first, and the function that comes back is
    // then called with the ink.
    return (
      placed(looseFries(ink), 92, -22, 1) +
      placed(greens(['#6fa83a', '#4d8a2c', '#95c65a'], 9, 26)(ink), -112, -16, 0.7) +
      placed(
        path(d, '#2a0f02', 'opacity=".35" transform="translate(3 10)"') +
          path(d, darker('#6b3a22', 0.4), 'transform="translate(0 6)"') +
          path(
            d,
            ink.radial(
              [
                [0, '#a3623e'],
                [0.5, '#74402a'],
                [1, '#45210f'],
              ],
              0.38,
              0.25,
              0.85,
            ),
          ) +
          line('M-62 -22L-44 22M-32 -32L-12 24M2 -30L22 22M36 -28L54 18', '#3a1a0c', 7, 'opacity=".6"') +
          glow(ink, -26, -20, 46, 9, '#ffffff', 0.4, -4) +
          placed(
            `<rect x="-17" y="-11" width="34" height="22" rx="6" fill="#ffe7a0"/><rect x="-15" y="-10" width="30" height="13" rx="5" fill="#fff6cf"/>` +
              path(
                spots([
                  [-6, -3, 2, 1],
                  [5, 0, 2, 1],
                  [0, -6, 2, 1],
                ]),
                '#5f9a34',
              ),
            8,
            -14,
            1,
            -8,
          ),
        -26,
        -32,
      )
    )
  },
  ribs: (ink: Ink) => {
    const bones = many(7, (index) => {
      // The ribs stand 31 apart but are 36 wide at the foot, so each one overlaps its neighbour
      // and the rack has no gaps.
      const x = -96 + index * 31
      // Bends the rack: the middle rib lies highest at -34, the two outer ones at -26.8.
      const y = -34 + Math.abs(index - 3) * 2.4
      // Written in the rack's own coordinates, not around (0, 0), so the bone, shadow and
      // highlight all have to add x and y as well.
      const d = `M${x - 15} ${y - 26}C${x - 6} ${y - 34} ${x + 10} ${y - 34} ${x + 17} ${y - 26}L${x + 21} ${y + 20}C${x + 14} ${y + 30} ${x - 6} ${y + 30} ${x - 12} ${y + 22}Z`
      return (
        `<rect x="${x - 1}" y="${y + 12}" width="12" height="24" rx="6" fill="#f4e9d6"/>` +
        path(d, '#2a0f02', 'opacity=".3" transform="translate(3 6)"') +
        path(
          d,
          ink.linear([
            [0, '#c2582a'],
            [0.5, '#96361a'],
            [1, '#5d1c0c'],
          ]),
        ) +
        glow(ink, x - 2, y - 18, 9, 5, '#ffffff', 0.75)
      )
    })
    // The rack is shrunk and tilted as a whole. The seeds are added outside that group and so keep
    // their full size and lie level.
    return (
      placed(looseFries(ink), 106, -34, 0.85) +
      placed(slaw(ink), -106, 4, 0.6) +
      placed(bones, 0, -4, 0.92, 3) +
      path(
        spots(
          Array.from(
            { length: 16 },
            () => [ink.between(-80, 80), ink.between(-62, -12), 3, 1.4, 20] as const,
          ),
        ),
        '#f4e0a8',
      )
    )
  },
  /** Crisp pork, potatoes and parsley sauce. */
  pork: (ink: Ink) =>
    many(4, (index) => {
      // Potatoes go from left to right in steps of 32 and switch between two heights, which makes
      // a loose double row behind the sauce.
      const x = -104 + index * 32
      const d = ink.blob(0, 0, 22, 18, 0.05)
      return placed(
        path(d, '#2a0f02', 'opacity=".25" transform="translate(2 5)"') +
          path(
            d,
            ink.radial(
              [
                [0, '#fff0bc'],
                [0.6, '#f0cf7a'],
                [1, '#c99c46'],
              ],
              0.36,
              0.3,
              0.8,
            ),
          ),
        x,
        -36 + (index % 2) * 20,
        1.15,
      )
    }) +
    placed(
      path(
        ink.blob(0, 0, 62, 27, 0.09),
        ink.linear([
          [0, '#ffffff'],
          [1, '#efe9d0'],
        ]),
      ) +
        path(
          spots(
            Array.from(
              { length: 44 },
              () =>
                [
                  ink.between(-48, 48),
                  ink.between(-18, 18),
                  2.6,
                  1.4,
                  Math.round(ink.between(0, 90)),
                ] as const,
            ),
          ),
          '#5d9a34',
        ) +
        glow(ink, -18, -10, 20, 5, '#ffffff', 0.8),
      -26,
      10,
      0.95,
    ) +
    many(5, (index) => {
      // One fixed strip, used five times. Each copy lies 12 lower than the last, swings 10 to the
      // side in turn and turns 4 degrees more, so the front one covers the others.
      const d = 'M-52 6C-40 -14 -18 2 0 -9S40 -12 54 -4C50 10 28 4 8 12S-42 20 -52 6Z'
      return placed(
        path(d, '#2a0f02', 'opacity=".3" transform="translate(2 6)"') +
          path(
            d,
            ink.linear([
              [0, '#e89a52'],
              [0.5, '#b9571f'],
              [1, '#7a3110'],
            ]),
          ) +
          line('M-46 6C-34 -8 -18 6 2 -3S40 -6 48 -2', '#ffdca4', 4, 'opacity=".9"'),
        74 + (index % 2) * 10,
        -46 + index * 12,
        0.94,
        -8 + index * 4,
      )
    }) +
    parsley(ink, -26, -2),
  /** A patty under gravy with soft onions, potatoes and beetroot. */
  patty: (ink: Ink) => {
    // Drawn from the random sequence before the potatoes, though it is painted after them; moving
    // this line would change all their outlines.
    const gravy = ink.blob(0, 8, 92, 36, 0.08, 14)
    // The potatoes fill rows of three: indexes 0 to 2 lie at y = -44 and 3 to 4 at -22. The gravy,
    // meat and onions share one group, and the beetroot and herb go on last.
    return (
      many(5, (index) =>
        placed(
          path(
            ink.blob(0, 0, 22, 18, 0.05),
            ink.radial(
              [
                [0, '#fff0bc'],
                [0.6, '#f0cf7a'],
                [1, '#c99c46'],
              ],
              0.36,
              0.3,
              0.8,
            ),
          ),
          70 + (index % 3) * 30,
          -44 + Math.floor(index / 3) * 22,
          1.05,
        ),
      ) +
      placed(
        path(
          gravy,
          ink.linear([
            [0, '#8a4f26'],
            [1, '#5d2f14'],
          ]),
        ) +
          path(ink.blob(0, -12, 66, 30, 0.05, 14), '#2a0f02', 'opacity=".3" transform="translate(2 10)"') +
          path(
            ink.blob(0, -12, 66, 30, 0.05, 14),
            ink.radial(
              [
                [0, '#a5693f'],
                [0.6, '#74432a'],
                [1, '#45230f'],
              ],
              0.38,
              0.25,
              0.85,
            ),
          ) +
          many(26, () =>
            line(
              `M0 0q${round(ink.between(-8, 8))} -9 ${round(ink.between(12, 26))} ${round(ink.between(-5, 5))}`,
              ink.pick(['#e0a862', '#c98540', '#f3cf98']),
              4,
              `transform="translate(${round(ink.between(-46, 24))} ${round(ink.between(-34, 0))})"`,
            ),
          ) +
          glow(ink, -40, 16, 30, 6, '#ffffff', 0.4),
        -34,
        -26,
        1.05,
      ) +
      many(4, (index) =>
        placed(
          `<ellipse rx="15" ry="11" fill="#6e1438"/><ellipse rx="12" ry="8.4" fill="#9c2650"/>`,
          60 + index * 16,
          12 - index * 5,
          1,
        ),
      ) +
      parsley(ink, -30, -46)
    )
  },
  // The sauce line and the herb follow the slices, since they lie on top of them.
  chicken: (ink: Ink) =>
    placed(looseFries(ink), 94, -24, 1) +
    placed(greens(['#6fa83a', '#4d8a2c', '#95c65a'], 9, 26)(ink), -112, -16, 0.7) +
    placed(chickenSlices(ink), -24, -26, 1.5) +
    line('M-70 -34Q-40 -8 -20 -34T34 -28', '#f7e6b0', 7) +
    parsley(ink, 0, -36),
} satisfies Record<string, Helping>

/**
 * The content arrives as finished markup, so its random numbers have already been taken. It is
 * enlarged by 1.14 to fill the plate.
 */
export const plate = (ink: Ink, content: string): string => china(ink) + placed(content, -8, 4, 1.14)

export interface Wrap {
  /**
   * Colour of the flatbread; the rims, shading and cut edge are mixed from it.
   */
  tortilla?: string
  fillings: readonly string[]
  paper: string
}

/** Two halves, the cut side up. */
export function wrap(ink: Ink, { tortilla = '#efcf96', fillings, paper }: Wrap): string {
  // Called once for each half, so the fillings and the brown spots differ between the two.
  const half = (turn: number) => {
    const roll = 'M-44 -168L-40 -20C-38 4 38 4 40 -20L44 -168Z'
    // Fills the cut with 46 ovals in a flat spiral, from the centre out to radii of about 33 and
    // 15. Index 23 lies at 0.71 of the way. The list of fillings must not be empty, or pick would
    // return no colour.
    const cut = many(46, (index) => {
      const angle = index * 2.4
      const far = Math.sqrt(index / 46)
      return `<ellipse cx="${round(Math.cos(angle) * 33 * far)}" cy="${round(-169 + Math.sin(angle) * 15 * far)}" rx="${round(ink.between(5, 9))}" ry="${round(ink.between(3, 5.6))}" fill="${ink.pick(fillings)}" transform="rotate(${round(ink.between(-30, 30))} 0 -169)"/>`
    })
    // The paper is painted over the roll, then come the open end, the fillings and the rim. The
    // rim has to be last, because its ring hides the uneven ends of the outer fillings.
    return placed(
      path(roll, '#2a0f02', 'opacity=".25" transform="translate(8 6)"') +
        path(
          roll,
          ink.linear(
            [
              [0, darker(tortilla, 0.16)],
              [0.28, lighter(tortilla, 0.4)],
              [0.65, tortilla],
              [1, darker(tortilla, 0.34)],
            ],
            [0, 0, 1, 0],
          ),
        ) +
        path(
          spots(
            Array.from(
              { length: 22 },
              () =>
                [
                  ink.between(-34, 34),
                  ink.between(-158, -70),
                  ink.between(3, 8),
                  ink.between(2, 5),
                  20,
                ] as const,
            ),
          ),
          '#b9742e',
          'opacity=".38"',
        ) +
        path(
          'M-43 -92Q0 -74 43 -92L40 -20C38 4 -38 4 -40 -20Z',
          ink.linear(
            [
              [0, paper],
              [0.3, lighter(paper, 0.5)],
              [1, darker(paper, 0.22)],
            ],
            [0, 0, 1, 0],
          ),
        ) +
        line('M-43 -84Q0 -66 43 -84M-42 -76Q0 -58 42 -76', '#ffffff', 2.4, 'opacity=".6"') +
        ellipse(0, -168, 44, 21, lighter(tortilla, 0.35)) +
        ellipse(0, -168, 39, 17.6, darker(tortilla, 0.42)) +
        cut +
        `<ellipse cx="0" cy="-168" rx="41.5" ry="19.4" fill="none" stroke="${lighter(tortilla, 0.5)}" stroke-width="4"/>`,
      0,
      0,
      1,
      turn,
    )
  }
  // The right half comes second, larger and 16 units lower, so it stands in front of the left one.
  return shadow(ink, 12, 0, 130, 24, 0.5) + placed(half(7), -66, -16, 1) + placed(half(15), 34, 0, 1.1)
}

/**
 * Layers are listed from the bottom up, each with its height in drawing units. A frilly one gets a
 * wavy lower edge, like lettuce.
 */
export interface Sandwich {
  bread: string
  crust: string
  layers: readonly (readonly [thickness: number, colour: string, frilly?: boolean])[]
  /** Toasted with stripes. */
  grilled?: boolean
}

/** Two triangles with a skewer, their fillings to the front. */
export function sandwich(ink: Ink, { bread, crust, layers, grilled }: Sandwich): string {
  // Draws one triangle with its front wall standing on y = 0. The shift moves the far corner of
  // the lid sideways, which sets the direction in which the piece seems to point.
  const piece = (x: number, shift: number) => {
    // The height reached so far. Both slice and the fillings below read it and move it upwards, so
    // these steps cannot change places freely.
    let y = 0
    const left = -86
    const right = 86
    // Draws a slice of bread upwards from the current height and then raises that height by its
    // thickness. The markup has to be made first, as it still uses the old value.
    const slice = (thick: number) => {
      const front = `M${left} ${y}L${right} ${y}L${right} ${y - thick}L${left} ${y - thick}Z`
      const art =
        path(
          front,
          ink.linear([
            [0, lighter(bread, 0.3)],
            [1, darker(bread, 0.07)],
          ]),
        ) +
        path(
          spots(
            Array.from(
              { length: 18 },
              () => [ink.between(left + 6, right - 6), y - ink.between(4, thick - 3), 2.6, 1.4] as const,
            ),
          ),
          darker(bread, 0.2),
          'opacity=".55"',
        ) +
        line(`M${left} ${y - thick + 1}L${left} ${y}L${right} ${y}L${right} ${y - thick + 1}`, crust, 4)
      y -= thick
      return art
    }
    const fillings = layers
      .map(([thick, colour, frilly]) => {
        // The lower edge has 15 points from -90 to 90, so the filling sticks out 4 units beyond
        // the bread. On a frilly layer every second point hangs down by 5 to 8.
        const points: Point[] = Array.from({ length: 15 }, (_, index) => [
          left - 4 + (index / 14) * (right - left + 8),
          y + (frilly ? (index % 2 ? 6 : -1) + ink.between(-1, 2) : ink.between(-1.4, 2.4)),
        ])
        // An open curve shapes the lower edge; straight lines then close the layer along its top.
        const d = `${curve(points, false)}L${right + 4} ${y - thick}L${left - 4} ${y - thick}Z`
        y -= thick
        return (
          path(d, '#2a0f02', 'opacity=".22" transform="translate(0 3)"') +
          path(
            d,
            ink.linear([
              [0, lighter(colour, 0.25)],
              [1, darker(colour, 0.12)],
            ]),
          ) +
          line(
            `M${left + 4} ${round(y + thick * 0.45)}Q0 ${round(y + thick * 0.2)} ${right - 4} ${round(y + thick * 0.5)}`,
            lighter(colour, 0.5),
            1.8,
            'opacity=".6"',
          )
        )
      })
      .join('')
    // The fillings were measured from 0, so this is their total height as a negative number. The
    // height is then reset for the bottom slice, and the finished fillings are lifted by its 19
    // units.
    const end = y
    y = 0
    const bottom = slice(19)
    const raised = placed(fillings, 0, -19)
    // With layers of 10 and 8, end is -18: the bottom slice covers 0 to -19, the fillings -19 to
    // -37 and the top slice -37 to -56. The lid starts there and its far corner lies at -107.
    y = end - 19
    const lidY = y
    const top = slice(19)
    const lid = `M${left} ${lidY - 19}L${right} ${lidY - 19}L${shift} ${lidY - 70}Z`
    // The pieces are joined from the bottom up. Grill stripes run past the lid on purpose and are
    // clipped to its triangle, and the skewer with its olive goes on last.
    return placed(
      bottom +
        raised +
        top +
        path(
          lid,
          ink.linear([
            [0, darker(crust, 0.06)],
            [0.5, lighter(crust, 0.3)],
            [1, lighter(bread, 0.1)],
          ]),
        ) +
        (grilled
          ? `<g clip-path="${ink.clip(lid)}">${line([-60, -30, 0, 30, 60].map((at) => `M${at - 30} ${lidY - 16}L${at + 20} ${lidY - 70}`).join(''), '#8a4d18', 7, 'opacity=".5"')}</g>`
          : '') +
        line(`M${left} ${lidY - 19}L${right} ${lidY - 19}L${shift} ${lidY - 70}Z`, crust, 4) +
        line(`M${shift * 0.4} ${lidY - 34}L${shift * 0.4 + 3} ${lidY - 100}`, '#d9b070', 4) +
        `<circle cx="${round(shift * 0.4 + 3)}" cy="${lidY - 102}" r="8" fill="${ink.radial(
          [
            [0, '#a9cf6a'],
            [1, '#5a7f24'],
          ],
          0.35,
          0.3,
          0.8,
        )}"/>`,
      x,
      0,
    )
  }
  // The smaller triangle at the back is drawn first. The front one brings its own shadow, which
  // therefore falls on the piece behind it.
  return (
    shadow(ink, 12, 0, 190, 30, 0.5) +
    placed(piece(0, 30), 64, -26, 0.86) +
    placed(shadow(ink, 8, -2, 110, 14, 0.4) + piece(0, -26), -52, 0, 0.98)
  )
}

export interface Pizza {
  sauce?: string
  /**
   * Topping names are dealt out in turn, so naming one twice gives it a double share.
   */
  toppings: readonly ('pepperoni' | 'basil' | 'mushroom' | 'olive' | 'ham' | 'pepper')[]
}

export function pizza(ink: Ink, { sauce = '#d8442a', toppings }: Pizza): string {
  // Keyed by the topping names, so a name added to the type without a drawing here fails to
  // compile. The entries are functions because each call may take new random numbers.
  const bits: Record<Pizza['toppings'][number], () => string> = {
    pepperoni: () =>
      `<circle r="19" cy="3" fill="#2a0f02" opacity=".3"/><circle r="19" fill="${ink.radial([
        [0, '#e0573c'],
        [0.8, '#b92d1c'],
        [1, '#8a1a10'],
      ])}"/>` +
      path(
        spots([
          [-6, -5, 3, 2],
          [7, 2, 3, 2],
          [-2, 8, 3, 2],
        ]),
        '#f39a7c',
        'opacity=".8"',
      ),
    // Reuses the stamped salad leaf in a basil green.
    basil: () => placed(leaf(ink, '#4f9a34'), 0, 0, 0.75),
    mushroom: () =>
      path(
        'M-16 2C-16 -14 16 -14 16 2C10 5 6 4 5 14L-5 14C-6 4 -10 5 -16 2Z',
        '#8a6a4a',
        'transform="translate(0 2)"',
      ) + path('M-16 2C-16 -14 16 -14 16 2C10 5 6 4 5 14L-5 14C-6 4 -10 5 -16 2Z', '#f0e2c8'),
    olive: () => `<circle r="9" fill="#2f2430"/><circle r="4" fill="#d8442a"/>`,
    ham: () =>
      path(ink.blob(0, 0, 17, 13, 0.12, 8), '#2a0f02', 'opacity=".25" transform="translate(1 3)"') +
      path(ink.blob(0, 0, 17, 13, 0.12, 8), '#f4a59a'),
    pepper: () =>
      line('M-15 4C-10 -12 10 -12 15 4', '#3f8a34', 8) + line('M-13 2C-8 -9 8 -9 13 2', '#8cc65a', 3),
  }
  // Made before the base and the cheese, although it is painted after them, so its random numbers
  // come first.
  const spread = Array.from({ length: 26 }, (_, index) => {
    // Spreads 26 toppings evenly in a spiral. The first lies at 0.12 of the radius and the last at
    // 0.85, about 119 units out, which keeps them off the crust.
    const far = Math.sqrt((index + 0.5) / 26) * 0.86
    const angle = index * 2.4
    // The toppings take turns: three of them get 9, 9 and 8 pieces. With an empty list the
    // remainder is NaN, nothing is found, and basil is used.
    return placed(
      bits[toppings[index % toppings.length] ?? 'basil'](),
      Math.cos(angle) * 140 * far,
      Math.sin(angle) * 140 * far,
      1,
      ink.between(0, 360),
    )
  }).join('')
  // Inside the group the pizza is drawn as a true circle seen from above, and the scale of 0.56
  // then flattens it into a slanting view along with its toppings and cuts. The shadow and the
  // shine stay outside, as their sizes are already meant for the flattened shape.
  return (
    shadow(ink, 14, -40, 200, 74, 0.5) +
    `<g transform="translate(0 -72) scale(1 .56)"><circle r="176" cy="16" fill="#9a5a1e"/><circle r="176" fill="${ink.radial(
      [
        [0, '#f0c276'],
        [0.9, '#e0a04a'],
        [1, '#b5702a'],
      ],
    )}"/><circle r="152" fill="${sauce}"/>` +
    path(
      ink.blob(0, 0, 146, 146, 0.03, 26),
      ink.radial([
        [0, '#ffe9a8'],
        [0.7, '#fbd16c'],
        [1, '#f0b048'],
      ]),
    ) +
    many(16, () =>
      path(
        ink.blob(ink.between(-100, 100), ink.between(-100, 100), 22, 17, 0.2, 8),
        ink.pick(['#fff6d8', '#f3b24c', sauce]),
        'opacity=".6"',
      ),
    ) +
    spread +
    line('M-124 -124L124 124M124 -124L-124 124M0 -176L0 176', '#a8601c', 3, 'opacity=".3"') +
    '</g>' +
    glow(ink, -60, -130, 70, 14, '#ffffff', 0.35, -10)
  )
}
