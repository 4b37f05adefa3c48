/*
 * Holds the table of dish pictures and finds one by its name. Small builders turn recipes into
 * Dish records: a wall (mood), a box of sizes and a draw function that makes SVG markup when it is
 * called. Those records fill dishes, while crowds keeps group pictures behind functions that build
 * them on request. dishNamed looks in both, composes "menu-" and "meal-" pictures from a main
 * dish, a side and a cup, and otherwise turns to a related dish through families. Drawings are
 * joined strings, so a piece later in the string is painted over the earlier ones.
 */
import * as b from './burgers'
import * as d from './drinks'
import * as f from './fried'
import { glow, placed, shadow, type Ink } from './ink'
import * as p from './plates'
import type { Dish, Look } from './scene'
import * as s from './sweets'

const paper = '#fffaf2'

/** Neighbours on a menu stand before different walls. */
const walls: readonly Dish['mood'][] = ['butter', 'rose', 'sky', 'cream', 'blush']
/**
 * Wraps round after the fifth wall: place 7 gives index 2, 'sky'. The ! relies on place being a
 * whole number from zero up, because a negative remainder would index outside the list.
 */
const wallOf = (place: number) => walls[place % walls.length]!

/**
 * place picks the wall and nothing else; left out, it means 'butter'. The box height is worked out
 * from the recipe, so no height has to be kept by hand beside each burger.
 */
const burgerDish = (recipe: b.Burger, place = 0): Dish => ({
  mood: wallOf(place),
  box: [140, b.heightOf(recipe) + 4, 16],
  onBoard: true,
  draw: (ink) => b.burger(ink, recipe),
})

/**
 * Some of these are called to make a layer, as in beef(26) or sauce(mayo), while tomato, pickles,
 * bacon, friedOnions and avocado go into a layer list as they are.
 */
const {
  lettuce,
  tomato,
  pickles,
  beef,
  cheese,
  bacon,
  onion,
  sauce,
  friedOnions,
  crumbed,
  avocado,
  plantPatty,
} = b
const { brioche, sesame, dark, sourdough } = b.buns
const mayo = '#f8ecd2'
const chilli = '#ef9a5a'
const barbecue = '#7a2c14'
const whiteCheese = '#f6e6bd'
/**
 * One layer object shared by the barbecue, pulled and chicken-slaw burgers, so a change to its
 * colours or numbers shows in all three.
 */
const slawLayer = b.strands(['#f6eed2', '#ee8b40', '#bfd483', '#fffaf0'], 15, 60)

/**
 * The order of the keys matters. Each recipe's position becomes its place in burgerDish, so
 * double, at index 2, stands before 'sky'. A recipe inserted in the middle moves every later
 * burger on to the next wall; one added at the end leaves the walls of the others alone.
 */
const burgers: Record<string, b.Burger> = {
  classic: { bun: brioche, layers: [lettuce(), tomato, beef(), cheese(), pickles, sauce(mayo)] },
  cheese: { bun: sesame, layers: [pickles, beef(), cheese(), onion('#d9a04e')] },
  double: {
    bun: sesame,
    layers: [lettuce(), beef(26), cheese(), beef(26), cheese('#f9b233', [-0.3, 0.42]), pickles],
  },
  triple: {
    bun: sesame,
    layers: [beef(23), cheese(), beef(23), cheese('#f9b233', [-0.34, 0.4]), beef(23), cheese(), pickles],
  },
  bacon: { bun: brioche, layers: [lettuce(), beef(), cheese(), bacon, sauce(mayo)] },
  barbecue: { bun: sesame, layers: [slawLayer, beef(), cheese(), sauce(barbecue), friedOnions] },
  blue: {
    bun: dark,
    layers: [lettuce('#5f9e45'), beef(32), b.crumbles(['#f7f2e2', '#e4e4d8', '#8fa3b8']), onion()],
  },
  truffle: {
    bun: brioche,
    layers: [
      lettuce('#5f9e45'),
      beef(34),
      cheese(whiteCheese),
      b.strands(['#8a6440', '#6d4a2c', '#b08a5c'], 9, 46),
      sauce('#e9d9b0'),
    ],
  },
  egg: { bun: brioche, layers: [beef(), cheese(), bacon, b.egg] },
  hot: { bun: sesame, layers: [lettuce(), beef(), cheese('#f59a2c'), b.jalapenos, sauce('#d9461e')] },
  pineapple: { bun: brioche, layers: [lettuce(), beef(), cheese(), b.pineapple, sauce(chilli)] },
  pulled: {
    bun: brioche,
    layers: [b.strands(['#a64f25', '#843818', '#c66f3a', '#93331a'], 26), sauce(barbecue), slawLayer],
  },
  gravy: {
    bun: brioche,
    pool: '#9c6234',
    layers: [beef(34), sauce('#6b3717', [-0.7, -0.3, 0.2, 0.58]), b.beetroot, pickles, friedOnions],
  },
  game: {
    bun: dark,
    layers: [lettuce('#5f9e45'), beef(36, '#5d2f22'), sauce('#8a1f3a', [-0.5, 0.3]), friedOnions],
  },
  chicken: { bun: sesame, layers: [lettuce(), crumbed(38), tomato, sauce(mayo)] },
  'chicken-hot': { bun: brioche, layers: [lettuce(), crumbed(38, '#cf6a24'), b.jalapenos, sauce(chilli)] },
  'chicken-slaw': { bun: brioche, layers: [pickles, crumbed(42, '#d78a2c', 5), slawLayer, sauce(mayo)] },
  'chicken-bacon': { bun: sesame, layers: [lettuce(), crumbed(36), cheese(), bacon] },
  fish: {
    bun: sesame,
    layers: [
      lettuce(),
      crumbed(32, '#e5aa48', 2.2),
      b.strands(['#f4edc0', '#a8c46a', '#fdf8e0'], 9, 40),
      sauce('#f3eecb'),
    ],
  },
  salmon: {
    bun: sourdough,
    layers: [lettuce('#5f9e45'), b.plantPatty('#f08a62', ['#ffd2b8', '#ffe6d6']), avocado, sauce('#eef0d0')],
  },
  garden: { bun: dark, layers: [lettuce(), tomato, plantPatty(), avocado, onion()] },
  beet: {
    bun: sesame,
    layers: [
      lettuce(),
      plantPatty('#8a2346', ['#b8486c', '#5d1430', '#e9a0b8']),
      b.crumbles(['#fbf7ea', '#f0ead6']),
      sauce(mayo),
    ],
  },
  halloumi: { bun: sourdough, layers: [lettuce(), tomato, b.halloumi, sauce('#eef2d8')] },
  mushroom: {
    bun: brioche,
    layers: [lettuce(), plantPatty('#7a5230', ['#b08a5c', '#4f341c']), cheese(whiteCheese), friedOnions],
  },
  mini: { bun: sesame, width: 104, layers: [beef(26), cheese()] },
}

