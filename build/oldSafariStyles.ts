import type { AtRule, Helpers, Plugin } from 'postcss'

const length = String.raw`([\d.]+)(px|r?em)`
const twoSided = new RegExp(String.raw`\(${length} (<=?) (width|height) (<=?) ${length}\)`, 'g')
const oneSided = new RegExp(String.raw`\((width|height) ([<>])(=?) ${length}\)`, 'g')

/** `(width < 600px)` as `(max-width: 599.98px)`. The minifier would write `not (min-width: 600px)`, which is as new. */
const withoutRanges = (query: string): string =>
  query
    .replace(
      twoSided,
      (_all, from, fromUnit, above: string, side, below, to, toUnit) =>
        `(${side} ${above.replace('<', '>')} ${from}${fromUnit}) and (${side} ${below} ${to}${toUnit})`,
    )
    .replace(oneSided, (_all, side, sign, orEqual, limit, unit) => {
      const step = orEqual ? 0 : unit === 'px' ? 0.02 : 0.001
      const [bound, value] = sign === '<' ? ['max', Number(limit) - step] : ['min', Number(limit) + step]
      return `(${bound}-${side}: ${Number(value.toFixed(3))}${unit})`
    })

const fadedRole =
  /color-mix\(in srgb, rgb\((var\([\w-]+\))\) (\d+%|calc\(var\([\w-]+\) \* 100%\)), transparent\)/g

/** The kit fades its text colours by mixing; `rgba` gives the same colour. */
const withoutMixing = (value: string): string => value.replace(fadedRole, 'rgba($1, $2)')

/** Browsers without container queries get a media query: our containers are about as wide as the window. */
function byWindow(container: AtRule, { atRule }: Helpers): AtRule {
  const media = container.clone({ name: 'media', params: container.params.replace(/^[\w-]+ /, '') })
  return atRule({ name: 'supports', params: 'not (container-type: inline-size)' }).append(media)
}

/** Rewrites what Safari 15.4 would drop and the build's target does not mend. */
export const oldSafariStyles = (): Plugin => ({
  postcssPlugin: 'old-safari-styles',
  OnceExit(root, helpers) {
    root.walkDecls((declaration) => void (declaration.value = withoutMixing(declaration.value)))
    root.walkAtRules('container', (container) => void container.after(byWindow(container, helpers)))
    root.walkAtRules('media', (media) => void (media.params = withoutRanges(media.params)))
  },
})
