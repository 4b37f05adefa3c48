import type { LegalDocument } from '../legalDocument'

const pages = import.meta.glob<LegalDocument>('./SubscriptionTermsTid*.ts', { import: 'default' })

/** The membership terms in a language, named as "./SubscriptionTermsTid100-da"; each is loaded when it is asked for. */
export async function subscriptionTermsPageLoader(key: string): Promise<LegalDocument> {
  const load = pages[`${key}.ts`]
  if (!load) throw new Error(`There are no membership terms ${key}`)
  return load()
}
