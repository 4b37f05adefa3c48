import type { CellLayout } from '@/domains2/orders/types'

/**
 * How grids are arranged. Rows are separated by "/". A number is the index of an item. If it occurs several times, the item
 * fills all these places. A dot is an empty place.
 */
interface Template {
  wide: string
  small: string
  /** For phones, where the items are below each other. Defaults to the order of the items. */
  narrow?: string
}

const besideTwo = '0 0 1 / 0 0 2'

const templates: Readonly<Record<string, Template | undefined>> = {
  T1a: { wide: '0', small: '0' },
  T2a: { wide: '0 0 1', small: '0 0 0 / 1 . .' },
  T3a: { wide: besideTwo, small: '0 0 / 1 2' },
  T3b: { wide: '0 2 2 / 1 2 2', small: '2 2 / 0 1', narrow: '2 / 0 / 1' },
  T3c: { wide: '0 1 2', small: '0 0 / 1 2' },
  // On large screens, more than three items are shown in a carousel.
  T3d: { wide: '0 1 2', small: '0 0 / 1 2' },
  T4a: { wide: `${besideTwo} / 3 . .`, small: '0 0 / 1 2 / 3 .' },
  T4b: { wide: '0 1 / 2 3', small: '0 / 1 / 2 / 3' },
  T5a: { wide: '0 1 2 / 0 3 4', small: '0 0 / 1 3 / 2 4', narrow: '0 / 1 / 3 / 2 / 4' },
  T5b: { wide: '0 0 1 / 0 0 4 / 2 3 4', small: '0 / 2 / 3 / 1 / 4', narrow: '0 / 2 / 3 / 1 / 4' },
  T6b: { wide: `${besideTwo} / 3 4 5`, small: '0 0 / 1 2 / 3 4 / 5 .' },
  T6c: { wide: '0 1 2 / 3 4 5', small: '0 0 / 1 2 / 3 3 / 4 5' },
  T7a: { wide: `${besideTwo} / 3 5 6 / 4 5 6`, small: '0 0 / 1 2 / 3 5 / 4 5 / 6 .' },
  T9a: { wide: `${besideTwo} / 3 4 5 / 6 7 8`, small: '0 0 / 1 2 / 3 4 / 5 6 / 7 8' },
  T12a: {
    wide: `${besideTwo} / 3 4 5 / 6 7 8 / 9 10 11`,
    small: '0 0 / 1 2 / 3 4 / 5 6 / 7 8 / 9 10 / 11 .',
  },
}

const cellLayouts: Readonly<Record<string, Readonly<Record<number, CellLayout>> | undefined>> = {
  T5a: { 0: { textOnImage: false, textAlign: 'bottom' } },
  T5b: { 4: { textOnImage: false, textAlign: 'bottom' } },
  T7a: {
    0: { textAlign: 'bottom right' },
    5: { textOnImage: false, textAlign: 'top' },
    6: { textOnImage: false, textAlign: 'bottom' },
  },
}

/** Cells that leave out the picture on phones if they have a text. */
const plainOnPhones: Readonly<Record<string, readonly number[] | undefined>> = {
  T2a: [1],
  T3c: [2],
  T3d: [2],
  T6c: [2, 5],
}

export const layoutOfCell = (template: string, position: number): CellLayout =>
  cellLayouts[template]?.[position] ?? {}

export const isPlainOnPhones = (template: string, position: number): boolean =>
  Boolean(plainOnPhones[template]?.includes(position))

export type Width = 'wide' | 'small' | 'narrow'
type Cells = string[][]

const rowsOf = (plan: string): Cells => plan.split(' / ').map((row) => row.split(' '))

/** Arranges any number of items with `perRow` in each row. */
const evenRows = (count: number, perRow: number): Cells =>
  Array.from({ length: Math.ceil(count / perRow) }, (_, row) =>
    Array.from({ length: perRow }, (_, column) => {
      const position = row * perRow + column
      return position < count ? String(position) : '.'
    }),
  )

/** Converts the rows to the CSS property `grid-template-areas`. Leaves out empty rows. */
const asAreas = (rows: Cells, count: number): string =>
  rows
    .filter((row) => row.some((cell) => Number(cell) < count))
    .map((row) => `"${row.map((cell) => (cell === '.' ? cell : areaOf(Number(cell)))).join(' ')}"`)
    .join(' ')

/** The name of an item's grid area. */
export const areaOf = (position: number): string => `i${position}`

/** How many of `count` items the template can show. 0 if there is no such template. */
export function shownItems(template: string, count: number): number {
  if (template === 'T0') return count
  return Object.hasOwn(templates, template) ? Math.min(count, Number(/\d+/.exec(template)?.[0])) : 0
}

/** The template's grid areas for each width of the page. */
export function gridAreas(template: string, count: number): Record<Width, string> {
  const one = asAreas(evenRows(count, 1), count)
  if (template === 'T0') {
    const three = asAreas(evenRows(count, 3), count)
    return { wide: three, small: three, narrow: one }
  }
  const { wide = '', small = '', narrow } = templates[template] ?? {}
  return {
    wide: asAreas(rowsOf(wide), count),
    small: asAreas(rowsOf(small), count),
    narrow: narrow ? asAreas(rowsOf(narrow), count) : one,
  }
}

export interface CellShape {
  /** The fraction of the row that the item fills. */
  share: number
  /** All items in the row have the same size, so their pictures have the same height. */
  isInEvenRow: boolean
}

/** The shapes of the cells, by the names of their grid areas. */
export function cellShapes(areas: string): Map<string, CellShape> {
  const rows = areas.split('" "').map((row) => row.replaceAll('"', '').split(' '))
  const places = new Map<string, number>()
  for (const area of rows.flat()) places.set(area, (places.get(area) ?? 0) + 1)
  const shapes = new Map<string, CellShape>()
  for (const row of rows) {
    const small = row.filter((area) => places.get(area) === 1)
    const isAmongAlike = small.length > 1 || row.every((area) => area === '.' || small.includes(area))
    for (const area of row) {
      const isInEvenRow = isAmongAlike && small.includes(area)
      const share = row.filter((other) => other === area).length / row.length
      shapes.set(area, { share, isInEvenRow })
    }
  }
  return shapes
}
