/*
 * Lists shops as plain data in the shape that shopsAt turns into seed shops. Order counts there:
 * the index goes into each shop's id and number, so an entry put in the middle shifts those after
 * it. Keys left out, such as ways and timeZone, fall back to the chain's values.
 */
import type { Place } from '../shopList'

/**
 * Every entry holds this same object, so changing it through one place would change the opening
 * hours of all.
 */
const week = { opens: 7, closes: 21 }

export const places: readonly Place[] = [
  {
    alias: 'Frederiksberg',
    street: 'Falkoner Allé 21',
    zip: '2000',
    city: 'Frederiksberg',
    at: [12.5331, 55.6812],
    week,
    heats: true,
  },
  {
    alias: 'Hellerup',
    street: 'Strandvejen 64',
    zip: '2900',
    city: 'Hellerup',
    at: [12.5781, 55.7303],
    week,
    heats: true,
  },
  {
    alias: 'Roskilde',
    street: 'Københavnsvej 65',
    zip: '4000',
    city: 'Roskilde',
    at: [12.1097, 55.6468],
    week,
    options: {
      extraInfoBoxes: [
        { active: true, index: 1, message: 'Bryllupskager hentes hos bageren ved parkeringen.' },
      ],
    },
  },
  { alias: 'Rønne', street: 'Snellemark 30', zip: '3700', city: 'Rønne', at: [14.6972, 55.1002], week },
  {
    alias: 'Svendborg',
    street: 'Vestergade 165',
    zip: '5700',
    city: 'Svendborg',
    at: [10.5926, 55.0653],
    week,
  },
  {
    alias: 'Haderslev',
    street: 'Ribe Landevej 1',
    zip: '6100',
    city: 'Haderslev',
    at: [9.4716, 55.2541],
    week,
  },
  {
    alias: 'Horsens',
    street: 'Vejlevej 1',
    zip: '8700',
    city: 'Horsens',
    at: [9.8385, 55.8581],
    week,
    heats: true,
  },
  { alias: 'Viborg', street: 'Holstebrovej 10', zip: '8800', city: 'Viborg', at: [9.3887, 56.4541], week },
]