/**
 * Returns a draw function rather than markup, so it can serve both as the side of a menu and
 * inside larger pictures. The stripe is taken from the look at drawing time. Omit keeps callers
 * from passing paper or stripe, which matters because more is spread last and would win.
 */
const scoop =
  (more: Omit<f.Fries, 'paper' | 'stripe'> = {}): Dish['draw'] =>
  (ink, { main }) =>
    f.fries(ink, { paper, stripe: main, ...more })
const friesDish = (more?: Omit<f.Fries, 'paper' | 'stripe'>): Dish => ({
  mood: 'cream',
  box: [150, 232, 16],
  // The dip is drawn first, at half size and to the right, so the fries overlap it where the two
  // meet. The bare scoop used in menus and children's boxes comes without this dip.
  draw: (ink, look) =>
    placed(s.dip(ink, '#f7e6ae', '#6a9a3a'), 106, -2, 0.5) + placed(scoop(more)(ink, look), -24, 4),
})

/**
 * places must be a key of f.heaps and chooses the arrangement in which the pieces lie; scale is
 * handed on to f.heap for the pieces, not for the tray or its box.
 */
const trayOf = (piece: f.Piece, places: keyof typeof f.heaps, scale = 1): Dish => ({
  mood: 'cream',
  box: [140, 140, 20],
  draw: (ink, { main }) => f.tray(ink, f.heap(ink, piece, f.heaps[places], scale), paper, main),
})

/**
 * The 'mint' mood is more than a wall: dishNamed reads it to decide that a main dish is light and
 * gets lemonade instead of fries. Giving bowls another mood would change their menus and meals
 * too.
 */
const bowlDish = (recipe: p.Bowl, high = 232): Dish => ({
  mood: 'mint',
  box: [178, high, 14],
  draw: (ink) => p.bowl(ink, recipe),
})
/**
 * main is a helping, a function of ink. It is called inside draw so that it works with the same
 * ink as the plate under it.
 */
const plateDish = (main: p.Helping): Dish => ({
  mood: 'cream',
  box: [196, 118, 70],
  draw: (ink) => p.plate(ink, main(ink)),
})
const leaves = ['#6fa83a', '#4d8a2c', '#95c65a', '#b9d97a']
/**
 * Made once when the module loads and used as the base of all the salads. It is still a helping,
 * so its markup is produced afresh with the ink of each drawing.
 */
const green = p.greens(leaves, 18)

const drinkDish = (draw: Dish['draw'], half = 150, high = 262): Dish => ({
  mood: 'sky',
  box: [half, high, 20],
  draw,
})

/** What lies on the table beside a glass. */
const lying = (ink: Ink, content: string, x: number, y: number, scale = 1) =>
  shadow(ink, x + 3, y + 7, 40 * scale, 13 * scale, 0.4) +
  `<g transform="translate(${x} ${y}) scale(${scale} ${scale * 0.5})">${content}</g>`
