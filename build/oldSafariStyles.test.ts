/*
 * Runs the plugin alone through PostCSS and compares the CSS that comes out.
 */
import postcss from 'postcss'
import { expect, it } from 'vitest'
import { oldSafariStyles } from './oldSafariStyles'

/**
 * Drops the white space around braces, so that the expectations don't depend on how PostCSS
 * indents new rules.
 */
const built = (css: string) =>
  postcss([oldSafariStyles()])
    .process(css, { from: undefined })
    .css.replace(/\s*([{}])\s*/g, '$1')

// A strict limit moves by 0.02 for `px` and by 0.001 for `em`: below 19em ends at 18.999em. Limits
// with `=` stay.
it.each([
  ['(width < 600px)', '(max-width: 599.98px)'],
  ['(width >= 45em) and (orientation: portrait)', '(min-width: 45em) and (orientation: portrait)'],
  ['(height > 640px) and (width < 19em)', '(min-height: 640.02px) and (max-width: 18.999em)'],
  ['(600px <= width < 960px)', '(min-width: 600px) and (max-width: 959.98px)'],
])('writes %s the old way', (written, old) => {
  expect(built(`@media ${written}{a{top:0}}`)).toBe(`@media ${old}{a{top:0}}`)
})

// The container rule stays in front for browsers that know it.
it('asks the window where containers are unknown', () => {
  const rule = '@container dish (width >= 600px){a{top:0}}'
  expect(built(rule)).toBe(
    `${rule}@supports not (container-type: inline-size){@media (min-width: 600px){a{top:0}}}`,
  )
})

it.each(['26%', 'calc(var(--opacity) * 100%)'])('fades a colour to %s without mixing', (share) => {
  expect(built(`a{color:color-mix(in srgb, rgb(var(--ink)) ${share}, transparent)}`)).toBe(
    `a{color:rgba(var(--ink), ${share})}`,
  )
})
