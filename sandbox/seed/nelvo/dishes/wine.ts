/*
 * Describes the wines through one helper, which fills in what the bottles share: the unit, the
 * days, the sulphites and the age restriction. Only number, price, texts and colour differ.
 */
import type { CateringDish, Dishes } from '../../catering/builder'

/** The page about wine names these by their numbers, and a leaflet goes with each. */
const bottle = (
  no: number,
  kroner: number,
  name: string,
  about: string,
  backgroundColor: string,
): CateringDish => ({
  no,
  name,
  about,
  kroner,
  per: 'fl.',
  days: 1,
  contains: 'w',
  options: { ageRestriction: true, heatingInstructions: true, backgroundColor },
})

/**
 * Number and price are both plain numbers, so the compiler does not notice if they are swapped:
 * Riesling is number 405 at 169 kroner. The numbers follow no sequence here and must stay as they
 * are, because the wine page relies on them. Colours are written without a leading #, unlike the
 * one in pages.ts.
 */
export const wine: Dishes = {
  riesling: bottle(
    405,
    169,
    'Riesling fra Mosel|Riesling from the Mosel',
    'Slank, tør og lysende frisk. Til fisk og skaldyr.|Slim, dry and brilliantly fresh. For fish and shellfish.',
    '5d6b2a',
  ),
  chablis: bottle(
    410,
    229,
    'Chablis|Chablis',
    'Kridt, citron og et langt farvel. Til torsken.|Chalk, lemon and a long goodbye. For the cod.',
    '7a7440',
  ),
  solaris: bottle(
    409,
    249,
    'Solaris fra Nordfyn|Solaris from North Funen',
    'Dansk hvidvin med hyldeblomst. Til asparges.|Danish white wine with elderflower. For asparagus.',
    '6f7f3a',
  ),
  barolo: bottle(
    201,
    349,
    'Barolo|Barolo',
    'Roser, tjære og tålmodighed. Til lammet.|Roses, tar and patience. For the lamb.',
    '4a1f24',
  ),
  'pinot-noir': bottle(
    202,
    219,
    'Pinot noir fra Baden|Pinot noir from Baden',
    'Kirsebær og skovbund. Til and og svampe.|Cherries and forest floor. For duck and mushrooms.',
    '6b2a34',
  ),
  syrah: bottle(
    203,
    189,
    'Syrah fra Rhône|Syrah from the Rhône',
    'Mørk, krydret og varm. Til charcuteriet.|Dark, spicy and warm. For the charcuterie.',
    '3b1a2c',
  ),
  cremant: bottle(
    204,
    179,
    'Crémant de Jura|Crémant de Jura',
    'Små bobler, brioche og æble. Til det hele.|Small bubbles, brioche and apple. For everything.',
    '8a7a3a',
  ),
}