/**
 * Only garnishes that can be cut into slices are listed; for mint and berries the lookup gives
 * undefined. The three colours repeat those in garnishes of drinks.ts, so change both together or
 * the slice on the rim will no longer match the ones on the table.
 */
const fruits: Partial<Record<NonNullable<d.Soda['garnish']>, string>> = {
  lemon: '#f6cf35',
  orange: '#f3922a',
  lime: '#8fbf3a',
}
/**
 * Puts a pair of matching pieces left and right of the glass. Lemon, orange and lime give two
 * flattened slices, mint gives two sprigs, and berries or no garnish give an empty string. sodaOf
 * puts this markup before the glass, so the glass covers whatever reaches under it.
 */
const besides = (ink: Ink, garnish?: d.Soda['garnish']) => {
  const colour = garnish && fruits[garnish]
  if (colour)
    return lying(ink, d.citrus(ink, colour, 34), -98, -6) + lying(ink, d.citrus(ink, colour, 34), 106, 2, 1.1)
  if (garnish === 'mint') return placed(d.mint(ink), -92, 2, 1, 70) + placed(d.mint(ink), 104, 2, 1.1, -60)
  return ''
}
/**
 * The height follows what d.soda draws: with foam it leaves the straw out, so 234 is enough, while
 * a glass with a straw gets 266.
 */
const sodaOf = (recipe: d.Soda) =>
  drinkDish((ink) => besides(ink, recipe.garnish) + d.soda(ink, recipe), 150, recipe.foam ? 234 : 266)
const shakeOf = (recipe: d.Shake): Dish => ({
  mood: 'rose',
  box: [110, 272, 12],
  draw: (ink) => d.shake(ink, recipe),
})
/**
 * The default height suits a plain cup. Cocoa passes 192 because its cream rises well above the
 * rim.
 */
const coffeeOf = (recipe: d.Coffee, high = 146): Dish => ({
  mood: 'cream',
  box: [140, high, 28],
  draw: (ink) => d.coffee(ink, recipe),
})
/**
 * The parameters come as high, half, foot, but the box stores half first: the trifle's 250, 96, 14
 * becomes [96, 250, 14]. drinkDish takes half before high, and since all of them are plain numbers
 * the type checker can't catch a swap.
 */
const sweet = (draw: Dish['draw'], high = 130, half = 166, foot = 44): Dish => ({
  mood: 'rose',
  box: [half, high, foot],
  draw,
})
const dipOf = (colour: string, sprinkle?: string): Dish => ({
  mood: 'butter',
  box: [124, 132, 18],
  draw: (ink) => s.dip(ink, colour, sprinkle),
})

const wrapOf = (fillings: readonly string[], tortilla?: string): Dish => ({
  mood: 'butter',
  box: [128, 200, 10],
  onBoard: true,
  draw: (ink, { main }) => placed(p.wrap(ink, { fillings, tortilla, paper: main }), 2, 4),
})
const sandwichOf = (recipe: p.Sandwich): Dish => ({
  mood: 'butter',
  box: [156, 184, 14],
  onBoard: true,
  draw: (ink) => p.sandwich(ink, recipe),
})

/** A helping on its own, for lists of choices. */
const toppingOf = (helping: p.Helping): Dish => ({
  mood: 'mint',
  box: [66, 46, 44],
  // Inside a bowl or on a plate a helping lies on something; here it stands alone, so a shadow is
  // put under it first.
  draw: (ink) => shadow(ink, 3, 14, 74, 26, 0.35) + helping(ink),
})
/**
 * A burger without layers, so the box height comes from heightOf for the bun alone. No place is
 * passed, which puts all the buns before the same 'butter' wall.
 */
const bunOf = (bun: b.Bun): Dish => burgerDish({ bun, layers: [] })

/**
 * Keys are the public picture names. Burgers and plates get theirs by prefix, so a new entry in
 * burgers or p.mains appears here by itself. The order matters as well: dishNamed passes a dish's
 * position on to menuWith, where it sets the wall and the side of the drink. An entry inserted
 * early therefore changes the menu pictures of all dishes after it.
 */
