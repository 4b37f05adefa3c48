/*
 * Shares the garnishes and the close plate framing that the dinner and sea dishes build on, so a
 * change here shows in both sets.
 */
import type { Layer, Photo } from '../../photo'
import { plated } from '../../serve'
import type { Spot } from '../../spot'
import type { TableName } from '../../studio'
import { puddle } from '../../things/dairy'
import { flower, sprig } from '../../things/herbs'

export const thyme = sprig('#66784a', 0.14, 1.7)
export const petal = flower('#d9c2e0', 0.7, '#8a6aa0')
/**
 * Thirteen small drops spread over 4.6 by 3.4 around the given point, or the centre when x and y
 * are left out.
 */
export const greenOil = (spot: Spot, x = 0, y = 0) =>
  spot.at(x, y).scatter(puddle('#5c7a2a', 0.5, 0.4, { high: 0.12 }), 13, 4.6, 3.4)

/** Little on a large plate, seen from near by. */
export const fine = (food: Layer, { on }: { on: TableName }): Photo => plated(food, { on, half: 8.8 })
