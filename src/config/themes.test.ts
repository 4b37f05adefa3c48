/*
 * Computes WCAG contrast ratios for the themes of six tenants and expects at least 4.5 for each
 * text colour on its ground.
 */
import { expect, it } from 'vitest'
import { themeFor } from './themes'

function luminance(color: string): number {
  // Needs colours written as `#RRGGBB`: for `#C8102E` the slices are C8, 10 and 2E, so red is 200
  // / 255, about 0.78.
  const [red, green, blue] = [1, 3, 5].map((at) => {
    const channel = parseInt(color.slice(at, at + 2), 16) / 255
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function contrast(a: string, b: string): number {
  const [dark, light] = [luminance(a), luminance(b)].sort((x, y) => x - y) as [number, number]
  return (light + 0.05) / (dark + 0.05)
}

const grounds = ['background', 'surface', 'surface-variant']
const inks = ['on-surface-variant', 'primary', 'secondary', 'accent', 'error', 'success', 'warning', 'info']

it.each([1, 2, 3, 5, 6, 100])('tenant %i’s texts can be read in the sun', (tenantId) => {
  const { colors } = themeFor(tenantId)
  // An `on-` role is paired with the role it names, such as `on-surface` with `surface`; the inks
  // are tried on all three grounds.
  const pairs = [
    ...Object.keys(colors)
      .filter((role) => role.startsWith('on-'))
      .map((role) => [role, role.slice(3)] as const),
    ...grounds.flatMap((ground) => inks.map((ink) => [ink, ground] as const)),
  ]
  const faint = pairs.filter(([ink, ground]) => contrast(colors[ink]!, colors[ground]!) < 4.5)
  expect(faint).toEqual([])
})
