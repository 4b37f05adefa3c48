/*
 * Builds the photos of cakes, chocolates and wines, and composes whole tables out of finished
 * dishes. The sweets follow the usual pattern of a serving helper and a laying function, while the
 * wines come from poured(), which varies one bottle-and-glass scene by colour. tablesOf() takes a
 * menu, fetches photos from it by name and sets them side by side with drinks, napkins and wrapped
 * gifts. It does its lookups at once, so the menu passed in must already hold the dishes it names.
 */
import type { Photo } from '../../photo'
import { boarded, coffee, dip, drink, feast, napkin, whole } from '../../serve'
import { box, disc } from '../../shapes'
import type { Food } from '../../spot'
import * as china from '../../things/china'
import { blackberry, figHalf, grape, hazelnut, redGrape } from '../../things/fruit'
import { flower, leaf, sprig } from '../../things/herbs'
import { bonbon, cake, meringue, square, tart } from '../../things/sweets'

const thyme = sprig('#66784a', 0.14, 1.7)
const petal = flower('#d9c2e0', 0.8, '#8a6aa0')
const chocolates: Food[] = [
  bonbon('#2c1208', 'lines', '#e0a52c'),
  bonbon('#5c2a14', 'nut', '#d9b078'),
  bonbon('#7a4a24', 'shine'),
  bonbon('#2c1208', 'dust', '#8a5a3a'),
  bonbon('#4a1a34', 'lines', '#e9dcc2'),
]

/**
 * Colours are the only thing that differs from wine to wine; positions, framing and table are
 * shared. Foam is optional, and of the wines below only cremant passes a colour for it.
 */
const poured = (glassOf: string, wine: string, capsule: string, foam = ''): Photo => ({
  half: 9.4,
  on: 'deep',
  lay(spot) {
    spot
      .put(china.bottle(glassOf, '#f1ecdc', capsule), -2.6, -1.6, { turn: 0.14 })
      .put(china.glass(3.9, wine, { foam }), 9.4, -5.4)
    // This compares text, not brightness: the first digit after # decides. '#5c1420' and '#8a2434'
    // sort before '#9' and get red grapes, while '#ecdf9a' sorts after it, as letters follow
    // digits, and gets green ones. It works because the reds here start low and the whites start
    // with e or f.
    spot
      .at(-12, 6)
      .heap(wine < '#9' ? redGrape : grape, 9, 2.6)
      .put(leaf('#66784a', 2.6, 1.3), -9, 7.4, { turn: 0.4 })
  },
})

export const sweetThings: Record<string, Photo> = {
  citrontaerte: whole(
    12,
    (spot) => {
      // Meringues shrink and close in towards the middle: 1.5 at radius 9, 1.4 at 6.2, then a heap
      // of 1.3 within 3, all inside the tart's 12.
      spot
        .put(tart(12, { tone: '#f2cf4a' }))
        .ring(meringue(1.5), 20, 9)
        .ring(meringue(1.4), 13, 6.2)
        .heap(meringue(1.3), 9, 3)
    },
    { on: 'deep' },
  ),
  chokoladekage: whole(
    11.6,
    (spot) => {
      spot
        .put(cake(disc(11.6), 11.6, { tone: '#2f160c', surface: 'satin', high: 3 }))
        .scatter(hazelnut, 9, 4)
        .scatter(square('#fdfbf4', { half: 0.13 }), 70, 9)
        .put(thyme, 2, 1)
    },
    { on: 'fresh' },
  ),
  'fyldte-chokolader': boarded((spot) => spot.grid(chocolates, 8, 4, 4.9, { scale: 1.15 }), {
    half: 9.8,
    on: 'pale',
  }),
  figentaerte: whole(
    12,
    (spot) => {
      // A turn of 3.14 is half a turn. Thirteen fig halves at 8.4 and seven at 4.6 leave the
      // middle open for the single one.
      spot
        .put(tart(12, { tone: '#e3bf7c', surface: 'moist' }))
        .ring(figHalf, 13, 8.4, { turn: 3.14, scale: 1.15 })
        .ring(figHalf, 7, 4.6, { turn: 3.14, scale: 1.05 })
        .put(figHalf)
        .scatter(thyme, 4, 6)
    },
    { on: 'deep' },
  ),
  'gateau-marcel': whole(
    11.6,
    (spot) => {
      // After at(3.4, 2) the berries, petals and leaf share that origin, so the garnish sits to
      // one side and the glaze stays bare elsewhere.
      spot
        .put(cake(disc(11.6), 11.6, { tone: '#3b1a0e', surface: 'wet' }))
        .at(3.4, 2)
        .heap(blackberry, 5, 1.8)
        .scatter(petal, 4, 3)
        .put(leaf('#66784a', 1.4, 0.6), 1.4, 1)
    },
    { on: 'pale' },
  ),
  'brombaer-og-skyr': boarded(
    (spot, studio) => {
      for (let index = 0; index < 6; index += 1) {
        // Six cups in two rows of three: columns at -11, 0 and 11, rows at -5 and 5. Index 4 gives
        // 1 * 11 - 11 = 0 and the second row, so (0, 5).
        const at = spot.at((index % 3) * 11 - 11, index < 3 ? -5 : 5)
        // The cup must be laid before its topping, which is then measured from the centre of the
        // same cup.
        dip('#fbf8f0', 4)(at, studio)
        at.at(0.6, 0.3)
          .heap(blackberry, 9, 1.8)
          .put(petal, -1.4, -1)
          .scatter(hazelnut, 3, 2.2, 2.2, { scale: 0.7 })
      }
    },
    { half: 10.6, on: 'fresh' },
  ),
  'glasur-til-midnat': boarded(
    (spot) =>
      spot.grid(
        [
          square('#d8a257', { half: 1.5, side: '#2c1208', stripe: '#2c1208' }),
          bonbon('#2c1208', 'nut', '#d8a257'),
        ],
        7,
        4,
        5.2,
        { scale: 1.15 },
      ),
    { half: 10, on: 'deep' },
  ),

  riesling: poured('#4f5c2c', '#ecdf9a', '#a5a05a'),
  chablis: poured('#6d7a44', '#e9d68a', '#d9cf9a'),
  solaris: poured('#5c6d34', '#efe3a5', '#7a8a3c'),
  barolo: poured('#1c1214', '#5c1420', '#4a1a1c'),
  'pinot-noir': poured('#241a1a', '#8a2434', '#7a2a34'),
  syrah: poured('#17101a', '#3f0f24', '#2c1a2c'),
  cremant: poured('#2f3a20', '#f0dca0', '#b59a4a', '#fff8e0'),
}

