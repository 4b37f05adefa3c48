/*
 * Describes the fish and shellfish as plain data, keyed by the names that the pages and the
 * collection rules use to find them.
 */
import type { Dishes } from '../../catering/builder'

/**
 * Two texts repeat what rules in the brand's index file enforce, so change them together: the
 * shellfish label says Friday and Saturday, and the roe message says January to April. `notIn`
 * names a shop by its alias, so 'Odense' must stay spelled as in places.ts. Only the cod is marked
 * with `heats`; the shellfish is both collected and eaten cold, as its description says.
 */
export const sea: Dishes = {
  'varmroeget-laks': {
    no: 5201,
    name: 'Varmrøget laks, hel side|Hot-smoked salmon, whole side',
    about:
      'Røget over bøgetræ, med dild og sennepscreme. Til 8 personer.|Smoked over beech, with dill and mustard cream. Serves 8.',
    kroner: 398,
    per: 'stk.',
    days: 2,
    kcal: 420,
    contains: 'fmu',
  },
  skaldyrsfad: {
    no: 5202,
    name: 'Skaldyrsfad på is|Shellfish on ice',
    about:
      'Rejer, muslinger, jomfruhummer og citron. Hentes koldt, spises koldt.|Prawns, mussels, langoustine and lemon. Collected cold, eaten cold.',
    kroner: 349,
    per: 'kuvert',
    from: 2,
    days: 2,
    kcal: 380,
    contains: 'ke',
    notIn: ['Odense'],
    options: { productLabelShortText: 'Fredag og lørdag' },
  },
  'torsk-med-brunet-smoer': {
    no: 5203,
    name: 'Torsk med brunet smør|Cod with brown butter',
    about:
      'Kroget torsk, nye kartofler, kapers og persille.|Line-caught cod, new potatoes, capers and parsley.',
    kroner: 179,
    per: 'kuvert',
    from: 2,
    days: 2,
    kcal: 560,
    contains: 'fm',
    heats: true,
  },
  'sild-tre-slags': {
    no: 5204,
    name: 'Sild, tre slags|Herring, three kinds',
    about:
      'Hvide, kryddersild og sild i karry, lagt ned hos os.|White, spiced and curried herring, pickled by us.',
    kroner: 145,
    per: 'stk.',
    days: 1,
    kcal: 290,
    contains: 'fu',
  },
  stenbiderrogn: {
    no: 5205,
    name: 'Stenbiderrogn med blinis|Lumpfish roe with blinis',
    about:
      'Renset samme morgen. Med syrnet fløde og rødløg.|Cleaned the same morning. With soured cream and red onion.',
    kroner: 189,
    per: 'kuvert',
    from: 2,
    days: 1,
    kcal: 310,
    contains: 'gemf',
    options: { customLeadTimeMessage: 'Sæson fra januar til april' },
  },
}