const dishes: Record<string, Dish> = {
  ...Object.fromEntries(
    Object.entries(burgers).map(([name, recipe], place) => [`burger-${name}`, burgerDish(recipe, place)]),
  ),

  'sandwich-club': sandwichOf({
    bread: '#fbe9c6',
    crust: '#c07f36',
    layers: [
      [12, '#7fb53c', true],
      [13, '#f4dcb8'],
      [10, '#dc4a33'],
      [8, '#f9b93a'],
      [8, '#b5432c'],
    ],
  }),
  'sandwich-curry': sandwichOf({
    bread: '#e9c890',
    crust: '#a5682c',
    layers: [
      [12, '#7fb53c', true],
      [20, '#f3cf62'],
      [8, '#e0503a'],
    ],
  }),
  'sandwich-toast': sandwichOf({
    bread: '#f6d9a0',
    crust: '#b9702a',
    grilled: true,
    layers: [
      [13, '#f9b93a'],
      [12, '#f2a397'],
      [10, '#fbc85a'],
    ],
  }),
  'sandwich-beef': sandwichOf({
    bread: '#d9b27a',
    crust: '#8a5424',
    layers: [
      [12, '#5f9e45', true],
      [16, '#b5574a'],
      [9, '#f3dc7a'],
      [7, '#c98540'],
    ],
  }),
  'sandwich-tuna': sandwichOf({
    bread: '#e9c890',
    crust: '#a5682c',
    layers: [
      [12, '#7fb53c', true],
      [19, '#f1dfc4'],
      [9, '#8cba4c'],
      [8, '#dc4a33'],
    ],
  }),
  'wrap-chicken': wrapOf(['#f4dcb0', '#e0503a', '#86b84a', '#c98a45', '#fff4da']),
  'wrap-falafel': wrapOf(['#a87a34', '#8a6228', '#86b84a', '#e0503a', '#f6eed8', '#9b3b66'], '#dfc08a'),
  'wrap-beef': wrapOf(['#8a4a2a', '#6b3520', '#f2b824', '#86b84a', '#e0503a', '#f6eed8']),

  'salad-caesar': bowlDish({
    base: green,
    helpings: [
      p.greens(leaves, 9, 30),
      p.chickenSlices,
      p.croutons,
      p.tomatoes,
      p.eggs,
      p.shavings,
      p.chickenSlices,
    ],
    drizzle: '#fff6da',
  }),
  'salad-greek': bowlDish({
    base: green,
    helpings: [p.cucumber, p.tomatoes, p.redOnion, p.olives, p.feta, p.feta, p.tomatoes],
  }),
  'salad-tuna': bowlDish({
    base: green,
    helpings: [p.eggs, p.peas, p.olives, p.tomatoes, p.cucumber, p.salmon, p.redOnion],
  }),
  'salad-steak': bowlDish({
    base: green,
    helpings: [p.tomatoes, p.corn, p.radish, p.cucumber, p.redOnion, p.steakSlices, p.steakSlices],
    drizzle: '#e9c46a',
  }),
  'salad-side': bowlDish({
    base: green,
    helpings: [p.greens(leaves, 9, 30), p.tomatoes, p.carrots, p.cucumber, p.radish, p.corn, p.tomatoes],
  }),
  'bowl-salmon': bowlDish(
    {
      base: p.rice,
      helpings: [p.salmon, p.avocadoFan, p.peas, p.cucumber, p.radish, p.carrots, p.mango],
      seeds: true,
      china: '#4b6a70',
    },
    206,
  ),
  'bowl-chicken': bowlDish(
    {
      base: p.rice,
      helpings: [p.corn, p.avocadoFan, p.beans, p.tomatoes, p.redOnion, p.chickenSlices, p.mango],
      drizzle: '#f0a45a',
      china: '#c9694a',
    },
    206,
  ),
  'bowl-falafel': bowlDish(
    {
      base: p.quinoa,
      helpings: [p.falafels, p.avocadoFan, p.corn, p.beans, p.tomatoes, p.carrots, p.cucumber],
      drizzle: '#fff6da',
      china: '#e3d7c0',
    },
    206,
  ),
  'bowl-tofu': bowlDish(
    {
      base: p.rice,
      helpings: [p.tofu, p.peas, p.carrots, p.radish, p.avocadoFan, p.cucumber, p.tofu],
      seeds: true,
      china: '#5d7a52',
    },
    206,
  ),
  'bowl-shrimp': bowlDish(
    {
      base: p.rice,
      helpings: [p.shrimps, p.mango, p.peas, p.cucumber, p.redOnion, p.shrimps, p.avocadoFan],
      seeds: true,
      china: '#35566b',
    },
    206,
  ),
  slaw: bowlDish(
    { base: p.slaw, helpings: [p.slaw, p.slaw, p.slaw, p.carrots, p.slaw, p.slaw, p.slaw], china: '#e9e0cf' },
    206,
  ),

  ...Object.fromEntries(Object.entries(p.mains).map(([name, main]) => [`plate-${name}`, plateDish(main)])),
  pizza: {
    mood: 'butter',
    box: [182, 178, 36],
    draw: (ink) => p.pizza(ink, { toppings: ['pepperoni', 'basil', 'mushroom'] }),
  },
  'pizza-ham': {
    mood: 'butter',
    box: [182, 178, 36],
    draw: (ink) => p.pizza(ink, { toppings: ['ham', 'basil', 'ham'] }),
  },

  'topping-avocado': toppingOf(p.avocadoFan),
  'topping-edamame': toppingOf(p.peas),
  'topping-mango': toppingOf(p.mango),
  'topping-corn': toppingOf(p.corn),
  'topping-radish': toppingOf(p.radish),
  'topping-cucumber': toppingOf(p.cucumber),
  'topping-carrot': toppingOf(p.carrots),
  'topping-rice': toppingOf(p.rice),
  'topping-quinoa': toppingOf(p.quinoa),
  'topping-leaves': toppingOf(p.greens(leaves, 12, 36)),
  'topping-chicken': toppingOf(p.chickenSlices),
  'topping-tofu': toppingOf(p.tofu),
  'topping-salmon': toppingOf(p.salmon),
  'topping-shrimps': toppingOf(p.shrimps),
  'topping-egg': toppingOf(p.eggs),
  'topping-cheese': toppingOf(p.cheeseSlices),
  'topping-bacon': toppingOf(p.baconStrips),
  'topping-patty': toppingOf(p.grilledPatty),
  'topping-jalapeno': toppingOf(p.jalapenoSlices),
  'topping-onions': toppingOf(p.crispyOnions),
  'bun-brioche': bunOf(brioche),
  'bun-sesame': bunOf(sesame),
  'bun-dark': bunOf(dark),
  'bun-sourdough': bunOf(sourdough),

  fries: friesDish(),
  'fries-sweet': friesDish({ colour: '#f08c3a' }),
  'fries-crinkled': friesDish({ crinkled: true, width: 17, colour: '#f7bd45' }),
  'fries-loaded': friesDish({
    // Reuses two burger layers as a topping by calling their draw directly. The cheese comes first
    // at -124 and the strands follow at -132, so the strands lie 8 units higher and on top of the
    // cheese.
    topping: (ink) =>
      placed(b.cheese('#fbb73a', [-0.6, 0, 0.5]).draw(ink, 0, 62), 0, -124) +
      placed(b.strands(['#a5341f', '#7a2416', '#d96a4a'], 8, 26).draw(ink, 0, 44), 0, -132),
  }),
  nuggets: trayOf(f.nugget, 'high'),
  bites: trayOf(f.bite, 'high', 1.15),
  tenders: trayOf(f.tender, 'long'),
  rings: trayOf(f.ring, 'rings'),
  sticks: trayOf(f.stick, 'long'),
  wings: trayOf(f.wing(), 'high', 0.92),
  'wings-honey': trayOf(f.wing('#c9742a'), 'high', 0.92),
  corn: {
    mood: 'butter',
    box: [150, 100, 26],
    onBoard: true,
    draw: (ink) => cobs(ink),
  },
  garlic: sandwichOf({
    bread: '#f9e3b0',
    crust: '#c98a3c',
    grilled: true,
    layers: [
      [7, '#7fa83a'],
      [6, '#fff0b8'],
    ],
  }),

  'dip-aioli': dipOf('#f7e6ae', '#6a9a3a'),
  'dip-chilli': dipOf('#f0935a', '#b8301c'),
  'dip-ketchup': dipOf('#cf2f1f'),
  'dip-bearnaise': dipOf('#f4d674', '#5d8a34'),
  'dip-remoulade': dipOf('#ecd35e', '#7a9a3c'),
  'dip-truffle': dipOf('#e6d6b0', '#5a4430'),
  'dip-mustard': dipOf('#dfae34', '#8a5a14'),
  'dip-barbecue': dipOf('#7a2c14'),
  'dip-cheese': dipOf('#f9b233', '#c2421e'),
  'dip-herbs': dipOf('#dfe9b8', '#4d8a2c'),
  'dip-garlic': dipOf('#fbf2dc', '#8aa84a'),

  cola: sodaOf({ colour: '#4a1f12', garnish: 'lemon' }),
  'cola-light': sodaOf({ colour: '#5a2a18', garnish: 'lime', straw: '#3f4a52' }),
  'soda-orange': sodaOf({ colour: '#f3922a', garnish: 'orange' }),
  'soda-lemon': sodaOf({ colour: '#e9e27a', garnish: 'lime', straw: '#5f9e45' }),
  'soda-berry': sodaOf({ colour: '#d8324f', garnish: 'berries' }),
  'soda-rhubarb': sodaOf({ colour: '#f08a94', garnish: 'mint' }),
  cordial: sodaOf({ colour: '#f0dc8a', garnish: 'mint', straw: '#5f9e45' }),
  'iced-tea': sodaOf({ colour: '#c9782a', garnish: 'lemon', straw: '#f4f0ea' }),
  'apple-juice': sodaOf({ colour: '#e8b03a', ice: false, straw: '#5f9e45' }),
  'iced-coffee': sodaOf({ colour: '#9a6a42', straw: '#3f2a1c' }),
  beer: sodaOf({ colour: '#e9a52a', foam: true, ice: false }),
  'beer-dark': sodaOf({ colour: '#8a4418', foam: true, ice: false }),
  water: drinkDish((ink) => d.bottle(ink, '#cfe8ee', '#3a8fb5', '#3a8fb5'), 100, 266),
  'water-sparkling': drinkDish((ink) => d.bottle(ink, '#a8d8c0', '#2f8a5c', '#e9efe8', true), 100, 278),
  'juice-box': drinkDish((ink) => d.juiceBox(ink, '#f0a030'), 92, 250),
  milk: drinkDish((ink) => d.juiceBox(ink, '#7fb8d8'), 92, 250),
  'shake-vanilla': shakeOf({ colour: '#fbe6b0', sauce: '#e0a63a' }),
  'shake-chocolate': shakeOf({ colour: '#a8744c', sauce: '#4a2312', topping: 'cookie' }),
  'shake-strawberry': shakeOf({ colour: '#f7a8b6', sauce: '#d8304a' }),
  'shake-salted': shakeOf({ colour: '#e3b378', sauce: '#a85a1c', topping: 'sprinkles' }),
  coffee: coffeeOf({ top: '#4a2412' }),
  latte: coffeeOf({ top: '#a9683a', art: true }),
  cappuccino: coffeeOf({ top: '#c48a54', art: true }),
  tea: coffeeOf({ top: '#b8651c' }),
  cocoa: coffeeOf({ top: '#5d3018', cream: true, cup: '#d9654a' }, 192),

  brownie: sweet((ink) =>
    s.cake(ink, { layers: [[56, '#5a3220']], top: '#6b4028', topping: 'mint', drip: '#3f2013' }),
  ),
  cheesecake: sweet((ink) =>
    s.cake(ink, {
      layers: [
        [14, '#c58a4a'],
        [46, '#fbe8bf'],
      ],
      top: '#fff1d0',
      topping: 'strawberry',
      drip: '#c9283c',
    }),
  ),
  'carrot-cake': sweet((ink) =>
    s.cake(ink, {
      layers: [
        [24, '#c9793a'],
        [8, '#fff4e0'],
        [24, '#c9793a'],
        [9, '#fff4e0'],
      ],
      top: '#fff8ea',
      topping: 'cream',
    }),
  ),
  donut: sweet((ink) => s.donut(ink, '#f07a98', ['#ffffff', '#ffd84a', '#5ac0d8'])),
  'donut-chocolate': sweet((ink) => s.donut(ink, '#5d3420', ['#f6d9a0', '#e8a24a'])),
  pancakes: sweet((ink) => s.pancakes(ink), 158),
  cookies: sweet((ink) => s.cookies(ink, '#dfa35a', '#4f2b1a')),
  'pancake-balls': sweet((ink) => s.pancakeBalls(ink), 112),
  trifle: sweet((ink) => s.trifle(ink, ['#d9a04a', '#fff4e0', '#c98a3c', '#fff4e0']), 250, 96, 14),
  'soft-ice': sweet((ink) => s.softIce(ink, '#fdf0dc'), 244, 78, 10),
  'soft-ice-chocolate': sweet((ink) => s.softIce(ink, '#fdf0dc', '#4a2312'), 244, 78, 10),
  sundae: sweet(
    (ink) => s.sundae(ink, { scoops: ['#f6b6c0', '#7a4a30', '#fff0d2'], sauce: '#4a2312' }),
    274,
    112,
    14,
  ),
  'sundae-berries': sweet(
    (ink) =>
      s.sundae(ink, { scoops: ['#fff0d2', '#f6b6c0', '#fff0d2'], sauce: '#c9283c', topping: 'berries' }),
    274,
    112,
    14,
  ),
}

