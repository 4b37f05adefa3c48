import type { Layer, Photo } from './photo'
import type { Food } from './spot'
import type { TableName } from './studio'
import { rye } from './things/bakery'
import * as china from './things/china'
import { filled } from './things/dairy'

interface Served {
  on?: TableName
  half?: number
}

const napkinAt =
  (x: number, y: number, turn: number, a = 8, b = 7): Layer =>
  (spot, { napkin }) =>
    spot.put(napkin(a, b), x, y, { turn })

/** Where someone will sit: a napkin with a fork to the left, a knife to the right. */
const cover: Layer = (spot, { cutlery, napkin }) => {
  const { chance } = spot
  spot.put(napkin(4.4, 8.5), -17, chance.between(-1.5, 1.5), { turn: chance.between(-0.08, 0.08) })
  spot.put(china.fork(cutlery), -16.8, chance.between(-0.5, 1), { turn: -1.57 + chance.between(-0.06, 0.06) })
  spot.put(china.knife(cutlery), 15.4, chance.between(-0.5, 0.5), { turn: -1.57 })
}

/** Food on a plate for one. */
export const plated = (food: Layer, { on, half = 11.6 }: Served = {}): Photo => ({
  half,
  on,
  beside: cover,
  lay(spot, studio) {
    spot.put(china.plate(12.4, studio.glaze))
    food(spot, studio)
  },
})

/** Open sandwiches side by side on a board. */
export const openSandwich = (
  topping: Layer,
  { bread = rye as Food, on, half = 8.4 }: Served & { bread?: Food } = {},
): Photo => ({
  half,
  on,
  beside: napkinAt(-15, 8, -0.5, 9, 6),
  lay(spot, studio) {
    spot.put(china.board(15.4, 8, studio.wood, studio.corner))
    for (const [x, turn] of [
      [-8.8, 1.5],
      [0.2, 1.62],
      [9.2, 1.54],
    ] as const) {
      const piece = spot.at(x, 0, turn)
      piece.put(bread)
      topping(piece, studio)
    }
  },
})

/** A large oval dish for the middle of the table. */
export const platter = (food: Layer, { on, half = 15 }: Served = {}): Photo => ({
  half,
  on,
  beside: napkinAt(22, -11, 0.4),
  lay(spot, studio) {
    spot.put(china.platter(23, 14.8, studio.glaze))
    food(spot, studio)
  },
})

export const boarded = (food: Layer, { on, half = 14 }: Served = {}): Photo => ({
  half,
  on,
  beside: napkinAt(-23, 12, -0.35),
  lay(spot, studio) {
    spot.put(china.board(21.5, 13.2, studio.wood, studio.corner))
    food(spot, studio)
  },
})

/** A bowl with its spoon beside it. */
export const bowled = (food: Layer, { on, half, r = 11 }: Served & { r?: number } = {}): Photo => ({
  half: half ?? r * 1.08,
  on,
  beside(spot, studio) {
    spot.put(studio.napkin(7, 6), -r - 4, r * 0.6, { turn: -0.5 })
    spot.put(china.spoon(studio.cutlery), r + 4, 1, { turn: -1.4 })
  },
  lay(spot, studio) {
    spot.put(china.bowl(r, studio.accent))
    food(spot, studio)
  },
})

/** A whole cake or loaf on a plate of its own size. */
export const whole = (r: number, food: Layer, { on, half = r * 1.14 }: Served = {}): Photo => ({
  half,
  on,
  beside: napkinAt(r + 7, r * 0.7, 0.5, 8, 6),
  lay(spot, studio) {
    spot.put(china.plate(r * 1.16, studio.glaze))
    food(spot, studio)
  },
})

/** Straight from the oven, in its dish. */
export const baked = (a: number, b: number, food: Layer, { on, half = b * 1.08 }: Served = {}): Photo => ({
  half,
  on,
  beside: napkinAt(-a - 1, b * 0.5, -0.3, 9, 7),
  lay(spot, studio) {
    spot.put(china.ovenDish(a, b, studio.accent))
    food(spot, studio)
  },
})

type Guest = readonly [dish: Photo | Layer, x: number, y: number, turn?: number]

/** A whole table, for wide pictures: several dishes at their places. */
export const feast = (half: number, on: TableName, ...guests: readonly Guest[]): Photo => ({
  half,
  on,
  lay(spot, studio) {
    for (const [dish, x, y, turn = 0] of guests) {
      const lay = typeof dish === 'function' ? dish : dish.lay
      lay(spot.at(x, y, turn), studio)
    }
  },
})

/* ---------- What stands between the dishes ---------- */

export const napkin =
  (a = 8, b = 7): Layer =>
  (spot, studio) =>
    spot.put(studio.napkin(a, b))
export const cutlery: Layer = (spot, studio) => {
  spot
    .put(china.fork(studio.cutlery), -1.2, 0, { turn: -1.57 })
    .put(china.knife(studio.cutlery), 1.6, 0.4, { turn: -1.57 })
}
export const emptyPlate =
  (r = 11): Layer =>
  (spot, studio) =>
    spot.put(china.plate(r, studio.glaze))
export const drink =
  (tone: string, r = 3.4, more?: Parameters<typeof china.glass>[2]): Layer =>
  (spot) =>
    spot.put(china.glass(r, tone, more))
export const coffee: Layer = (spot, studio) => {
  spot.put(china.plate(6.6, studio.glaze)).put(china.cup(3.9, studio.glaze))
}
/** A small bowl of sauce or dip. */
export const dip =
  (tone: string, r = 3.6, swirl = ''): Layer =>
  (spot, studio) => {
    spot.put(china.bowl(r, studio.accent)).put(filled(r * 0.84, tone, { high: r * 0.3, swirl }))
  }
