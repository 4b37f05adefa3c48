import type { Photo } from '../photo'
import { photos as nelvo } from './nelvo'
import { photos as pimlo } from './pimlo'
import { photos as tolvik } from './tolvik'

export const menus: Readonly<Record<number, Readonly<Record<string, Photo>>>> = {
  2: tolvik,
  3: pimlo,
  5: nelvo,
}

export const photoNamed = (tenantId: number, name: string): Photo | undefined => menus[tenantId]?.[name]
