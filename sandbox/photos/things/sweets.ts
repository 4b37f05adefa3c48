/*
 * Builds cakes, pastries, sweets and icing for a table picture. Most go through body with an
 * outline and a detail callback that recolours or raises the touch; drizzle, meringue and
 * marzipanRing supply their own paint. Shapes follow one convention: the outline gives a distance
 * that is positive inside, and inside grows from the rim toward the middle. Recipes that vary draw
 * their random values once, when the Thing is made, so every point of one piece sees the same seed
 * or turn.
 */
import { cells, cloud, swell, type Chance } from '../noise'
import { body, box, disc, dye, oval, rounded, smooth, stick, tint, uneven, type Outline } from '../shapes'
import { colour, surfaceIndex, type SurfaceName, type Thing, type Touch } from '../table'

export interface Top {
  tone: string
  /** Colour of the sides, seen at the rounded edge. */
  side?: string
  surface?: SurfaceName
  /**
   * Used by cake, where it defaults to 4.5. In a tart the filling lies at a fixed level instead.
   */
  high?: number
  /**
   * Runs after the base colour and height are set, so it can paint over them or add to them.
   */
  detail?: (touch: Touch, x: number, y: number, inside: number) => void
}

/** A whole cake from above. */
export const cake = (
  outline: Outline,
  reach: number,
  { tone, side, surface = 'moist', high = 4.5, detail }: Top,
): Thing =>
  body({
    reach,
    outline,
    high,
    edge: 0.55,
    colour: tone,
    surface,
    mottled: 0.05,
    detail(touch, x, y, inside) {
      // Dyes a narrow band at the rim, within the rounded edge of 0.55. The caller's detail comes
      // later and may cover it.
      if (side && inside < 0.28) dye(touch, colour(side))
      touch.high += 0.03 * cloud(x * 1.1, y * 1.1)
      detail?.(touch, x, y, inside)
    },
  })

/** A pastry case with its crimped edge around a filling. */
export const tart = (r: number, filling: Top): Thing =>
  body({
    reach: r + 0.25,
    // A circle with a wavy radius. The number of crimps is rounded to a whole one so that the wave
    // meets itself where atan2 jumps from π to -π; r = 4 gives 20 crimps. The wave adds at most
    // 0.16, which fits in the reach of r + 0.25.
    outline: (x, y) => r + 0.16 * Math.cos(Math.atan2(y, x) * Math.round(r * 5)) - Math.sqrt(x * x + y * y),
    high: 2.2,
    edge: 0.4,
    colour: '#d59a4c',
    surface: 'satin',
    detail(touch, x, y, inside) {
      tint(touch, colour('#8f531d'), 0.4 * smooth(0.5, 0, inside))
      // The outer 0.75 stays pastry. Everything further in becomes filling, laid flat at 1.75,
      // below the 2.2 of the case, and the filling's own detail runs there and nowhere else.
      if (inside < 0.75) return
      touch.high = 1.75
      touch.surface = surfaceIndex(filling.surface ?? 'wet')
      dye(touch, colour(filling.tone), 1 + 0.05 * cloud(x, y))
      filling.detail?.(touch, x, y, inside)
    },
  })

/** Cream from a piping bag. */
export const dollop =
  (tone = '#fffaf0', r = 1.1, lines = 6) =>
  (chance: Chance): Thing => {
    // Turns the whole rosette, so that dollops side by side don't line up.
    const turn = chance.between(0, 6)
    return body({
      reach: r,
      // The lobes twist because the angle also grows with the distance. As in the tart, lines has
      // to be whole, or a seam shows where the angle wraps.
      outline: (x, y) =>
        r * (0.9 + 0.09 * Math.cos(Math.atan2(y, x) * lines + Math.sqrt(x * x + y * y) * 2.4 + turn)) -
        Math.sqrt(x * x + y * y),
      high: r * 1.5,
      edge: r,
      colour: tone,
      surface: 'moist',
      mottled: 0.02,
      detail(touch, x, y) {
        const distance = Math.sqrt(x * x + y * y)
        // Uses the same angle as the outline, so that the ridges run out into the lobes. The last
        // factor flattens them near the middle, where the angle changes abruptly from one point to
        // the next.
        touch.high +=
          0.16 * r * Math.cos(Math.atan2(y, x) * lines + distance * 2.4 + turn) * smooth(0, r * 0.4, distance)
      },
    })
  }