/**
 * Draws two cobs with a pat of butter. The cob at -54 comes first, so the one at -18 overlaps it,
 * and the butter is added last to lie over both. As a function declaration it is hoisted, which
 * lets the table above refer to it.
 */
function cobs(ink: Ink): string {
  const cob = (y: number, turn: number) => {
    // Five rows of 17 kernels, placed around the cob's own centre; placed then moves and turns the
    // whole cob at once.
    const rows = Array.from({ length: 5 }, (_, row) =>
      Array.from({ length: 17 }, (_unused, column) => {
        // Columns run from -104 to 104 in steps of 13, so column 8 sits exactly at 0.
        const x = -104 + column * 13
        // Height of an ellipse with half width 124, as a share of 1: it is 1 at the centre and
        // about 0.54 at x = 104. Both the row spacing and the kernel height are multiplied by it,
        // so the outermost row lies 22 from the axis in the middle but only 12 at the ends.
        // Math.max keeps the square root from getting a negative number if columns are ever added
        // beyond 124.
        const high = Math.sqrt(Math.max(0, 1 - (x / 124) ** 2))
        const at = (row - 2) * 11 * high
        const burnt = ink.chance() < 0.14
        // Rows 0 and 1 are light, 2 and 3 golden and 4 dark, which makes the cob look round and
        // lit from above. A burnt kernel takes its brown whichever row it is in.
        return `<ellipse cx="${x}" cy="${Math.round(at)}" rx="6.8" ry="${(6 * high + 0.6).toFixed(1)}" fill="${burnt ? '#b8701c' : row < 2 ? '#ffdf6e' : row < 4 ? '#f8c23a' : '#dd9a22'}"/>`
      }).join(''),
    ).join('')
    // The outline appears twice: first dark, faint and shifted by 4 and 10 as a shadow, then in
    // full colour. The two copies need the same path, or the shadow won't fit the cob.
    return placed(
      `<path d="M-118 0C-112 -34 108 -36 120 0C108 36 -112 34 -118 0Z" fill="#2a0f02" opacity=".25" transform="translate(4 10)"/><path d="M-118 0C-112 -34 108 -36 120 0C108 36 -112 34 -118 0Z" fill="#c98a1c"/>${rows}${glow(ink, -20, -16, 70, 8, '#ffffff', 0.55)}`,
      0,
      y,
      1,
      turn,
    )
  }
  return (
    cob(-54, -7) +
    cob(-18, 5) +
    placed(
      `<rect x="-16" y="-10" width="32" height="20" rx="6" fill="#ffefb0"/><rect x="-14" y="-9" width="28" height="11" rx="5" fill="#fffadd"/>`,
      10,
      -40,
      1,
      -8,
    )
  )
}

