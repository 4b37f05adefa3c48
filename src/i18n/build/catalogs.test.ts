import { describe, expect, it } from 'vitest'
import { fetchCatalog } from '../catalogs'
import { buildCatalog, languages, parseRow, readTextRows, type CatalogTree, type Language } from './catalogs'

const rows = readTextRows()

function leaves(tree: CatalogTree, path = ''): Map<string, string> {
  return new Map(
    Object.entries(tree).flatMap(([key, node]): [string, string][] =>
      typeof node === 'string' ? [[path + key, node]] : [...leaves(node, `${path}${key}.`)],
    ),
  )
}

const full = Object.fromEntries(
  languages.map((code) => [code, leaves(buildCatalog(`gt3-full_${code}`, rows))]),
)
const customer = Object.fromEntries(
  languages.map((code) => [code, leaves(buildCatalog(`gt3_${code}`, rows))]),
)
const texts = (set: Record<string, Map<string, string>>, code: Language) =>
  set[code] ?? new Map<string, string>()

function differences(a: Map<string, string>, b: Map<string, string>): string[] {
  return [...a.keys()].filter((key) => a.get(key) !== b.get(key))
}

describe('message catalogs', () => {
  it.each([
    ['da', 3552, 1777],
    ['de', 3566, 1784],
    ['en', 3597, 1813],
    ['no', 3392, 1769],
  ] as const)('hold every text of %s', (code, staffTotal, customerTotal) => {
    expect([texts(full, code).size, texts(customer, code).size]).toEqual([staffTotal, customerTotal])
  })

  it.each([
    ['admin', [1551, 1559, 1560, 1550]],
    ['common', [124, 123, 124, 124]],
    ['deliveryMethods', [12, 10, 12, 12]],
    ['globalSharedComponents', [68, 68, 68, 68]],
    ['helper', [41, 41, 41, 41]],
    ['knownErrors', [37, 37, 37, 37]],
    ['libraries', [9, 9, 9, 9]],
    ['qel', [224, 223, 224, 73]],
    ['shopComponents.defaultGlobalTemplate', [233, 233, 233, 230]],
    ['shopComponents.deliveryAddressPicker', [1, 1, 1, 1]],
    ['shopComponents.gt2', [476, 462, 480, 475]],
    ['shopComponents.gt3', [353, 355, 360, 352]],
    ['shopComponents.gtDemo', [311, 336, 336, 308]],
    ['singleToMenu', [27, 27, 27, 27]],
    ['utilityComponents', [85, 82, 85, 85]],
  ])('hold every text of the area %s', (area, totals) => {
    const count = (code: Language) =>
      [...texts(full, code).keys()].filter((key) => key.startsWith(`${area}.`)).length
    expect(languages.map(count)).toEqual(totals)
  })

  it('keep German on the English texts, and Norwegian on the Danish ones apart from the known exceptions', () => {
    const german = new Map([...texts(full, 'de'), ...leaves(buildCatalog('additions_de'))])
    const english = new Map([...texts(full, 'en'), ...leaves(buildCatalog('additions_en'))])
    expect(differences(german, english)).toEqual([])
    expect(differences(texts(full, 'no'), texts(full, 'da'))).toHaveLength(151)
  })

  it('use the same placeholders in every language', () => {
    // Danish sentences contain the currency itself.
    const mayLeaveOut = ['currency']
    const names = (text: string) =>
      [...new Set([...text.matchAll(/\{ ?(\w[\w.]*) ?\}/g)].map((match) => match[1]?.toLowerCase() ?? ''))]
        .filter((name) => !mayLeaveOut.includes(name))
        .sort()
        .join()
    const english = texts(full, 'en')
    const odd = languages.flatMap((code) =>
      [...texts(full, code)]
        .filter(([key, text]) => english.has(key) && names(text) !== names(english.get(key) ?? ''))
        .map(([key]) => `${code} ${key}`),
    )
    expect(odd).toEqual([])
  })

  it('read a row: neighbours fill empty cells, escapes are undone, blanks stay', () => {
    expect(parseRow('a\tOne\\ntwo \t\t\t\t')).toEqual({
      key: 'a',
      texts: { da: 'One\ntwo ', de: 'One\ntwo ', en: 'One\ntwo ', no: 'One\ntwo ' },
    })
    expect(parseRow('a\tYes\tJa\t""\t\tde')).toEqual({ key: 'a', texts: { da: 'Ja', en: 'Yes', no: '' } })
    expect(() => parseRow('a\t\tJa\t\t\t')).toThrow('no value')
  })

  it('are fetched by name, each as its own module', async () => {
    expect(leaves((await fetchCatalog('gt3_en.json')) as CatalogTree)).toEqual(texts(customer, 'en'))
    await expect(fetchCatalog('gt3_fo')).rejects.toThrow('not found')
  })
})
