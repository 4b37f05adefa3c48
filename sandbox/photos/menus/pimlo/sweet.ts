/*
 * Makes the cake, dessert and drink photos, and composes pictures of whole tables from dishes of a
 * complete menu. The sweets are layers wrapped by serving helpers, or photos written by hand, such
 * as the ones that person and poured return for their variants. tablesOf receives the menu as an
 * argument, since its tables also need savoury dishes that are not defined here. It looks the
 * dishes up by name at once, so the menu has to be complete before the call.
 */
import type { Layer, Photo } from '../../photo'
import { boarded, bowled, dip, drink, feast, whole } from '../../serve'
import { disc } from '../../shapes'
import type { Food } from '../../spot'
import { roll } from '../../things/bakery'
import * as china from '../../things/china'
import { filled, puddle } from '../../things/dairy'
import { almond, cherry, raspberry, walnut } from '../../things/fruit'
import { carrotCoin, lemonSlice, strand } from '../../things/greens'
import { flower, leaf } from '../../things/herbs'
import { cake, cakePerson, dollop, macaron, square, sweet } from '../../things/sweets'

/**
 * Flowers, mint and sprinkles are built once and shared between cakes, bottles and tables, so a
 * new colour here shows in all of them.
 */
const mint = leaf('#6a9a3a', 0.9, 0.45)
const rose = flower('#e39aaa', 2.6)
const paleRose = flower('#f6dcd6', 2.2, '#d9a49c')
const plumRose = flower('#8a3a5c', 2.3, '#4f1a34')
const sprinkles = strand(['#e33f5c', '#f2c23c', '#4aa5b5', '#7fbf4a', '#ffffff'], 0.26, 0.08)
const petits: Food[] = [
  square('#f7e08a', { side: '#e3b84a', stripe: '#fffaf0' }),
  square('#3b1c10', { stripe: '#d9a24a' }),
  square('#f3b9c4', { side: '#d98a9c', stripe: '#ffffff' }),
  square('#c9935a', { crumbs: 0.6 }),
]

/**
 * Both cake figures come from this function; skirt is handed to cakePerson and nothing else
 * depends on it.
 */
const person = (skirt: boolean): Photo => ({
  half: 13,
  on: 'fresh',
  beside: (spot, studio) => void spot.put(studio.napkin(9, 8), 26, 11, { turn: 0.4 }),
  lay(spot, { wood }) {
    spot.put(china.board(22, 13, wood, 6))
    // The figure and its sweets all go through this one spot, made with 1.57, about a quarter of a
    // full turn in radians, so they stay aligned with each other. The loose candy at the end uses
    // the outer spot instead.
    const lying = spot.at(0, 0, 1.57)
    lying.put(cakePerson(skirt))
    const candy = sweet(['#d8232f', '#2b2530', '#f2b62c', '#4f9a3c', '#e87aa0'])
    for (const y of [-3.6, -0.6, 2.4]) lying.put(candy, 0, y, { scale: 1.3 })
    lying
      .put(candy, -1.2, -10.2)
      .put(candy, 1.2, -10.2)
      .scatter(candy, 15, 3.4, 5)
      .scatter(sprinkles, 60, 3.4, 7)
    spot.scatter(candy, 9, 18, 11)
  },
})

/** A bottle on the table with a glass of what it holds. */
const poured = (glassOf: string, label: string, wine: string, capsule: string, foam = ''): Photo => ({
  half: 9.4,
  on: 'deep',
  lay(spot) {
    spot
      .put(china.bottle(glassOf, label, capsule), -2.4, -1, { turn: -0.2 })
      .put(china.glass(3.8, wine, { foam }), 10.4, 5)
    // The rose and mint stand at x values of -14.4 and -12, away from the bottle at -2.4 and the
    // glass at 10.4.
    spot.put(rose, -14.4, 6).put(mint, -12, 7.2, { scale: 2 })
  },
})

