/*
 * Serves the catalogs to Vite as virtual modules. The index module maps each catalog name to a
 * dynamic import, and that import comes back to `load`, which builds the one catalog asked for.
 */
import type { Plugin } from 'vite'
import { additionsFile, buildCatalog, catalogNames, frontPageTexts, textFiles } from './catalogs.ts'

const indexId = 'virtual:message-catalogs'
const catalogPrefix = `${indexId}/`

/**
 * Makes each message catalog a module that is loaded on demand, and puts the front page's texts into the start page.
 */
export function messageCatalogs(): Plugin {
  return {
    name: 'message-catalogs',
    resolveId(id) {
      // By Rollup's convention, the leading `\0` keeps other plugins away from the id; `load`
      // relies on it.
      return id === indexId || id.startsWith(catalogPrefix) ? `\0${id}` : undefined
    },
    load(id) {
      if (id === `\0${indexId}`) {
        const entries = catalogNames.map((name) => `'${name}': () => import('${catalogPrefix}${name}')`)
        return `export default { ${entries.join(', ')} }`
      }
      if (!id.startsWith(`\0${catalogPrefix}`)) return undefined
      for (const file of [...textFiles(), additionsFile]) this.addWatchFile(file)
      const json = JSON.stringify(buildCatalog(id.slice(catalogPrefix.length + 1)))
      // The inner JSON is the data; the outer one turns it into a string literal.
      return `export default JSON.parse(${JSON.stringify(json)})`
    },
    transformIndexHtml() {
      const texts = JSON.stringify(frontPageTexts()).replaceAll('<', '\\u003c')
      return [{ tag: 'script', children: `window.FRONT_PAGE_TEXTS=${texts}`, injectTo: 'head' }]
    },
  }
}
