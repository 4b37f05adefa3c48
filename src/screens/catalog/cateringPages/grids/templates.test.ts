/*
 * Checks the arrangement of grids by reading the finished `grid-template-areas` strings back into
 * cells. `cellsOf` and `order` do that reading, so the tests judge what the browser gets and not
 * the short plans.
 */
import { expect, it } from 'vitest'
import { cellShapes, gridAreas, shownItems, type Width } from './templates'

const names = 'T0 T1a T2a T3a T3b T3c T3d T4a T4b T5a T5b T6b T6c T7a T9a T12a'.split(' ')
const widths: Width[] = ['wide', 'small', 'narrow']

const cellsOf = (areas: string) =>
  areas
    .slice(1, -1)
    .split('" "')
    .map((row) => row.split(' '))

/** The items in reading order. */
const order = (areas: string) => [...new Set(cellsOf(areas).flat())].filter((cell) => cell !== '.').join(' ')

it.each(names)('gives every item of %s one rectangle at each width', (name) => {
  const count = shownItems(name, 20)
  for (const width of widths) {
    const rows = cellsOf(gridAreas(name, count)[width])
    // CSS drops the whole property if the rows differ in length.
    expect(new Set(rows.map((row) => row.length)).size).toBe(1)
    for (let position = 0; position < count; position += 1) {
      const places = rows.flatMap((row, y) =>
        row.flatMap((cell, x) => (cell === `i${position}` ? [{ x, y }] : [])),
      )
      // An item is a rectangle if it has as many cells as its width times its height: in "0 0 1 /
      // 0 0 2", item 0 has 4 = 2 * 2. An item without cells fails too, since the sides become
      // infinite.
      const side = (axis: 'x' | 'y') => {
        const values = places.map((place) => place[axis])
        return Math.max(...values) - Math.min(...values) + 1
      }
      expect([name, width, position, places.length]).toEqual([name, width, position, side('x') * side('y')])
    }
  }
})

it.each([
  ['T3b', 'narrow', 3, 'i2 i0 i1'],
  ['T5a', 'narrow', 5, 'i0 i1 i3 i2 i4'],
  ['T5b', 'small', 5, 'i0 i2 i3 i1 i4'],
  ['T0', 'wide', 4, 'i0 i1 i2 i3'],
] as const)('reads %s at the %s width with %i items as %s', (name, width, count, expected) => {
  expect(order(gridAreas(name, count)[width])).toBe(expected)
})

it('shows as many items as the template has places, and leaves out rows without any', () => {
  expect([shownItems('T4a', 6), shownItems('T4a', 3), shownItems('T0', 30), shownItems('T8x', 4)]).toEqual([
    4, 3, 30, 0,
  ])
  // With three items, the third row "3 . ." has nothing left to show.
  expect(cellsOf(gridAreas('T4a', 3).wide)).toHaveLength(2)
})

it('tells how much of its row an item fills, and where all are alike', () => {
  const shapes = cellShapes(gridAreas('T6b', 6).wide)
  expect(shapes.get('i0')).toEqual({ share: 2 / 3, isInEvenRow: false })
  expect(shapes.get('i1')).toEqual({ share: 1 / 3, isInEvenRow: false })
  expect(shapes.get('i4')).toEqual({ share: 1 / 3, isInEvenRow: true })
  // Item 0 spans both rows and isn't alike; items 1 and 2 beside it are single cells.
  const besideTall = cellShapes(gridAreas('T5a', 5).wide)
  expect([besideTall.get('i0')?.isInEvenRow, besideTall.get('i1')?.isInEvenRow]).toEqual([false, true])
})
