/*
 * Draws a burger as a string of SVG markup, built up from overlapping filled shapes and strokes. A
 * recipe lists its layers from bottom to top, and the assembling function paints them in that
 * order while a baseline moves upwards by each layer's thickness, so later art covers earlier art.
 * Widths are half-breadths: shapes run from minus the width to plus the width around x = 0, and y
 * grows downwards. One shared formula bends the edges of the slices and sets loose pieces along
 * the same bend, which is what makes the stack look like one solid object. Irregularity comes from
 * the random helpers on the ink object that is handed to each drawing function.
 */
import {
  blend,
  curve,
  darker,
  ellipse,
  glow,
  Ink,
  lighter,
  line,
  path,
  round,
  shadow,
  spots,
  type Point,
} from './ink'

/** One storey of a burger, drawn around x = 0 with its lower front edge at `y`. */
export interface Layer {
  /**
   * How far the stack rises after this layer, not how tall its art is. Cheese counts as 6 although
   * its corners hang much lower, and pickles count as 7 while their discs are drawn 8 thick.
   */
  thickness: number
  /**
   * Returns markup and leaves moving the baseline to the caller. `width` is half the breadth, and
   * many layers widen it a little so that they stick out past the bun.
   */
  draw: (ink: Ink, y: number, width: number) => string
}

/** Seen from a little above, every edge of a round slice hangs lower in the middle. */
const sag = (x: number, width: number, depth = 0.13): number =>
  depth * width * Math.sqrt(Math.max(0, 1 - (x / width) ** 2))

/**
 * Walks the outline once round: top edge left to right, a bulge point on the right, bottom edge
 * right to left, a bulge point on the left. The top edge gets only 0.8 of the sag, so the front
 * looks deeper in the middle: width 118 and thickness 30 give about 33 there.
 */
function slab(
  ink: Ink,
  y: number,
  width: number,
  thickness: number,
  { rough = 0, depth = 0.13, steps = 16 } = {},
): string {
  // The sag is 0 at both ends and largest at x = 0. For width 100 and the default depth it is 13
  // in the middle and 10.4 at x = 60. Beyond the width it is clamped to 0, which keeps the square
  // root from giving NaN.
  const points: Point[] = []
  for (let step = 0; step <= steps; step += 1) {
    const x = -width + (2 * width * step) / steps
    // Pulling x in to 0.985 leaves room for the two side points, which lie outside the width and
    // round off the ends.
    points.push([x * 0.985, y - thickness + sag(x, width, depth) * 0.8 + ink.between(-rough, rough)])
  }
  points.push([width + thickness * 0.12, y - thickness / 2])
  for (let step = steps; step >= 0; step -= 1) {
    const x = -width + (2 * width * step) / steps
    points.push([x * 0.985, y + sag(x, width, depth) + ink.between(-rough, rough)])
  }
  points.push([-width - thickness * 0.12, y - thickness / 2])
  return curve(points)
}

/** Round things are darker where they turn away from the light. */
const roundness = (ink: Ink, strength = 0.4) =>
  ink.linear(
    [
      [0, '#2a0f02', strength * 0.8],
      [0.16, '#2a0f02', strength * 0.18],
      [0.34, '#2a0f02', 0],
      [0.7, '#2a0f02', strength * 0.12],
      [1, '#2a0f02', strength],
    ],
    [0, 0, 1, 0],
  )

/**
 * Scatters ovals over the front of a slice, one path per colour. The count is shared out and
 * rounded up, so 44 over two colours gives 22 each, and a count that doesn't divide evenly yields
 * a few more than asked for.
 */
const specks = (
  ink: Ink,
  count: number,
  y: number,
  width: number,
  thickness: number,
  colours: readonly string[],
  size: readonly [number, number] = [1.5, 4],
  opacity = 0.7,
): string =>
  colours
    .map((colour) => {
      const ovals = Array.from({ length: Math.ceil(count / colours.length) }, () => {
        const x = ink.between(-width * 0.93, width * 0.93)
        // Keeps each centre between 0.12 and 0.86 of the thickness above the lower edge, which is
        // 3.6 to 25.8 for a 30 thick patty, then follows the sag so that specks don't form a
        // straight band.
        const at = y - ink.between(thickness * 0.12, thickness * 0.86) + sag(x, width) * 0.95
        const reach = ink.between(...size)
        return [x, at, reach * 1.4, reach * 0.8, Math.round(ink.between(-30, 30))] as const
      })
      return path(spots(ovals), colour, `opacity="${opacity}"`)
    })
    .join('')