/** A line of sauce or icing that swings to and fro. */
export const drizzle =
  (tone: string, a: number, b: number, { swings = 5, thick = 0.16, surface = 'wet' as SurfaceName } = {}) =>
  (): Thing => ({
    reach: Math.hypot(a, b),
    drapes: true,
    paint(x, y, touch) {
      // Points outside the box of a by b keep what was painted there before.
      if (Math.abs(x) > a || Math.abs(y) > b) return
      // Half the height of an ellipse at this x, so the swings are widest in the middle and shrink
      // toward both ends. The maximum with 0 guards the root against rounding.
      const bow = b * Math.sqrt(Math.max(0, 1 - (x / a) ** 2))
      const swing = (x / a) * swings * 3.1416
      const off = Math.abs(
        y - bow * (0.8 + 0.14 * swell(x * 0.3, 4)) * Math.sin(swing + 1.4 * swell(x * 0.13, 9)),
      )
      // Turns the vertical distance into roughly the distance across the line; without it steep
      // parts would look far too thin. With a = 4, b = 2 and 5 swings the slope at the middle is
      // 7.4 and steepness 7.45, so a point 0.745 above the line counts as 0.1 away.
      const steepness = Math.sqrt(1 + ((bow * 0.94 * swings * 3.1416) / a) ** 2 * Math.cos(swing) ** 2)
      const inside = thick - off / steepness
      // Near the tips, where the swing is smaller than the line is thick, the strokes would run
      // together into a blob.
      if (inside <= 0 || bow < thick) return
      touch.high = thick * 0.5 * rounded(inside, thick)
      touch.surface = surfaceIndex(surface)
      dye(touch, colour(tone))
    },
  })

export const macaron = (tone: string) => (): Thing =>
  body({
    reach: 2.2,
    outline: disc(2.15),
    high: 2.3,
    edge: 0.8,
    colour: tone,
    surface: 'satin',
    mottled: 0.03,
    detail(touch, x, y, inside) {
      const foot = cells(x * 5, y * 5)
      // The rough foot of the shell: the rim is lowered and broken up by the noise, while the dome
      // keeps its smooth surface.
      if (inside < 0.22) {
        touch.high += 0.2 * foot - 0.25
        dye(touch, colour(tone), 0.8 + 0.25 * foot)
      }
    },
  })

/** Filled chocolates, each with its own finish. */
export const bonbon =
  (tone: string, finish: 'lines' | 'nut' | 'dust' | 'shine' = 'shine', mark = '#f0d9a0') =>
  (chance: Chance): Thing => {
    // Nut and dust get a ball with an edge nearly as wide as its radius; lines and shine get a
    // square with flat top and narrow bevel.
    const isRound = finish === 'nut' || finish === 'dust'
    const seed = chance.seed()
    return body({
      reach: 1.9,
      outline: isRound ? disc(1.35) : box(1.3, 1.3, 0.35),
      high: 1.5,
      edge: isRound ? 1.3 : 0.4,
      colour: tone,
      surface: finish === 'dust' ? 'matte' : 'wet',
      mottled: 0.04,
      detail(touch, x, y) {
        if (finish === 'lines') {
          const line = Math.abs(((x + y * 0.5 + 40) % 0.55) - 0.27)
          if (line < 0.07) {
            dye(touch, colour(mark))
            touch.high += 0.06
          }
        }
        if (finish === 'dust') tint(touch, colour(mark), 0.5 * smooth(-0.3, 0.6, cloud(x * 3 + seed, y * 3)))
        // The same small oval serves as test and as height, so the nut rises from 0 at its own
        // rim.
        if (finish === 'nut' && oval(0.62, 0.4)(x, y) > 0) {
          dye(touch, colour(mark))
          touch.high += 0.25 * rounded(oval(0.62, 0.4)(x, y), 0.4)
        }
      },
    })
  }

/** Cake in squares: brownies, petits fours. */
export const square =
  (tone: string, { side = tone, half = 2, stripe = '', surface = 'wet' as SurfaceName, crumbs = 0 } = {}) =>
  (chance: Chance): Thing => {
    const seed = chance.seed()
    return body({
      reach: half * 1.5,
      outline: uneven(box(half, half, 0.22), 0.05, 1, seed),
      high: 2.4,
      edge: 0.3,
      colour: tone,
      surface,
      mottled: 0.05,
      seed,
      detail(touch, x, y, inside) {
        if (inside < 0.2) dye(touch, colour(side))
        // An empty stripe means no stripes. They run diagonally; at the centre 40 % 0.9 is 0.4,
        // which is 0.05 from the middle of a stripe, so one passes through there.
        if (stripe && Math.abs(((x * 0.7 + y * 0.7 + 40) % 0.9) - 0.45) < 0.07) {
          dye(touch, colour(stripe))
          touch.high += 0.05
        }
        // Zero leaves the top smooth. Larger values strengthen both the relief and the dark
        // cracks.
        if (crumbs) {
          const crack = cells(x * 1.3 + seed, y * 1.3)
          touch.high += crumbs * 0.2 * crack
          tint(touch, colour('#20100a'), crumbs * 0.4 * smooth(0.3, 0.05, crack))
        }
      },
    })
  }

