import { own, type TenantMap } from './tenantMap'

/** By business model. The start page asks for them as soon as it knows the brand. */
export type FrontFiles = Record<string, string[]>

/** Filled in by the build; a development server has none. */
declare const FRONT_FILES: FrontFiles

/** Asks for the files of the brand's first screen while the application itself is still on its way. */
export function askForFrontFiles(map: TenantMap, tenantId: number, channel = ''): void {
  const model = own(map.tenantsData, tenantId)?.businessModelId
  // On wide screens the restaurants have another frame.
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
