/*
 * Lists the shops with address, position and opening hours; rules and dishes refer to them by
 * alias.
 */
import type { Place } from '../shopList'

/** Two of the food halls are open on Sundays. */
const week = { opens: 10, closes: 19, closedOn: [7] }

/**
 * `at` holds longitude before latitude. Four shops share the one `week` object, so editing it
 * changes them all. Aarhus has the same hours but writes its own, because it is open on Sundays.
 */
export const places: readonly Place[] = [
  {
    alias: 'Kongens Nytorv',
    street: 'Kongens Nytorv 13',
    zip: '1050',
    city: 'København K',
    at: [12.5852, 55.6793],
    week: { opens: 10, closes: 20 },
    heats: true,
  },
  {
    alias: 'Østerbro',
    street: 'Østerbrogade 79',
    zip: '2100',
    city: 'København Ø',
    at: [12.5773, 55.7039],
    week,
    heats: true,
  },
  {
    alias: 'Lyngby',
    street: 'Lyngby Hovedgade 43',
    zip: '2800',
    city: 'Kongens Lyngby',
    at: [12.5041, 55.7697],
    week,
  },
  { alias: 'Odense', street: 'Kongensgade 61', zip: '5000', city: 'Odense C', at: [10.3798, 55.3983], week },
  {
    alias: 'Aarhus',
    street: 'Søndergade 27',
    zip: '8000',
    city: 'Aarhus C',
    at: [10.2056, 56.1543],
    week: { opens: 10, closes: 19 },
    heats: true,
    options: { newYearsMenuSoldOut: true },
  },
  { alias: 'Aalborg', street: 'Nytorv 8', zip: '9000', city: 'Aalborg', at: [9.9217, 57.0488], week },
]
