/** Points are [x, y] in the drawing's own units; y grows downwards. */
export type Point = readonly [x: number, y: number]
/**
 * The offset runs from 0 to 1. Without an opacity the attribute is left out and the stop is
 * opaque.
 */
export type Stop = readonly [offset: number, colour: string, opacity?: number]

/**
 * Folds the text into one unsigned 32-bit number. Math.imul keeps the product within 32 bits,
 * where a plain multiplication would lose its low digits.
 */
const hash = (text: string): number => {
  let value = 2166136261
  for (const letter of text) value = Math.imul(value ^ letter.charCodeAt(0), 16777619)
  return value >>> 0
}

/**
 * One decimal keeps the markup short: 2.34 becomes 2.3.
 */
export const round = (value: number): number => Math.round(value * 10) / 10
export const mix = (from: number, to: number, share: number): number => from + (to - from) * share

/**
 * Needs all six digits. "#fff" would leave nothing to parse for the last channel and give NaN.
 */
const channels = (colour: string): number[] =>
  [1, 3, 5].map((start) => parseInt(colour.slice(start, start + 2), 16))

/** A colour between two others, all written "#rrggbb". */
export function blend(from: string, to: string, share: number): string {
  const target = channels(to)
  // Each channel is mixed and rounded by itself: black and white at 0.5 give 127.5, so 128, which
  // is written "80". The padding below keeps small values at two digits.
  const mixed = channels(from).map((value, index) => Math.round(mix(value, target[index] ?? value, share)))
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`
}
export const lighter = (colour: string, share: number): string => blend(colour, '#ffffff', share)
/**
 * Darkens towards a deep brown instead of black, so shaded food stays warm.
 */
export const darker = (colour: string, share: number): string => blend(colour, '#2a1206', share)

/** A smooth line through the points. */
export function curve(points: readonly Point[], closed = true): string {
  const count = points.length
  // A closed line wraps around, so -1 means the last point. An open one repeats its end points,
  // and an empty list falls back to (0, 0).
  const at = (index: number): Point =>
    (closed ? points[(index + count) % count] : points[Math.min(Math.max(index, 0), count - 1)]) ?? [0, 0]
  const [startX, startY] = at(0)
  let path = `M${round(startX)} ${round(startY)}`
  for (let index = 0; index < (closed ? count : count - 1); index += 1) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)]
    // A control point lies a sixth of the way from neighbour to neighbour away from its own point.
    // With a at (0, 0), b at (30, 0) and c at (60, 30) it is (40, 5). Sign 1 leaves a point and -1
    // arrives at one, which keeps the joins smooth.
    const bend = (a: Point, b: Point, c: Point, sign: number) =>
      `${round(b[0] + (sign * (c[0] - a[0])) / 6)} ${round(b[1] + (sign * (c[1] - a[1])) / 6)}`
    path += `C${bend(before, from, to, 1)} ${bend(from, to, after, -1)} ${round(to[0])} ${round(to[1])}`
  }
  return closed ? `${path}Z` : path
}

/** One drawing's colours and chances: the same name always gives the same picture. */
export class Ink {
  /**
   * Maps the full text of a gradient or clip path to its id, so equal ones are written once.
   */
  private readonly defs = new Map<string, string>()
  private readonly stamps = new Map<string, { id: string; content: string }>()
  private state: number

  constructor(name: string) {
    this.state = hash(name) || 1
  }

  /** Between 0 and 1. */
  chance(): number {
    // Each call moves the state on. Adding, removing or reordering calls therefore changes
    // everything drawn later in the same picture.
    this.state = (this.state + 0x6d2b79f5) | 0
    let value = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value
    // Dividing by 2 to the power of 32 gives 0 up to, but not including, 1; pick relies on that to
    // stay inside its list.
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296
  }
  between(low: number, high: number): number {
    return mix(low, high, this.chance())
  }
  pick<T>(list: readonly T[]): T {
    // An empty list gives undefined in spite of the cast, so callers must pass at least one entry.
    return list[Math.floor(this.chance() * list.length)] as T
  }

  private define(tag: string, attributes: string, content: string): string {
    const key = `${tag} ${attributes}${content}`
    let id = this.defs.get(key)
    // The size is read before the entry is added, so the ids run d0, d1, d2.
    if (!id) this.defs.set(key, (id = `d${this.defs.size}`))
    return `url(#${id})`
  }
  private stops = (stops: readonly Stop[]) =>
    stops
      .map(
        ([offset, colour, opacity]) =>
          `<stop offset="${offset}" stop-color="${colour}"${opacity === undefined ? '' : ` stop-opacity="${opacity}"`}/>`,
      )
      .join('')

  /** Light to dark from the top down, unless told otherwise. */
  linear(stops: readonly Stop[], [x1, y1, x2, y2]: readonly [number, number, number, number] = [0, 0, 0, 1]) {
    return this.define('linearGradient', `x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"`, this.stops(stops))
  }
  radial(stops: readonly Stop[], cx = 0.5, cy = 0.5, r = 0.5): string {
    return this.define('radialGradient', `cx="${cx}" cy="${cy}" r="${r}"`, this.stops(stops))
  }
  clip(path: string): string {
    return this.define('clipPath', '', `<path d="${path}"/>`)
  }
  /** One of a few drawings of a thing that a picture shows many times. */
  stamp(name: string, variants: number, draw: () => string): string {
    // Takes one random number on each call, even with a single variant or a stamp that already
    // exists.
    const key = `${name}${Math.floor(this.chance() * variants)}`
    let id = this.stamps.get(key)?.id
    if (id === undefined) {
      id = `s${this.stamps.size}`
      // Reserves the id before draw runs. A stamp made inside draw then counts this entry and gets
      // a different id; the second set fills in the content.
      this.stamps.set(key, { id, content: '' })
      this.stamps.set(key, { id, content: draw() })
    }
    return `<use href="#${id}"/>`
  }
  /**
   * Complete only once the whole drawing has been made, as it lists what has been registered so
   * far.
   */
  definitions(): string {
    const stamps = [...this.stamps.values()].map(({ id, content }) => `<g id="${id}">${content}</g>`).join('')
    return stamps + this.paints()
  }
  private paints(): string {
    return [...this.defs]
      .map(([key, id]) => {
        // Takes the key from define apart again: the tag ends at the first space and the children
        // begin at the first "<", so attributes must not contain that sign.
        const [tag = ''] = key.split(' ', 1)
        const body = key.slice(tag.length + 1)
        const start = body.indexOf('<')
        return `<${tag} id="${id}" ${body.slice(0, start)}>${body.slice(start)}</${tag}>`
      })
      .join('')
  }

  /** A roundish outline with uneven edges. */
  blob(x: number, y: number, rx: number, ry: number, unevenness = 0.08, corners = 12): string {
    // Uses one random number for the starting angle and one per corner. An unevenness of 0.08
    // moves a corner between 0.92 and 1.08 of the radius.
    const turn = this.chance() * Math.PI
    const points = Array.from({ length: corners }, (_, index): Point => {
      const angle = turn + (index / corners) * Math.PI * 2
      const reach = 1 + this.between(-unevenness, unevenness)
      return [x + Math.cos(angle) * rx * reach, y + Math.sin(angle) * ry * reach]
    })
    return curve(points)
  }
}

