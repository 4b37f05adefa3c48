/*
 * Finds built-in catalogs by name in the index module; a catalog's texts are imported when its
 * loader is called.
 */
import loaders from 'virtual:message-catalogs'
import type { TextTree } from './translator'

export const hasBuiltInTexts = (languageCode: string): boolean =>
  Object.hasOwn(loaders, `gt3_${languageCode}`)

/** Fetches a built-in catalog, such as `gt3_da` or `gt3-full_en.json`. */
export async function fetchCatalog(name: string): Promise<TextTree> {
  const key = name.replace(/\.json$/, '')
  // The own-property check keeps names like `toString` from finding inherited functions.
  const load = Object.hasOwn(loaders, key) ? loaders[key] : undefined
  if (!load) throw new Error(`Message catalog not found: ${name}`)
  return (await load()).default
}
