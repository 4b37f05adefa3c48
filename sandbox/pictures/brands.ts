/*
 * Draws a brand's graphics as SVG strings: logo, icons, a wall of flames, a laid table and a
 * street with a shop. A name leads to a brand through brandOf, and that brand selects the emblem,
 * the wordmark and the list of dishes. Wide scenes are strings joined from back to front, since
 * later elements cover earlier ones. An Ink is passed through them to supply gradients and random
 * choices. The sizes adapt to any frame, by scaling a fixed scene or by changing how many things
 * stand in it.
 */
import {
  mdiAccount,
  mdiAlertCircle,
  mdiArrowLeft,
  mdiChiliMild,
  mdiCircleOutline,
  mdiLeaf,
  mdiArrowRight,
  mdiCameraOutline,
  mdiCar,
  mdiCardAccountDetails,
  mdiCellphone,
  mdiCheckCircle,
  mdiClockOutline,
  mdiClose,
  mdiCreditCardOutline,
  mdiDotsHorizontal,
  mdiEmoticonHappyOutline,
  mdiFileDocumentOutline,
  mdiFood,
  mdiFoodApple,
  mdiGift,
  mdiHeart,
  mdiHome,
  mdiInformationOutline,
  mdiLockOpenVariantOutline,
  mdiLogout,
  mdiMapMarker,
  mdiMessageTextOutline,
  mdiMoped,
  mdiOpenInNew,
  mdiParking,
  mdiPencil,
  mdiPhone,
  mdiReceiptText,
  mdiRefresh,
  mdiSale,
  mdiShareVariant,
  mdiShoppingOutline,
  mdiSilverwareForkKnife,
  mdiStore,
  mdiThumbUpOutline,
  mdiTranslate,
  mdiTrashCanOutline,
  mdiWeb,
  mdiAccountGroup,
  mdiHamburger,
} from '@mdi/js'
import { darker, ellipse, glow, Ink, lighter, line, path, placed, round, shadow } from './ink'
import { dishNamed } from './dishes'
import { fitted, type Look } from './scene'
import { wordmarks } from './wordmarks'

/**
 * Comes from the wordmarks, so a brand added there must also get an emblem and a feast before the
 * code compiles.
 */
type Brand = keyof typeof wordmarks

/**
 * Each emblem is drawn around the origin, about 50 to every side, so that placed can put its
 * centre anywhere. The first colour draws the shape and the second its cut-outs.
 */
const emblems: Record<Brand, (ink: string, paper: string) => string> = {
  corvane: (ink, paper) =>
    `<circle r="50" fill="${ink}"/><path d="M-28 -4C-28 -34 28 -34 28 -4Z" fill="${paper}"/><rect x="-32" y="1" width="64" height="8" rx="4" fill="${paper}"/><path d="M-28 14L28 14C28 24 22 29 14 29L-14 29C-22 29 -28 24 -28 14Z" fill="${paper}"/>`,
  // Keeps its own two colours and ignores those passed in.
  zeffan: () =>
    `<path d="M6 -52C14 -26 36 -16 34 14C33 36 18 50 0 50S-34 36 -34 14C-34 -4 -22 -14 -20 -30C-10 -26 -6 -18 -6 -8C4 -18 8 -34 6 -52Z" fill="#f06a2a"/><path d="M2 2C8 12 16 18 15 30C14 40 7 46 0 46S-14 40 -14 30C-14 20 -2 14 2 2Z" fill="#ffe0bd"/>`,
  tolvik: (ink) =>
    `<circle cy="-38" r="8" fill="${ink}"/><path d="M-46 16C-46 -42 46 -42 46 16Z" fill="${ink}"/><rect x="-54" y="22" width="108" height="10" rx="5" fill="${ink}"/>`,
  pimlo: (ink) =>
    `<circle r="43" fill="none" stroke="${ink}" stroke-width="11"/><circle r="23" fill="${ink}"/>`,
  nelvo: (ink, paper) =>
    `<path d="M46 -44C-8 -46 -44 -24 -42 34C16 38 50 8 46 -44Z" fill="${ink}"/><path d="M22 -22C-6 -8 -26 14 -36 46" fill="none" stroke="${paper}" stroke-width="7" stroke-linecap="round"/>`,
  demo: (ink) =>
    `<path d="M-30 -46v26a14 14 0 0 0 28 0v-26M-16 -46v92M22 46V-46c22 16 22 44 0 56" fill="none" stroke="${ink}" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>`,
}

