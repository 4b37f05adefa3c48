import type { Plugin } from 'vite'

const nothing = '\0no-loading-bar'

/**
 * Every field, card and switch of the component kit draws a loading bar, out of sight until it is needed, and each one
 * makes the browser lay the page out while it is still being built. Ours never load: buttons have their own sign.
 */
export function idleLoaders(): Plugin {
  return {
    name: 'idle-loaders',
    apply: 'build',
    enforce: 'pre',
    resolveId: (source, importer) =>
      source.includes('VProgressLinear') && /composables[\\/]loader\.js$/.test(importer ?? '')
        ? nothing
        : undefined,
    load: (id) => (id === nothing ? 'export const VProgressLinear = () => null' : undefined),
  }
}
