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
 * A module that comes in one file with others has a small file of its own besides, which passes it on. Each would cost
 * a phone one more request before it can go on: whoever asks for the module gets the file that holds it.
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
