import type { Photo } from '../../photo'
import { bread } from './bread'
import { cakes } from './cakes'
import { hot } from './hot'
import { platters } from './platters'
import { sides } from './sides'
import { tables } from './tables'

export const photos: Record<string, Photo> = { ...bread, ...platters, ...hot, ...sides, ...cakes, ...tables }