/**
 * Takes the first brand whose key begins the name, ignoring upper and lower case, so "Tolvik-logo"
 * gives tolvik. Any other name gives demo.
 */
export const brandOf = (name: string): Brand => {
  const known = Object.keys(wordmarks) as Brand[]
  return known.find((brand) => name.toLowerCase().startsWith(brand)) ?? 'demo'
}

/**
 * Shared by logo and logoWidth, so that the frame and the drawing agree.
 */
function logoSize(brand: Brand, width: number, height: number) {
  // The emblem and its gap take the first 120 units, the wordmark starts there, and 4 remain as a
  // margin.
  const whole = 124 + wordmarks[brand].width
  // The tighter side wins. A wordmark 300 wide makes a whole of 424; in a frame of 800 by 100 the
  // height decides with 88 / 112 = 0.786, and logoWidth returns 333.
  const scale = Math.min((width * 0.94) / whole, (height * 0.88) / 112)
  return { whole, scale }
}

/** How wide a frame is that ends where the logo does. */
export const logoWidth = (brand: Brand, width: number, height: number): number => {
  const { whole, scale } = logoSize(brand, width, height)
  return Math.round(whole * scale)
}

/** Emblem and name side by side in a frame of any shape. */
export function logo(brand: Brand, colour: string, paper: string, width: number, height: number): string {
  const { outline } = wordmarks[brand]
  const { whole, scale } = logoSize(brand, width, height)
  // The inner parts are laid out around a horizontal middle line at 0, with the emblem's centre at
  // 52 and the wordmark's origin at 34 below the line. The outer call centres the whole in the
  // frame.
  return placed(
    placed(emblems[brand](colour, paper), 52, 0) + path(outline, colour, 'transform="translate(120 34)"'),
    width / 2 - (whole * scale) / 2,
    height / 2,
    Math.round(scale * 1000) / 1000,
  )
}

/* ---------- Icons, by the words of their names ---------- */

const iconWords: [words: RegExp, icon: string][] = [
  [/badge-vegan/, mdiLeaf],
  [/badge-hot/, mdiChiliMild],
  [/heart|favorite/, mdiHeart],
  [/smil/, mdiEmoticonHappyOutline],
  [/instagram/, mdiCameraOutline],
  [/facebook|\bfb\b/, mdiThumbUpOutline],
  [/group|share-group/, mdiAccountGroup],
  [/share|export/, mdiShareVariant],
  [/profile|account/, mdiAccount],
  [/member|subscription/, mdiCardAccountDetails],
  [/gift|invite/, mdiGift],
  [/parking/, mdiParking],
  [/drive/, mdiCar],
  [/eat-in/, mdiSilverwareForkKnife],
  [/take-?out|pick-up-in|bag|basket(?!.*(remove|edit))/, mdiShoppingOutline],
  [/on-way|delivery(?!.*(time|address|restaurant))/, mdiMoped],
  [/delivered|house|home/, mdiHome],
  [/completed-already/, mdiCircleOutline],
  [/confirmed|complete|check|finished/, mdiCheckCircle],
  [/preparing/, mdiFood],
  [/time|clock/, mdiClockOutline],
  [/map|location|address|marker/, mdiMapMarker],
  [/restaurant|shop|store/, mdiStore],
  [/reorder|refresh/, mdiRefresh],
  [/remove|trash|delete/, mdiTrashCanOutline],
  [/edit/, mdiPencil],
  [/next|arrow-right|right-arrow/, mdiArrowRight],
  [/back|arrow/, mdiArrowLeft],
  [/close/, mdiClose],
  [/language/, mdiTranslate],
  [/country|web|corvane|zeffan/, mdiWeb],
  [/feedback/, mdiMessageTextOutline],
  [/allerg/, mdiFoodApple],
  [/discount/, mdiSale],
  [/terms|betingelser|number|receipt/, mdiReceiptText],
  [/contact|kontakt|phone/, mdiPhone],
  [/cards/, mdiCreditCardOutline],
  [/mobile/, mdiCellphone],
  [/warning|exclamation/, mdiAlertCircle],
  [/lock/, mdiLockOpenVariantOutline],
  [/log-?out/, mdiLogout],
  [/open-in-new/, mdiOpenInNew],
  [/more/, mdiDotsHorizontal],
  [/burger/, mdiHamburger],
  [/type/, mdiShoppingOutline],
  [/document|file/, mdiFileDocumentOutline],
]

