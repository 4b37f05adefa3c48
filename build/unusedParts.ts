import type { Plugin } from 'vite'

interface Part {
  /** Matches the import's path, and the file that has the import. */
  source: RegExp
  importer: RegExp
  /** The code that is imported instead. */
  instead: string
}

const parts: Part[] = [
  // The kit's loading bar. Every field, card and switch has a hidden one, and each makes the browser lay out the page once
  // more while it is being built. Our buttons have their own sign, and the one field that loads draws its bar in a slot.
  {
    source: /VProgressLinear/,
    importer: /composables[\\/]loader\.js$/,
    instead: 'export const VProgressLinear = () => null',
  },
  // The kit's code for dates. Only `ui/DayPicker.vue` needs it, and imports it itself.
  {
    source: /\/date\/date\.js$/,
    importer: /vuetify[\\/]lib[\\/]framework\.js$/,
    instead: `export const DateOptionsSymbol = Symbol(), DateAdapterSymbol = Symbol(), createDate = () => ({})`,
  },
]

const prefix = '\0unused-part:'

/**
 * Removes parts of packages from the build that this client doesn't use, so that phones don't load them. The development server
 * keeps them, so `eslint.config.js` forbids code that needs them and would work only there.
 */
export function unusedParts(): Plugin {
  const swapped = new Set<Part | undefined>()
  return {
    name: 'unused-parts',
    apply: 'build',
    enforce: 'pre',
    resolveId(source, importer = '') {
      const index = parts.findIndex((part) => part.source.test(source) && part.importer.test(importer))
      if (index < 0) return undefined
      swapped.add(parts[index])
      return prefix + index
    },
    load: (id) => (id.startsWith(prefix) ? parts[Number(id.slice(prefix.length))]?.instead : undefined),
    buildEnd(failure) {
      const missed = parts.filter((part) => !swapped.has(part)).map(({ source }) => source)
      if (!failure && missed.length)
        this.error(`build/unusedParts.ts: no package imports ${missed.join(', ')} any more`)
    },
  }
}
