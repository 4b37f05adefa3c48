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

/** Tables that stand for a shop, or for what nobody has taken a picture of. */
const tables: Readonly<Record<number, readonly string[]>> = {
  2: ['festbord', 'smoerrebroedsbord', 'den-store-buffet', 'bagerens-bord', 'moedebord', 'tapasfad'],
  3: ['brunchbord', 'reception-bord', 'sommeraften', 'kagebord', 'vaertens-bord', 'julebord'],
  5: ['disken', 'middagsbord', 'skaldyrsfad', 'vinkaelder', 'saesonens-bord', 'figentaerte'],
}

/** The name of the picture to show for any name: its own, or one of the tables, always the same. */
export function nameOfPhoto(tenantId: number, name: string): string | undefined {
  if (photoNamed(tenantId, name)) return name
  const list = tables[tenantId]
  const number = Number(/\d+$/.exec(name)?.[0]) || name.length
  return list?.[number % list.length]
}