/**
 * The order of painting matters: the specks go on before the roundness shading so that they darken
 * with the sides, and the last few pale ones go on after it so that they stay bright.
 */
export const beef = (thickness = 30, colour = '#6b3a22'): Layer => ({
  thickness,
  draw(ink, y, width) {
    const w = width * 1.02
    const shape = slab(ink, y, w, thickness, { rough: 1.6, steps: 22 })
    return (
      path(
        shape,
        ink.linear([
          [0, lighter(colour, 0.16)],
          [0.35, colour],
          [1, darker(colour, 0.45)],
        ]),
      ) +
      specks(ink, 46, y, w, thickness, [darker(colour, 0.5), darker(colour, 0.3)], [1.6, 4.6], 0.65) +
      specks(ink, 26, y, w, thickness, [lighter(colour, 0.28), '#a8663c'], [1, 2.8], 0.6) +
      path(shape, roundness(ink, 0.42)) +
      specks(ink, 9, y - thickness * 0.3, w * 0.7, thickness * 0.5, ['#ffe2bd'], [0.8, 1.7], 0.75)
    )
  },
})

/** Crumbed and fried: chicken, fish or vegetables. */
export const crumbed = (thickness = 36, colour = '#d78a2c', rough = 4.2): Layer => ({
  thickness,
  // Wider than a beef patty, with a rougher outline by default, so the crust sticks out beyond its
  // neighbours.
  draw(ink, y, width) {
    const w = width * 1.08
    const shape = slab(ink, y, w, thickness, { rough, steps: 20 })
    return (
      path(
        shape,
        ink.linear([
          [0, lighter(colour, 0.32)],
          [0.45, colour],
          [1, darker(colour, 0.34)],
        ]),
      ) +
      specks(ink, 44, y, w, thickness, [lighter(colour, 0.42), lighter(colour, 0.25)], [2.2, 5.4], 0.75) +
      specks(ink, 34, y, w, thickness, [darker(colour, 0.25), darker(colour, 0.4)], [1.4, 4], 0.5) +
      path(shape, roundness(ink, 0.3)) +
      specks(ink, 14, y - thickness * 0.35, w * 0.75, thickness * 0.5, ['#fff1cf'], [1, 2.2], 0.75)
    )
  },
})

export const plantPatty = (colour = '#9a6a2f', flecks = ['#5f8b2e', '#d9722a', '#e9c46a']): Layer => ({
  thickness: 30,
  // The height 30 is repeated in the slab and the specks; keep these equal to `thickness` when
  // changing it, or the art and the stacking drift apart.
  draw(ink, y, width) {
    const shape = slab(ink, y, width * 1.02, 30, { rough: 2.2, steps: 20 })
    return (
      path(
        shape,
        ink.linear([
          [0, lighter(colour, 0.25)],
          [0.4, colour],
          [1, darker(colour, 0.4)],
        ]),
      ) +
      specks(ink, 26, y, width, 30, [darker(colour, 0.35)], [1.6, 4]) +
      specks(ink, 30, y, width, 30, flecks, [1.6, 3.4], 0.9) +
      path(shape, roundness(ink, 0.36))
    )
  },
})

export const halloumi: Layer = {
  thickness: 26,
  draw(ink, y, width) {
    const w = width * 1.03
    const shape = slab(ink, y, w, 26, { rough: 0.8 })
    // Grill marks at fixed shares of the width. Each starts 24 above the baseline and runs 22
    // down, so it stays inside the 26 thick slab, and its sag factor lies between those of the
    // slab's two edges.
    const bars = [-0.72, -0.42, -0.1, 0.22, 0.54, 0.82].map((share) => {
      const x = share * w
      return line(`M${round(x)} ${round(y - 24 + sag(x, w) * 0.85)}l3 22`, '#a4561b', 7, 'opacity=".62"')
    })
    return (
      path(
        shape,
        ink.linear([
          [0, '#fff6dc'],
          [0.5, '#f6dfa8'],
          [1, '#d99d4c'],
        ]),
      ) +
      bars.join('') +
      path(shape, roundness(ink, 0.26))
    )
  },
}