export const sweetThings: Record<string, Photo> = {
  kagemand: person(false),
  kagekone: person(true),
  cupcakes: boarded(
    (spot) => {
      // The outline is a function that is positive inside, zero on the edge and negative outside.
      // The cosine adds 22 waves around the rim, so the radius swings between 3.3 - 0.14 = 3.16
      // and 3.3 + 0.14 = 3.44. At 3.44, 0 the angle is 0 and the result is 0, exactly on the edge.
      // The 3.5 passed next is just above the widest point; raise it if the waves grow.
      const paper = cake(
        (x, y) => 3.3 + 0.14 * Math.cos(Math.atan2(y, x) * 22) - Math.sqrt(x * x + y * y),
        3.5,
        { tone: '#f6e9dc', high: 2.4 },
      )
      for (let index = 0; index < 12; index += 1) {
        const at = spot.at((index % 4) * 9 - 13.5, Math.floor(index / 4) * 8 - 8)
        // Two patterns run at once. The cream alternates with the index, and every third cake, at
        // indexes 0, 3, 6 and 9, gets a cherry while the other eight get a raspberry.
        at.put(paper)
          .put(dollop(index % 2 ? '#f3b3c2' : '#fbe3e0', 3, 7))
          .scatter(sprinkles, 26, 2.4)
          .put(index % 3 ? raspberry : cherry, 0, 0, { lift: -0.6 })
      }
    },
    { on: 'fresh', half: 11.6 },
  ),
  hindbaerdroem: whole(
    12,
    (spot) => {
      spot
        .put(cake(disc(12), 12, { tone: '#fbf3ec' }))
        .put(puddle('#c2183c', 10.4, 10.4, { loose: 0.02, high: 0.3 }))
      // Decoration goes inwards from the rim: berries at 8.6, cream at 5.6 and a heap of 2.6 in
      // the middle, all within the 10.4 of the glaze.
      spot
        .ring(raspberry, 24, 8.6, { scale: 1.15 })
        .ring(dollop('#fff8f2', 1.4), 12, 5.6)
        .heap(raspberry, 14, 2.6)
        .scatter(mint, 5, 4)
        .put(paleRose, 0, 0, { lift: -1 })
    },
    { on: 'pale' },
  ),
  macarons: boarded(
    (spot) =>
      spot.grid([macaron('#e07a94'), macaron('#a9c27a'), macaron('#f5e3bc'), macaron('#5c3424')], 8, 5, 4.9),
    { half: 11.4, on: 'deep' },
  ),
  'petit-fours': boarded((spot) => spot.grid(petits, 8, 5, 5), { half: 11 }),
  bryllupskage: {
    half: 17,
    on: 'pale',
    lay(spot, studio) {
      spot.put(china.plate(18, studio.glaze))
      // The tiers are put from the widest to the narrowest, on a plate of 18 that leaves 2 around
      // the lowest. One r feeds both the disc and the size argument, so the two cannot drift
      // apart.
      for (const [r, lift] of [
        [16, 0],
        [11, 0],
        [6.4, 0],
      ] as const)
        spot.put(cake(disc(r), r, { tone: '#fffaf4', high: 5 }), 0, 0, { lift })
      for (const [x, y, turn] of [
        [-11.6, 6.4, 0],
        [-6.4, 5.4, 1],
        [3, -3.4, 2],
      ] as const) {
        // Repeats one flower group at three places. The third number differs from group to group,
        // so the copies do not all look the same.
        spot
          .at(x, y, turn)
          .put(rose)
          .put(paleRose, 3, 1.4)
          .put(plumRose, -1, 3.2)
          .put(paleRose, -3, -0.6)
          .scatter(leaf('#7a9a6a', 1.8, 0.8), 7, 4.4, 3.4, { lift: -1.4 })
      }
      // Distance plus dollop size gives the tier: 15.1 + 0.9 = 16 and 10.2 + 0.8 = 11. Change
      // these together with the tiers above.
      spot.ring(dollop('#fffdf8', 0.9), 46, 15.1).ring(dollop('#fffdf8', 0.8), 32, 10.2)
    },
  },
  'citronfromage-i-glas': boarded(
    (spot, studio) => {
      for (let index = 0; index < 8; index += 1) {
        const at = spot.at((index % 4) * 9.6 - 14.4, index < 4 ? -5 : 5)
        // The lemon cream has to be laid before the dollop and the slice that go on top of it.
        dip('#f7e58c', 3.9)(at, studio)
        at.put(dollop('#fffdf6', 1.7)).put(lemonSlice, 0.8, 0.6, { scale: 0.6, lift: -0.4 })
      }
    },
    { half: 11, on: 'pale' },
  ),
  gulerodskage: whole(12, (spot) => {
    spot
      .put(cake(disc(12), 12, { tone: '#f7eedc', side: '#a5622c' }))
      .ring(walnut, 14, 9.6)
      .scatter(carrotCoin, 7, 4.4)
      .scatter(strand(['#e8822a', '#f09a3c'], 1, 0.1), 90, 6.4)
  }),
  chokoladelagkage: whole(
    12,
    (spot) => {
      spot
        .put(cake(disc(12), 12, { tone: '#3b1a0e', surface: 'wet' }))
        .ring(dollop('#5c2f1c', 1.8), 14, 9.8)
        .heap(cherry, 13, 4.4)
        .scatter(strand(['#2c1208', '#4a2414'], 1.3, 0.16), 90, 7.4)
    },
    { on: 'fresh' },
  ),
  fastelavnsboller: boarded((spot) => {
    for (let index = 0; index < 8; index += 1)
      spot
        .at((index % 4) * 9 - 13.5, index < 4 ? -5 : 5)
        .put(roll, 0, 0, { scale: 1.2 })
        .put(puddle('#3b1a0e', 2.6, 2.4, { high: 0.3 }))
  }),
  'ris-a-la-mande': bowled(
    (spot) => {
      // Rice first, then the sauce at 5 by 4, smaller than the 8.6 of the rice so that a white
      // border stays, and the cherries on the sauce.
      spot
        .put(filled(8.6, '#fdf8ec', { high: 2.8, surface: 'moist', rough: 0.5 }))
        .put(puddle('#8e1226', 5, 4))
        .heap(cherry, 17, 3.6, 3)
        .scatter(almond, 9, 6.6)
    },
    { on: 'deep' },
  ),

  'cremant-rose': poured('#3f4a34', '#f6e3e0', '#f0b3a4', '#d9a0a4', '#fff0ea'),
  'hvidvin-fra-loire': poured('#7a8450', '#f7f3e6', '#ecdc9a', '#c9b45c'),
  'roedvin-fra-rhone': poured('#1f1418', '#f1e6d2', '#6b1230', '#5c1a34'),
  rosevin: poured('#e0a59a', '#fdf6f0', '#f0b3a4', '#f3ece6'),
  'hyldeblomst-og-brus': poured('#6f8a5c', '#f3f6e6', '#f3f0c4', '#a9bf7a', '#fffff4'),
  'vinkasse-blandet': {
    half: 13,
    lay(spot) {
      const bottles = [
        china.bottle('#1f1418', '#f1e6d2', '#5c1a34'),
        china.bottle('#7a8450', '#f7f3e6', '#c9b45c'),
        china.bottle('#e0a59a', '#fdf6f0', '#f3ece6'),
      ]
      // Six bottles use the three kinds twice. Neighbours alternate between x -1 and 1 and are
      // turned by half a circle, so they lie head to tail. Index 3 takes bottle 0 again, at 1 and
      // 3 × 8.4 - 21 = 4.2, turned by pi.
      for (let index = 0; index < 6; index += 1)
        spot.put(bottles[index % 3]!, (index % 2) * 2 - 1, index * 8.4 - 21, {
          turn: index % 2 ? Math.PI : 0,
        })
    },
  },
}

