/*
 * Turns a shop's hours and flags into the marked line shown for it. A shut shop is handled first,
 * then unknown hours, then a day without hours, and each of these returns early. For the rest, the
 * flags decide the kind while openingTimeString decides the wording.
 */
import { isShut } from '@/domains2/orders/shops/opening'
import type { NextOpening, SelectableShop } from '@/domains2/orders/shops/shop'

export interface OpeningStatus {
  /** How the line is marked. */
  kind: 'open' | 'later' | 'closed'
  text: string
  /** When a closed shop opens again. */
  next?: string
}

interface Language {
  t: (key: string) => string
  locale: string
  isChain: boolean
}

const texts = 'shopComponents.gt2.shopSelection.shopSelection'

/** "tomorrow", or the name of the day. */
const dayName = ({ daysAhead, date }: NextOpening, locale: string): string =>
  daysAhead === 1
    ? new Intl.RelativeTimeFormat(locale, { numeric: 'auto' }).format(1, 'day')
    : new Intl.DateTimeFormat(locale, { weekday: 'long', timeZone: 'UTC' }).format(new Date(date))

/** The text about a shop's opening hours, or undefined until they are known. */
export function openingStatus(
  shop: SelectableShop,
  { t, locale, isChain }: Language,
): OpeningStatus | undefined {
  const say = (key: string) => t(`${texts}.${key}`)
  const { openingTime, closingTime, nextOpening } = shop
  if (isShut(shop)) return { kind: 'closed', text: say('tempClosed') }
  // Only undefined means unknown. An empty or null time goes on to the closed text below.
  if (openingTime === undefined) return undefined

  // With time '11:00' and daysAhead 1, an English locale gives the opens text followed by "11:00
  // tomorrow".
  const next = nextOpening ? `${say('opens')} ${nextOpening.time} ${dayName(nextOpening, locale)}` : undefined
  if (!openingTime || !closingTime) return { kind: 'closed', text: say('closed'), next }

  // An enabled shop counts as open even if isOpeningLaterToday is also set.
  const kind = shop.enabled ? 'open' : shop.isOpeningLaterToday ? 'later' : 'closed'
  if (shop.openingTimeString === 'Still not open') return { kind, text: `${say('opens')} ${openingTime}` }
  if (shop.openingTimeString === 'Closed already')
    return { kind, text: `${say('closes')} ${closingTime}`, next }
  return { kind, text: `${say(isChain ? 'openToday' : 'open')} ${openingTime} - ${closingTime}`, next }
}
