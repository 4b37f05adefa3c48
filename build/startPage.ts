/*
 * Fills the placeholders of the start page with compiled inline scripts and adds tags to its head.
 * The scripts are bundled by a separate esbuild run with the settings of Vite's resolved config,
 * which therefore has to be there first. In a build, the names of the first screen's files are
 * compiled into them as well.
 */
import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'
import type { HtmlTagDescriptor, Plugin, ResolvedConfig } from 'vite'
import type { FrontFiles } from '../src/boot/frontFiles.ts'
import { firstFiles } from './firstFiles.ts'

/** The consent manager fills in `src` once the visitor allows marketing. */
const SOCIAL_SDK =
  '<script async defer crossorigin="anonymous" src="" data-category-consent="cookie_cat_marketing" ' +
  'data-consent-src="https://connect.facebook.net/en_US/sdk.js"></script>'

const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

/** Compiles the start page's scripts into classic ones, which run before the application's bundle. */
export function startPage(): Plugin {
  // Set in `configResolved`, which Vite calls before it transforms any page.
  let config: ResolvedConfig

  const setting = (name: string): string => String(config.env[name] ?? '')

  // The result stays in memory and goes straight into the page, so `iife` keeps the script's
  // variables out of the global scope.
  async function compile(script: string, frontFiles: FrontFiles): Promise<string> {
    const settings = Object.fromEntries(
      Object.entries(config.env).filter(([name]) => name.startsWith('VITE_')),
    )
    const result = await build({
      entryPoints: [path(`../src/boot/scripts/${script}.ts`)],
      bundle: true,
      write: false,
      format: 'iife',
      target: config.build.target || undefined,
      minify: config.isProduction,
      define: {
        FRONT_FILES: JSON.stringify(frontFiles),
        'import.meta.env': JSON.stringify({ ...settings, DEV: !config.isProduction }),
      },
      logLevel: 'silent',
    })
    // A closing tag inside a string would end the inline script early. In a JavaScript string,
    // `<\/script` means the same.
    return result.outputFiles[0]!.text.trim().replaceAll('</script', '<\\/script')
  }

  function headTags(): HtmlTagDescriptor[] {
    const link = setting('VITE_ANDROID_APP_LINK')
    const tokens = setting('VITE_SITE_VERIFICATION')
    // The tokens are a list with commas: `a, b` gives two tags, and an empty setting gives none.
    return [
      ...tokens
        .split(',')
        .filter(Boolean)
        .map((content) => ({
          tag: 'meta',
          attrs: { name: 'google-site-verification', content: content.trim() },
        })),
      ...(link ? [{ tag: 'link', attrs: { rel: 'alternate', href: link } }] : []),
    ]
  }

  return {
    name: 'start-page',
    configResolved(resolved) {
      config = resolved
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html, { bundle }) {
        const bridge = setting('VITE_SHELL_BRIDGE_SCRIPT')
        // The development server has no bundle, so there are no files to name.
        const { tags, frontFiles } = bundle ? firstFiles(bundle, config.base) : { tags: [], frontFiles: {} }
        const replacements = new Map([['bridge', bridge && `<script src="${bridge}"></script>`]])
        for (const name of ['tenantConfigMap', 'head', 'body', 'nativeTracking', 'stillFrame', 'watchdog']) {
          const attributes = name === 'nativeTracking' ? ' data-cookieconsent="ignore"' : ''
          replacements.set(name, `<script${attributes}>${await compile(name, frontFiles)}</script>`)
        }
        replacements.set('socialSdk', SOCIAL_SDK)
        // A function as the replacement keeps `$&` and the like in the compiled code from being
        // read as patterns. Unknown placeholders vanish.
        const filled = html.replace(
          /<!-- start-page:(\w+) -->/g,
          (_, name: string) => replacements.get(name) ?? '',
        )
        return { html: filled, tags: [...headTags(), ...tags] }
      },
    },
  }
}
