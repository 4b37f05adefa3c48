import type { Place } from '../shopList'

export const places: readonly Place[] = [
  {
    alias: 'Kongens Nytorv',
    street: 'Kongens Nytorv 13',
    zip: '1050',
    city: 'København K',
    at: [12.5852, 55.6793],
    heats: true,
  },
  {
    alias: 'Østerbro',
    street: 'Østerbrogade 79',
    zip: '2100',
    city: 'København Ø',
    at: [12.5773, 55.7039],
    heats: true,
  },
  {
    alias: 'Aarhus',
    street: 'Søndergade 27',
    zip: '8000',
    city: 'Aarhus C',
    at: [10.2056, 56.1543],
    heats: true,
  },
  { alias: 'Odense', street: 'Kongensgade 61', zip: '5000', city: 'Odense C', at: [10.3798, 55.3983] },
]