const dish =
  (menu: Record<string, Photo>) =>
  (name: string): Photo => {
    const found = menu[name]
    // A missing name stops here with a message that quotes it, instead of passing undefined on to
    // feast.
    if (!found) throw new Error(`There is no "${name}" to put on the table`)
    return found
  }
/**
 * A bouquet as a bare layer, so that several tables can place it next to full photos.
 */
const blooms: Layer = (spot) =>
  void spot
    .put(rose)
    .put(plumRose, 3.6, 1.4)
    .put(paleRose, 0.6, 3.8)
    .scatter(leaf('#7a9a6a', 2, 0.9), 8, 5.4, 4.6, { lift: -1.4 })

/** Wide pictures of whole tables; words lie on their left side. */
export function tablesOf(menu: Record<string, Photo>): Record<string, Photo> {
  // The lookups below run as soon as tablesOf is called, so a dish that was renamed or left out of
  // the menu throws at that moment, not when its table is drawn.
  const at = dish(menu)
  const bubbles = drink('#f0c4ae', 3.2, { foam: '#fff0ea' })
  const juice = drink('#f5a52c', 3.3)
  // Each list entry is something to lay followed by its numbers, with an optional third one.
  // Photos from the menu and layers such as blooms can be mixed. The last entry is no feast: it
  // copies a menu photo and sets another half, which leaves the original unchanged.
  return {
    'vaertens-bord': feast(
      24,
      'deep',
      [at('seks-slags-til-glasset'), 13, -10, 0.06],
      [at('tapasbraet'), 6, 21, -0.05],
      [blooms, -25, -8],
      [bubbles, -20, 10],
      [bubbles, -29, 17],
      [bubbles, 37, 9],
      [bubbles, -12, -19],
    ),
    kagebord: feast(
      19,
      'pale',
      [at('hindbaerdroem'), -9, -3],
      [at('macarons'), 12, 21, 0.08],
      [at('gulerodskage'), 22, -8],
      [blooms, -21, 14],
    ),
    foedselsdagsbord: feast(
      20,
      'fresh',
      [at('kagemand'), 0, -4, 0.05],
      [at('frugtspyd'), 8, 25],
      [juice, 31, -9],
      [juice, -30, 3],
    ),
    barnedaab: feast(17, 'pale', [at('bryllupskage'), 4, -2], [blooms, -20, 8], [bubbles, 27, 8]),
    'reception-bord': feast(
      15,
      'deep',
      [at('mini-smoerrebroed'), 4, 0, 0.04],
      [bubbles, -22, -6],
      [bubbles, -23.4, 5],
    ),
    sommeraften: feast(
      18,
      'fresh',
      [at('paella-til-bordet'), 6, -1],
      [at('stor-groen-salat'), -23, -6],
      [drink('#f0b3a4', 3.6), -13, 13],
      [drink('#f0b3a4', 3.6), 28, 10],
      [at('tapasbraet'), 47, -2, 0.2],
    ),
    julebord: feast(21, 'deep', [at('julefrokost-klassisk'), 9, 0], [at('ris-a-la-mande'), -33, 2]),
    brunchbord: feast(
      22,
      'fresh',
      [at('weekendbrunch'), -9, 2],
      [at('bagelbuffet'), 30, -11, 0.06],
      [at('skyrbar'), 34, 17, -0.04],
      [juice, 12.4, 14],
      [juice, -24, -15],
      [blooms, -46, -5],
    ),
    'avis-forside': { ...at('byg-selv-tacos'), half: 13 },
  }
}