/** A slice that has begun to melt: its corners hang over what lies below. */
export const cheese = (colour = '#f9b233', corners: readonly number[] = [-0.62, -0.02, 0.58]): Layer => ({
  thickness: 6,
  draw(ink, y, width) {
    const w = width * 1.05
    const top: Point[] = []
    const bottom: Point[] = []
    for (let step = 0; step <= 40; step += 1) {
      const x = -w + (2 * w * step) / 40
      // Each corner adds a pointed tongue that fades to 0 at 0.21 or 0.26 of the width from its
      // centre. The index varies the length without randomness: the three default corners hang 17,
      // 24 and 22 deep. Overlapping tongues add up, and an empty list leaves a plain slice.
      const drop = corners.reduce((sum, corner, index) => {
        const distance = Math.abs(x / w - corner) / (0.21 + (index % 2) * 0.05)
        return sum + Math.max(0, 1 - distance ** 1.35) * (17 + ((index * 7) % 9))
      }, 0)
      top.push([x, y - 6 + sag(x, w) * 0.86])
      // Putting points at the front makes the bottom edge run right to left, so that joined to the
      // top edge it forms one outline that doesn't cross itself.
      bottom.unshift([x, y + 1.5 + sag(x, w) + drop])
    }
    const shape = curve([...top, ...bottom])
    // An open line along the lower edge, 2 units higher, so the highlight falls on the cheese and
    // not on what lies below.
    const rim = curve(
      bottom.map(([x, at]): Point => [x, at - 2]),
      false,
    )
    return (
      path(shape, '#3a1a08', 'opacity=".28" transform="translate(1 5)"') +
      path(
        shape,
        ink.linear([
          [0, lighter(colour, 0.32)],
          [0.3, colour],
          [1, blend(colour, '#d9711a', 0.4)],
        ]),
      ) +
      line(rim, lighter(colour, 0.55), 1.6, 'opacity=".7"') +
      path(shape, roundness(ink, 0.2))
    )
  },
})

/** Frilly leaves that stick out between the other layers. */
export const lettuce = (colour = '#7fb53c'): Layer => ({
  thickness: 12,
  draw(ink, y, width) {
    const w = width * 1.13
    // Builds one row of leaf edge. Only the lower, wavy side is stroked; the back is closed with a
    // plain curve that belongs to the fill alone. It is called twice, with the dark row first and
    // the lighter one raised above it.
    const frill = (lift: number, fill: string, edge: string, reach: number, lobes: number) => {
      const points: Point[] = []
      for (let lobe = 0; lobe < lobes; lobe += 1) {
        // Shifts each lobe by up to 0.3 of a lobe so that the waves look uneven. The first one is
        // left in place, otherwise the leaf could start well inside or outside its left end.
        const from = -w + (2 * w * (lobe + (lobe ? ink.between(-0.3, 0.3) : 0))) / lobes
        const wide = (2 * w) / lobes
        const deep = reach * ink.between(0.65, 1.3)
        for (const [share, depth] of [
          [0, -0.25],
          [0.16, 0.75],
          [0.5, 1],
          [0.84, 0.7],
        ] as const) {
          const x = from + wide * share + ink.between(-1, 1)
          // A depth of -0.25 lifts the start of each lobe above the line, which makes the notch
          // between two lobes; the other three points form the hanging part.
          points.push([x, y - lift + sag(x, w) + depth * deep])
        }
      }
      points.push([w * 1.01, y - lift - 2])
      const lower = curve(points, false)
      // Continues the open curve's path data, so `lower` must not be closed before this is
      // appended.
      const back = `L${round(w * 0.96)} ${round(y - lift - 13)}Q0 ${round(y - lift - 13 + w * 0.12)} ${round(-w * 0.96)} ${round(y - lift - 13)}Z`
      return path(lower + back, fill) + line(lower, edge, 1.8, 'opacity=".9"')
    }
    const veins = Array.from({ length: 17 }, (_, index) => {
      const x = -w * 0.92 + (index / 16) * w * 1.84
      return `M${round(x)} ${round(y - 10 + sag(x, w))}q${round(ink.between(-3, 3))} 6 ${round(ink.between(-5, 5))} 13`
    }).join('')
    return (
      frill(1, darker(colour, 0.38), darker(colour, 0.12), 13, 13) +
      frill(
        4,
        ink.linear([
          [0, darker(colour, 0.3)],
          [0.5, colour],
          [1, lighter(colour, 0.34)],
        ]),
        lighter(colour, 0.5),
        11,
        16,
      ) +
      line(veins, lighter(colour, 0.5), 1.2, 'opacity=".5"')
    )
  },
})