/**
 * Read from the top, and the first match wins. An icon whose name matches nothing here takes the
 * main colour.
 */
const iconColours: [words: RegExp, colour: string][] = [
  [/badge-vegan/, '#3f8a34'],
  [/badge-hot/, '#d9461e'],
  [/white|neg/, '#ffffff'],
  [/inactive|disabled|transparent|default/, '#8f8680'],
]

/**
 * Picks shape and colour separately from the same name, so "heart-white" is a heart in white.
 */
export function icon(name: string, main: string, width: number, height: number): string {
  // The patterns are written with hyphens. An underscore would also count as a letter for \b and
  // hide the word "fb".
  const words = name.toLowerCase().replace(/_/g, '-')
  // The first matching pattern wins, so the order of the list is part of its meaning. Some
  // patterns step aside for a later one: "delivery-time" is refused by the moped and reaches the
  // clock, and "basket-remove" reaches the trash can. Names without a match get the information
  // sign.
  const shape = iconWords.find(([pattern]) => pattern.test(words))?.[1] ?? mdiInformationOutline
  const colour = iconColours.find(([pattern]) => pattern.test(words))?.[1] ?? main
  // The icon paths use a grid of 24 with the middle at 12. Dividing by 26 leaves a small margin: a
  // frame of 52 gives a scale of 2 and an offset of 2 on each side.
  const scale = Math.min(width, height) / 26
  return placed(path(shape, colour), width / 2 - 12 * scale, height / 2 - 12 * scale, round(scale * 10) / 10)
}

/* ---------- Wide pictures ---------- */

const feasts: Record<Brand, readonly string[]> = {
  corvane: [
    'burger-classic',
    'fries',
    'bowl-salmon',
    'burger-chicken',
    'soda-orange',
    'burger-bacon',
    'shake-strawberry',
    'salad-greek',
  ],
  zeffan: [
    'burger-double',
    'fries-crinkled',
    'burger-hot',
    'cola',
    'burger-bacon',
    'rings',
    'burger-halloumi',
    'shake-chocolate',
  ],
  tolvik: ['plate-steak', 'salad-tuna', 'cheesecake', 'plate-pork', 'bowl-shrimp'],
  pimlo: ['plate-schnitzel', 'salad-greek', 'carrot-cake', 'plate-chicken', 'trifle'],
  nelvo: ['bowl-falafel', 'plate-chicken', 'salad-steak', 'brownie', 'plate-fish'],
  demo: ['pizza', 'salad-caesar', 'burger-classic', 'cola', 'pancakes'],
}

/**
 * One tongue of fire, rising from y to a tip that leans at random up to a fifth of its height to
 * either side. With tall = 100 the base is 68 wide.
 */
const flame = (ink: Ink, x: number, y: number, tall: number, colour: string, opacity: number) => {
  const wide = tall * 0.34
  const lean = ink.between(-0.2, 0.2) * tall
  return path(
    `M${round(x - wide)} ${round(y)}C${round(x - wide)} ${round(y - tall * 0.4)} ${round(x - wide * 0.2)} ${round(y - tall * 0.5)} ${round(x + lean)} ${round(y - tall)}C${round(x + wide * 0.4)} ${round(y - tall * 0.62)} ${round(x + wide * 1.2)} ${round(y - tall * 0.36)} ${round(x + wide)} ${round(y)}Z`,
    colour,
    `opacity="${opacity}"`,
  )
}

/**
 * Three rows of flames over a dark gradient, from tall and dark red at the back to short and
 * yellow in front.
 */
