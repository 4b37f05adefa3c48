import type { CSSProperties } from 'vue'
import appconfig from '@/config/appconfig'
import { getStaticPath } from '@/services/appUtils'

/** The background picture that some brands have behind dishes. Also applies to a `DishPicture` inside the element. */
export function surfaceStyle(): CSSProperties | undefined {
  if (!appconfig.tenantConfig.productDetails?.showBackgroundImage) return undefined
  // An absolute address, because relative ones in styles are relative to the style sheet.
  const address = new URL(`${getStaticPath()}images/Surface1.png`, document.baseURI)
  return {
    '--dish-surface': `url("${address.href}")`,
    backgroundImage: 'var(--dish-surface)',
    backgroundSize: 'cover',
  }
}
