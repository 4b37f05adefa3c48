/** How a surface answers the light. */
export interface Surface {
  /** Strength and narrowness of the highlight. */
  shine: number
  polish: number
  /** How much light goes through and comes out again. */
  glow: number
}

export const surfaces = {
  matte: { shine: 0.03, polish: 8, glow: 0 },
  satin: { shine: 0.12, polish: 18, glow: 0.1 },
  ceramic: { shine: 0.34, polish: 70, glow: 0.12 },
  moist: { shine: 0.3, polish: 40, glow: 0.35 },
  wet: { shine: 0.75, polish: 110, glow: 0.4 },
  leaf: { shine: 0.12, polish: 24, glow: 0.55 },
  metal: { shine: 1.1, polish: 46, glow: 0 },
} as const satisfies Record<string, Surface>
export type SurfaceName = keyof typeof surfaces
export const surfaceList: readonly Surface[] = Object.values(surfaces)
const surfaceNames = Object.keys(surfaces)
export const surfaceIndex = (name: SurfaceName): number => surfaceNames.indexOf(name)

/** Red, green and blue as light has them, not as screens do. */
export type Colour = readonly [red: number, green: number, blue: number]

const colours = new Map<string, Colour>()
export function colour(hex: string): Colour {
  let found = colours.get(hex)
  if (!found) {
    const [r, g, b] = [1, 3, 5].map((at) => (parseInt(hex.slice(at, at + 2), 16) / 255) ** 2.2)
    colours.set(hex, (found = [r!, g!, b!]))
  }
  return found
}

/** What a thing shows at one of its points. */
export interface Touch {
  /** Centimetres above where the thing lies; below 0 there is nothing. */
  high: number
  red: number
  green: number
  blue: number
  surface: number
}

/** Something that lies on the table; lengths are centimetres, and its middle is (0, 0). */
export interface Thing {
  reach: number
  /** Lies close on whatever is below instead of standing on it. */
  drapes?: boolean
  /** Nothing below shows through, however high it is: plates and boards. */
  covers?: boolean
  paint: (x: number, y: number, touch: Touch) => void
}

export interface Place {
  turn?: number
  scale?: number
  /** Held up by as much. */
  lift?: number
}

/** A table seen from above: for each point its height, its colour and its surface. */
export class Table {
  readonly heights: Float32Array
  readonly colours: Float32Array
  readonly surfaces: Uint8Array
  /** Centimetres from the middle to the edges. */
  readonly halfWidth: number
  readonly halfHeight: number
  private readonly touch: Touch = { high: 0, red: 0, green: 0, blue: 0, surface: 0 }

  constructor(
    readonly width: number,
    readonly height: number,
    /** Points a centimetre. */
    readonly scale: number,
  ) {
    this.heights = new Float32Array(width * height)
    this.colours = new Float32Array(width * height * 3)
    this.surfaces = new Uint8Array(width * height)
    this.halfWidth = width / scale / 2
    this.halfHeight = height / scale / 2
  }

  heightAt(x: number, y: number): number {
    const px = Math.round((x + this.halfWidth) * this.scale)
    const py = Math.round((y + this.halfHeight) * this.scale)
    return px < 0 || py < 0 || px >= this.width || py >= this.height ? 0 : this.heights[py * this.width + px]!
  }

  /** Where a thing of this size comes to rest. */
  private ground(x: number, y: number, reach: number): number {
    const near = reach * 0.45
    const around = [
      this.heightAt(x, y),
      this.heightAt(x - near, y),
      this.heightAt(x + near, y),
      this.heightAt(x, y - near),
      this.heightAt(x, y + near),
    ].sort((a, b) => a - b)
    return (around[2]! + around[3]!) / 2
  }

  put(thing: Thing, x: number, y: number, { turn = 0, scale = 1, lift = 0 }: Place = {}): this {
    const { touch, width, heights, colours, surfaces } = this
    const reach = thing.reach * scale
    const left = Math.max(0, Math.floor((x - reach + this.halfWidth) * this.scale))
    const right = Math.min(width - 1, Math.ceil((x + reach + this.halfWidth) * this.scale))
    const top = Math.max(0, Math.floor((y - reach + this.halfHeight) * this.scale))
    const low = Math.min(this.height - 1, Math.ceil((y + reach + this.halfHeight) * this.scale))
    const ground = (thing.drapes ? 0 : this.ground(x, y, reach)) + lift
    const cos = Math.cos(turn) / scale
    const sin = Math.sin(turn) / scale
    for (let py = top; py <= low; py += 1) {
      const dy = py / this.scale - this.halfHeight - y
      for (let px = left; px <= right; px += 1) {
        const dx = px / this.scale - this.halfWidth - x
        touch.high = -1
        thing.paint(dx * cos + dy * sin, dy * cos - dx * sin, touch)
        if (touch.high < 0) continue
        const at = py * width + px
        const high = touch.high * scale + (thing.drapes ? heights[at]! + lift : ground)
        if (high < heights[at]! && !thing.covers) continue
        heights[at] = high
        colours[at * 3] = touch.red
        colours[at * 3 + 1] = touch.green
        colours[at * 3 + 2] = touch.blue
        surfaces[at] = touch.surface
      }
    }
    return this
  }
}
