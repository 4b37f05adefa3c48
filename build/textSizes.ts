import type { Declaration, Plugin } from 'postcss'

const usualSize = 16
const pixels = /(?<![\w.-])(\d*\.?\d+)px\b/gi

export const inRem = (value: string): string =>
  value.replace(pixels, (_, size: string) => `${Number(size) / usualSize}rem`)

/** Styles name text sizes in pixels; in the browser they follow the size that the customer has set there. */
function follow(declaration: Declaration): void {
  declaration.value = inRem(declaration.value)
}

export const textSizes = (): Plugin => ({
  postcssPlugin: 'text-sizes',
  Declaration: { 'font-size': follow, '--title-size': follow },
})
