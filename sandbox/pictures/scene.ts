/*
 * Builds the SVG markup of one dish and the background behind it, as strings in which later shapes
 * paint over earlier ones. A dish draws itself around (0, 0), the point where it meets the table,
 * and its box tells fitted how far to scale and shift it. The same Ink goes through the drawing
 * calls.
 */
import { ellipse, glow, Ink, line, placed, round, shadow } from './ink'

/** What a brand lends to its dishes. */
export interface Look {
  /** Stripes on cups, scoops and trays. */
  main: string
  board: 'light' | 'dark'
}

/**
 * Each pair is read by position: the centre of the backdrop's gradient, then its edge.
 */
const moods = {
  butter: ['#fff6e0', '#f5dcae'],
  cream: ['#fffaf1', '#f1dfc4'],
  blush: ['#fff4ee', '#f5d5c6'],
  mint: ['#f8faee', '#dde7c6'],
  sky: ['#f5f9f7', '#d3e3e0'],
  rose: ['#fff5f3', '#f3d6d6'],
} as const

export interface Dish {
  mood: keyof typeof moods
  /** Half its width, its height above the table, and how far it comes forward. */
  box: readonly [half: number, high: number, foot: number]
  /** Served on a wooden board. */
  onBoard?: boolean
  /** Stands on (0, 0). */
  draw: (ink: Ink, look: Look) => string
}

const woods = {
  light: ['#e9bf86', '#cf9a5a', '#a8723a', '#b98248'],
  dark: ['#a8764a', '#835532', '#5a3519', '#6b4325'],
} as const

export function board(ink: Ink, rx: number, tone: Look['board']): string {
  const [light, middle, side, grain] = woods[tone]
  // fitted repeats this 0.27 to find the board's front edge, so change both together.
  const ry = rx * 0.27
  const rings = [0.82, 0.6, 0.36]
    .map(
      (share, index) =>
        `M${round(-rx * share)} ${index * 3}Q0 ${round(ry * share * 1.3)} ${round(rx * share)} ${-index * 2}M${round(-rx * share * 0.9)} ${-index * 4 - 6}Q0 ${round(-ry * share * 1.1)} ${round(rx * share * 0.86)} -8`,
    )
    .join('')
  // The side ellipse sits 11 lower and comes before the top, which leaves only a rim showing as
  // the board's thickness.
  return (
    shadow(ink, 14, 18, rx * 1.2, ry * 1.4, 0.42) +
    ellipse(0, 11, rx, ry, side) +
    ellipse(
      0,
      0,
      rx,
      ry,
      ink.linear(
        [
          [0, light],
          [0.6, middle],
          [1, grain],
        ],
        [0.1, 0, 0.8, 1],
      ),
    ) +
    line(rings, grain, 2, 'opacity=".45"') +
    `<ellipse rx="${rx - 3}" ry="${round(ry - 2)}" fill="none" stroke="#fff1d6" stroke-width="2" opacity=".4"/>`
  )
}

export function backdrop(ink: Ink, mood: keyof typeof moods, width: number, height: number): string {
  const [light, deep] = moods[mood]
  return (
    `<rect width="${width}" height="${height}" fill="${ink.radial(
      [
        [0, light],
        [1, deep],
      ],
      0.42,
      0.34,
      0.86,
    )}"/>` + glow(ink, width * 0.3, height * 0.12, width * 0.5, height * 0.42, '#ffffff', 0.6)
  )
}

/** The dish as large as the frame allows, in its middle. */
export function fitted(ink: Ink, dish: Dish, look: Look, width: number, height: number, room = 0.9): string {
  const [half, high, foot] = dish.box
  const reach = dish.onBoard ? half + 12 : half
  // The board's side reaches 11 below its flattened radius; 13 leaves 2 to spare. With a reach of
  // 112 the front is at least 43.24.
  const front = dish.onBoard ? Math.max(foot, reach * 0.27 + 13) : foot
  const scale = Math.min((width * room) / (2 * reach), (height * room) / (high + front))
  // The box runs from high above the origin to front below it, so the origin moves down by half
  // the difference to centre it.
  const y = height / 2 + ((high - front) / 2) * scale
  return placed(
    (dish.onBoard ? board(ink, reach, look.board) : '') + dish.draw(ink, look),
    width / 2,
    y,
    Math.round(scale * 1000) / 1000,
  )
}
