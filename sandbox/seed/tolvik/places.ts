import type { Place } from '../shopList'

export const places: readonly Place[] = [
  {
    alias: 'Rødovre',
    street: 'Rødovre Centrum 1',
    zip: '2610',
    city: 'Rødovre',
    at: [12.4586, 55.6798],
    heats: true,
  },
  {
    alias: 'Ishøj',
    street: 'Ishøj Store Torv 20',
    zip: '2635',
    city: 'Ishøj',
    at: [12.3556, 55.6147],
    heats: true,
  },
  {
    alias: 'Lyngby',
    street: 'Klampenborgvej 230',
    zip: '2800',
    city: 'Kongens Lyngby',
    at: [12.5071, 55.7714],
  },
  {
    alias: 'Odense',
    street: 'Ørbækvej 75',
    zip: '5220',
    city: 'Odense SØ',
    at: [10.4299, 55.3819],
    heats: true,
  },
  { alias: 'Aarhus', street: 'Agerøvej 7', zip: '8381', city: 'Tilst', at: [10.1137, 56.1902], heats: true },
  { alias: 'Aalborg', street: 'Hobrovej 452', zip: '9200', city: 'Aalborg SV', at: [9.8858, 57.0079] },
]
