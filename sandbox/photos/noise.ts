const size = 512
const mask = size - 1

/** Repeats chances that look like chance: the same seed always gives the same numbers. */
export class Chance {
  private state: number
  constructor(seed: string | number) {
    let value = 2166136261
    for (const letter of String(seed)) value = Math.imul(value ^ letter.charCodeAt(0), 16777619)
    this.state = value >>> 0 || 1
  }
  /** Between 0 and 1. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0
    let value = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296
  }
  between(low: number, high: number): number {
    return low + (high - low) * this.next()
  }
  /** Where in the clouds a thing lies, so that no two look the same. */
  seed(): number {
    return this.between(0, 50)
  }
  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.next() * list.length)] as T
  }
}

/** Clouds of several sizes, from -1 to 1, that join at their edges. */
function makeClouds(finest: number, fading: number): Float32Array {
  const chance = new Chance('clouds')
  const clouds = new Float32Array(size * size)
  let weight = 1
  let total = 0
  for (let cells = 16; cells <= finest; cells *= 2) {
    const grid = Float32Array.from({ length: cells * cells }, () => chance.between(-1, 1))
    const step = cells / size
    for (let y = 0; y < size; y += 1) {
      const gy = y * step
      const y0 = Math.floor(gy)
      const fy = gy - y0
      const sy = fy * fy * (3 - 2 * fy)
      for (let x = 0; x < size; x += 1) {
        const gx = x * step
        const x0 = Math.floor(gx)
        const fx = gx - x0
        const sx = fx * fx * (3 - 2 * fx)
        const at = (cx: number, cy: number) => grid[(cy % cells) * cells + (cx % cells)]!
        const top = at(x0, y0) + (at(x0 + 1, y0) - at(x0, y0)) * sx
        const low = at(x0, y0 + 1) + (at(x0 + 1, y0 + 1) - at(x0, y0 + 1)) * sx
        clouds[y * size + x]! += (top + (low - top) * sy) * weight
      }
    }
    total += weight
    weight *= fading
  }
  return clouds.map((value) => (value / total) * 1.6)
}
const rough = makeClouds(256, 0.55)
const soft = makeClouds(32, 0.4)

/** A cloud's value at a point, with fine grain; one unit holds about one lump. */
export const cloud = (x: number, y: number): number => valueAt(rough, x, y)
/** The same without the grain: for outlines and folds. Two layers, turned, so that no lines can be seen. */
export const swell = (x: number, y: number): number =>
  0.72 * (valueAt(soft, x, y) + valueAt(soft, 0.83 * x - 0.55 * y + 7, 0.55 * x + 0.83 * y))

function valueAt(clouds: Float32Array, x: number, y: number): number {
  const gx = x * 32
  const gy = y * 32
  const x0 = Math.floor(gx)
  const y0 = Math.floor(gy)
  const fx = gx - x0
  const fy = gy - y0
  const left = x0 & mask
  const right = (x0 + 1) & mask
  const top = (y0 & mask) * size
  const low = ((y0 + 1) & mask) * size
  const a = clouds[top + left]!
  const b = clouds[top + right]!
  const c = clouds[low + left]!
  const d = clouds[low + right]!
  return a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy
}

/** Pores and grains: 1 in the middle of a cell, 0 where two cells meet. */
export function cells(x: number, y: number): number {
  const x0 = Math.floor(x)
  const y0 = Math.floor(y)
  let nearest = 9
  for (let cy = y0 - 1; cy <= y0 + 1; cy += 1) {
    for (let cx = x0 - 1; cx <= x0 + 1; cx += 1) {
      const value = Math.imul(cx, 374761393) + Math.imul(cy, 668265263)
      const mixed = Math.imul(value ^ (value >>> 13), 1274126177)
      const dx = cx + ((mixed >>> 8) & 255) / 255 - x
      const dy = cy + ((mixed >>> 16) & 255) / 255 - y
      const distance = dx * dx + dy * dy
      if (distance < nearest) nearest = distance
    }
  }
  return Math.max(0, 1 - Math.sqrt(nearest))
}