/**
 * Draws round slices seen slightly from above. Centres and reach are shares of the width, and
 * later centres cover earlier ones, so the lists put the slice that should lie in front last.
 */
const discs = (
  ink: Ink,
  y: number,
  width: number,
  thickness: number,
  centres: readonly number[],
  reach: number,
  skin: string,
  flesh: string,
): string =>
  centres
    .map((centre) => {
      const x = centre * width
      const rx = reach * width
      const at = y + sag(x, width) * 0.8 - thickness
      // The side wall drops 0.6 of the thickness, follows the near half of an ellipse to the right
      // and comes back up. Its straight closing line is hidden by the top face, so the ellipse has
      // to be drawn afterwards.
      const side = `M${round(x - rx)} ${round(at)}v${thickness * 0.6}a${round(rx)} ${round(rx * 0.2)} 0 0 0 ${round(2 * rx)} 0v${-thickness * 0.6}z`
      return (
        path(side, '#2a0f02', 'opacity=".2" transform="translate(0 3)"') +
        path(
          side,
          ink.linear([
            [0, lighter(skin, 0.2)],
            [1, darker(skin, 0.25)],
          ]),
        ) +
        ellipse(x, at, rx, rx * 0.19, flesh) +
        line(
          `M${round(x - rx * 0.8)} ${round(at + thickness * 0.5 + rx * 0.1)}q${round(rx * 0.5)} ${round(rx * 0.13)} ${round(rx)} ${round(rx * 0.09)}`,
          '#ffffff',
          1.6,
          'opacity=".5"',
        )
      )
    })
    .join('')

export const tomato: Layer = {
  thickness: 11,
  draw: (ink, y, width) => discs(ink, y, width * 1.0, 10, [-0.47, 0.5, 0.02], 0.49, '#dc3522', '#f08264'),
}
export const pickles: Layer = {
  thickness: 7,
  draw: (ink, y, width) =>
    discs(ink, y + 3, width * 1.02, 8, [-0.74, 0.72, -0.34, 0.34, 0], 0.24, '#7c9a2e', '#cbd67c'),
}
export const beetroot: Layer = {
  thickness: 8,
  draw: (ink, y, width) => discs(ink, y + 2, width, 9, [-0.55, 0.56, 0], 0.42, '#8a1c4a', '#b83a6c'),
}
export const pineapple: Layer = {
  thickness: 14,
  // A single ring, reaching 0.98 of the width, instead of several overlapping slices.
  draw: (ink, y, width) => discs(ink, y + 2, width, 14, [0], 0.98, '#f2b52c', '#ffe07a'),
}
export const onion = (colour = '#a8416b'): Layer => ({
  thickness: 5,
  draw(ink, y, width) {
    const w = width * 1.03
    return [-0.6, 0.62, -0.18, 0.24]
      .map((centre, index) => {
        const x = centre * w
        const rx = w * (0.3 + (index % 2) * 0.07)
        // Both ends of the arc are placed on the sagging edge, and the end point is relative to
        // the start. For the first ring at width 118 the ends lie at -0.9 and -0.3 of `w`, so the
        // right end is about 8 lower than the left.
        const d = `M${round(x - rx)} ${round(y - 3 + sag(x - rx, w))}q${round(rx)} ${round(12 + index * 2)} ${round(rx * 2)} ${round(sag(x + rx, w) - sag(x - rx, w))}`
        return (
          line(d, darker(colour, 0.1), 6) +
          line(d, '#f7e3ea', 3.4, 'transform="translate(0 -1.4)"') +
          line(d, ink.pick(['#ffffff', '#f0c8d8']), 1, 'opacity=".8" transform="translate(0 -2.4)"')
        )
      })
      .join('')
  },
})