/** A main dish fills the picture, its side and drink stand behind it, now here and now there. */
function menuWith(main: Dish, side: Dish['draw'], drink: Dish['draw'], place: number): Dish {
  // Brings every main dish to the same width measure of 186. A burger with 140 grows by about
  // 1.33, a plate with 196 shrinks to about 0.95. The box height is scaled by the same factor but
  // comes from the main dish alone, so a tall side or drink may reach beyond it.
  const scale = 186 / main.box[0]
  // An even place puts the side on the left and the drink on the right; an odd one swaps them.
  // Only the x positions change sign, the drawings themselves aren't mirrored, so lettering or
  // light keeps its direction.
  const hand = place % 2 ? -1 : 1
  return {
    mood: wallOf(place + 2),
    box: [186, main.box[1] * scale - 8, 26],
    onBoard: true,
    draw: (ink, look) =>
      placed(side(ink, look), -138 * hand, -40, 0.92) +
      placed(drink(ink, look), 146 * hand, -38, 0.9) +
      placed(main.draw(ink, look), 0, 22, scale),
  }
}

/** A main dish beside its side and drink. */
function mealWith(main: Dish, side: Dish, drink: (ink: Ink, look: Look) => string): Dish {
  // Only shrinks, never enlarges: a plate of 196 gets about 0.70, while a shake of 110 stays at 1.
  // The fixed factor 1.02 is applied on top when the main dish is placed. Unlike menuWith, the box
  // is fixed at a height of 280 to leave room for the cup and the fries behind.
  const scale = Math.min(1, 138 / main.box[0])
  return {
    mood: 'blush',
    box: [206, 280, 26],
    onBoard: true,
    draw: (ink, look) =>
      placed(side.draw(ink, look), -124, -20, 0.94) +
      placed(drink(ink, look), 132, -18, 0.98) +
      placed(main.draw(ink, look), 2, 20, 1.02 * scale),
  }
}