export const path = (d: string, fill: string, more = ''): string => `<path d="${d}" fill="${fill}" ${more}/>`
export const line = (d: string, colour: string, width: number, more = ''): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = ''): string =>
  `<ellipse cx="${round(x)}" cy="${round(y)}" rx="${round(rx)}" ry="${round(ry)}" fill="${fill}" ${more}/>`
export const group = (content: string, transform = '', more = ''): string =>
  `<g${transform && ` transform="${transform}"`} ${more}>${content}</g>`
/**
 * SVG applies the list from right to left: the content is scaled, then turned around its own
 * origin, then moved.
 */
export const placed = (content: string, x: number, y: number, scale = 1, turn = 0): string =>
  group(content, `translate(${round(x)} ${round(y)})${turn ? ` rotate(${round(turn)})` : ''} scale(${scale})`)

/** Many small ovals in one path. */
export const spots = (
  list: readonly (readonly [x: number, y: number, rx: number, ry: number, turn?: number])[],
): string =>
  list
    .map(([x, y, rx, ry, turn = 0]) => {
      const angle = (turn * Math.PI) / 180
      // The vector from one end of the oval to the other, along its turned long axis. An unturned
      // spot at (10, 5) with radii 3 and 2 starts at (7, 5), and its two half arcs go 6 across and
      // 6 back.
      const [dx, dy] = [round(2 * Math.cos(angle) * rx), round(2 * Math.sin(angle) * rx)]
      const arc = `a${round(rx)} ${round(ry)} ${round(turn)} 1 0`
      return `M${round(x - dx / 2)} ${round(y - dy / 2)}${arc} ${dx} ${dy}${arc} ${-dx} ${-dy}`
    })
    .join('')

/** A soft patch of light or shade without a hard edge. */
export const glow = (
  ink: Ink,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour = '#ffffff',
  opacity = 0.5,
  turn = 0,
): string =>
  ellipse(
    x,
    y,
    rx,
    ry,
    ink.radial([
      [0, colour, opacity],
      [0.45, colour, round(opacity * 55) / 100],
      [1, colour, 0],
    ]),
    turn ? `transform="rotate(${turn} ${round(x)} ${round(y)})"` : '',
  )
export const shadow = (ink: Ink, x: number, y: number, rx: number, ry: number, opacity = 0.42): string =>
  glow(ink, x, y, rx, ry, '#3a1a08', opacity)
