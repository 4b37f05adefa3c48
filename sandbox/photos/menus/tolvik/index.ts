import type { Photo } from '../../photo'
import { bread } from './bread'
import { cakes } from './cakes'
import { plates } from './plates'
import { tables } from './tables'

export const photos: Record<string, Photo> = { ...bread, ...plates, ...cakes, ...tables }
