import type { Plugin } from 'postcss'

const viewportLength = /(?<![\w-])(\d*\.?\d+)([dsl]?v(?:h|w|i|b|min|max))\b/gi

/** The browser enlarges the viewport's units with everything else on a kiosk; this takes that back. */
export const withoutZoom = (value: string): string =>
  value.replace(viewportLength, 'calc($1$2 / var(--zoom, 1))')

export const viewportUnits = (): Plugin => ({
  postcssPlugin: 'viewport-units',
  Declaration(declaration) {
    if (!declaration.value.includes('--zoom')) declaration.value = withoutZoom(declaration.value)
  },
})
