/*
 * Tells whether a text parses as a valid ISO date.
 */
import { TimeBox } from '@/domains2/libraries/timeBox'

export const isValidIsoDate = (text: string): boolean => TimeBox.fromISO(text).valid().exec()
