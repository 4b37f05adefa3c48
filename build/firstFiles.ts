import type { HtmlTagDescriptor, Rolldown } from 'vite'
import type { FrontFiles } from '../src/boot/frontFiles.ts'

/** The modules with which a brand's first screen begins, by business model, in the order in which they are needed. */
const frontModules: Record<string, string[]> = {
  bm2: ['/catering/GlobalTemplate.vue', '/cateringPages/HomeWrapper.vue', '/store/catalogObject.ts'],
  bm6: ['/gt2/BurgerFrame.vue', '/home/homeScreen.ts', '/home/LoginLandingPage-gt2.vue'],
  bm100: ['/gt2/RestaurantFrame.vue', '/home/homeScreen.ts', '/home/RestaurantWelcome.vue'],
}

/**
 * Names the first screen's files in the start page, so that the browser requests them at once instead of finding one in the
 * other. The picture that the page already shows, and the first requests to the server, have priority.
 */
export function firstFiles(
  bundle: Rolldown.OutputBundle,
  base: string,
): { tags: HtmlTagDescriptor[]; frontFiles: FrontFiles } {
  const chunkOf = (fileName: string) => {
    const file = bundle[fileName]
    return file?.type === 'chunk' ? file : undefined
  }
  const chunks = Object.keys(bundle).flatMap((name) => chunkOf(name) ?? [])

  function chunkFor(module: string) {
    const chunk = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith(module))
    if (!chunk) throw new Error(`build/firstFiles.ts: "${module}" matches no module that is loaded on demand`)
    return chunk
  }

  /** The files of these modules and of all that they import, without those in `asked`. */
  function filesOf(modules: string[], asked: Set<string>): string[] {
    const files: string[] = []
    const take = (chunk: Rolldown.OutputChunk | undefined) => {
      if (!chunk || asked.has(chunk.fileName)) return
      asked.add(chunk.fileName)
      // A file without modules only re-exports another one, and `directImports` has removed all imports of it.
      if (chunk.moduleIds.length) files.push(chunk.fileName)
      files.push(...(chunk.viteMetadata?.importedCss ?? []))
      for (const imported of chunk.imports) take(chunkOf(imported))
    }
    for (const module of modules) take(chunkFor(module))
    return files.map((file) => base + file)
  }

  const entry = chunks.find(({ isEntry }) => isEntry)
  // Vite has its own tags for these.
  const asked = new Set(entry && [entry.fileName, ...entry.imports])
  // Styles are left out: they are small and arrive in time when the scripts request them, while the picture can't wait.
  const tags = filesOf(['/shell/start.ts'], asked)
    .filter((href) => !href.endsWith('.css'))
    .map((href) => ({
      tag: 'link',
      attrs: { rel: 'modulepreload', fetchpriority: 'low', crossorigin: true, href },
      injectTo: 'head' as const,
    }))
  const frontFiles = Object.fromEntries(
    Object.entries(frontModules).map(([model, modules]) => [model, filesOf(modules, new Set(asked))]),
  )
  return { tags, frontFiles }
}
