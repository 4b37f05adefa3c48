import appconfig from '@/config/appconfig'
import { retry } from '@/services/appUtils/asynchronous'
import { patience, within } from '@/services/waits'
import type { AppStore } from '@/store/types'
import { fetchCatalog, hasBuiltInTexts } from './catalogs'
import { localizationApi } from './localizationApi'
import { isEmptyTree, isTextTree, mergeTexts } from './mergeTexts'
import type { TextTree } from './translator'

/** The interface's texts, and the tenant's own translations of its catalog data. */
export interface TranslationCatalogs {
  staticText: TextTree
  catalog: TextTree
}

export function wantsDynamicTexts(store: AppStore): boolean {
  const toggle = store.getters.featureToggles?.dynamicLocalization
  return toggle === undefined ? appconfig.tenantConfig.enableDynamicLocalization === true : Boolean(toggle)
}

function asTexts(body: unknown): TextTree {
  if (!isTextTree(body)) throw new Error('The reply holds no texts')
  return body
}

async function loadFromContentHost(
  store: AppStore,
  languageCode: string,
  isAdmin: boolean,
  tenantId: number,
): Promise<TranslationCatalogs> {
  const { staticRoot, catalogRoot } = store.getters.serverData?.contentUrls ?? {}
  const isDynamic = wantsDynamicTexts(store)
  if (!staticRoot || (isDynamic && !catalogRoot)) throw new Error('The content host is unknown')
  // A client of its own: this host isn't part of our API, so it must not get its headers, and its failures show no message.
  const host = (await import('axios')).default.create({ timeout: 3000 })
  const fetchFile = async (root: string, folder: string) =>
    asTexts((await host.get<unknown>(`${root}/${folder}/${languageCode}/file/`)).data)
  const [staticText, catalog] = await Promise.all([
    fetchFile(staticRoot, isAdmin ? 'gt3-full' : 'gt3'),
    isDynamic && catalogRoot ? fetchFile(catalogRoot, `tid${tenantId}-catalog`) : {},
  ])
  return { staticText, catalog }
}

async function loadFromApi(
  store: AppStore,
  languageCode: string,
  isAdmin: boolean,
  tenantId: number,
): Promise<TranslationCatalogs> {
  const isDynamic = wantsDynamicTexts(store)
  const component = isDynamic ? 'staticText|catalog' : 'staticText'
  const { data } = await localizationApi.getLocalizationTexts(
    { languageCode, component, isAdmin, tenantId },
    Boolean(store.getters.featureToggles?.useApiCdnCaching),
  )
  const body = asTexts(data)
  if (!isDynamic) return { staticText: body, catalog: {} }
  return { staticText: asTexts(body.staticText), catalog: asTexts(body.catalog ?? {}) }
}

/** Languages without built-in texts, such as Faroese, use the Danish ones. */
const builtInLanguage = (languageCode: string) => (hasBuiltInTexts(languageCode) ? languageCode : 'da')

async function loadStaticFallback(
  store: AppStore,
  languageCode: string,
  isAdmin: boolean,
): Promise<TextTree> {
  const stored = store.getters.catalogs[languageCode] as TextTree | undefined
  // Texts stored by a customer's visit lack those of the staff pages, so staff get them only if nothing else can be loaded.
  if (stored && !isEmptyTree(stored) && (!isAdmin || 'admin' in stored)) return stored
  try {
    return await fetchCatalog(`${isAdmin ? 'gt3-full' : 'gt3'}_${builtInLanguage(languageCode)}`)
  } catch (error) {
    if (stored) return stored
    throw error
  }
}

/** Served texts first, then those of an earlier visit, then the built-in ones; rejects when not even those arrive. */
async function loadWritten(
  store: AppStore,
  languageCode: string,
  isAdmin: boolean,
  tenantId: number,
): Promise<TranslationCatalogs> {
  try {
    const load = appconfig.getBusinessModelId() === 'bm100' ? loadFromContentHost : loadFromApi
    return await load(store, languageCode, isAdmin, tenantId)
  } catch {
    const staticText = await loadStaticFallback(store, languageCode, isAdmin)
    const catalog = store.getters.dynamicCatalog(languageCode) as TextTree
    return { staticText, catalog: isEmptyTree(catalog) ? {} : catalog }
  }
}

const fetchTwice = retry(fetchCatalog, { maxRetry: 1, currentRetry: 0, sleepLen: 2000 })

/** Without this file, some buttons have no text for the whole visit. So a failed request is repeated once. */
function fetchAdditions(languageCode: string): Promise<TextTree> {
  const additions = fetchTwice(`additions_${builtInLanguage(languageCode)}`).catch(() => ({}))
  return within(patience.answer, additions, {})
}

/** All texts of a language. The newest ones may not be on the server yet, so they are added from a file of this build. */
export async function loadTranslations(
  store: AppStore,
  languageCode: string,
  isAdmin = false,
  tenantId: number = appconfig.tenantId,
): Promise<TranslationCatalogs> {
  const [{ staticText, catalog }, additions] = await Promise.all([
    loadWritten(store, languageCode, isAdmin, tenantId),
    fetchAdditions(languageCode),
  ])
  return { staticText: mergeTexts(additions, staticText), catalog }
}
