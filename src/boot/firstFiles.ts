import type { HtmlTagDescriptor, Rolldown } from 'vite'

/** The modules with which the first screen begins, in the order in which they are needed. */
const onPhones = '(width < 766px)'
const firstModules: { module: string; media?: string }[] = [
  { module: '/shell/start.ts' },
  { module: '/gt2/GlobalTemplate-gt2.vue', media: onPhones },
  { module: '/home/HomeWrapper-gt2.vue', media: onPhones },
  { module: '/home/LandingPage-gt2.vue', media: onPhones },
]

/**
 * Lets the browser ask for the first screen's files at once, instead of finding one in the other. What the page shows
 * already, and the questions to the server, come before them.
 */
export function firstFileTags(bundle: Rolldown.OutputBundle, base: string): HtmlTagDescriptor[] {
  const chunkOf = (fileName: string) => {
    const file = bundle[fileName]
    return file?.type === 'chunk' ? file : undefined
  }
  const chunks = Object.keys(bundle).flatMap((name) => chunkOf(name) ?? [])
  const seen = new Set<string>()
  const entry = chunks.find(({ isEntry }) => isEntry)
  // Vite has its own tags for these.
  for (const file of [entry?.fileName, ...(entry?.imports ?? [])]) if (file) seen.add(file)

  const tags: HtmlTagDescriptor[] = []
  const add = (file: string, attrs: Record<string, string>, media?: string) =>
    tags.push({
      tag: 'link',
      attrs: { ...attrs, fetchpriority: 'low', crossorigin: true, href: base + file, ...(media && { media }) },
      injectTo: 'head',
    })
  const take = (chunk: Rolldown.OutputChunk | undefined, media?: string) => {
    if (!chunk || seen.has(chunk.fileName)) return
    seen.add(chunk.fileName)
    add(chunk.fileName, { rel: 'modulepreload' }, media)
    for (const style of chunk.viteMetadata?.importedCss ?? [])
      add(style, { rel: 'preload', as: 'style' }, media)
    for (const imported of chunk.imports) take(chunkOf(imported), media)
  }
  for (const { module, media } of firstModules)
    take(
      chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith(module)),
      media,
    )
  return tags
}
