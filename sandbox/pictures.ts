/*
 * Draws a placeholder SVG for a folder and file name, without reading any image. picture works out
 * the size from the request, picks a drawing by folder and name, and places it centred on a soft
 * ground. A hash of the name varies the colours, so the same name and seed give the same picture
 * each time. The drawings are strings in a shared box of 400 by 300, and several use the variable
 * --main, which picture sets on the svg element.
 */
import { icons } from '@/ui/icons'
import type { Seed } from './seed'

export interface PictureRequest {
  /** A folder of the image host, such as "8T5", "misc" or "icons". */
  folder: string
  /** File name without its ending; the word before the first "-" chooses the drawing. */
  name: string
  /**
   * The brand name feeds logo and favicon, the colours feed the ground and --main.
   */
  seed: Pick<Seed, 'brandName' | 'colours'>
  width?: number
  height?: number
}

/** Drawn in a box of 400 by 300 whose table stands at 250; `hue` tells one dish from the next. */
type Drawing = (hue: number) => string

/**
 * Folds the letters into a number from 0 to 9972; order counts because of the factor 31. For "a"
 * it gives 7 * 31 + 97 = 314. The drawings take remainders of it to stay within a fitting range of
 * colours.
 */
const hash = (text: string) => [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7)

const shadow = (width: number, x = 200) =>
  `<ellipse cx="${x}" cy="252" rx="${width}" ry="12" fill="#000" opacity=".14"/>`

/**
 * Sesame for the burger's lid, built once on load: the first five lie in the lower row, the other
 * four above, each turned 35 degrees further than the last.
 */
const seeds = [150, 178, 206, 234, 258, 164, 220, 192, 246]
  .map(
    (x, index) =>
      `<ellipse cx="${x}" cy="${index < 5 ? 98 : 82}" rx="5" ry="3" transform="rotate(${index * 35} ${x} 90)"/>`,
  )
  .join('')

const burger: Drawing = (hue) => `${shadow(112)}
<path d="M98 214h204v14a24 24 0 0 1-24 24H122a24 24 0 0 1-24-24z" fill="#d18b3c"/>
<path d="M98 214h204v8H98z" fill="#f3cf95"/>
<rect x="90" y="186" width="220" height="30" rx="15" fill="#5b2f1d"/>
<path d="M96 184h208l-34 8-18 24-22-24H96z" fill="#f9b928"/>
<rect x="100" y="164" width="200" height="22" rx="10" fill="hsl(${hue % 24} 75% 52%)"/>
<path transform="translate(0 -9)" d="M86 164q14-22 29 0t29 0 28 0 29 0 28 0 29 0 29 0q12-14 27-4-4 16-24 16H104q-18 0-18-12z" fill="#76ab3a"/>
<path d="M96 150c0-58 44-88 104-88s104 30 104 88z" fill="#dc9a48"/>
<path d="M112 126c8-34 40-50 78-52" fill="none" stroke="#f2c27e" stroke-width="9" stroke-linecap="round"/>
<g fill="#fbeacb">${seeds}</g>`

const fries: Drawing = (hue) => {
  // An odd number gives sweet potato, an even one plain potato.
  const sweet = hue % 2 === 1
  const sticks = Array.from({ length: 11 }, (_, index) => {
    // Heights look random but are fixed by the index: 74, 111, 102 and so on, below 120 in any
    // case.
    const tall = 74 + ((index * 37) % 46)
    const x = 138 + index * 11
    const lean = (index - 5) * 2.4
    // Every stick ends at 198 before it is turned, whatever its height, so the lower ends
    // disappear behind the bag.
    return `<rect x="${x}" y="${178 - tall}" width="13" height="${tall + 20}" rx="3" transform="rotate(${lean} ${x} 190)" fill="${sweet ? ['#e8853a', '#f09a4e', '#dc7427'][index % 3] : ['#f6c544', '#fbd76a', '#edb52f'][index % 3]}"/>`
  })
  // The bag comes after the sticks because SVG paints in document order.
  return `${shadow(74)}${sticks.join('')}
<path d="M130 150q70 40 140 0l-15 92a12 12 0 0 1-12 10h-86a12 12 0 0 1-12-10z" fill="var(--main)"/>
<path d="M152 172q48 22 96 0l-2 14q-46 20-92 0z" fill="#fff" opacity=".85"/>`
}

const drinkColours = ['#5a2a17', '#e9a02c', '#d2505f', '#f0c648', '#b8452e', '#8cab3a']

