import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

interface Chunk {
  file: string
  src?: string
  imports?: string[]
}

const manifest = JSON.parse(readFileSync('.cache/build/.vite/manifest.json', 'utf8')) as Record<string, Chunk>

/** The files that the browser always loads together with a chunk. */
function filesWith(key: string, found = new Set<string>()): Set<string> {
  const chunk = manifest[key]
  if (!chunk || found.has(chunk.file)) return found
  found.add(chunk.file)
  for (const imported of chunk.imports ?? []) filesWith(imported, found)
  return found
}

it('brings no code for staff along with any page of the customers', () => {
  // Each of these texts occurs in only one of the staff's source files.
  const marks = ['Subscriptions fraud protection', 'Angiv dit navn', 'ANBEFALET KOMPENSERING', 'ForcedError3']
  const scripts = Object.values(manifest).filter(({ file }) => file.endsWith('.js'))
  const staffFiles = new Set(
    scripts
      .map(({ file }) => file)
      .filter((file) => marks.some((mark) => readFileSync(`.cache/build/${file}`, 'utf8').includes(mark))),
  )
  expect(staffFiles.size).toBeGreaterThanOrEqual(marks.length - 1)

  const customerPages = Object.keys(manifest).filter(
    (key) => manifest[key]?.src && !key.startsWith('src/admin/'),
  )
  const carriers = customerPages.filter((key) => [...filesWith(key)].some((file) => staffFiles.has(file)))
  expect(carriers).toEqual([])
  // The pages around them stand in the back office.
  expect(Object.keys(manifest).filter((key) => key.startsWith('sandbox/'))).toEqual([])
})
