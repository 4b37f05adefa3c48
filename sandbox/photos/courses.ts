import type { Chance } from './noise'
import type { Food, Spot } from './spot'
import { puddle } from './things/dairy'
import { strand } from './things/greens'
import { frill, leaf } from './things/herbs'
import { fold } from './things/meat'
import { ball } from './things/round'

/* Parts of dishes that several brands serve. */

/** A bed of leaves, highest in its middle. */
export const leaves = (spot: Spot, a: number, b = a, more: readonly Food[] = []) => {
  const amount = Math.round(a * b * 0.22) + 4
  spot.heap(frill('#7fa84a', 2.7), amount, a, b).heap(frill('#5f9233', 2.2), Math.round(amount * 0.6), a, b)
  spot.heap(leaf('#4f8a30', 1.8, 0.8), amount, a * 0.95, b * 0.95)
  // One after the other in a single scatter, so that no slice comes to lie on a tomato.
  const mixed = more.length * (Math.round(a * b * 0.1) + 2)
  let next = 0
  const turns = (chance: Chance) => {
    const food = more[next++ % more.length]!
    return typeof food === 'function' ? food(chance) : food
  }
  spot.scatter(turns, mixed, a * 0.86, b * 0.86, { lift: -0.15 })
}

export const pasta = (chance: Parameters<ReturnType<typeof strand>>[0]) =>
  strand(['#f3dc9c', '#ecd08a', '#f7e6b4'], 1.5, 0.3)(chance)
export const rice = ball('#fbf7ea', 0.24, { long: 1.8, surface: 'moist' })
export const lentil = ball('#5f5a34', 0.27, { surface: 'moist', skin: '#7d6a3c' })
export const cubed = (tone: string, r = 0.6) => ball(tone, r, { surface: 'moist' })
export const jelly = fold('#b5702c', '#8a4c18', { r: 1.1, marbled: 0 })

/** Mayonnaise, remoulade, cream: something white or yellow on top. */
export const spoonful = (tone: string, r = 1.5, spots = '') =>
  puddle(tone, r, r * 0.8, { high: 0.75, surface: 'moist', spots })
