import { surfaceList, type Colour, type Table } from './table'

/** The hour of the day at which a brand takes its pictures. */
export interface Light {
  /** Where the sun stands, as seen from the table; its length doesn't matter. */
  from: readonly [x: number, y: number, up: number]
  sun: Colour
  sky: Colour
  /** Width of the sun: softer edges the larger it is. */
  softness: number
  exposure: number
  /** Darkness of the corners. */
  vignette: number
  /** Below 1 the colours are quieter than in life. */
  colourfulness: number
}

/** Means of squares around each point, in two passes. */
function blurred(source: Float32Array, width: number, height: number, radius: number): Float32Array {
  const size = 2 * radius + 1
  const pass = (from: Float32Array, along: number, across: number, step: number, stride: number) => {
    const to = new Float32Array(from.length)
    const last = along - 1
    for (let line = 0; line < across; line += 1) {
      const start = line * stride
      let sum = 0
      for (let index = -radius; index <= radius; index += 1) {
        sum += from[start + (index < 0 ? 0 : index > last ? last : index) * step]!
      }
      for (let index = 0; index < along; index += 1) {
        to[start + index * step] = sum / size
        const enter = index + radius + 1
        const leave = index - radius
        sum +=
          from[start + (enter > last ? last : enter) * step]! - from[start + (leave < 0 ? 0 : leave) * step]!
      }
    }
    return to
  }
  return pass(pass(source, width, height, 1, width), height, width, width, 1)
}

/** Shade changes slowly, so it is worked out for every other point. */
interface Shade {
  width: number
  height: number
  /** 1 where the whole sun is seen. */
  sun: Float32Array
  /** 1 where the whole sky is seen. */
  sky: Float32Array
}

function shadeOf(
  { width: fullWidth, height: fullHeight, heights, scale: fullScale }: Table,
  light: Light,
): Shade {
  const width = Math.ceil(fullWidth / 2)
  const height = Math.ceil(fullHeight / 2)
  const scale = fullScale / 2
  const ground = new Float32Array(width * height)
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) ground[y * width + x] = heights[y * 2 * fullWidth + x * 2]!
  }

  const [fx, fy, fz] = light.from
  const flat = Math.sqrt(fx * fx + fy * fy)
  const [sx, sy] = [fx / flat, fy / flat]
  const climb = fz / flat / scale
  const steps: number[] = []
  for (let distance = 1; distance < 6.5 * scale; distance *= 1.3) steps.push(distance)
  const sun = new Float32Array(width * height)
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const here = ground[y * width + x]!
      // Uneven steps turn the stripes between them into grain, which the blur below removes.
      const stagger = 0.85 + 0.3 * (((x * 7 + y * 13) & 15) / 15)
      let seen = 1
      for (let step = 0; step < steps.length; step += 1) {
        const distance = steps[step]! * stagger
        const px = (x + sx * distance + 0.5) | 0
        const py = (y + sy * distance + 0.5) | 0
        if (px < 0 || py < 0 || px >= width || py >= height) break
        const over = (ground[py * width + px]! - here - distance * climb) * scale
        if (over > -distance * light.softness) {
          const left = 0.5 - over / (2 * distance * light.softness + 1.2)
          if (left < seen) seen = left
          if (seen <= 0) break
        }
      }
      sun[y * width + x] = seen < 0 ? 0 : seen
    }
  }

  const near = blurred(ground, width, height, Math.max(1, Math.round(scale * 0.4)))
  const far = blurred(ground, width, height, Math.max(2, Math.round(scale * 1.8)))
  const sky = new Float32Array(width * height)
  for (let at = 0; at < sky.length; at += 1) {
    const here = ground[at]!
    sky[at] = 1 / (1 + Math.max(0, near[at]! - here) * 1.6 + Math.max(0, far[at]! - here) * 0.7)
  }
  return { width, height, sun: blurred(sun, width, height, Math.max(1, Math.round(scale * 0.05))), sky }
}