export const friedOnions: Layer = {
  thickness: 9,
  draw: (ink, y, width) =>
    Array.from({ length: 52 }, () => {
      const x = ink.between(-width * 1.02, width * 1.02)
      const at = y - 3 + sag(x, width) + ink.between(-6, 5)
      const turn = ink.between(-50, 50)
      const long = ink.between(6, 13)
      // The strand is drawn around the origin and then moved and turned, which makes it rotate
      // about its own middle rather than about the burger's.
      return line(
        `M${round(-long / 2)} 0q${round(long / 2)} ${round(ink.between(-5, 5))} ${round(long)} 0`,
        ink.pick(['#c77a22', '#e3a445', '#a85a14', '#f0c070']),
        ink.between(2.6, 4.4),
        `transform="translate(${round(x)} ${round(at)}) rotate(${round(turn)})"`,
      )
    }).join(''),
}

export const bacon: Layer = {
  thickness: 9,
  draw(ink, y, width) {
    const strip = (from: number, to: number, lift: number) => {
      const points: Point[] = Array.from({ length: 15 }, (_, index) => {
        const x = width * (from + ((to - from) * index) / 14)
        // The sag is taken for 1.2 times the width because the strips reach up to 1.16 of it; with
        // the plain width the ends would be clamped flat. The sine adds a little over three
        // ripples along each strip.
        return [x, y - lift + sag(x, width * 1.2) * 0.9 + Math.sin(index * 1.45) * 3.6]
      })
      const d = curve(points, false)
      return (
        line(d, '#3a1008', 15, 'opacity=".28" transform="translate(0 4)"') +
        line(d, '#8f2a1c', 14) +
        line(d, '#c8553a', 9, 'transform="translate(0 -1.5)"') +
        line(d, '#f3c9a2', 3.4, 'transform="translate(0 1.6)"') +
        line(d, '#f7dcc0', 1.6, 'transform="translate(0 -4.6)" opacity=".9"')
      )
    }
    // The second strip is raised by 4 and painted last, so it lies on top where the two overlap,
    // from -0.2 to 0.3 of the width.
    return strip(-1.14, 0.3, 0) + strip(-0.2, 1.16, 4)
  },
}

export const avocado: Layer = {
  thickness: 10,
  draw: (ink, y, width) =>
    discs(ink, y + 2, width * 1.02, 10, [-0.62, 0.64, -0.22, 0.22], 0.34, '#587a2a', '#d6e08a'),
}

export const egg: Layer = {
  thickness: 10,
  draw(ink, y, width) {
    const white = slab(ink, y + 3, width * 1.08, 8, { rough: 3 })
    return (
      path(white, '#2a0f02', 'opacity=".22" transform="translate(0 4)"') +
      path(
        white,
        ink.linear([
          [0, '#ffffff'],
          [1, '#eadfce'],
        ]),
      ) +
      path(
        `M-34 ${round(y + 6)}c2 -20 64 -20 68 0c-6 18 -14 22 -18 30c-5 -12 -44 -14 -50 -30z`,
        ink.linear([
          [0, '#ffd451'],
          [1, '#f39a12'],
        ]),
      ) +
      glow(ink, -12, y, 12, 5, '#ffffff', 0.8)
    )
  },
}

