import { localDate } from '@/domains2/libraries/localDate'
import type { Holiday, Shop, ShopWorkingHours } from '@/services/contracts'

/** A day of the opening hours. Without times the shop is closed. */
export interface HoursLine {
  day: string
  opens?: string
  closes?: string
  holiday?: string
  /** Other shops of the brand are open on this holiday. */
  isOpenElsewhere?: boolean
}

const weekDays = ['Søndag', 'Mandag', 'Tirsdag', 'Onsdag', 'Torsdag', 'Fredag', 'Lørdag']

const nameOfDay = (date: string): string => {
  const [year = 0, month = 1, day = 1] = date.split('-').map(Number)
  return weekDays[new Date(year, month - 1, day).getDay()]!
}

/** "2027-03-10T09:00:00+01:00" → "09:00" */
const clockOf = (instant: string | null): string | undefined => /T(\d\d:\d\d)/.exec(instant ?? '')?.[1]

const holidayOn = (date: string, holidays: readonly Holiday[]): string | undefined =>
  holidays.find((holiday) => holiday.date === date)?.name

/** Today and the six days after it, for a brand whose shops keep the same hours. */
export const usualWeek = (
  today: Date,
  { opens, closes, holidays }: { opens: string; closes: string; holidays: readonly Holiday[] },
): HoursLine[] =>
  Array.from({ length: 7 }, (_, days) => {
    const date = localDate(today, days)
    const day = nameOfDay(date)
    const holiday = holidayOn(date, holidays)
    return holiday === undefined ? { day, opens, closes } : { day, holiday }
  })

const storeHours = (shop: Pick<Shop, 'shopWorkingHours'>): ShopWorkingHours[] =>
  shop.shopWorkingHours?.filter(({ type }) => type === 'store') ?? []

const isOpenOn = (date: string, shop: Shop): boolean =>
  storeHours(shop).some(({ closed, open }) => !closed && open?.startsWith(date))

/** The days from one shop's own hours. It may be open on a holiday. */
export const weekOfShop = (
  shop: Pick<Shop, 'shopWorkingHours'>,
  { holidays, otherShops = [] }: { holidays: readonly Holiday[]; otherShops?: readonly Shop[] },
): HoursLine[] =>
  storeHours(shop).map(({ date, open, close, closed }) => {
    const day = nameOfDay(date)
    const [opens, closes] = [clockOf(open), clockOf(close)]
    if (!closed && opens && closes) return { day, opens, closes }
    const holiday = holidayOn(date, holidays)
    if (holiday === undefined) return { day }
    return { day, holiday, isOpenElsewhere: otherShops.some((other) => isOpenOn(date, other)) }
  })

/** The text of one line. */
export function hoursText({ day, opens, closes, holiday, isOpenElsewhere }: HoursLine): string {
  if (opens && closes) return `${day} - ${opens} - ${closes}`
  const reason = holiday ? ` - ${holiday}` : ''
  return `${day} - Lukket${reason}${isOpenElsewhere ? ' (enkelte butikker undtaget)' : ''}`
}