const drink: Drawing = (hue) => `${shadow(52)}
<path d="m212 40 26-18" stroke="#e8574a" stroke-width="9" stroke-linecap="round"/><path d="M206 104 212 40" stroke="#e8574a" stroke-width="9" stroke-linecap="round"/>
<path d="M144 92h112l-14 150a12 12 0 0 1-12 10h-60a12 12 0 0 1-12-10z" fill="#dfe7ea" opacity=".75"/>
<path d="M150 126h100l-11 108a9 9 0 0 1-9 8h-60a9 9 0 0 1-9-8z" fill="${drinkColours[hue % drinkColours.length]}"/>
<g fill="#fff" opacity=".45"><rect x="166" y="134" width="26" height="26" rx="5" transform="rotate(14 179 147)"/><rect x="204" y="142" width="24" height="24" rx="5" transform="rotate(-18 216 154)"/></g>
<rect x="136" y="82" width="128" height="14" rx="7" fill="#e4ebee"/>`

const dip: Drawing = (hue) => `${shadow(78)}
<path d="M122 178h156l-18 60a20 20 0 0 1-19 14h-82a20 20 0 0 1-19-14z" fill="#e9e2da"/>
<ellipse cx="200" cy="178" rx="78" ry="26" fill="#f7f3ee"/><ellipse cx="200" cy="178" rx="68" ry="20" fill="hsl(${18 + (hue % 32)} 82% 62%)"/>
<path d="M160 178q20-16 42-4t36-2" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".6"/>`

/**
 * The lower rings come first so that the upper ones lie on them. Each is drawn twice, with a
 * thinner, lighter stroke 3 higher as its highlight.
 */
const rings: Drawing = () =>
  shadow(104) +
  [
    [150, 222, 38],
    [240, 224, 40],
    [196, 192, 42],
    [170, 156, 32],
    [226, 158, 34],
  ]
    .map(
      ([x, y, radius]) =>
        `<ellipse cx="${x}" cy="${y}" rx="${radius}" ry="${Number(radius) * 0.62}" fill="none" stroke="#d9902f" stroke-width="18"/><ellipse cx="${x}" cy="${Number(y) - 3}" rx="${radius}" ry="${Number(radius) * 0.62}" fill="none" stroke="#f0b558" stroke-width="7"/>`,
    )
    .join('')

const bun: Drawing = (hue) => `${shadow(100)}
<path d="M104 214h192v12a26 26 0 0 1-26 26H130a26 26 0 0 1-26-26z" fill="#d18b3c"/>
<path d="M100 204c0-62 42-94 100-94s100 32 100 94z" fill="hsl(${28 + (hue % 8)} 66% 56%)"/><path d="M100 204h200v10H100z" fill="#f6ddb0"/>`

const topping: Drawing = (hue) => `${shadow(90)}
<path d="M110 226 200 150l90 76-90 22z" fill="#f9b928"/><path d="M122 204q20-22 40 0t40 0 40 0 38-4v18q-20 18-40 0t-40 0-40 0-38 4z" fill="hsl(${hue % 20} 62% 46%)"/>`

const dish: Drawing = (hue) => `${shadow(120)}
<path d="M80 168h240c0 52-42 84-88 84h-64c-46 0-88-32-88-84z" fill="#e9e2da"/><ellipse cx="200" cy="168" rx="120" ry="34" fill="#f7f3ee"/>
<ellipse cx="200" cy="168" rx="106" ry="27" fill="#86b24a"/>
<circle cx="150" cy="160" r="18" fill="#e2503d"/><circle cx="176" cy="178" r="15" fill="#f5c04a"/><circle cx="238" cy="160" r="20" fill="hsl(${20 + (hue % 40)} 78% 58%)"/><circle cx="208" cy="156" r="14" fill="#f7ead0"/><circle cx="262" cy="174" r="12" fill="#e2503d"/>`

/**
 * Scales first and then moves, so a point p ends at x + scale * p. x and y are therefore in the
 * units of the surrounding picture.
 */
const placed = (drawing: string, x: number, y: number, scale: number) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`

/**
 * Passing 0 keeps the fries plain. The burger is drawn last and stands in front: its table line of
 * 250 lands at 72 + 190 = 262, that of the others at 240.
 */
const menu: Drawing = (hue) =>
  placed(fries(0), -36, 20, 0.88) + placed(drink(hue), 154, 20, 0.88) + placed(burger(hue), 46, 72, 0.76)

/**
 * The keys are the first words of file names, as cut out in picture.
 */
const drawings: Record<string, Drawing> = { burger, fries, drink, dip, rings, bun, topping, dish, menu }

/**
 * Replaces characters that have a meaning in markup with numeric references, "<" with &#60;. The
 * brand name would otherwise break the SVG.
 */
const escape = (text: string) => text.replace(/[<>&"]/g, (letter) => `&#${letter.charCodeAt(0)};`)