/** Sauce that runs over the edge in thick drops. */
export const sauce = (colour = '#f5d9a0', drops: readonly number[] = [-0.5, 0.12, 0.66]): Layer => ({
  thickness: 5,
  draw(ink, y, width) {
    const w = width * 1.01
    const edge: Point[] = []
    // Steps of 1/22 of the width put two or three samples on each drop; a much coarser step could
    // miss drops altogether.
    for (let step = 0; step <= 44; step += 1) {
      const x = -w + (2 * w * step) / 44
      // Drops are narrow rounded bumps, 0.065 of the width to each side. The default three hang 9,
      // 14 and 11 deep at their centres. The test on distance is needed because the squared term
      // turns negative outside the bump and would pull the edge upwards.
      const drop = drops.reduce((sum, at, index) => {
        const distance = Math.abs(x / w - at) / 0.065
        return sum + (distance < 1 ? (1 - distance ** 2) * (9 + ((index * 5) % 8)) : 0)
      }, 0)
      edge.unshift([x, y + 2 + sag(x, w) + drop])
    }
    const top: Point[] = Array.from({ length: 13 }, (_, index) => {
      const x = -w + (2 * w * index) / 12
      return [x, y - 6 + sag(x, w) * 0.9]
    })
    const shape = curve([...top, ...edge])
    return (
      path(shape, '#2a0f02', 'opacity=".22" transform="translate(0 3)"') +
      path(
        shape,
        ink.linear([
          [0, lighter(colour, 0.25)],
          [1, darker(colour, 0.14)],
        ]),
      ) +
      drops
        .map((at) => ellipse(at * w - 2, y + 5 + sag(at * w, w), 1.7, 4.5, '#ffffff', 'opacity=".7"'))
        .join('')
    )
  },
})

/** Pulled meat, slaw and other loose things. */
export const strands = (colours: readonly string[], thickness = 20, count = 90): Layer => ({
  thickness,
  // A dark slab goes underneath so that gaps between the strands show meat and not the layer
  // below.
  draw: (ink, y, width) =>
    path(slab(ink, y, width * 1.02, thickness, { rough: 3 }), darker(colours[0] ?? '#7a3a1c', 0.35)) +
    Array.from({ length: count }, (_, index) => {
      const x = ink.between(-width * 1.04, width * 1.04)
      // Strands are laid from the top edge downwards, so lower ones overlap higher ones. With 90
      // strands and thickness 20, number 45 sits 8 above the baseline before sag, and the last
      // ones fall slightly below it.
      const at = y - thickness + sag(x, width) + (index / count) * (thickness + 4)
      const long = ink.between(12, 26)
      return line(
        `M${round(-long / 2)} 0q${round(long / 2)} ${round(ink.between(-7, 7))} ${round(long)} ${round(ink.between(-3, 3))}`,
        ink.pick(colours),
        ink.between(2.4, 4.6),
        `transform="translate(${round(x)} ${round(at)})"`,
      )
    }).join(''),
})

export const crumbles = (colours: readonly string[]): Layer => ({
  thickness: 8,
  draw: (ink, y, width) =>
    Array.from({ length: 30 }, () => {
      const x = ink.between(-width, width)
      const at = y - 1 + sag(x, width) + ink.between(-5, 4)
      const reach = ink.between(3.5, 7)
      const d = ink.blob(x, at, reach, reach * 0.8, 0.25, 7)
      // Each crumb's shadow is painted just before the crumb itself, so it also falls on crumbs
      // that were drawn earlier.
      return path(d, '#2a0f02', 'opacity=".2" transform="translate(0 2.4)"') + path(d, ink.pick(colours))
    }).join(''),
})

export const jalapenos: Layer = {
  thickness: 6,
  draw: (ink, y, width) =>
    discs(ink, y + 2, width * 1.04, 7, [-0.78, 0.8, -0.42, 0.42, 0], 0.16, '#3f7a24', '#a9cf6a'),
}

export interface Bun {
  colour: string
  seeds?: 'sesame' | 'mixed'
  /** Dark crust and flour, as on sourdough. */
  floured?: boolean
}
/**
 * `satisfies` checks every entry against `Bun` while keeping the exact keys, so `buns.sesame` can
 * serve as a known default.
 */
export const buns = {
  brioche: { colour: '#e0933a' },
  sesame: { colour: '#df923c', seeds: 'sesame' },
  dark: { colour: '#7a4a28', seeds: 'mixed' },
  sourdough: { colour: '#b9793c', floured: true },
} satisfies Record<string, Bun>

const crumb = '#f7e0b4'

/**
 * The upper edge is sampled as an open curve and the sides and base are appended as path data
 * ending where the lip began. At width 118 the base hangs about 12.8 below `y`, which leaves it
 * just above the ground line.
 */