export function flames(ink: Ink, on: string, width: number, height: number): string {
  // Splits the width into equal slots and puts one flame in the middle part of each, so they are
  // spread evenly but not in a regular pattern. The base lies 6 below the frame, which hides the
  // flat lower edge.
  const row = (count: number, tall: number, colour: string, opacity: number) =>
    Array.from({ length: count }, (_, index) =>
      flame(
        ink,
        ((index + ink.between(0.2, 0.8)) / count) * width,
        height + 6,
        tall * ink.between(0.6, 1.1),
        colour,
        opacity,
      ),
    ).join('')
  // Ties the flames to the smaller side. A frame of 800 by 400 gives a unit of 168 and rows of 11,
  // 12 and 15 flames.
  const unit = Math.min(height * 0.42, width * 0.34)
  return (
    `<rect width="${width}" height="${height}" fill="${ink.linear([
      [0, darker(on, 0.35)],
      [0.6, on],
      [1, '#7a2a0c'],
    ])}"/>` +
    glow(ink, width / 2, height, width * 0.8, height * 0.5, '#f08a2c', 0.5) +
    row(Math.ceil(width / unit) * 2 + 1, unit, '#c9441a', 0.75) +
    row(Math.ceil(width / unit) * 2 + 2, unit * 0.74, '#ef7a24', 0.85) +
    row(Math.ceil(width / unit) * 3, unit * 0.46, '#fbb944', 0.9)
  )
}

/** A laid table: as many dishes as the frame has room for. */
export function feast(ink: Ink, brand: Brand, look: Look, width: number, height: number): string {
  // One brand has a dark room in its main colour; for the others the wall is a very light shade of
  // theirs.
  const isDark = brand === 'zeffan'
  const table = isDark ? '#6b4428' : '#f0dcc0'
  const wall = isDark ? look.main : lighter(look.main, 0.86)
  const horizon = height * 0.62
  const dishes = feasts[brand]
  const isTall = height > width
  // The size a dish would like to have; count and tall then adjust it to the width.
  const wanted = Math.min(height * 0.58, width * 0.6)
  // Between 1 and 9 dishes. At 1200 by 400 wanted is 232, so 5.28 rounds to 5 dishes, and tall
  // becomes 225.6 to fit them side by side.
  const count = Math.max(1, Math.min(9, Math.round((width / wanted) * 1.02)))
  const tall = Math.min(wanted, (width / count) * 0.94)
  // Draws dishes side by side with their lower edge at y, each in the middle of its share of the
  // width. from shifts the start in the brand's list, so the back row doesn't begin with the same
  // dish as the front.
  const row = (amount: number, y: number, size: number, from: number) =>
    Array.from({ length: amount }, (_, index) => {
      // The remainder starts the list again when a row is longer than it. A name without a dish
      // leaves a gap in the row rather than failing.
      const dish = dishNamed(dishes[(from + index) % dishes.length] ?? 'burger-classic')
      if (!dish) return ''
      const art = fitted(ink, { ...dish, onBoard: false }, look, size * 1.25, size, 1)
      // The art is 1.25 times as wide as high, so half its width is 0.625 of size.
      const x = ((index + 0.5) / amount) * width - size * 0.625
      return placed(art, x, y - size)
    }).join('')
  // For frames higher than wide: one large dish instead of rows. If the brand's first dish is a
  // burger, it is asked for as a whole meal.
  const centrepiece = () => {
    const [first = ''] = dishes
    const dish = dishNamed(first.startsWith('burger') ? `meal-${first}` : first)
    // The art is as wide as the frame and 0.9 of that high, and ends at 96 percent of the height.
    // In 400 by 600 it starts at 216 and ends at 576.
    return dish
      ? placed(
          fitted(ink, { ...dish, onBoard: false }, look, width, width * 0.9, 0.98),
          0,
          height * 0.96 - width * 0.9,
        )
      : ''
  }
  // Painted from back to front: wall, table with its grain, light, then the dishes. With more than
  // two in front, a smaller row of one fewer stands behind and must be drawn before it.
  return (
    `<rect width="${width}" height="${height}" fill="${ink.radial(
      [
        [0, isDark ? lighter(wall, 0.2) : lighter(wall, 0.5)],
        [1, isDark ? darker(wall, 0.35) : wall],
      ],
      0.4,
      0.2,
      0.9,
    )}"/>` +
    `<rect y="${round(horizon)}" width="${width}" height="${round(height - horizon)}" fill="${ink.linear([
      [0, darker(table, 0.14)],
      [0.3, table],
      [1, lighter(table, 0.14)],
    ])}"/>` +
    line(
      [0.25, 0.55, 0.85]
        .map((share) => `M0 ${round(horizon + (height - horizon) * share)}H${width}`)
        .join(''),
      darker(table, 0.25),
      2,
      'opacity=".35"',
    ) +
    glow(ink, width * 0.3, 0, width * 0.5, height * 0.6, '#ffffff', isDark ? 0.16 : 0.6) +
    (isTall
      ? centrepiece()
      : (count > 2 ? row(count - 1, horizon + height * 0.12, tall * 0.78, 3) : '') +
        row(count, height * 0.97, tall, 0))
  )
}

