/*
 * Checks the catalogs built from the real text files. The rows are read once, built into the full
 * and the customer catalogs of each language and flattened to maps, which the tests compare.
 * Separate cases cover the parsing of one row and the fetching of a catalog by name.
 */
import { describe, expect, it } from 'vitest'
import { fetchCatalog } from '../catalogs'
import { buildCatalog, languages, parseRow, readTextRows, type CatalogTree, type Language } from './catalogs'

const rows = readTextRows()

/**
 * Flattens a tree to dotted keys: `{ a: { b: 'x' } }` gives `a.b` with `x`. Empty groups leave no
 * entry.
 */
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

describe('message catalogs', () => {
  it('spare customers the texts of staff', () => {
    for (const code of languages) {
      const left = [...texts(full, code).keys()].filter((key) => !texts(customer, code).has(key))
      // Compares for equality, so the test also fails when a staff area has no texts left.
      expect(new Set(left.map((key) => key.split('.', 1)[0]))).toEqual(new Set(['admin', 'qel']))
    }
  })

  it('use the same placeholders in every language', () => {
    // Danish sentences contain the currency itself.
    const mayLeaveOut = ['currency']
    // Reduces a text to its set of names, so order, case and repetition don't count: `{b} { A }
    // {b}` and `{a} {b}` both give `a,b`.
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
    // The quoted cell is a deliberate empty text, and `de` in the last column keeps German from
    // borrowing `Yes`.
    expect(parseRow('a\tYes\tJa\t""\t\tde')).toEqual({ key: 'a', texts: { da: 'Ja', en: 'Yes', no: '' } })
    // Without an English text, German has nothing to borrow.
    expect(() => parseRow('a\t\tJa\t\t\t')).toThrow('no value')
  })

  it('are fetched by name, each as its own module', async () => {
    expect(leaves((await fetchCatalog('gt3_en.json')) as CatalogTree)).toEqual(texts(customer, 'en'))
    await expect(fetchCatalog('gt3_fo')).rejects.toThrow('not found')
  })
})
