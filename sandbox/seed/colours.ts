import { themeFor } from '@/config/themes'
import type { Seed } from './types'

/** The same colours as the shop's own. */
export function coloursOf(tenantId: number): Seed['colours'] {
  const { primary = '', background = '', 'on-background': ink = '' } = themeFor(tenantId).colors
  return { main: primary.toLowerCase(), paper: background.toLowerCase(), ink: ink.toLowerCase() }
}