/** A shop on its street; no two look alike. */
export function shopFront(ink: Ink, { main }: Look, brand: Brand, width: number, height: number): string {
  // The scene is drawn 300 units high and scaled at the end, so every measure below holds for any
  // frame. Only its length varies: 1200 by 400 gives a unit of 1.333 and a length of 900.
  const unit = height / 300
  const ground = 262
  const long = width / unit
  const walls = ['#e9b872', '#d98a6a', '#f0dcc0', '#9fb8a8', '#c9d3d8', '#e5a08a', '#f3e6cf', '#b8c4a0']
  // One building from x to x + wide, standing on ground. The lowest 92 units belong to the door or
  // the shop front, the storeys lie above. Wall, roof and the floors of ordinary houses are chosen
  // at random.
  const house = (x: number, wide: number, isShop: boolean) => {
    const wall = ink.pick(walls)
    const storey = 62
    const floors = isShop ? 2 : ink.chance() < 0.5 ? 2 : 3
    // Smaller y is higher up. Each floor adds 53.3, so the eaves of two floors are at about 63 and
    // those of three at about 10.
    const eaves = ground - 92 - floors * storey * 0.86
    // A house of 128 gets two windows per floor and a shop of 210 gets four; narrower ones never
    // drop below two.
    const columns = Math.max(2, Math.round(wide / 52))
    const panes = Array.from({ length: floors }, (_, floor) =>
      Array.from({ length: columns }, (_unused, column) => {
        // Centres a pane 22 wide in its column by moving it back 11. In a house of 128 the centres
        // are at 32 and 96.
        const px = x + ((column + 0.5) / columns) * wide - 11
        const py = ground - 92 - (floor + 1) * storey * 0.86 + 14
        // The white frame is 3 larger on every side and comes first, so the glass and its bars lie
        // on it.
        return (
          `<rect x="${round(px - 3)}" y="${round(py - 3)}" width="28" height="38" rx="2" fill="#ffffff"/><rect x="${round(px)}" y="${round(py)}" width="22" height="32" fill="${ink.linear(
            [
              [0, '#5f8796'],
              [1, '#a8c8cf'],
            ],
          )}"/>` + line(`M${round(px + 11)} ${round(py)}v32M${round(px)} ${round(py + 12)}h22`, '#ffffff', 2)
        )
      }).join(''),
    ).join('')
    const roof = ink.chance() < 0.5 ? '#a8452e' : '#5d5a5c'
    // A shop gets a front in the brand's colour with two windows around a door, an awning, a round
    // sign with the emblem and two small trees. Any other house gets one window and a door in a
    // darker shade of its wall.
    const front = isShop
      ? `<rect x="${round(x + 10)}" y="${ground - 74}" width="${round(wide - 20)}" height="74" fill="${darker(main, 0.25)}"/>` +
        [0, 1, 2]
          .map(
            (index) =>
              `<rect x="${round(x + 18 + index * ((wide - 36) / 3) + 3)}" y="${ground - (index === 1 ? 62 : 62)}" width="${round((wide - 36) / 3 - 6)}" height="${index === 1 ? 62 : 46}" fill="${ink.linear(
                [
                  [0, '#ffe9b0'],
                  [1, '#f6b85a'],
                ],
              )}"/>`,
          )
          .join('') +
        `<circle cx="${round(x + wide / 2 + (wide - 36) / 9)}" cy="${ground - 28}" r="2.6" fill="${main}"/>` +
        Array.from({ length: 10 }, (_, index) => {
          // The awning is cut into ten strips, alternating between the main colour and white. The
          // left five slant to the left and the right five to the right, and each ends in a
          // rounded flap.
          const sx = x + 2 + (index * (wide - 4)) / 10
          const w = (wide - 4) / 10
          return path(
            `M${round(sx)} ${ground - 92}h${round(w)}l${index < 5 ? -1 : 1} 24a${round(w / 2)} 7 0 0 1 ${round(-w)} 0z`,
            index % 2 ? '#ffffff' : main,
          )
        }).join('') +
        placed(
          `<circle r="19" fill="#ffffff"/>${placed(emblems[brand](main, '#ffffff'), 0, 0, 0.27)}`,
          x + wide / 2,
          ground - 112,
        ) +
        [0.16, 0.84]
          .map((share) =>
            placed(
              `<rect x="-9" y="-14" width="18" height="14" rx="2" fill="#7a4a2c"/><circle cy="-22" r="12" fill="#5f8f3c"/><circle cx="-6" cy="-18" r="8" fill="#74a54a"/><circle cx="6" cy="-27" r="5" fill="#8fbf5c"/>`,
              x + wide * share,
              ground,
            ),
          )
          .join('')
      : `<rect x="${round(x + wide * 0.16)}" y="${ground - 62}" width="${round(wide * 0.4)}" height="40" fill="#c9dde0"/><rect x="${round(x + wide * 0.68)}" y="${ground - 62}" width="${round(wide * 0.18)}" height="62" fill="${darker(wall, 0.45)}"/>`
    // The wall goes first, then the roof with 4 of overhang at each side, then windows and front
    // on top.
    return (
      `<rect x="${round(x)}" y="${round(eaves)}" width="${round(wide)}" height="${round(ground - eaves)}" fill="${ink.linear(
        [
          [0, lighter(wall, 0.16)],
          [1, wall],
        ],
      )}"/>` +
      path(
        `M${round(x - 4)} ${round(eaves)}L${round(x + wide * 0.14)} ${round(eaves - 34)}H${round(x + wide * 0.86)}L${round(x + wide + 4)} ${round(eaves)}Z`,
        ink.linear([
          [0, lighter(roof, 0.14)],
          [1, darker(roof, 0.14)],
        ]),
      ) +
      panes +
      front
    )
  }
  // The shop is 210 wide, but in a narrow frame it takes 56 percent of the length, so that its
  // neighbours stay visible.
  const shop = Math.min(210, long * 0.56)
  const left = long / 2 - shop / 2
  const side = 128
  // Rounded up so that the last house on each side reaches the frame or runs past it. With a
  // length of 900 left is 345, which needs three houses of 128.
  const beside = Math.ceil(left / side)
  const street = Array.from(
    { length: beside },
    (_, index) =>
      house(left - (index + 1) * side, side, false) + house(left + shop + index * side, side, false),
  ).join('')
  // Sky and light come first, then the neighbours, then the shop, whose overhanging roof must
  // cover theirs. The pavement follows and closes the lower 38 units, with the shop's shadow on
  // it.
  return (
    `<g transform="scale(${Math.round(unit * 1000) / 1000})">` +
    `<rect width="${round(long)}" height="300" fill="${ink.linear([
      [0, '#a9d3e3'],
      [0.7, '#f6ead2'],
    ])}"/>` +
    glow(ink, long * 0.2, 50, 120, 60, '#ffffff', 0.8) +
    street +
    house(left, shop, true) +
    `<rect y="${ground}" width="${round(long)}" height="38" fill="${ink.linear([
      [0, '#cfc4b4'],
      [1, '#e6dccd'],
    ])}"/>` +
    shadow(ink, long / 2, ground + 3, shop * 0.7, 9, 0.4) +
    '</g>'
  )
}

/** A quiet patch of colour behind an error's words. */
export const surface = (ink: Ink, main: string, width: number, height: number): string =>
  ellipse(
    width / 2,
    height / 2,
    width * 0.48,
    height * 0.46,
    ink.radial([
      [0, main, 0.12],
      [0.7, main, 0.06],
      [1, main, 0],
    ]),
  )
