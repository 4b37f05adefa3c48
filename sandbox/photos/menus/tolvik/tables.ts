/*
 * Sets whole tables for wide pictures by placing finished dishes, drinks and cutlery around a
 * common middle. feast() uses only the lay of each dish: its own half, on and beside are dropped,
 * so napkins and spoons that belong to a dish must be set here by hand. The two entries that
 * spread a dish instead keep all of it and change only half, which brings the camera closer.
 */
import type { Photo } from '../../photo'
import { coffee, cutlery, drink, emptyPlate, feast, napkin } from '../../serve'
import { bread } from './bread'
import { cakes } from './cakes'
import { hot } from './hot'
import { platters } from './platters'
import { sides } from './sides'

/**
 * The last spread wins: a key found in both sides and cakes would silently give the cake. Keys
 * must therefore differ across all five menus.
 */
const all: Record<string, Photo> = { ...bread, ...platters, ...hot, ...sides, ...cakes }
/**
 * Called while the tables below are being built, so a renamed or mistyped key stops the import
 * with its name instead of leaving a gap in a picture.
 */
const dish = (name: string): Photo => {
  const found = all[name]
  if (!found) throw new Error(`There is no "${name}" to put on the table`)
  return found
}
/**
 * These layers keep nothing between calls, so one can stand in several places: festbord has wine
 * at 27, -8 and again at -28, -17.
 */
const water = drink('#dfe9e6', 3.3)
const wine = drink('#6b1230', 3.6)
const white = drink('#ecdc9a', 3.6)

/** Wide pictures: their left side is calm, for words lie on it. */
export const tables: Record<string, Photo> = {
  festbord: feast(
    27,
    'pale',
    [napkin(9, 6), -56, 9, 0.2],
    [emptyPlate(12), -43, 3],
    [cutlery, -28, 2],
    [dish('tapasfad'), 1, -12, 0.04],
    [dish('flaeskesteg-med-det-hele'), -8, 16],
    [dish('tomat-og-mozzarella'), 20, 15],
    [dish('laks-i-fad'), 48, -14, -0.1],
    [dish('lagkage'), 48, 17],
    [wine, 27, -8],
    [white, 9, 6],
    [water, 33, 3],
    [wine, -28, -17],
  ),
  smoerrebroedsbord: feast(
    20,
    'fresh',
    [dish('rejer-og-aeg'), -15, -10, 0.05],
    [dish('roastbeef-med-remoulade'), 17, -10, -0.04],
    [dish('roeget-laks-og-asparges'), -17, 10, -0.03],
    [dish('kartoffel-og-purloeg'), 15.6, 10.6, 0.04],
    [drink('#e3a52c', 3.4, { foam: '#fff8e6' }), 36, 6],
    [drink('#e3a52c', 3.4, { foam: '#fff8e6' }), -37, -2],
  ),
  buffetbord: feast(
    21,
    'deep',
    [dish('den-store-buffet'), 12, 0],
    [dish('spidskaalssalat'), 60, -4],
    [emptyPlate(11), -52, -6],
    [napkin(), -40, 14, 0.5],
  ),
  moedebord: feast(
    21,
    'fresh',
    [dish('sandwich-til-alle'), 6, -7, 0.05],
    [dish('frugtfad'), 45, 10, -0.06],
    [coffee, -26, 10],
    [coffee, 10, 17],
    [water, -22, -13],
    [napkin(12, 9), -44, -5, 0.1],
  ),
  nytaarsbord: feast(
    23,
    'deep',
    [dish('nytaarsmenu-tre-retter'), 8, -6],
    [dish('laks-med-rogn'), 38, 8],
    [dish('kransekagetop'), -22, 9],
    [drink('#ecd27a', 3.2, { foam: '#fff6d8' }), 24, -14],
    [drink('#ecd27a', 3.2, { foam: '#fff6d8' }), -8, -17],
    [drink('#ecd27a', 3.2, { foam: '#fff6d8' }), 22, 16],
    [cutlery, -44, -4],
  ),
  'vaelg-maden': { ...dish('tapasfad'), half: 10 },
  'hent-maden': feast(
    17,
    'pale',
    [dish('lasagne'), -6, -3, 0.08],
    [dish('kartoffelsalat'), 20, 8],
    [napkin(), -20, 15, 0.4],
  ),
  'server-maden': feast(
    17,
    'pale',
    [dish('kalvesteg'), -6, 2],
    [dish('broedkurv'), 26, -13, 0.3],
    [wine, 12, 11],
    [water, 19, 4],
  ),
  varmekasse: { ...dish('flaeskesteg-med-det-hele'), half: 9 },
  kaffe: feast(8, 'pale', [coffee, 0, 0]),
  te: feast(8, 'pale', [drink('#b5622c', 4), 0, 0]),
}
