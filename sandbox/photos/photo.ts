import { expose } from './light'
import { Chance } from './noise'
import { Spot } from './spot'
import type { Studio, TableName } from './studio'
import { Table } from './table'

export type Layer = (spot: Spot, studio: Studio) => void

/** A picture to be taken: what is served, what lies around it, and how much of it is seen. */
export interface Photo {
  /** Centimetres from the middle to the upper edge. */
  half: number
  on?: TableName
  lay: Layer
  beside?: Layer
}

/** Three bytes a point. */
export function take(name: string, photo: Photo, studio: Studio, width: number, height: number): Uint8Array {
  // On tall pictures the sides decide how much is seen.
  const half = Math.max(photo.half, (photo.half * 1.15 * height) / width)
  const table = new Table(width, height, height / 2 / half)
  const spot = new Spot(table, new Chance(name))
  spot.put(studio.tables[photo.on ?? 'pale'])
  photo.beside?.(spot, studio)
  photo.lay(spot, studio)
  return expose(table, studio.light)
}
