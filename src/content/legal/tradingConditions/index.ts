import type { LegalDocument } from '../legalDocument'

const pages = import.meta.glob<LegalDocument>('./TradingConditionsTid*.ts', { import: 'default' })

/** Loads the trading conditions with a name such as "./TradingConditionsTid100-da". */
export async function tradingConditionsPageLoader(key: string): Promise<LegalDocument> {
  const load = pages[`${key}.ts`]
  if (!load) throw new Error(`There are no trading conditions ${key}`)
  return load()
}

/**
 * The country's conditions in the customer's language, or else in English, or else Denmark's in English. There must always
 * be some, because customers are asked to accept them.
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
