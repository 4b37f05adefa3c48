import { Chance } from './noise'
import type { Place, Table, Thing } from './table'

/** A thing, or the way to make another one that differs a little. */
export type Food = Thing | ((chance: Chance) => Thing)

interface Spread extends Place {
  /** All turned the same way, give or take a little. */
  aligned?: boolean
}

/** A place on the table from which things are laid out; lengths are centimetres. */
export class Spot {
  constructor(
    readonly table: Table,
    readonly chance: Chance,
    private readonly x = 0,
    private readonly y = 0,
    private readonly turn = 0,
  ) {}

  at(x: number, y: number, turn = 0): Spot {
    const [px, py] = this.point(x, y)
    return new Spot(this.table, this.chance, px, py, this.turn + turn)
  }

  private point(x: number, y: number): [number, number] {
    const cos = Math.cos(this.turn)
    const sin = Math.sin(this.turn)
    return [this.x + x * cos - y * sin, this.y + x * sin + y * cos]
  }

  private made = (food: Food): Thing => (typeof food === 'function' ? food(this.chance) : food)

  put(food: Food, x = 0, y = 0, place: Place = {}): this {
    const [px, py] = this.point(x, y)
    this.table.put(this.made(food), px, py, { ...place, turn: (place.turn ?? 0) + this.turn })
    return this
  }

  private turned({ turn = 0, aligned, ...place }: Spread): Place {
    return {
      ...place,
      turn: turn + (aligned ? this.chance.between(-0.16, 0.16) : this.chance.between(0, 6.28)),
    }
  }

  /** A pile that is highest in its middle. */
  heap(food: Food, count: number, a: number, b = a, place: Spread = {}): this {
    for (let index = 0; index < count; index += 1) {
      const far = Math.sqrt(1 - (index + 0.5) / count) * 0.94
      const angle = index * 2.39996 + this.chance.between(-0.3, 0.3)
      this.put(food, Math.cos(angle) * far * a, Math.sin(angle) * far * b, this.turned(place))
    }
    return this
  }

  /** Here and there, never two on one spot. */
  scatter(food: Food, count: number, a: number, b = a, place: Spread = {}): this {
    const start = this.chance.between(0, 6.28)
    for (let index = 0; index < count; index += 1) {
      const far = Math.sqrt((index + this.chance.between(0.2, 0.8)) / count)
      const angle = start + index * 2.39996
      this.put(food, Math.cos(angle) * far * a, Math.sin(angle) * far * b, this.turned(place))
    }
    return this
  }

  /** One behind the other, each a little over the last one. */
  row(
    food: Food,
    count: number,
    from: readonly [number, number],
    to: readonly [number, number],
    place: Spread = {},
  ): this {
    for (let index = 0; index < count; index += 1) {
      const share = count === 1 ? 0.5 : index / (count - 1)
      const x = from[0] + (to[0] - from[0]) * share
      const y = from[1] + (to[1] - from[1]) * share
      this.put(food, x, y, this.turned({ aligned: true, ...place }))
    }
    return this
  }

  /** Around the middle, all facing outwards. */
  ring(food: Food, count: number, r: number, place: Place & { from?: number; to?: number } = {}): this {
    const { from = 0, to = Math.PI * 2, turn = 0, ...more } = place
    for (let index = 0; index < count; index += 1) {
      const angle = from + ((to - from) * index) / count
      this.put(food, Math.cos(angle) * r, Math.sin(angle) * r, { ...more, turn: turn + angle })
    }
    return this
  }

  /** In lines and columns, as on a baker's tray. */
  grid(food: Food | readonly Food[], columns: number, rows: number, gap: number, place: Spread = {}): this {
    const foods = Array.isArray(food) ? (food as readonly Food[]) : [food as Food]
    for (let row = 0; row < rows; row += 1) {
      for (let column = 0; column < columns; column += 1) {
        const next = foods[(row + column * 2) % foods.length]!
        const [x, y] = [(column - (columns - 1) / 2) * gap, (row - (rows - 1) / 2) * gap]
        this.put(next, x, y, this.turned({ aligned: true, ...place }))
      }
    }
    return this
  }
}
