import type { LegalDocument } from '../legalDocument'

const pages = import.meta.glob<LegalDocument>('./TradingConditionsTid*.ts', { import: 'default' })

/** The page of a tenant and language, named as "./TradingConditionsTid100-da"; each is loaded when it is asked for. */
export async function tradingConditionsPageLoader(key: string): Promise<LegalDocument> {
  const load = pages[`${key}.ts`]
  if (!load) throw new Error(`There are no trading conditions ${key}`)
  return load()
}

/**
 * The page that a restaurant's customer reads: in their language, else in English, else the chain's own. Whoever is
 * asked to accept the terms must find some.
 */
export async function tradingConditionsFor(
  tenantId: number,
  locale: string,
): Promise<LegalDocument | undefined> {
  const language = locale === 'no' ? 'nb' : locale
  const written = [`${tenantId}-${language}`, `${tenantId}-en`, '100-en']
    .map((name) => `./TradingConditionsTid${name}`)
    .find((key) => pages[`${key}.ts`])
  return written ? tradingConditionsPageLoader(written) : undefined
}
