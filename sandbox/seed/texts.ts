/*
 * Serves the text tree of a language, with or without the staff's texts. Rows are read once,
 * extended with copies for sister tenants, and built into a tree on the first request for each
 * variant. Later requests get that same cached object, so a caller that changes it changes what
 * everyone reads afterwards.
 */
import { tenantGroupMembers } from '@/config/tenantGroups'
import {
  buildCatalog,
  languages,
  readTextRows,
  type CatalogTree,
  type Language,
  type TextRow,
} from '@/i18n/build/catalogs'

/** These tenants get the words of the restaurant chain's first country. */
const sisterTenants = [...tenantGroupMembers('corvaneGroup'), 109, 200, 300, 600, 700, 800, 900]
const perTenant = [
  'shopComponents.gt3.loginPage.createUser',
  'shopComponents.gt3.loginPage.repeatEmail',
  'shopComponents.gt2.loginPage.next',
  'shopComponents.gt2.versionUpdate.versionUpdatePage.headerText',
  'shopComponents.gt2.versionUpdate.versionUpdatePage.bodyText',
  'shopComponents.gt2.versionUpdate.versionUpdatePage.buttonText',
]

/** Staff texts that customers' screens show as well. */
const staffTextsForCustomers = [
  'admin.priceRules.priceRulesForm.types.familyDiscount',
  'admin.capacityRules.capacityRulesAddLimit.searchPlaceholder',
  'admin.orderForm.orderFormMain.fee',
]

const isLanguage = (code: string): code is Language => (languages as readonly string[]).includes(code)

/**
 * For each key in perTenant, the row ending in .tid100 is copied to the sister tenants, for
 * example to loginPage.next.tid109. A key without such a row yields no copies, and a row that is
 * already built in wins over its copy.
 */
function allRows(): TextRow[] {
  const builtIn = readTextRows()
  const sisters = perTenant.flatMap((key) => {
    const row = builtIn.find((entry) => entry.key === `${key}.tid100`)
    return row ? sisterTenants.map((tenantId) => ({ ...row, key: `${key}.tid${tenantId}` })) : []
  })
  const known = new Set(builtIn.map((row) => row.key))
  return [...builtIn, ...sisters.filter((row) => !known.has(row.key))]
}

/**
 * Creates missing branches in the target on the way down. It gives up where the target already has
 * a text instead of a branch, and sets no leaf if the source lacks the text.
 */
function copyText(from: CatalogTree, to: CatalogTree, key: string) {
  const path = key.split('.')
  const leaf = path.pop() ?? ''
  let source: CatalogTree | string | undefined = from
  let target = to
  for (const segment of path) {
    source = typeof source === 'object' ? source[segment] : undefined
    const next: CatalogTree | string = (target[segment] ??= {})
    if (typeof next === 'string') return
    target = next
  }
  const text = typeof source === 'object' ? source[leaf] : undefined
  if (text !== undefined) target[leaf] = text
}

const trees = new Map<string, CatalogTree>()
let rows: TextRow[] | undefined

/** The whole text tree of a language; the Faroe Islands read Danish. */
export function servedTexts(languageCode: string, withStaff: boolean): CatalogTree | undefined {
  const language = languageCode === 'fo' ? 'da' : languageCode.toLowerCase()
  if (!isLanguage(language)) return undefined
  const name = `${withStaff ? 'gt3-full' : 'gt3'}_${language}`
  let tree = trees.get(name)
  if (!tree) {
    rows ??= allRows()
    tree = buildCatalog(name, rows)
    // The customers' tree leaves out the staff's texts, so the few it needs are fetched from a
    // full tree before it is cached.
    if (!withStaff) {
      const full = buildCatalog(`gt3-full_${language}`, rows)
      for (const key of staffTextsForCustomers) copyText(full, tree, key)
    }
    trees.set(name, tree)
  }
  return tree
}
