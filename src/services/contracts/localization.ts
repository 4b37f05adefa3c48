/** A language that a tenant is served in. */
export interface TenantLanguage {
  languageCode: string
  language: string
  tenantId: number
}

export interface TextTree {
  [key: string]: string | TextTree | TextTree[]
}

/** The texts of the screens and of the catalog. */
export interface CombinedTexts {
  staticText: TextTree
  catalog: TextTree
}

export interface Country {
  /** Upper case, "DK". */
  iso: string
  name: string
  tenantId: number
  url: string
  /** Icon name. */
  action: string
}
