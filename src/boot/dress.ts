/*
 * Writes a tenant's title, icons and colours, and the style rule for beta mode, straight into the
 * document. The functions share no state and don't call for an order among themselves, but each
 * needs its part of the page, head or body, to exist.
 */
import { staticTenantOf, stillFrameFor } from '@/config/themes'
import { own, type TenantMap } from './tenantMap'

const APPLE_ICON_SIZES = [57, 60, 72, 76, 114, 120, 144, 152, 180]

/**
 * With a size, the link is looked up by that size and not by its rel. A link that is found is
 * changed and moved to the end of the head, so no duplicate arises.
 */
function setIcon(rel: string, sizes: string | undefined, href: string): void {
  const selector = sizes ? `link[sizes="${sizes}"]` : `link[rel="${rel}"]`
  const link = document.head.querySelector<HTMLLinkElement>(selector) ?? document.createElement('link')
  link.rel = rel
  if (sizes) link.setAttribute('sizes', sizes)
  link.href = href
  document.head.append(link)
}

/**
 * Doesn't look for an existing tag, so each call adds one.
 */
function addMeta(name: string, content: string): void {
  document.head.append(Object.assign(document.createElement('meta'), { name, content }))
}

export function setTitle(map: TenantMap, tenantId: number): void {
  try {
    // Falls back from the tenant's own title to the default, then to an empty one.
    document.title = own(map.tenantTitle, tenantId) ?? map.tenantTitle.default ?? ''
  } catch {
    console.error('ERROR WHILE SETTING TITLE FOR TENANT')
  }
}

export function setIcons(tenantId: number): void {
  const folder = `/static/tid${staticTenantOf(tenantId)}/favicon`
  for (const size of APPLE_ICON_SIZES.map((side) => `${side}x${side}`)) {
    setIcon('apple-touch-icon', size, `${folder}/apple-icon-${size}.png`)
  }
  setIcon('icon', '192x192', `${folder}/android-icon-192x192.png`)
  setIcon('manifest', undefined, `${folder}/manifest.json`)
  addMeta('msapplication-TileColor', '#ffffff')
  addMeta('msapplication-TileImage', `${folder}/ms-icon-144x144.png`)
  addMeta('theme-color', '#ffffff')
}

/** Sets the brand's colours on the placeholder frame and the page. */
export function setFrameColors(tenantId: number): void {
  const { background, surface, surfaceVariant, primary } = stillFrameFor(tenantId)
  const root = document.documentElement.style
  root.setProperty('--frame-surface', surface)
  root.setProperty('--frame-soft', surfaceVariant)
  root.setProperty('--frame-primary', primary)
  document.body.style.backgroundColor = background
}

export function setBetaRule(outlined: boolean): void {
  const outline = outlined ? ';outline:2px dashed orange' : ''
  // Replaces the whole rule, so the last call wins. The page must already hold the element with
  // this id.
  document.getElementById('betaRule')!.textContent =
    `[betaMode]{visibility:visible;display:block${outline}}[hiddenInBetaMode]{visibility:hidden}`
}