/**
 * Up to eight letters keep the size of 72; longer names shrink to stay in the box, ten letters to
 * 62.
 */
const logo = ({ brandName }: PictureRequest['seed']): string => `
<text x="200" y="172" text-anchor="middle" font-family="Open Sans,system-ui,sans-serif" font-weight="800" font-size="${Math.min(72, 620 / brandName.length)}" fill="var(--main)">${escape(brandName)}</text>`

/** Words in the names of the site's icon files, and the icon of the client that says the same. */
const iconWords: Record<string, keyof typeof icons> = {
  profile: 'account',
  user: 'account',
  member: 'account',
  left: 'back',
  right: 'forward',
  location: 'marker',
  pin: 'marker',
  gps: 'marker',
  favorite: 'heart',
  basket: 'bag',
  burger: 'restaurant',
  eat: 'restaurant',
  take: 'bag',
  parking: 'directions_car',
  drive: 'directions_car',
}

/**
 * Splits the name at everything but the letters a to z, and the first word that leads to an icon
 * decides. For each word a key of icons goes before the list of synonyms. With no match the star
 * is drawn.
 */
function icon(name: string): string {
  const words = name.toLowerCase().split(/[^a-z]+/)
  const known = words
    .map((word) => (word in icons ? (word as keyof typeof icons) : iconWords[word]))
    .find(Boolean)
  return `<path transform="translate(60 10) scale(11.6)" fill="var(--main)" d="${icons[known ?? 'star']}"/>`
}

const favicon = ({ brandName }: PictureRequest['seed']): string => `
<rect x="60" y="10" width="280" height="280" rx="64" fill="var(--main)"/><text x="200" y="214" text-anchor="middle" font-family="Open Sans,system-ui,sans-serif" font-weight="800" font-size="190" fill="#fff">${escape(brandName.charAt(0))}</text>`

const ratios: Record<string, [number, number]> = {
  icons: [1, 1],
  favicon: [1, 1],
  misc: [8, 5],
  cards: [8, 5],
  KIOSK: [1, 1],
}

/**
 * An explicit size counts when both sides are given and not zero; one side alone is ignored.
 * Otherwise the width is 800 and the height follows the folder's ratio.
 */
function sizeOf({ folder, width, height }: PictureRequest): [number, number] {
  if (width && height) return [width, height]
  // A folder such as "4T3" carries its own ratio and gives 800 by 600. Unknown folders fall back
  // to 8 by 5, thus 800 by 500.
  const named = /^(\d+)T(\d+)/.exec(folder)
  const [wide, high] = named ? [Number(named[1]), Number(named[2])] : (ratios[folder] ?? [8, 5])
  return [800, Math.round((800 * high) / wide)]
}

/** A picture for every name that the client may ask for; it is never missing and never grey. */
export function picture(request: PictureRequest): string {
  const { folder, name, seed } = request
  const [width, height] = sizeOf(request)
  // Icons and logos get no background and may fill the frame; the rest keep a margin of 6 percent.
  const isBare = ['icons', 'favicon'].includes(folder) || /icon|logo/i.test(name)
  // The tighter side decides, so nothing is cut off. For 800 by 500 that is 1.667 * 0.94 = 1.567,
  // and the drawing starts at 86.7 and 15.
  const scale = Math.min(width / 400, height / 300) * (isBare ? 1 : 0.94)
  // "burger-classic.jpg" becomes "burger".
  const kind = name.split(/[-_.]/)[0]?.toLowerCase() ?? ''
  const hue = hash(name)
  const drawing = () => {
    // The order matters: the favicon folder goes before any name, and a logo goes before the
    // icons, since both also count as bare.
    if (folder === 'favicon') return favicon(seed)
    if (/logo/i.test(name)) return logo(seed)
    // An unknown first word still gets a drawing, a burger in the folder misc and a dish
    // elsewhere.
    return isBare ? icon(name) : (drawings[kind] ?? (folder === 'misc' ? burger : dish))(hue)
  }
  const { main, paper } = seed.colours
  const glow = `<radialGradient id="g" cx=".5" cy=".45" r=".75"><stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="${paper}"/></radialGradient>`
  const ground = isBare ? '' : `<rect width="${width}" height="${height}" fill="url(#g)"/>`
  // --main has to be set here on the root, because fries, logo and icons refer to it.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" style="--main:${main}"><defs>${glow}</defs>${ground}${placed(drawing(), (width - 400 * scale) / 2, (height - 300 * scale) / 2, scale)}</svg>`
}
