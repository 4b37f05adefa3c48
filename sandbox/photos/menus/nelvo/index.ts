import type { Photo } from '../../photo'
import { savoury } from './savoury'
import { sweetThings, tablesOf } from './sweet'

const dishes: Record<string, Photo> = { ...savoury, ...sweetThings }

export const photos: Record<string, Photo> = { ...dishes, ...tablesOf(dishes) }