/** From light to what a screen shows, with a soft shoulder for whites. */
const film = Uint8Array.from({ length: 4096 }, (_, index) => {
  const value = (index / 4095) * 4
  const bent = (value * (2.51 * value + 0.03)) / (value * (2.43 * value + 0.59) + 0.14)
  return Math.round(255 * Math.min(1, bent) ** (1 / 2.2))
})
const onFilm = (value: number): number => film[value <= 0 ? 0 : value >= 4 ? 4095 : (value * 1023.75) | 0]!

const steepest = 2

/** The table as a camera above it sees it: three bytes a point. */
export function expose(table: Table, light: Light): Uint8Array {
  const { width, height, heights, colours, surfaces, scale } = table
  const shade = shadeOf(table, light)
  const picture = new Uint8Array(width * height * 3)
  const [fx, fy, fz] = light.from
  const length = Math.sqrt(fx * fx + fy * fy + fz * fz)
  const [lx, ly, lz] = [fx / length, fy / length, fz / length]
  // The camera looks straight down, so highlights face half way between the sun and the zenith.
  const half = Math.sqrt(lx * lx + ly * ly + (lz + 1) ** 2)
  const [hx, hy, hz] = [lx / half, ly / half, (lz + 1) / half]
  const [sunRed, sunGreen, sunBlue] = light.sun
  const [skyRed, skyGreen, skyBlue] = light.sky
  const slope = scale / 2

  for (let y = 0; y < height; y += 1) {
    const dy = y / height - 0.5
    const up = y > 0 ? -width : 0
    const down = y < height - 1 ? width : 0
    const shadeRow = (y >> 1) * shade.width
    const shadeNext = Math.min((y >> 1) + (y & 1), shade.height - 1) * shade.width
    for (let x = 0; x < width; x += 1) {
      const at = y * width + x
      let nx = (heights[x > 0 ? at - 1 : at]! - heights[x < width - 1 ? at + 1 : at]!) * slope
      let ny = (heights[at + up]! - heights[at + down]!) * slope
      // Cliffs between two things would be black or white lines.
      const steep = nx * nx + ny * ny
      if (steep > steepest * steepest) {
        const less = steepest / Math.sqrt(steep)
        nx *= less
        ny *= less
      }
      const upright = 1 / Math.sqrt(nx * nx + ny * ny + 1)

      const sx = x >> 1
      const sx2 = Math.min(sx + (x & 1), shade.width - 1)
      const sun = (shade.sun[shadeRow + sx]! + shade.sun[shadeNext + sx2]!) / 2
      const sky = (shade.sky[shadeRow + sx]! + shade.sky[shadeNext + sx2]!) / 2

      const { shine, polish, glow } = surfaceList[surfaces[at]!]!
      const facing = (nx * lx + ny * ly + lz) * upright
      const soft = glow * 0.5
      let direct = facing * (1 - soft) + soft * lz
      direct = direct < 0 ? 0 : direct * (sun + (1 - sun) * glow * 0.2)
      const open = sky * (0.7 + 0.3 * upright)
      // Where the sun isn't nearly mirrored, the power would come out as nothing.
      const mirrored = (nx * hx + ny * hy + hz) * upright
      const gleam = mirrored < 0.8 ? 0 : shine * mirrored ** polish * (0.15 + 0.85 * sun) * sky

      const dx = x / width - 0.5
      const bright = light.exposure * (1 - light.vignette * (dx * dx + dy * dy) * 2)
      const red = (colours[at * 3]! * (sunRed * direct + skyRed * open) + gleam * sunRed) * bright
      const green = (colours[at * 3 + 1]! * (sunGreen * direct + skyGreen * open) + gleam * sunGreen) * bright
      const blue = (colours[at * 3 + 2]! * (sunBlue * direct + skyBlue * open) + gleam * sunBlue) * bright
      const grey = (red * 0.25 + green * 0.65 + blue * 0.1) * (1 - light.colourfulness)
      picture[at * 3] = onFilm(red * light.colourfulness + grey)
      picture[at * 3 + 1] = onFilm(green * light.colourfulness + grey)
      picture[at * 3 + 2] = onFilm(blue * light.colourfulness + grey)
    }
  }
  return picture
}
