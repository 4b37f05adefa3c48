import type { LegalDocument } from '../legalDocument'

const pages = import.meta.glob<LegalDocument>('./TradingConditionsTid*.ts', { import: 'default' })

/** The page of a tenant and language, named as "./TradingConditionsTid100-da"; each is loaded when it is asked for. */
export async function tradingConditionsPageLoader(key: string): Promise<LegalDocument> {
  const load = pages[`${key}.ts`]
  if (!load) throw new Error(`There are no trading conditions ${key}`)
  return load()
}
