import type { LegalDocument } from '../legalDocument'

const pages = import.meta.glob<LegalDocument>('./SubscriptionTermsTid*.ts', { import: 'default' })

/** Loads the membership terms with a name such as "./SubscriptionTermsTid100-da". */
export async function subscriptionTermsPageLoader(key: string): Promise<LegalDocument> {
  const load = pages[`${key}.ts`]
  if (!load) throw new Error(`There are no membership terms ${key}`)
  return load()
}
