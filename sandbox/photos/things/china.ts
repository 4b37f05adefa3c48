/*
 * Makes the dishes, boards, cutlery, cloth and drinks that food is laid on or beside. Dishes share
 * dishOf, cutlery shares shaped, and board, slate and napkin go through body; glass, bottle and
 * cup paint their points themselves. In each case paint returns early outside the outline and so
 * leaves the height of -1 that Table.put set, which means nothing is there. Inside, it sets
 * height, surface and colour, and later strokes cover earlier ones.
 */
import { cells, cloud } from '../noise'
import { body, box, disc, dye, oval, rounded, smooth, stick, tint, uneven, type Outline } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

export interface Glaze {
  /**
   * Has to be # and six digits, since colour reads pairs at 1, 3 and 5: '#fff' would leave blue as
   * NaN.
   */
  colour: string
  /** Colour of a line around the rim. */
  rim?: string
  /** Dark freckles of iron in the clay. */
  speckled?: boolean
}

/**
 * Position of the name in surfaces, here 2, which is what a touch carries; reordering that table
 * changes the number but not this lookup.
 */
const ceramic = surfaceIndex('ceramic')

/** A dish of any outline: a floor, a wall that rises outwards, and a rounded lip. */
function dishOf(reach: number, outline: Outline, wall: number, depth: number, glaze: Glaze): Thing {
  const ink = colour(glaze.colour)
  const rim = glaze.rim ? colour(glaze.rim) : undefined
  return {
    reach,
    covers: true,
    // Table.put lets a covering thing overwrite higher points, so the low floor of the dish hides
    // what was there before.
    paint(x, y, touch) {
      const inside = outline(x, y)
      if (inside <= 0) return
      const lip = 0.22
      // The floor lies at 0.35 and the wall climbs as the edge comes closer. A plate with r = 12
      // has a wall 3.6 wide: height 0.35 at its foot, 1.0 halfway at 1.91 from the edge, and 1.65
      // at the lip. The wall must be wider than the lip.
      touch.high = 0.35 + depth * smooth(wall, lip, inside)
      if (inside < lip) touch.high -= 0.3 * (1 - rounded(inside, lip))
      touch.surface = ceramic
      dye(touch, ink, 1 + 0.03 * cloud(x * 0.4, y * 0.4))
      if (rim && inside < 0.34) tint(touch, rim, 0.9 * smooth(0.36, 0.28, inside))
      if (glaze.speckled) {
        const freckle = cells(x * 2.2, y * 2.2)
        if (freckle > 0.88) tint(touch, colour('#4a3a2c'), 0.55)
        tint(touch, colour('#8a7a66'), 0.3 * smooth(0.3, 0, inside))
      }
    },
  }
}

export const plate = (r: number, glaze: Glaze): Thing => dishOf(r, disc(r), r * 0.3, 1.3, glaze)
export const bowl = (r: number, glaze: Glaze): Thing => dishOf(r, disc(r), r * 0.42, r * 0.42, glaze)
/**
 * Here a and b are half lengths, and the reach is the half diagonal so that the corners stay
 * within it at any turn.
 */
export const ovenDish = (a: number, b: number, glaze: Glaze): Thing =>
  dishOf(Math.hypot(a, b), box(a, b, 2.2), 1.1, 2.6, glaze)
export const platter = (a: number, b: number, glaze: Glaze): Thing =>
  dishOf(Math.max(a, b), oval(a, b), Math.min(a, b) * 0.26, 1, glaze)

/** A board to cut and serve on. */
export function board(
  a: number,
  b: number,
  wood: readonly [light: string, deep: string],
  corner = 1.6,
): Thing {
  const [light, deep] = [colour(wood[0]), colour(wood[1])]
  return body({
    reach: Math.hypot(a, b),
    covers: true,
    outline: box(a, b, corner),
    high: 1.5,
    edge: 0.35,
    colour: wood[0],
    detail(touch, x, y) {
      const fine = cloud(x * 0.12 + 4, y * 5)
      // Lines about 2 centimetres apart that run along x, since the noise bending them changes ten
      // times more slowly that way. The 60 keeps the remainder positive; 0 is the darkest part of
      // a line.
      const vein = Math.abs(((cloud(x * 0.02 + 9, y * 0.2) * 5 + y * 0.5 + 60) % 1) - 0.5) * 2
      // Starts again from the light wood and so drops the mottling body has just applied.
      dye(touch, light)
      tint(touch, deep, 0.34 * (1 - vein) * (1 - vein) + 0.26 * Math.max(0, fine))
      touch.high += 0.01 * fine
    },
  })
}