/** Baked egg white, scorched at its tips. */
export const meringue =
  (r = 1) =>
  (chance: Chance): Thing => {
    // Borrows the shape of a dollop with three ridges; its chance still decides the turn.
    const peak = dollop('#fff8ea', r, 3)(chance)
    return {
      reach: peak.reach,
      paint(x, y, touch) {
        peak.paint(x, y, touch)
        // Must follow the dollop's paint, because the scorching depends on the height just set.
        // With r = 1 it starts at 1.05 and is full at 1.55, so the tips brown and the flanks stay
        // pale.
        if (touch.high > 0) tint(touch, colour('#a8682a'), 0.8 * smooth(r * 1.05, r * 1.55, touch.high))
      },
    }
  }

/** Rings of marzipan, smaller and smaller, with icing in zigzag. */
export const marzipanRing = (r: number): Thing => ({
  reach: r + 1,
  paint(x, y, touch) {
    const distance = Math.sqrt(x * x + y * y)
    // The band is 1.9 wide and ends at r: for r = 5 its middle lies at 4.05 and it covers 3.1 to
    // 5. The hole and the outside return untouched.
    const inside = 0.95 - Math.abs(distance - r + 0.95)
    if (inside <= 0) return
    touch.high = 1.3 * rounded(inside, 0.95)
    touch.surface = surfaceIndex('satin')
    dye(touch, colour('#d8a257'), 1 + 0.12 * cloud(x, y))
    tint(touch, colour('#9a5c20'), 0.4 * smooth(0.35, 0.9, inside))
    // The angle as a share of a turn, shifted to 0.5 to 1.5 so that the remainder below never sees
    // a negative value.
    const angle = Math.atan2(y, x) / 6.2832 + 1
    // A triangle wave from 0 to 1. The whole number of teeth, 17 for r = 5, lets the zigzag close
    // without a seam. Below, it swings 0.625 to either side of the band's middle.
    const teeth = Math.abs(((angle * Math.round(r * 3.4)) % 1) - 0.5) * 2
    const off = Math.abs(distance - r + 0.95 - (teeth - 0.5) * 1.25)
    if (off < 0.16) {
      touch.high += 0.1
      dye(touch, colour('#fffdf8'))
      touch.surface = surfaceIndex('wet')
    }
  },
})

/** A little person of cake, with sweets for buttons. */
export const cakePerson = (skirt = false): Thing => {
  const arm = stick(6.4, 2.1, 1.6)
  const leg = stick(4.4, 2.3)
  // The largest distance wins, which joins head, body, arms and legs into one outline. Taking the
  // absolute x draws one slanted leg and mirrors it. The -1 stands for no skirt: it is never
  // positive, so it can't add to the shape.
  const outline: Outline = (x, y) =>
    Math.max(
      disc(3.6)(x, y + 9.4),
      oval(4.6, 6.4)(x, y + 0.6),
      arm(x, y + 3.2),
      leg(Math.abs(x) * 0.26 + y * 0.96 - 8.2, y * 0.26 - Math.abs(x) * 0.96 + 0.2),
      skirt ? Math.min(3.4 + (y - 1) * 0.55 - Math.abs(x), 8 - Math.abs(y - 0.5)) : -1,
    )
  return body({
    reach: 15,
    outline,
    high: 2.2,
    edge: 0.9,
    colour: '#8f4f1f',
    surface: 'wet',
    bumps: [0.14, 1.3],
    detail(touch, x, y, inside) {
      tint(
        touch,
        colour('#d89a4a'),
        0.5 * smooth(0.5, 0, inside) + 0.35 * smooth(0.1, 0.7, cloud(x * 0.5, y * 0.5)),
      )
      // Icing that follows the outline as a thin line, at 0.62 to 0.88 in from the rim.
      if (Math.abs(inside - 0.75) < 0.13) {
        dye(touch, colour('#fffaf2'))
        touch.high += 0.12
      }
    },
  })
}

/** Sugar-coated sweets and sugar pearls. */
export const sweet =
  (tones: readonly string[], r = 0.62) =>
  (chance: Chance): Thing =>
    body({
      reach: r,
      outline: disc(r),
      high: r * 1.1,
      edge: r,
      colour: chance.pick(tones),
      surface: 'wet',
      mottled: 0.02,
    })
