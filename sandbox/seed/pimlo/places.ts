import type { Place } from '../shopList'

export const places: readonly Place[] = [
  {
    alias: 'Frederiksberg',
    street: 'Falkoner Allé 21',
    zip: '2000',
    city: 'Frederiksberg',
    at: [12.5331, 55.6812],
    heats: true,
  },
  {
    alias: 'Hellerup',
    street: 'Strandvejen 64',
    zip: '2900',
    city: 'Hellerup',
    at: [12.5781, 55.7303],
    heats: true,
  },
  { alias: 'Roskilde', street: 'Københavnsvej 65', zip: '4000', city: 'Roskilde', at: [12.1097, 55.6468] },
  { alias: 'Svendborg', street: 'Vestergade 165', zip: '5700', city: 'Svendborg', at: [10.5926, 55.0653] },
  {
    alias: 'Horsens',
    street: 'Vejlevej 1',
    zip: '8700',
    city: 'Horsens',
    at: [9.8385, 55.8581],
    heats: true,
  },
  { alias: 'Viborg', street: 'Holstebrovej 10', zip: '8800', city: 'Viborg', at: [9.3887, 56.4541] },
]
