import appconfig from '@/config/appconfig'
import { cookieDeclarationScript, tracking } from '@/config/env'

const zonesWithConsent = ['d', 'o', 'p', 'q']

/** The consent service's scripts run on public sites only; the native app sets no cookies. */
function place(parent: Element | null, source: string, attributes: Record<string, string>): boolean {
  const runs = zonesWithConsent.includes(appconfig.envPrefix()) && !appconfig.mobile.isMobileApp()
  if (!runs || !source || !parent) return false
  const script = document.createElement('script')
  script.type = 'text/javascript'
  for (const [name, value] of Object.entries(attributes)) script.setAttribute(name, value)
  script.src = source
  parent.append(script)
  return true
}

export const placeDeclaration = (parent: Element | null): boolean =>
  place(parent, cookieDeclarationScript, { id: 'CookiePolicy', 'data-culture': 'DA' })

/** Adds the script again when the page with its placeholder is open, because the first copy ran before that. */
export const placeSettings = (): boolean =>
  [2, 3, 5].includes(appconfig.tenantId) &&
  place(document.head, tracking.consentScript, {
    id: 'CookieConsent',
    'data-culture': 'DA',
    'data-gcm-version': '2.0',
  })