/**
 * Has the shape of a draw function, so it can be handed to menuWith and mealWith uncalled. The
 * band takes the look's main colour, as the stripe on the fries does.
 */
const paperCup = (ink: Ink, { main }: Look) => d.cup(ink, paper, main)

/**
 * Functions instead of finished dishes: dishNamed calls one the first time its name is asked for
 * and keeps the result. These names are not in dishes, so they can't be the main dish of a menu;
 * "menu-family" ends up as the classic burger menu.
 */
const crowds: Record<string, () => Dish> = {
  /** A children's box. */
  kids: () => ({
    mood: 'sky',
    box: [186, 226, 26],
    onBoard: true,
    // Juice and fries are painted before the burger, which therefore stands in front. The ?? gives
    // a burger with no layers should the key mini ever be renamed, so drawing goes on instead of
    // failing.
    draw: (ink, look) =>
      placed(d.juiceBox(ink, '#f0a030'), 116, -20, 0.8) +
      placed(scoop()(ink, look), -104, -18, 0.76) +
      placed(b.burger(ink, burgers.mini ?? { layers: [] }), 8, 18, 0.86),
  }),
  'kids-nuggets': () => ({
    mood: 'sky',
    box: [186, 222, 26],
    onBoard: true,
    // Looks the nuggets up when drawing and reuses the whole tray picture. Were that entry
    // missing, an empty string would leave just the juice and fries.
    draw: (ink, look) =>
      placed(d.juiceBox(ink, '#f0a030'), 124, -22, 0.78) +
      placed(scoop()(ink, look), -106, -20, 0.78) +
      placed(dishes.nuggets?.draw(ink, look) ?? '', 6, 14, 0.78),
  }),
  'kids-pizza': () => ({
    mood: 'sky',
    box: [182, 178, 36],
    draw: (ink) => p.pizza(ink, { toppings: ['ham', 'ham', 'pepper'] }),
  }),
  family: () => ({
    mood: 'blush',
    box: [262, 250, 40],
    onBoard: true,
    // Painted from back to front: fries and cups first, then the three burgers, with classic last
    // because it stands furthest forward at y 34.
    draw: (ink, look) => {
      const of = (name: string) => b.burger(ink, burgers[name] ?? { layers: [] })
      return (
        placed(scoop()(ink, look), -196, -34, 0.86) +
        placed(paperCup(ink, look), 124, -44, 0.88) +
        placed(paperCup(ink, look), 216, -30, 0.88) +
        placed(scoop()(ink, look), 22, -48, 0.9) +
        placed(of('cheese'), -98, -16, 0.78) +
        placed(of('chicken'), 98, -2, 0.78) +
        placed(of('classic'), -8, 34, 0.86)
      )
    },
  }),
  duo: () => ({
    mood: 'blush',
    box: [230, 236, 26],
    onBoard: true,
    draw: (ink) =>
      placed(b.burger(ink, burgers.bacon ?? { layers: [] }), 100, -18, 0.94) +
      placed(b.burger(ink, burgers.double ?? { layers: [] }), -88, 10, 0.98),
  }),
  'snack-box': () => ({
    mood: 'butter',
    box: [240, 170, 40],
    onBoard: true,
    // The two trays go down first and the dips last, at less than half size, so the dips stand in
    // front of the food they belong to.
    draw: (ink, look) =>
      placed(dishes.rings?.draw(ink, look) ?? '', -96, -26, 0.82) +
      placed(dishes.tenders?.draw(ink, look) ?? '', 104, -20, 0.82) +
      placed(dishes['dip-chilli']?.draw(ink, look) ?? '', -36, 30, 0.46) +
      placed(dishes['dip-aioli']?.draw(ink, look) ?? '', 52, 34, 0.46),
  }),
}

