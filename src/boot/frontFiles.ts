import { own, type TenantMap } from './tenantMap'

/** The files of each business model's first screen. The start page requests them as soon as it knows the brand. */
export type FrontFiles = Record<string, string[]>

/** Set by the build, and missing on the development server. */
declare const FRONT_FILES: FrontFiles

/** Requests the files of the brand's first screen while the application is still loading. */
export function askForFrontFiles(map: TenantMap, tenantId: number, channel = ''): void {
  const model = own(map.tenantsData, tenantId)?.businessModelId
  // On wide screens the restaurant chain uses another template, with other files.
  const isOtherFrame = model === 'bm100' && !channel.startsWith('mobile')
  if (!model || isOtherFrame) return
  for (const href of own(FRONT_FILES, model) ?? []) {
    const isStyle = href.endsWith('.css')
    const link = Object.assign(document.createElement('link'), {
      rel: isStyle ? 'preload' : 'modulepreload',
      fetchPriority: 'low',
      crossOrigin: '',
      href,
    })
    if (isStyle) link.as = 'style'
    document.head.append(link)
  }
}