function bottomBun(ink: Ink, y: number, width: number, { colour }: Bun): string {
  const thickness = 30
  const w = width * 0.97
  const lip: Point[] = []
  for (let step = 0; step <= 14; step += 1) {
    const x = -w + (2 * w * step) / 14
    lip.push([x, y - thickness + sag(x, w) * 0.8])
  }
  const top = y - thickness
  const shape =
    `${curve(lip, false)}C${round(w * 1.05)} ${round(top + 12)} ${round(w * 1.02)} ${round(y - 3)} ${round(w * 0.84)} ${round(y + 5)}` +
    `C${round(w * 0.5)} ${round(y + w * 0.135)} ${round(-w * 0.5)} ${round(y + w * 0.135)} ${round(-w * 0.84)} ${round(y + 5)}` +
    `C${round(-w * 1.02)} ${round(y - 3)} ${round(-w * 1.05)} ${round(top + 12)} ${round(-w)} ${round(top)}Z`
  return (
    path(
      shape,
      ink.linear([
        [0, lighter(colour, 0.42)],
        [0.3, lighter(colour, 0.16)],
        [0.7, colour],
        [1, darker(colour, 0.4)],
      ]),
    ) +
    path(shape, roundness(ink, 0.3)) +
    line(curve(lip, false), crumb, 5)
  )
}

/**
 * The middle of the lower edge hangs 0.13 of `w`, like the default sag, so the bun sits on the
 * layers without a gap. Flour goes under the soft highlight and seeds go over it, so the highlight
 * doesn't bleach the seeds.
 */
function topBun(ink: Ink, y: number, width: number, { colour, seeds, floured }: Bun): string {
  const w = width * 1.02
  const high = width * 0.72
  const dome =
    `M${round(-w)} ${round(y - 6)}C${round(-w * 1.06)} ${round(y - high * 0.72)} ${round(-w * 0.66)} ${round(y - high)} 0 ${round(y - high)}` +
    `S${round(w * 1.06)} ${round(y - high * 0.72)} ${round(w)} ${round(y - 6)}` +
    `C${round(w * 0.98)} ${round(y + 6)} ${round(w * 0.6)} ${round(y + w * 0.13)} 0 ${round(y + w * 0.13)}` +
    `S${round(-w * 0.98)} ${round(y + 6)} ${round(-w)} ${round(y - 6)}Z`
  const body = ink.radial(
    [
      [0, lighter(colour, 0.42)],
      [0.28, lighter(colour, 0.16)],
      [0.6, colour],
      [0.86, darker(colour, 0.24)],
      [1, darker(colour, 0.42)],
    ],
    0.4,
    0.26,
    0.78,
  )
  // Places seeds by trial: random spots are dropped if they miss the dome or crowd a seed already
  // placed. The limit of 900 tries ends the loop even when the wanted number doesn't fit.
  const grains = () => {
    const placed: Point[] = []
    const isMixed = seeds === 'mixed'
    const byColour = new Map<string, [number, number, number, number, number][]>()
    for (let tries = 0; tries < 900 && placed.length < (isMixed ? 90 : 66); tries += 1) {
      const u = ink.between(-0.92, 0.92)
      const v = ink.between(0.2, 0.95)
      // Here `u` runs across the dome and `v` up it. At `u` = 0.5 the allowed `v` is 0.2 to about
      // 0.83; towards the sides the range shrinks to almost nothing near 0.9.
      if (u * u + v * v > 0.94 || v < Math.abs(u) * 0.4) continue
      const x = u * w * 0.95
      const at = y - v * high
      // Vertical distance counts 1.25 times, so sesame seeds need 12 units sideways but only 9.6
      // up and down, which suits a surface seen at a slant.
      if (placed.some(([px, py]) => Math.hypot(px - x, (py - at) * 1.25) < (isMixed ? 9 : 12))) continue
      placed.push([x, at])
      const hue = isMixed ? ink.pick(['#f3dcae', '#3a2a20', '#c9a25c', '#e9c98a']) : '#fbeacb'
      // Seeds get thinner towards the top of the dome, from about 2.8 low down to about 2.3 near
      // the crown.
      const ry = 1.8 + Math.sqrt(Math.max(0, 1 - v * v * 0.8))
      const turn = Math.round(u * 55 + ink.between(-50, 50))
      byColour.set(hue, [...(byColour.get(hue) ?? []), [x, at, 4.4, ry, turn]])
    }
    // All shadows are drawn in one path before any seed, so no seed is darkened by its neighbour's
    // shadow.
    const shades = [...byColour.values()]
      .flat()
      .map(([x, at, rx, ry, turn]) => [x + 0.9, at + 1.7, rx, ry, turn] as const)
    const glints = isMixed
      ? []
      : [...byColour.values()].flat().map(([x, at, , , turn]) => [x - 0.8, at - 0.7, 2, 0.8, turn] as const)
    return (
      path(spots(shades), darker(colour, 0.5), 'opacity=".5"') +
      [...byColour].map(([hue, list]) => path(spots(list), hue)).join('') +
      path(spots(glints), '#ffffff', 'opacity=".6"')
    )
  }
  const flour = () =>
    [-0.5, 0, 0.5]
      .map((share) =>
        line(
          `M${round(share * w - 18)} ${round(y - high * 0.5)}q12 -${round(high * 0.26)} 40 -${round(high * 0.3)}`,
          '#fff3dc',
          7,
          'opacity=".5"',
        ),
      )
      .join('') + glow(ink, 0, y - high * 0.78, w * 0.6, high * 0.22, '#fff6e4', 0.55)
  return (
    path(dome, '#2a0f02', 'opacity=".28" transform="translate(0 5)"') +
    path(dome, body) +
    path(
      dome,
      ink.linear([
        [0, '#5a2406', 0],
        [0.72, '#5a2406', 0],
        [1, '#5a2406', 0.42],
      ]),
    ) +
    (floured ? flour() : '') +
    glow(ink, -w * 0.34, y - high * 0.74, w * 0.4, high * 0.17, '#ffffff', 0.62, -14) +
    (seeds ? grains() : '') +
    line(
      `M${round(-w * 0.9)} ${round(y + 1)}Q0 ${round(y + w * 0.22)} ${round(w * 0.9)} ${round(y + 1)}`,
      crumb,
      3.6,
      'opacity=".85"',
    )
  )
}

