import type { CSSProperties } from 'vue'
import appconfig from '@/config/appconfig'
import { getStaticPath } from '@/services/appUtils'

/** The picture that some brands lay under their dishes: for the element itself, and for a `DishPicture` inside it. */
export function surfaceStyle(): CSSProperties | undefined {
  if (!appconfig.tenantConfig.productDetails?.showBackgroundImage) return undefined
  // The app's paths are relative, and a style sheet would look for them beside itself.
  const address = new URL(`${getStaticPath()}images/Surface1.png`, document.baseURI)
  return {
    '--dish-surface': `url("${address.href}")`,
    backgroundImage: 'var(--dish-surface)',
    backgroundSize: 'cover',
  }
}
