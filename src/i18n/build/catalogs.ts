/*
 * Turns tab-separated text files into nested message catalogs, one for each set and language.
 * Reading a row fills its empty cells; `buildCatalog` then picks the rows that belong in the
 * wanted catalog, places each text in a tree along its dotted key and sorts the result. Mistakes
 * in the source, such as a key that stands twice, throw, so they stop the build instead of leaving
 * a gap. The front page's texts take the same path with fewer rows.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const languages = ['da', 'de', 'en', 'no'] as const
export type Language = (typeof languages)[number]

export interface CatalogTree {
  [key: string]: string | CatalogTree
}

export interface TextRow {
  key: string
  texts: Partial<Record<Language, string>>
}

/**
 * `gt3_<language>` has the customers' texts, and `gt3-full_<language>` the staff's as well. `additions_<language>` has
 * texts that are in neither.
 */
export const catalogNames = ['gt3', 'gt3-full', 'additions'].flatMap((set) =>
  languages.map((code) => `${set}_${code}`),
)

const textsFolder = join(dirname(fileURLToPath(import.meta.url)), '../texts')
export const additionsFile = join(textsFolder, '../additions.tsv')

/**
 * First key segments whose texts only the `gt3-full` catalogs keep.
 */
const staffAreas = ['admin', 'qel']
/**
 * `parseRow` reads cells by position, so a change of this order needs the same change there.
 */
const columns = ['key', 'en', 'da', 'no', 'de', 'missing']

// In the texts that earlier versions have stored, these two groups are empty.
const emptyGroups: Partial<Record<Language, string[]>> = {
  da: ['tradingConditionsTid100', 'tradingConditionsTid6'],
  no: ['tradingConditionsTid100', 'tradingConditionsTid6'],
}
const emptyGroupsParent = 'shopComponents.gtDemo.tenants'

const escapes: Record<string, string> = { '\\n': '\n', '\\t': '\t', '\\\\': '\\' }

function readCell(cell: string | undefined): string | undefined {
  // An empty cell means that no text is given, so another language steps in. Two quotes stand for
  // a text that is meant to be empty.
  if (!cell) return undefined
  if (cell === '""') return ''
  // All escapes are undone in a single pass, so two backslashes and an `n` give one backslash and
  // an `n`, not a line break.
  return cell.replace(/\\[nt\\]/g, (escape) => escapes[escape] ?? escape)
}

/** An empty cell gets another language's text: Danish and German use the English one, Norwegian the Danish one. */
export function parseRow(line: string): TextRow {
  const [key = '', ...cells] = line.split('\t')
  // The last cell lists the codes, separated by blanks, of languages that get no text at all, not
  // even a borrowed one.
  const missing = (cells[4] ?? '').split(' ').filter(Boolean)
  const en = readCell(cells[0])
  const da = readCell(cells[1]) ?? en
  // `da` is already filled at this point, so Norwegian ends up with the English text when the
  // Danish cell is empty too.
  const no = readCell(cells[2]) ?? da
  const de = readCell(cells[3]) ?? en
  const texts: TextRow['texts'] = {}
  for (const [code, text] of Object.entries({ da, de, en, no }) as [Language, string | undefined][]) {
    // This has to come before the check for a value, since a language listed as missing may have
    // none.
    if (missing.includes(code)) continue
    if (text === undefined) throw new Error(`The text "${key}" has no value for "${code}"`)
    texts[code] = text
  }
  return { key, texts }
}

export function textFiles(): string[] {
  // Sorted, so that the order of the rows doesn't depend on the file system.
  return readdirSync(textsFolder)
    .filter((name) => name.endsWith('.tsv'))
    .sort()
    .map((name) => join(textsFolder, name))
}

export function readTextRows(files = textFiles()): TextRow[] {
  return files.flatMap((file) => {
    const [header, ...lines] = readFileSync(file, 'utf8').split(/\r?\n/)
    if (header !== columns.join('\t')) throw new Error(`${file}: the first line must name the columns`)
    return lines.filter((line) => line !== '').map(parseRow)
  })
}

const filesOf = (name: string): string[] => (name.startsWith('additions') ? [additionsFile] : textFiles())

/**
 * Compares by code units and not by locale, so the order is the same on every machine.
 */
function compareCodes(a: string, b: string): number {
  return a < b ? -1 : a > b ? 1 : 0
}

function sortTree(tree: CatalogTree): CatalogTree {
  return Object.fromEntries(
    Object.entries(tree)
      .sort(([a], [b]) => compareCodes(a, b))
      .map(([key, node]) => [key, typeof node === 'string' ? node : sortTree(node)]),
  )
}

/**
 * Walks down `path`, adds the groups that don't exist yet to `tree` itself, and returns the last
 * one. An empty path gives `tree`.
 */
function groupAt(tree: CatalogTree, path: string[]): CatalogTree {
  let group = tree
  for (const segment of path) {
    const next = (group[segment] ??= {})
    // With a text at `a.b`, a key such as `a.b.c` has no place.
    if (typeof next === 'string') throw new Error(`"${path.join('.')}" runs through a text`)
    group = next
  }
  return group
}

export function buildCatalog(name: string, rows = readTextRows(filesOf(name))): CatalogTree {
  const language = languages.find((code) => name.endsWith(`_${code}`))
  // The second check is needed as well: `other_da` ends in a known language but is no catalog.
  if (!language || !catalogNames.includes(name)) throw new Error(`There is no message catalog "${name}"`)
  const isFull = name.startsWith('gt3-full_')
  const tree: CatalogTree = {}
  for (const { key, texts } of rows) {
    const text = texts[language]
    const path = key.split('.')
    if (text === undefined || (!isFull && staffAreas.includes(path[0] ?? ''))) continue
    // Taking the leaf off shortens `path` to the groups: `a.b.c` leaves `a` and `b`.
    const leaf = path.pop() ?? ''
    const group = groupAt(tree, path)
    // This also catches a key that names an existing group, such as `a.b` after `a.b.c`.
    if (Object.hasOwn(group, leaf)) throw new Error(`The text "${key}" stands twice`)
    group[leaf] = text
  }
  if (name.startsWith('additions')) return sortTree(tree)
  // `groupAt` is called only for its side effect of creating the group. One that already has texts
  // keeps them.
  for (const group of emptyGroups[language] ?? []) groupAt(tree, [...emptyGroupsParent.split('.'), group])
  return sortTree(tree)
}

/** Texts that the front page shows, and the name of Monday, from which `writtenLanguage.ts` tells the language. */
const onFrontPage =
  /^(shopComponents\.gt2\.(landingPage|loginPage|menuBar)\.|shopComponents\.gt3\.loginPage\.loginBtn$|common\.(countryLanguage|loading|toContent|days\.day1)$)/

/** The texts that are part of the start page, so that the first screen doesn't wait for the catalogs. */
export function frontPageTexts(): Record<Language, CatalogTree> {
  const rows = readTextRows([...textFiles(), additionsFile]).filter(({ key }) => onFrontPage.test(key))
  // The `additions` name keeps the empty groups out. As the rows are passed in, it doesn't decide
  // which files are read.
  const built = languages.map((code) => [code, buildCatalog(`additions_${code}`, rows)])
  return Object.fromEntries(built) as Record<Language, CatalogTree>
}
