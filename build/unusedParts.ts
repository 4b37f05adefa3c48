import type { Plugin } from 'vite'

interface Part {
  /** How a package asks for it, and from where. */
  source: RegExp
  importer: RegExp
  /** What it gets instead. */
  instead: string
}

const parts: Part[] = [
  // Every field, card and switch of the component kit draws a loading bar, out of sight until it is needed, and each
  // makes the browser lay the page out while it is still being built. Buttons have their own sign, and the one field
  // that loads draws its bar itself, in the slot for it.
  {
    source: /VProgressLinear/,
    importer: /composables[\\/]loader\.js$/,
    instead: 'export const VProgressLinear = () => null',
  },
  // Dates: the one calendar that the kit draws brings them along (`ui/DayPicker.vue`).
  {
    source: /\/date\/date\.js$/,
    importer: /vuetify[\\/]lib[\\/]framework\.js$/,
    instead: `export const DateOptionsSymbol = Symbol(), DateAdapterSymbol = Symbol(), createDate = () => ({})`,
  },
]

const prefix = '\0unused-part:'

/**
 * Leaves out of the build what packages bring along and this client never uses: phones would fetch and read it first.
 * The development server keeps it all, so `eslint.config.js` forbids what would work only there.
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