export const slate = (a: number, b: number): Thing =>
  body({
    reach: Math.hypot(a, b),
    outline: uneven(box(a, b, 0.3), 0.12, 1.6, 3),
    high: 0.7,
    edge: 0.2,
    colour: '#3a4043',
    bumps: [0.05, 2.4],
  })

const metal = surfaceIndex('metal')
const shaped = (
  reach: number,
  outline: Outline,
  tone: string,
  bowlAt?: (x: number, y: number) => number,
): Thing => ({
  reach,
  paint(x, y, touch) {
    const inside = outline(x, y)
    if (inside <= 0) return
    // A hollow may take away at most what is here, or the point falls below 0 and vanishes. The
    // spoon goes down to 0.6 - 0.55 = 0.05.
    touch.high = 0.4 + 0.2 * rounded(inside, 0.25) - (bowlAt?.(x, y) ?? 0)
    touch.surface = metal
    dye(touch, colour(tone), 0.85)
  },
})

export const knife = (tone: string): Thing =>
  shaped(
    11,
    (x, y) => {
      if (x < -10.5 || x > 10.5) return -1
      if (x < 0) return 0.5 - 0.012 * (x + 10) - Math.abs(y)
      const tip = smooth(10.6, 6.5, x)
      // The back of the blade is straight at y = -0.34; the cutting edge bulges to 0.96 and tapers
      // to 0.34 at the tip.
      return Math.min(0.34 + y, 0.34 + 0.62 * tip - y)
    },
    tone,
  )
export const fork = (tone: string): Thing =>
  shaped(
    10.5,
    (x, y) => {
      const away = Math.abs(y)
      if (x < -10 || x > 10.2) return -1
      if (x < 3.4) return 0.46 - 0.018 * (x + 10) - away
      const wide = 0.22 + 0.95 * smooth(3.2, 5.6, x)
      if (x < 6.4) return wide - away
      // Distance from the middle of the nearest gap, with gaps at y = 0, ±0.58 and ±1.16. Taking
      // off 0.07 makes each gap 0.14 wide, which leaves four tines of 0.44.
      const tine = Math.abs(((y + 4 * 0.58 + 0.29) % 0.58) - 0.29)
      return Math.min(tine - 0.07, wide - away)
    },
    tone,
  )
/**
 * The larger of two outlines joins handle and bowl. In the hollow, Math.max(0, …) is needed
 * because rounded takes the root of a negative number for points outside, and the handle would get
 * NaN as its height.
 */
export const spoon = (tone: string): Thing =>
  shaped(
    10.5,
    (x, y) => Math.max(x < 6 && x > -10 ? 0.42 - Math.abs(y) : -1, oval(3.2, 1.95)(x - 7, y)),
    tone,
    (x, y) => 0.55 * rounded(Math.max(0, oval(2.9, 1.7)(x - 7, y)), 1.7),
  )

/** A folded napkin. */
export const napkin = (a: number, b: number, thread: string, stripe?: string): Thing =>
  body({
    reach: Math.hypot(a, b),
    outline: uneven(box(a, b, 0.25), 0.18, 4, 7),
    high: 0.75,
    edge: 0.5,
    colour: thread,
    surface: 'matte',
    mottled: 0.08,
    bumps: [0.22, 5],
    detail(touch, x, y, inside) {
      // A chequerboard of twelve squares a centimetre that brightens or darkens the cloth by 3%.
      const weave = ((Math.floor(x * 12) + Math.floor(y * 12)) & 1) * 0.06 - 0.03
      dye(touch, [touch.red, touch.green, touch.blue], 1 + weave)
      if (stripe && Math.abs(Math.abs(y) - b * 0.66) < 0.22) tint(touch, colour(stripe), 0.8)
      const hem = Math.abs(inside - 0.6) < 0.05
      if (hem) touch.high -= 0.03
      const fold = x + a * 0.24
      // Right of the fold the cloth is one layer thicker, by 0.22. The test keeps negative
      // distances away from rounded, which would return NaN for them.
      touch.high += fold > 0 ? 0.22 * rounded(fold, 0.4) : 0
    },
  })