/** When a name is not known, its first word still tells what to draw. */
const families: Record<string, string> = {
  burger: 'burger-classic',
  menu: 'menu-burger-classic',
  sandwich: 'sandwich-club',
  wrap: 'wrap-chicken',
  salad: 'salad-greek',
  bowl: 'bowl-chicken',
  plate: 'plate-steak',
  dip: 'dip-aioli',
  drink: 'cola',
  soda: 'soda-orange',
  shake: 'shake-vanilla',
  cake: 'cheesecake',
  chicken: 'tenders',
  kids: 'kids',
}

/**
 * Keeps crowds and composed menus after their first use, so asking again for the same name returns
 * the same Dish object. A name that resolves through families is stored under the relative's name,
 * not its own, and takes the detour each time.
 */
const known = new Map<string, Dish>()

/** The dish of a picture's name, such as "burger-bacon", "menu-burger-bacon" or, all of it seen, "meal-burger-bacon". */
export function dishNamed(name: string): Dish | undefined {
  // The order is cache, table, crowds. Because of the ?? chain a crowd is only built when the
  // first two have nothing, and a dish would win over a crowd of the same name.
  const found = known.get(name) ?? dishes[name] ?? crowds[name]?.()
  if (found) {
    known.set(name, found)
    return found
  }
  // "menu-burger-bacon" splits into first "menu" and the rest "burger", "bacon", which is joined
  // again to find "burger-bacon" in dishes. For names with another first word main stays undefined
  // and the family lookup below takes over.
  const [first = '', ...rest] = name.split('-')
  const main = ['menu', 'meal'].includes(first) ? dishes[rest.join('-')] : undefined
  if (main) {
    // The mood stands in for a property of its own: bowls, salads and toppings have 'mint' and
    // count as light.
    const isLight = main.mood === 'mint'
    const lemonade = dishes['soda-lemon'] ?? main
    // A menu's side is a draw function, a meal's a whole Dish, hence scoop() in one and
    // dishes.fries, which brings its dip, in the other. indexOf compares by identity and finds
    // main because it was taken from this same table, so the place is not -1.
    const menu =
      first === 'menu'
        ? menuWith(main, isLight ? lemonade.draw : scoop(), paperCup, Object.values(dishes).indexOf(main))
        : mealWith(main, isLight ? lemonade : (dishes.fries ?? main), paperCup)
    known.set(name, menu)
    return menu
  }
  // "burger-unknown" becomes "burger-classic", and "menu-unknown" becomes "menu-burger-classic",
  // which goes through the menu branch on the second pass. There is no entry for "meal", so a meal
  // with an unknown main dish gives undefined.
  const relative = families[first]
  // The comparison ends the recursion when a family points to the very name being looked up, as
  // kids does. Without it, removing that picture from the tables would make the function call
  // itself forever.
  return relative && relative !== name ? dishNamed(relative) : undefined
}

/**
 * Lists the names with an entry of their own. "menu-" and "meal-" names and the short family words
 * such as "drink" are understood by dishNamed but don't appear here.
 */
export const dishNames = (): string[] => [...Object.keys(dishes), ...Object.keys(crowds)]
