import type { Declaration, Plugin } from 'postcss'

const usualSize = 16
const pixels = /(?<![\w.-])(\d*\.?\d+)px\b/gi

export const inRem = (value: string): string =>
  value.replace(pixels, (_, size: string) => `${Number(size) / usualSize}rem`)

/** Turns text sizes from pixels into `rem`, so that they follow the text size that customers have set in their browser. */
function follow(declaration: Declaration): void {
  declaration.value = inRem(declaration.value)
}

export const textSizes = (): Plugin => ({
  postcssPlugin: 'text-sizes',
  Declaration: { 'font-size': follow, '--title-size': follow },
})