/** A glass from above: the drink, its bright edge, and the rim. */
export function glass(r: number, drink: string, { foam = '', ice = false } = {}): Thing {
  const ink = colour(drink)
  return {
    reach: r,
    paint(x, y, touch) {
      const inside = disc(r)(x, y)
      if (inside <= 0) return
      if (inside < 0.16) {
        touch.high = 4.6 + 0.16 * rounded(inside, 0.08)
        dye(touch, colour('#dfe8e8'))
        touch.surface = surfaceIndex('metal')
        return
      }
      // The drink climbs at the glass: 3.9 next to the rim, 3.65 from 0.7 inwards.
      touch.high = 3.9 - 0.25 * smooth(0.16, 0.7, inside)
      dye(touch, ink, 1 + 0.5 * smooth(0.9, 0.2, inside))
      touch.surface = surfaceIndex('wet')
      if (foam) {
        const bubble = cells(x * 3, y * 3)
        tint(touch, colour(foam), smooth(0.9, 0.3, inside) * 0.7 + 0.5 * smooth(0.55, 0.9, bubble))
        touch.high += 0.1 * bubble
      }
      if (ice) {
        // The factors 0.9 and 0.43 turn the cube by about 25 degrees at nearly its true size, and
        // the last terms move it off the middle.
        const cube = box(r * 0.3, r * 0.3, 0.2)(x * 0.9 + y * 0.43 - r * 0.15, y * 0.9 - x * 0.43 + r * 0.2)
        if (cube > 0) {
          touch.high += 0.4 * rounded(cube, 0.3)
          tint(touch, colour('#ffffff'), 0.25 + 0.3 * smooth(0.25, 0, cube))
        }
      }
    },
  }
}

/** A bottle lying on its side, with its label up. */
export function bottle(tone: string, label: string, capsule: string): Thing {
  const band = colour(label)
  return {
    reach: 15.5,
    paint(x, y, touch) {
      // Half the width at x: 3.7 along the belly, 2.55 halfway down the shoulder at x = 7, and 1.4
      // at the neck.
      const half = x < 5 ? 3.7 : x < 9 ? 3.7 - 2.3 * smooth(5, 9, x) : 1.4
      if (Math.abs(x) > 15 || Math.abs(y) >= half) return
      touch.high = 0.2 + half + Math.sqrt(half * half - y * y) * 0.9
      touch.surface = surfaceIndex('wet')
      dye(touch, colour(tone), 0.75 + 0.6 * smooth(half * 0.5, half, Math.abs(y)))
      if (x > -10 && x < 1.5 && Math.abs(y) < 3.2) {
        dye(touch, band, 1 + 0.03 * cloud(x, y))
        touch.surface = surfaceIndex('satin')
        // Distance to the nearest edge of the label, used to draw a thin frame 0.5 inside it.
        const frame = Math.min(x + 10, 1.5 - x, 3.2 - Math.abs(y))
        if (Math.abs(frame - 0.5) < 0.07) dye(touch, colour(capsule))
        // A seal over two lines of small print.
        const seal = disc(0.95)(x + 4.2, y + 0.9)
        const isLine = (y > 0.75 && y < 0.95) || (y > 1.35 && y < 1.47)
        // Two rings around one middle, with radii from 0.79 to 0.95 and from 0.35 to 0.55.
        if ((seal > 0 && seal < 0.16) || (seal > 0.4 && seal < 0.6)) dye(touch, colour(capsule))
        if (isLine && Math.abs(x + 4.2) < (y < 1 ? 2.6 : 1.7)) dye(touch, colour('#5c5650'))
      }
      if (x > 9.8) {
        dye(touch, colour(capsule))
        touch.surface = surfaceIndex('ceramic')
      }
    },
  }
}

export const cup = (r: number, glaze: Glaze, drink = '#4b2a14'): Thing => {
  // Hides the imported body within this function: here it is the bowl whose paint is called below.
  const body = bowl(r, glaze)
  const handle = stick(0.8, 0.5)
  return {
    reach: r + 2,
    paint(x, y, touch) {
      const inside = disc(r)(x, y)
      if (inside <= 0) {
        if (handle(x - r - 0.6, y) > 0) {
          touch.high = 2.6
          touch.surface = ceramic
          dye(touch, colour(glaze.colour), 0.95)
        }
        return
      }
      // The bowl paints first and the drink then replaces it from 0.42 inwards, so only the lip
      // remains visible.
      body.paint(x, y, touch)
      if (inside > 0.42) {
        touch.high = 3.2
        touch.surface = surfaceIndex('wet')
        dye(touch, colour(drink))
        // The sum can pass 1 near the edge; tint limits the share.
        const crema = smooth(0.9, 0.4, inside) + 0.6 * smooth(0, 0.5, cloud(x * 0.8, y * 0.8 + 4))
        tint(touch, colour('#b07a45'), 0.75 * crema)
      }
    },
  }
}