/**
 * Tables are built eagerly: each at() below runs during this call, so one absent name makes the
 * whole call throw and no table is returned.
 */
export function tablesOf(menu: Record<string, Photo>): Record<string, Photo> {
  const at = (name: string): Photo => {
    // The Record type promises a Photo for any string, but an absent key gives undefined at run
    // time, hence the check.
    const found = menu[name]
    if (!found) throw new Error(`There is no "${name}" to put on the table`)
    return found
  }
  const red = drink('#5c1420', 3.7)
  const white = drink('#ecdf9a', 3.7)
  // A gift is a cake shape of a by b with satin paper, 5 high; detail() paints the ribbon onto its
  // surface.
  const wrapped = (tone: string, ribbon: string, a: number, b: number): Photo => ({
    half: 10,
    lay: (spot) =>
      void spot.put(
        cake(box(a, b, 0.3), a + b, {
          tone,
          surface: 'satin',
          high: 5,
          detail(touch, x, y) {
            // Points outside both bands keep the paper colour. The bands are 1 wide and cross at x
            // = 0.3 * a, y = 0; for a = 8 the upright one runs from 1.9 to 2.9.
            if (Math.abs(x - a * 0.3) > 0.5 && Math.abs(y) > 0.5) return
            // Hex pairs become linear light: d9 is 217, or 0.85 of 255, and 0.85 to the power 2.2
            // is about 0.70. The ribbon must be written as # and six digits, since a three-digit
            // colour would give NaN. This red is a number and hides the drink of the same name.
            const [red, green, blue] = [1, 3, 5].map(
              (start) => (parseInt(ribbon.slice(start, start + 2), 16) / 255) ** 2.2,
            )
            // Changes the touch in place, and raises it by 0.1 so that the ribbon stands out from
            // the paper.
            Object.assign(touch, { red, green, blue, high: touch.high + 0.1 })
          },
        }),
      ),
  })
  // Each item is a photo with its x, y and an optional turn. Where a single dish is spread into a
  // new object, half comes last so that it overrides the copied value, and the menu's own entry
  // keeps its framing.
  return {
    'nytaarsmenu-fire-retter': feast(
      16,
      'deep',
      [at('stenbiderrogn'), -20, -3],
      [at('middag-for-to'), 7, 1],
      [drink('#f0dca0', 3.3, { foam: '#fff8e0' }), -5, -12],
      [at('gateau-marcel'), 32, -6],
    ),
    'gaver-til-firmaet': feast(
      13,
      'fresh',
      [wrapped('#58613a', '#d9cfa5', 8, 6), -12, -3, 0.1],
      [wrapped('#e3dcc6', '#58613a', 6, 6), 5, 2, -0.15],
      [wrapped('#2f2c26', '#c9a860', 7, 4.6), 18, -4, 0.3],
    ),
    'saesonens-bord': feast(
      23,
      'deep',
      [at('braiseret-lam'), 2, -7],
      [at('bagte-roedbeder'), 31, 7],
      [at('surdejsbroed'), 62, -9, 0.2],
      [at('groen-salat'), 4, 21],
      [red, 18, -14],
      [white, 47, 16],
      [napkin(7, 9), -18, 9, 0.2],
    ),
    middagsbord: feast(
      19,
      'pale',
      [at('torsk-med-brunet-smoer'), -4, 0],
      [at('stegt-blomkaal'), 27, -4],
      [white, 12, 13],
      [red, -22, -11],
      [at('surdejsbroed'), 60, 4, -0.1],
    ),
    roegeriet: { ...at('varmroeget-laks'), half: 8.6 },
    bageriet: { ...at('surdejsbroed'), half: 9.6 },
    ostekaelderen: { ...at('fem-danske-oste'), half: 9.4 },
    vinkaelder: feast(
      15,
      'deep',
      [at('barolo'), 4, -5],
      [at('riesling'), 10, 10],
      [at('fem-danske-oste'), 46, 0, 0.1],
    ),
    gavebord: feast(
      14,
      'pale',
      [at('kurv-til-vaerten'), 4, 0, 0.04],
      [wrapped('#58613a', '#d9cfa5', 5, 5), 32, -4, 0.3],
      [coffee, -25, 6],
    ),
    disken: feast(
      17,
      'deep',
      [at('husets-charcuteri'), -10, -5, 0.03],
      [at('fem-danske-oste'), 34, 4, -0.05],
      [at('pate-med-pistacie'), -8, 23],
    ),
  }
}
