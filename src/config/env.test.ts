/*
 * Compares setting names by searching the source text, so a name is found only when written as a
 * literal directly after `text(` or `list(`.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

it('has every setting documented, and no other', () => {
  const names = (file: string, pattern: RegExp) =>
    new Set([...readFileSync(file, 'utf8').matchAll(pattern)].map((match) => match[1]))
  const read = names('src/config/env.ts', /(?:text|list)\('(\w+)'/g)
  const inStartPage = names('build/startPage.ts', /'VITE_(\w+)'/g)
  const documented = names('.env.example', /^VITE_(\w+)=/gm)
  expect([...documented].sort()).toEqual([...new Set([...read, ...inStartPage])].sort())
})
