import type { Plugin, Rolldown } from 'vite'

const passedOn = /^export\s*\{([^}]+)\}\s*from\s*["'`]\.\/([^"'`]+)["'`];?$/
const askedFor = /import\((["'`])\.\/([^"'`]+)\1\)/g
const fetchedAhead = /"assets\/([^"]+\.js)"/g

/** The file that holds what this one only passes on, and how to take it from there. */
function holderOf({ code }: Rolldown.OutputChunk): { file: string; taken: string } | undefined {
  const [, names, file] = passedOn.exec(code.trim()) ?? []
  if (!names || !file) return undefined
  const taken = names.split(',').map((name) => {
    const [inner = '', outer = inner] = name.trim().split(/\s+as\s+/)
    return `${outer}:all.${inner}`
  })
  return { file, taken: `all=>({__esModule:true,${taken.join()}})` }
}

/**
 * The bundler gives each module that shares a file with others a small file of its own, which only passes it on. Imports
 * are pointed at the shared file instead: with a weak signal, the chains' front pages can be used 0.1 to 0.3 s earlier.
 */
export const directImports = (): Plugin => ({
  name: 'direct-imports',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_options, files) {
      const chunks = Object.values(files).filter((file) => file.type === 'chunk')
      const holders = new Map(chunks.map((chunk) => [chunk.fileName.split('/').pop(), holderOf(chunk)]))
      const rewritten = { imports: 0, preloads: 0 }
      for (const chunk of chunks) {
        chunk.code = chunk.code
          .replace(askedFor, (asked, _quote, name: string) => {
            const holder = holders.get(name)
            if (!holder) return asked
            rewritten.imports += 1
            return `import("./${holder.file}").then(${holder.taken})`
          })
          .replace(fetchedAhead, (asked, name: string) => {
            const holder = holders.get(name)
            if (!holder) return asked
            rewritten.preloads += 1
            return `"assets/${holder.file}"`
          })
      }
      for (const [kind, count] of Object.entries(rewritten))
        if (!count)
          throw new Error(
            `build/directImports.ts: found no ${kind} to rewrite; has the bundler's output changed?`,
          )
    },
  },
})
