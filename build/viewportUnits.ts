import type { Plugin } from 'postcss'

const viewportLength = /(?<![\w-])(\d*\.?\d+)([dsl]?v(?:h|w|i|b|min|max))\b/gi

/** Kiosks enlarge the whole page with CSS `zoom`, which also enlarges `vw` and `vh`. Divides these by the zoom again. */
export const withoutZoom = (value: string): string =>
  value.replace(viewportLength, 'calc($1$2 / var(--zoom, 1))')

export const viewportUnits = (): Plugin => ({
  postcssPlugin: 'viewport-units',
  Declaration(declaration) {
    if (!declaration.value.includes('--zoom')) declaration.value = withoutZoom(declaration.value)
  },
})
