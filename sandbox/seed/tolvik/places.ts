/*
 * Lists the tenant's ten shops with address, position, hours and special options. The alias is the
 * name by which the ordering limits and the notIn field of a dish point at a shop, so it must stay
 * unique and in step with them.
 */
import type { Place } from '../shopList'

/**
 * One object shared by all ten shops, open from 9 to 20. Giving one shop other hours takes an
 * object of its own; editing this one changes them all.
 */
const week = { opens: 9, closes: 20 }
const driveIn = { driveInDeliveryEnabled: true }

/**
 * Coordinates are written longitude first, as in 12.4586 east and 55.6798 north. An alias may
 * differ from the city, as with "Aarhus" in Tilst, so look shops up by alias.
 */
export const places: readonly Place[] = [
  {
    alias: 'Rødovre',
    street: 'Rødovre Centrum 1',
    zip: '2610',
    city: 'Rødovre',
    at: [12.4586, 55.6798],
    week,
    heats: true,
    options: driveIn,
  },
  {
    alias: 'Ishøj',
    street: 'Ishøj Store Torv 20',
    zip: '2635',
    city: 'Ishøj',
    at: [12.3556, 55.6147],
    week,
    heats: true,
    options: driveIn,
  },
  {
    alias: 'Lyngby',
    street: 'Klampenborgvej 230',
    zip: '2800',
    city: 'Kongens Lyngby',
    at: [12.5071, 55.7714],
    week,
    options: {
      newYearsMenuSoldOut: true,
      extraInfoBoxes: [{ active: true, index: 1, message: 'Afhentning ved indgang B, mens vi bygger om.' }],
    },
  },
  {
    alias: 'Hillerød',
    street: 'Slangerupgade 60',
    zip: '3400',
    city: 'Hillerød',
    at: [12.3015, 55.9262],
    week,
  },
  {
    alias: 'Næstved',
    street: 'Holsted Park 12',
    zip: '4700',
    city: 'Næstved',
    at: [11.7795, 55.2513],
    week,
    heats: true,
  },
  {
    alias: 'Odense',
    street: 'Ørbækvej 75',
    zip: '5220',
    city: 'Odense SØ',
    at: [10.4299, 55.3819],
    week,
    heats: true,
    options: driveIn,
  },
  { alias: 'Esbjerg', street: 'Gammelvej 28', zip: '6700', city: 'Esbjerg', at: [8.4689, 55.4872], week },
  {
    alias: 'Aarhus',
    street: 'Agerøvej 7',
    zip: '8381',
    city: 'Tilst',
    at: [10.1137, 56.1902],
    week,
    heats: true,
    options: driveIn,
  },
  { alias: 'Randers', street: 'Randersvej 90', zip: '8900', city: 'Randers C', at: [10.0389, 56.4391], week },
  { alias: 'Aalborg', street: 'Hobrovej 452', zip: '9200', city: 'Aalborg SV', at: [9.8858, 57.0079], week },
]