export interface Burger {
  bun?: Bun
  layers: readonly Layer[]
  /**
   * Half the breadth of the burger. The default of 118 is written both in `heightOf` and in
   * `burger` and has to stay the same in both.
   */
  width?: number
  /** Sauce that it stands in. */
  pool?: string
}

/**
 * Adds up the bottom bun, the layers, the dome and the sag below the baseline. Layers of 30 and 6
 * at width 118 give 166.3, while the drawn dome ends at 164.3, because the first layer sinks 2
 * into the bun. The factor 0.72 must match the dome height in `topBun`.
 */
export const heightOf = ({ layers, width = 118 }: Burger): number =>
  30 + layers.reduce((sum, layer) => sum + layer.thickness, 0) + width * 0.72 + width * 0.13

const puddle = (ink: Ink, width: number, colour: string) =>
  path(
    ink.blob(0, -4, width * 1.16, width * 0.22, 0.05),
    ink.linear([
      [0, lighter(colour, 0.2)],
      [1, colour],
    ]),
  ) + glow(ink, -width * 0.72, width * 0.07, 34, 5, '#ffffff', 0.5)

/** The burger stands on (0, 0). */
export function burger(ink: Ink, recipe: Burger): string {
  const { bun = buns.sesame, layers, width = 118, pool } = recipe
  // Starts above the ground by the depth of the sag, since the middle of the bottom bun hangs
  // below its baseline.
  let y = -width * 0.13
  let art =
    shadow(ink, 10, -2, width * 1.4, width * 0.3, 0.55) +
    (pool ? puddle(ink, width, pool) : '') +
    bottomBun(ink, y, width, bun)
  // Two less than the bun's thickness of 30, so the first filling overlaps the cut edge.
  y -= 28
  for (const layer of layers) {
    art += layer.draw(ink, y, width)
    // The baseline moves only after drawing, because a layer's `y` is its own lower edge; what
    // remains after the last layer is where the top bun rests.
    y -= layer.thickness
  }
  return art + topBun(ink, y, width, bun)
}
