import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import vuetify from 'vite-plugin-vuetify'
import { defineConfig } from 'vitest/config'
import { chunkGroups } from './build/chunkGroups.ts'
import { compileHints } from './build/compileHints.ts'
import { directImports } from './build/directImports.ts'
import { oldSafariStyles } from './build/oldSafariStyles.ts'
import { startPage } from './build/startPage.ts'
import { textSizes } from './build/textSizes.ts'
import { unusedParts } from './build/unusedParts.ts'
import { viewportUnits } from './build/viewportUnits.ts'
import { sandbox, withoutSettings } from './sandbox/vite.ts'
import { messageCatalogs } from './src/i18n/build/catalogPlugin.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  plugins: [
    // All components are written with `setup`: none pays for looking whether it is written the other way.
    vue({ features: { optionsAPI: false } }),
    vuetify({ autoImport: true, styles: { configFile: 'src/ui/styles/settings.scss' } }),
    startPage(),
    messageCatalogs(),
    unusedParts(),
    chunkGroups(),
    directImports(),
    compileHints(),
    sandbox(),
    withoutSettings(),
  ],
  css: { postcss: { plugins: [viewportUnits(), textSizes(), oldSafariStyles()] } },
  resolve: { alias: { '@': here('./src'), '~sandbox': here('./sandbox') } },
  // The kit's components are imported by its plugin, out of the scanner's sight; found late, each would reload the page.
  optimizeDeps: { include: ['vuetify/components/*'] },
  // For this machine only: under any name but localhost the client takes itself for the live shop.
  server: { port: 5173 },
  preview: { port: 5173 },
  build: {
    // The oldest browsers, for scripts and styles. `src/boot/oldSafari.ts` supplies the built-ins that they lack.
    target: ['safari15.4', 'ios15.4', 'chrome108', 'firefox121'],
    manifest: true,
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      // The many names in which the parts of the store and of the order speak to each other cost nothing by themselves.
      optimization: { inlineConst: { mode: 'all', pass: 2 } },
      // Lists of exports do nothing themselves: whoever takes one thing of them does not fetch the others.
      treeshake: { moduleSideEffects: [{ test: /\/src\/.+\/index\.ts$/, sideEffects: false }] },
    },
  },
  test: {
    environment: 'happy-dom',
    include: ['{src,sandbox,build}/**/*.test.ts', 'scripts/**/*.test.js'],
    setupFiles: ['tests/setup.ts'],
    server: { deps: { inline: ['vuetify'] } },
    restoreMocks: true,
    // A busy machine takes its time over a test's first import.
    testTimeout: 20_000,
  },
})
