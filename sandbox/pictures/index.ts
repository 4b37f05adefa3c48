/*
 * Turns a request for a named picture into a complete SVG string. sizeOf settles the measurements,
 * drawing picks a painter by matching the name and folder, and picture wraps the result together
 * with the definitions that Ink collected on the way. The tests in drawing overlap, so their order
 * decides what a name shows, and feast takes whatever is left.
 */
import type { Seed } from '../seed'
import { brandOf, feast, flames, icon, logo, logoWidth, shopFront, surface } from './brands'
import { dishNamed } from './dishes'
import { Ink } from './ink'
import { backdrop, fitted, type Dish, type Look } from './scene'

export interface PictureRequest {
  /** A folder of the image host, such as "8T5", "misc" or "icons". */
  folder: string
  /** File name without its ending; it names what to draw, such as "burger-bacon". */
  name: string
  seed: Pick<Seed, 'brandName' | 'colours'>
  width?: number
  height?: number
}

const ratios: Record<string, [number, number]> = { icons: [1, 1], KIOSK: [1, 1] }

/** A missing or 0 side follows from the other one. */
export function sizeOf({
  folder,
  name,
  width = 0,
  height = 0,
}: Omit<PictureRequest, 'seed'>): [number, number] {
  const named = /^(\d+)T(\d+)/.exec(folder)
  const isLogo = /logo/i.test(name)
  // A ratio in the folder name wins, so "8T5" gives 8 to 5. After that a logo is 4 to 1 even in a
  // folder listed in ratios, then come the listed folders, then "-icon" names as squares, and 8 to
  // 5 for the rest.
  const [wide, high] = named
    ? [Number(named[1]), Number(named[2])]
    : (ratios[isLogo ? '' : folder] ?? (isLogo ? [4, 1] : /-icon/.test(name) ? [1, 1] : [8, 5]))
  if (width > 0 && height > 0) return [width, height]
  // Height 400 at 8 to 5 gives 640 by 400. With neither side given the width is 800, so "123T144"
  // yields 800 by 937.
  const found = width > 0 ? width : height > 0 ? (height * wide) / high : 800
  return [Math.round(found), Math.round((found * high) / wide)]
}

/** Dishes without a table, for menus, stickers and icons. */
const cutOuts: [name: RegExp, dish: string][] = [
  [/^single-burger/, 'burger-classic'],
  [/^single-sandwich/, 'sandwich-club'],
  [/^single-side/, 'fries'],
  [/^menu-burger-(in)?active/, 'menu-burger-classic'],
  [/^menu-sandwich-(in)?active/, 'menu-sandwich-club'],
  [/^menu-side-order/, 'menu-tenders'],
  [/tripple/, 'duo'],
]
/**
 * The first matching pattern wins. Otherwise the part after "category-" is used without a closing
 * "-inactive": "category-fries-inactive" looks up "fries".
 */
const cutOut = (name: string): Dish | undefined =>
  dishNamed(
    cutOuts.find(([pattern]) => pattern.test(name))?.[1] ??
      /^category-([\w-]+?)(-inactive)?$/.exec(name)?.[1] ??
      '',
  )

function drawing(ink: Ink, request: PictureRequest, width: number, height: number): string {
  const { folder, name, seed } = request
  const { main, paper } = seed.colours
  const brand = brandOf(seed.brandName)
  const look: Look = { main, board: brand === 'zeffan' ? 'dark' : 'light' }

  if (/logo/i.test(name) && !/cards|pay/i.test(name)) return logo(brand, main, paper, width, height)
  if (/mobile-pay/.test(name)) {
    const size = Math.min(height, width / 5.4)
    return `<text x="0" y="${height / 2 + size * 0.36}" font-family="sans-serif" font-weight="700" font-size="${size}" fill="#4a4fd8">MobilePay</text>`
  }
  if (/cards-logo/.test(name)) return icon(name, main, height, height)
  // Has to come before the icon test below, which would also catch names ending in "-active" or
  // "-inactive".
  const loose = cutOut(name)
  if (loose) {
    const isQuiet = name.includes('inactive')
    // The spread makes a copy, so onBoard is switched off for this drawing and the dish itself
    // stays unchanged.
    return `<g${isQuiet ? ' opacity=".62"' : ''}>${fitted(ink, { ...loose, onBoard: false }, look, width, height, 0.98)}</g>`
  }
  if (/flames/i.test(name)) return flames(ink, main, width, height)
  if (folder === 'icons' || /icon|-(white|yellow|small|inactive|active|default)$/i.test(name))
    return icon(name, main, width, height)
  if (name.startsWith('error-screen')) return surface(ink, main, width, height)
  if (name.startsWith('shop_')) return shopFront(ink, look, brand, width, height)
  const dish = dishNamed(name)
  if (dish) return backdrop(ink, dish.mood, width, height) + fitted(ink, dish, look, width, height)
  if (
    folder === 'misc' &&
    /^(eat-in|take-out|parking|delivery|drive)|small|share|sticker|arrow|heart|smile|completed|order-|food-|preparing|card|pay|exclamation/i.test(
      name,
    )
  ) {
    return icon(name, main, width, height)
  }
  return feast(ink, brand, look, width, height)
}

/** A picture for every name that the client may ask for; it is never missing and never grey. */
export function picture(request: PictureRequest): string {
  const [width, height] = sizeOf(request)
  // Seeded by the name alone, so every size of a picture starts from the same random sequence.
  const ink = new Ink(request.name)
  // Must run before definitions() is read, since drawing is what registers the gradients and
  // stamps.
  const art = drawing(ink, request, width, height)
  // Beside text, the logo begins where the text does.
  const isAlone = request.name === 'logo-small'
  const shown = isAlone ? logoWidth(brandOf(request.seed.brandName), width, height) : width
  // Crops equally from both sides: 800 wide with 500 shown starts at 150.
  const left = Math.round((width - shown) / 2)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${left} 0 ${shown} ${height}" width="${shown}" height="${height}"><defs>${ink.definitions()}</defs>${art}</svg>`
}
