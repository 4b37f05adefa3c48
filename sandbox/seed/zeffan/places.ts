/*
 * Lists the places that the burger chain's seed turns into shops. Most are plain, and the others
 * each show a special state, such as closing soon, being closed for repairs or lying in another
 * time zone.
 */
import type { Place } from '../shopList'

/**
 * In sandbox/shops.ts a closed flag of true in the shop's options turns enabled off, even within
 * the opening hours.
 */
const closedFor = (message: string) => ({ temporarilyClosedOptions: { closed: true, message } })

/**
 * Order matters: the first place gets number 601 and the thirteenth 613, and the seed's overrides
 * pick shops by position. Add new places at the end, or existing shops change id. Coordinates are
 * longitude first, then latitude. The hours words are cases of the switch in hoursAround.
 */
export const zeffanPlaces: readonly Place[] = [
  { alias: 'Nørrebro', street: 'Nørrebrogade 88', zip: '2200', city: 'København N', at: [12.5503, 55.6938] },
  {
    alias: 'Aalborg',
    street: 'Boulevarden 9',
    zip: '9000',
    city: 'Aalborg',
    at: [9.9217, 57.0456],
    hours: 'closesSoon',
  },
  {
    alias: 'Esbjerg',
    street: 'Kongensgade 35',
    zip: '6700',
    city: 'Esbjerg',
    at: [8.4519, 55.4664],
    hours: 'closedNow',
  },
  { alias: 'Aarhus', street: 'Jægergårdsgade 64', zip: '8000', city: 'Aarhus C', at: [10.2019, 56.1493] },
  { alias: 'Odense', street: 'Kongensgade 61', zip: '5000', city: 'Odense C', at: [10.3798, 55.3983] },
  {
    alias: 'Amager',
    street: 'Amagerbrogade 112',
    zip: '2300',
    city: 'København S',
    at: [12.6047, 55.6607],
    ways: ['PARKING_LOT'],
  },
  {
    alias: 'Randers',
    street: 'Slotsgade 2',
    zip: '8900',
    city: 'Randers C',
    at: [10.0374, 56.4617],
    hours: 'opensLater',
  },
  { alias: 'Silkeborg', street: 'Vestergade 15', zip: '8600', city: 'Silkeborg', at: [9.5485, 56.1701] },
  {
    alias: 'Næstved',
    street: 'Axeltorv 9',
    zip: '4700',
    city: 'Næstved',
    at: [11.7599, 55.2299],
    options: closedFor('Ovnen er ved at blive skiftet. Vi tænder flammen igen på mandag.'),
  },
  { alias: 'Hillerød', street: 'Slotsgade 38', zip: '3400', city: 'Hillerød', at: [12.3072, 55.9289] },
  {
    // In another time zone than the other shops.
    alias: 'Nuuk',
    street: 'Imaneq 18',
    zip: '3900',
    city: 'Nuuk',
    at: [-51.7366, 64.1767],
    timeZone: 'America/Nuuk',
  },
  { alias: 'Sønderborg', street: 'Perlegade 28', zip: '6400', city: 'Sønderborg', at: [9.7891, 54.9113] },
  {
    alias: 'Testkøkkenet',
    street: 'Flæsketorvet 26',
    zip: '1711',
    city: 'København V',
    at: [12.5601, 55.6684],
    options: { isSecretRestaurant: true },
  },
]
