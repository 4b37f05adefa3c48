/*
 * Confetti around a turning disc, for the vector player: 244 by 190 px, 24 frames a second, 3.5 seconds.
 */

type Colour = readonly [red: number, green: number, blue: number]
type Point = readonly [x: number, y: number]

const width = 244
const height = 190
/**
 * Frames count from 0, so the last one is 83 and the animation has 84 frames: 84 / 24 = 3.5
 * seconds. The player takes `op` as the first frame that is no longer shown, hence `lastFrame + 1`
 * below.
 */
const lastFrame = 83

const red: Colour = [0.89, 0.25, 0.16]
const yellow: Colour = [0.97, 0.72, 0.13]
const green: Colour = [0.12, 0.4, 0.27]

const still = (value: number | readonly number[]) => ({ a: 0, k: value })
/**
 * The y values are 0 on leaving a key and 1 on reaching the next, so each movement starts and ends
 * gently.
 */
const ease = { i: { x: [0.4], y: [1] }, o: { x: [0.4], y: [0] } }
const moving = (...keys: [frame: number, value: number[]][]) => ({
  a: 1,
  k: keys.map(([frame, value]) => ({ t: frame, s: value, ...ease })),
})

/**
 * The player expects a transform among the items of a group, which `group` puts last. This one
 * changes nothing.
 */
const noShift = {
  ty: 'tr',
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
}
const group = (...items: object[]) => ({ ty: 'gr', it: [...items, noShift] })
const ellipse = (size: number) => ({ ty: 'el', p: still([0, 0]), s: still([size, size]) })
const bar = (wide: number, high: number) => ({
  ty: 'rc',
  p: still([0, 0]),
  s: still([wide, high]),
  r: still(1.5),
})
const fill = (colour: Colour, opacity = 100) => ({ ty: 'fl', c: still([...colour, 1]), o: still(opacity) })
const stroke = (colour: Colour) => ({
  ty: 'st',
  c: still([...colour, 1]),
  o: still(100),
  w: still(3),
  lc: 2,
  lj: 2,
})

/**
 * Shapes are drawn around [0, 0], so `at` is where their centre lands. `transform` is spread last
 * and therefore replaces the defaults of the same name. With `st` at 0, keys count in frames of
 * the whole animation, not from the layer's own start.
 */
const layer = (index: number, shapes: object[], at: Point, transform: object, from = 0) => ({
  ddd: 0,
  ind: index,
  ty: 4,
  sr: 1,
  ks: {
    p: still([...at, 0]),
    a: still([0, 0, 0]),
    s: still([100, 100, 100]),
    r: still(0),
    o: still(100),
    ...transform,
  },
  ao: 0,
  shapes,
  ip: from,
  op: lastFrame + 1,
  st: 0,
  bm: 0,
})

const cross = (colour: Colour) => [group(bar(12, 3), bar(3, 12), fill(colour))]
const ring = (colour: Colour) => [group(ellipse(10), stroke(colour))]

const confetti: readonly [shape: typeof cross, colour: Colour, at: Point][] = [
  [cross, red, [34, 52]],
  [ring, yellow, [206, 40]],
  [cross, green, [62, 18]],
  [ring, red, [222, 96]],
  [cross, yellow, [18, 108]],
  [ring, green, [178, 16]],
  [cross, red, [200, 150]],
  [ring, yellow, [48, 158]],
  [cross, green, [122, 10]],
]

export const starAnimation = () => ({
  v: '5.7.0',
  fr: 24,
  ip: 0,
  op: lastFrame + 1,
  w: width,
  h: height,
  ddd: 0,
  assets: [],
  layers: [
    ...confetti.map(([shape, colour, at], index) => {
      // A new piece appears every 6 frames: the first at frame 4, the ninth at 4 + 8 * 6 = 52.
      // That one has settled at frame 66, well before the end. With more pieces, check that the
      // last still fits.
      const from = 4 + index * 6
      const growth = moving([from, [0, 0, 100]], [from + 8, [120, 120, 100]], [from + 14, [100, 100, 100]])
      return layer(index + 1, shape(colour), at, { s: growth }, from)
    }),
    layer(
      confetti.length + 1,
      [
        group(ellipse(150), fill(yellow, 14)),
        group(bar(168, 20), fill(yellow, 14)),
        group(bar(20, 168), fill(yellow, 14)),
      ],
      [width / 2, height / 2],
      { r: moving([0, [0]], [lastFrame, [360]]) },
    ),
  ],
})
