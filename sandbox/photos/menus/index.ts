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

/** Pictures that the client's own pages name, by how the name begins. */
const clientNames: Readonly<Record<number, Readonly<Record<string, string>>>> = {
  2: { tapas: 'tapasfad', allergener: 'groentfad', 'tolvik-festbord': 'festbord' },
  3: {
    tapas: 'tapasbraet',
    allergener: 'groen-brunch',
    lejlighedskager: 'kagebord',
    inspiration: 'sommeraften',
    'pimlo-information': 'brunchbord',
  },
  5: {
    tapas: 'disken',
    allergener: 'asparges-med-aeg',
    lejlighedskager: 'figentaerte',
    banner: 'middagsbord',
    vin: 'vinkaelder',
    cafe: 'bageriet',
  },
}

/** The name of the picture to show for any name: its own, or another one, always the same. */
export function nameOfPhoto(tenantId: number, name: string): string | undefined {
  if (photoNamed(tenantId, name)) return name
  const wanted = name.toLowerCase()
  const known = Object.entries(clientNames[tenantId] ?? {}).find(([start]) => wanted.startsWith(start))
  if (known) return known[1]
  const list = tables[tenantId]
  const number = Number(/\d+$/.exec(name)?.[0]) || name.length
  return list?.[number % list.length]
}
