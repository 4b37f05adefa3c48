/*
 * Builds the wine department, id 7, from a small helper and one dish written by hand. `bottle`
 * lays down defaults, spreads `more` over them and writes `options` last, so a caller's `per` wins
 * while its `options` are merged with the age flag instead of replacing it. The elderflower drink
 * has no alcohol, so it bypasses the helper and gets no flag.
 */
import type { CateringDish, Dishes } from '../../catering/builder'

/** Customers must confirm their age. */
const bottle = (
  no: number,
  kroner: number,
  name: string,
  about: string,
  more: Partial<CateringDish> = {},
): CateringDish => ({
  no,
  name,
  about,
  kroner,
  per: 'fl.',
  days: 1,
  contains: 'w',
  ...more,
  options: { ageRestriction: true, ...more.options },
})

/**
 * The mixed case passes `per: 'pk.'` to replace 'fl.' and then adds `choose` around the result; an
 * `options` key added out there would replace the merged one and lose the age flag. Six bottles
 * from four kinds means repeats, such as 2 + 2 + 1 + 1, hence amounts and not a checklist.
 */
export const wine: Dishes = {
  'cremant-rose': bottle(
    3701,
    129,
    'Crémant rosé|Crémant rosé',
    'Fine bobler og jordbær. Til skålen.|Fine bubbles and strawberries. For the toast.',
  ),
  'hvidvin-fra-loire': bottle(
    3702,
    99,
    'Hvidvin fra Loire|White wine from the Loire',
    'Sprød og frisk. Til fisk og de små bidder.|Crisp and fresh. For fish and the little bites.',
  ),
  'roedvin-fra-rhone': bottle(
    3703,
    109,
    'Rødvin fra Rhône|Red wine from the Rhône',
    'Krydret og rund. Til simreretterne.|Spicy and round. For the slow-cooked dishes.',
  ),
  'vinkasse-blandet': {
    ...bottle(
      3704,
      549,
      'Seks blandede flasker|Six assorted bottles',
      'Du siger, hvad I skal spise. Vi finder vinen.|Tell us what you will eat. We find the wine.',
      { per: 'pk.' },
    ),
    choose: [
      {
        title: 'Vælg seks flasker|Choose six bottles',
        as: 'amount',
        min: 6,
        max: 6,
        countPerAmount: true,
        groupQuantityPerProductQuantity: true,
        subproductCountPerGroup: 6,
        subProductRandomChoice: true,
        aspectRatio: '8T7',
        of: [
          ['Hvid|White', 0, 'hvidvin-fra-loire'],
          ['Rød|Red', 0, 'roedvin-fra-rhone'],
          ['Rosé|Rosé', 0, 'rosevin'],
          ['Crémant|Crémant', 25, 'cremant-rose'],
        ],
      },
    ],
  },
  'hyldeblomst-og-brus': {
    no: 3705,
    name: 'Hyldeblomst med brus|Sparkling elderflower',
    about: 'Uden alkohol, med lige så mange bobler.|No alcohol, just as many bubbles.',
    kroner: 49,
    per: 'fl.',
    days: 1,
  },
}
