import { TimeBox } from '@/domains2/libraries/timeBox'
import { translator } from '@/i18n'

/** "mandag 15. marts": hosts plan by the weekday. */
export const dayText = (date: string): string =>
  TimeBox.fromISO(date).setLocale(translator.locale.value).format('cccc d. LLLL').exec()

/** "mandag 15. marts kl. 12:00" */
export const momentText = (date?: string | null, time?: string | null): string =>
  [date && dayText(date), time && `kl.\u00a0${time.slice(0, 5)}`].filter(Boolean).join(' ')
