import type { Food, Spot } from './spot'
import { cover, type Studio, type TableName } from './studio'
import type { Photo } from './photo'
import * as china from './things/china'
import { rye } from './things/bakery'

export type Layer = (spot: Spot, studio: Studio) => void

/** Food on a plate for one. */
export const plated = (lay: Layer, on?: TableName): Photo => ({
  half: 14.6,
  on,
  lay(spot, studio) {
    cover(spot, studio, 13.5)
    spot.put(china.plate(13.5, studio.glaze))
    lay(spot, studio)
  },
})

/** Two open sandwiches on a board. */
export const openSandwich = (
  topping: Layer,
  { bread = rye as Food, on = undefined as TableName | undefined } = {},
): Photo => ({
  half: 10,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(9, 6), -14, 8, { turn: -0.5 })
    spot.put(china.board(14.6, 8.6, studio.wood, studio.corner))
    for (const [x, turn] of [
      [-7, 1.45],
      [6.6, 1.62],
    ] as const) {
      const piece = spot.at(x, 0, turn)
      piece.put(bread)
      topping(piece, studio)
    }
  },
})

/** A large dish for the middle of the table. */
export const platter = (lay: Layer, on?: TableName): Photo => ({
  half: 17,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(8, 7), 21, -11, { turn: 0.4 })
    spot.put(china.platter(24, 15.5, studio.glaze))
    lay(spot, studio)
  },
})

export const boarded = (lay: Layer, on?: TableName): Photo => ({
  half: 17,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(8, 8), -24, 12, { turn: -0.35 })
    spot.put(china.board(23, 14.5, studio.wood, studio.corner))
    lay(spot, studio)
  },
})

/** A bowl, with its spoon beside it. */
export const bowled = (lay: Layer, { r = 11, on = undefined as TableName | undefined } = {}): Photo => ({
  half: r * 1.22,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(7, 6), -r - 4, r * 0.6, { turn: -0.5 })
    spot.put(china.spoon(studio.cutlery), r + 4.4, 1, { turn: -1.4 })
    spot.put(china.bowl(r, studio.accent))
    lay(spot, studio)
  },
})

/** A cake or a loaf on a plate of its own size. */
export const whole = (r: number, lay: Layer, on?: TableName): Photo => ({
  half: r * 1.28,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(8, 6), r + 7, r * 0.7, { turn: 0.5 })
    spot.put(china.plate(r * 1.16, studio.glaze))
    lay(spot, studio)
  },
})

export const baked = (a: number, b: number, lay: Layer, on?: TableName): Photo => ({
  half: b * 1.2,
  on,
  lay(spot, studio) {
    spot.put(studio.napkin(9, 7), -a - 1, b * 0.5, { turn: -0.3 })
    spot.put(china.ovenDish(a, b, studio.accent))
    lay(spot, studio)
  },
})
