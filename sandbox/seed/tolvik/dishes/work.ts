/*
 * Supplies the food for meetings and offices, all with one day's notice. Two of the five dishes
 * also carry a cut-off time, which they take from one shared options object, so a change to that
 * object reaches both at once.
 */
import type { Dishes } from '../../catering/builder'

/** Orders for the next day must come before 14:00. */
const beforeTwo = {
  leadTimeThreshold: '14:00:00',
  customLeadTimeMessage: 'Bestil inden kl. 14 dagen før',
}

/**
 * Only the sandwiches and the wraps point at the shared cut-off; another dish gets it by naming
 * the same object, or by spreading it when it needs options of its own. The time stands in there
 * twice, as "14:00:00" and as "kl. 14" in the message, and the two have to agree. The lunch box
 * asks for exactly one salad through min 1 and max 1, whereas hot drinks have max 2 and no min, so
 * they may be left out.
 */
export const work: Dishes = {
  'morgenbord-til-moedet': {
    no: 2601,
    name: 'Morgenbord til mødet|Breakfast for the meeting',
    about:
      'Rundstykker, ost, marmelade, frugt og juice til hver.|Rolls, cheese, jam, fruit and juice for everyone.',
    kroner: 59,
    per: 'kuvert',
    from: 6,
    days: 1,
    kcal: 480,
    contains: 'gm',
    choose: [
      {
        title: 'Varme drikke|Hot drinks',
        as: 'checklist',
        max: 2,
        of: [
          ['Kaffe på kande|A pot of coffee', 15, 'kaffe'],
          ['Te med citron|Tea with lemon', 15, 'te'],
        ],
      },
    ],
  },
  'sandwich-til-alle': {
    no: 2602,
    name: 'Sandwich til alle|Sandwiches for all',
    about:
      'Halve sandwich med kylling, laks og falafel, pakket på fad.|Half sandwiches with chicken, salmon and falafel on a platter.',
    kroner: 65,
    per: 'kuvert',
    from: 6,
    days: 1,
    kcal: 510,
    contains: 'gefmst',
    options: beforeTwo,
  },
  'wraps-paa-fad': {
    no: 2603,
    name: 'Wraps på fad|Wraps on a platter',
    about:
      'Kylling og avocado, roastbeef og peberrod, hummus og grønt.|Chicken and avocado, roast beef and horseradish, hummus and greens.',
    kroner: 62,
    per: 'kuvert',
    from: 6,
    days: 1,
    kcal: 460,
    contains: 'gmst',
    options: beforeTwo,
  },
  frokostboks: {
    no: 2604,
    name: 'Frokost i boks|Lunch in a box',
    about:
      'Salat med fuldkorn, et stykke brød og en lille kage.|Wholegrain salad, a piece of bread and a small cake.',
    kroner: 85,
    days: 1,
    from: 4,
    kcal: 590,
    contains: 'gemn',
    choose: [
      {
        title: 'Salat med|Salad with',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Kylling|Chicken', 0, 'salat-kylling'],
          ['Laks|Salmon', 10, 'salat-laks'],
          ['Falafel|Falafel', 0, 'salat-falafel'],
        ],
      },
    ],
  },
  fredagskage: {
    no: 2605,
    name: 'Fredagskage|Friday cake',
    about: 'En ny kage hver fredag. Vi siger ikke hvilken.|A new cake every Friday. We won’t say which.',
    kroner: 249,
    per: 'stk.',
    days: 1,
    kcal: 370,
    contains: 'gemn',
  },
}
