/*
 * Loads the stylesheet of the brand's heading font and then the font itself.
 */
import appconfig from '@/config/appconfig'
import { themeFor, type BrandTheme } from '@/config/themes'

const styles: Partial<Record<BrandTheme['headingFont'], () => Promise<unknown>>> = {
  'Zilla Slab': () => import('@fontsource/zilla-slab/latin-600.css'),
  Nunito: () => import('@fontsource/nunito/latin-800.css'),
  'Playfair Display': () => import('@fontsource/playfair-display/latin-500.css'),
}

/** Loads the brand's font for headings early, so that headings don't change visibly. */
export async function loadHeadingFont(): Promise<void> {
  const { headingFont, headingWeight } = themeFor(appconfig.tenantId)
  // Comes first because the stylesheet declares the font face that fonts.load() looks for. A font
  // without an entry in styles skips this step.
  await styles[headingFont]?.()
  await document.fonts?.load(`${headingWeight} 22px '${headingFont}'`)
}
