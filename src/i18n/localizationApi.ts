import { apiV2Client, withPlainFetch, cdnApiV2Client, selectApiClient } from '@/services/http'

/** A language that a tenant offers. The list of a tenant group has the languages of all its tenants. */
export interface LanguageEntry {
  languageCode: string
  language: string
  tenantId: number
}

/** After this time, the built-in texts are shown. */
const textsTimeout = 3000
/** Longer, because only the language menus wait for the list. */
const listTimeout = 10_000

async function getLanguages(path: string, useCdn: boolean): Promise<unknown> {
  try {
    const client = useCdn ? cdnApiV2Client : apiV2Client
    return (await withPlainFetch(() => client.get(path, { timeout: listTimeout })))?.data
  } catch {
    return {}
  }
}

/** These requests never reject. They return an empty object after a failure. */
export const localizationApi = {
  getTenantLanguages: (useCdn: boolean) => getLanguages('/localization/tenant', useCdn),

  getTenantGroupLanguages: (tenantGroupSystemName: string, useCdn: boolean) =>
    getLanguages(`/localization/tenantGroup/${encodeURIComponent(tenantGroupSystemName)}`, useCdn),

  async getLocalizationTexts(
    params: { languageCode: string; component: string; isAdmin: boolean; tenantId: number },
    useCdn: boolean,
  ): Promise<{ data?: unknown }> {
    try {
      const options = { params, timeout: textsTimeout }
      const ask = () => selectApiClient(true, useCdn).get('/localization', options)
      return { data: (await withPlainFetch(ask))?.data }
    } catch {
      return {}
    }
  },
}
