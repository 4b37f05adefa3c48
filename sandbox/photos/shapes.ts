import { cloud, swell } from './noise'
import { colour, surfaceIndex, type Colour, type SurfaceName, type Thing, type Touch } from './table'

/** How far inside a shape a point lies, in centimetres; negative outside. */
export type Outline = (x: number, y: number) => number

export const disc =
  (r: number): Outline =>
  (x, y) =>
    r - Math.sqrt(x * x + y * y)
export const oval =
  (a: number, b: number): Outline =>
  (x, y) =>
    (1 - Math.sqrt((x * x) / (a * a) + (y * y) / (b * b))) * Math.min(a, b)
export const box =
  (a: number, b: number, corner = 0.4): Outline =>
  (x, y) => {
    const dx = Math.abs(x) - a + corner
    const dy = Math.abs(y) - b + corner
    const outside = Math.sqrt(Math.max(dx, 0) ** 2 + Math.max(dy, 0) ** 2)
    return corner - outside - Math.min(Math.max(dx, dy), 0)
  }
/** A stick from end to end, bent like a smile. */
export const stick =
  (half: number, r: number, bend = 0): Outline =>
  (x, y) => {
    const along = Math.max(-half, Math.min(half, x))
    return r - Math.sqrt((x - along) ** 2 + (y - bend * (along / half) ** 2 + bend / 2) ** 2)
  }
export const uneven =
  (outline: Outline, amount: number, size: number, seed: number): Outline =>
  (x, y) =>
    outline(x, y) + amount * swell(x / size + seed, y / size + seed * 3.7)

/** A rounded edge: 0 at the outline, 1 from `width` inwards. */
export const rounded = (inside: number, width: number): number => {
  const share = inside >= width ? 0 : 1 - inside / width
  return Math.sqrt(1 - share * share)
}
export const smooth = (from: number, to: number, value: number): number => {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)))
  return share * share * (3 - 2 * share)
}

export function dye(touch: Touch, ink: Colour, light = 1) {
  touch.red = ink[0] * light
  touch.green = ink[1] * light
  touch.blue = ink[2] * light
}
/** Towards another colour. */
export function tint(touch: Touch, ink: Colour, share: number) {
  const part = Math.min(1, Math.max(0, share))
  touch.red += (ink[0] - touch.red) * part
  touch.green += (ink[1] - touch.green) * part
  touch.blue += (ink[2] - touch.blue) * part
}

export interface Body {
  reach: number
  outline: Outline
  high: number
  /** Width of the rounding at the edge; absent: round all the way. */
  edge?: number
  colour: string
  surface?: SurfaceName
  /** Lumps: how high, and how large. */
  bumps?: readonly [high: number, size: number]
  /** Folds like bumps, without their grain. */
  waves?: readonly [high: number, size: number]
  /** Uneven colour, from 0 to 1. */
  mottled?: number
  drapes?: boolean
  covers?: boolean
  /** Paints over the plain colour; `inside` is the distance to the edge. */
  detail?: (touch: Touch, x: number, y: number, inside: number) => void
  seed?: number
}

/** Most food: an outline with a rounded edge, lumps and a colour. */
export function body(what: Body): Thing {
  const {
    reach,
    outline,
    high,
    edge = reach,
    bumps,
    waves,
    mottled = 0.16,
    detail,
    seed = 0,
    drapes,
    covers,
  } = what
  const ink = colour(what.colour)
  const surface = surfaceIndex(what.surface ?? 'satin')
  return {
    reach,
    drapes,
    covers,
    paint(x, y, touch) {
      const inside = outline(x, y)
      if (inside <= 0) return
      touch.high = high * rounded(inside, edge)
      if (bumps)
        touch.high += bumps[0] * cloud(x / bumps[1] + seed, y / bumps[1] - seed) * rounded(inside, edge)
      if (waves)
        touch.high += waves[0] * swell(x / waves[1] + seed, y / waves[1] - seed) * rounded(inside, edge)
      if (touch.high < 0) touch.high = 0
      touch.surface = surface
      dye(touch, ink, 1 + mottled * cloud(x * 0.9 + seed * 1.3, y * 0.9 + seed))
      detail?.(touch, x, y, inside)
    },
  }
}
