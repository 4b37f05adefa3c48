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
    // All components use `setup`, so the code for the options API can be left out.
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
  // The component kit's plugin adds imports that Vite's scanner doesn't see. Each one found later would reload the page.
  optimizeDeps: { include: ['vuetify/components/*'] },
  // Reachable from this machine only: under any name but localhost, the client acts as the live shop.
  server: { port: 5173 },
  preview: { port: 5173 },
  build: {
    // The oldest browsers, for scripts and styles. `src/boot/oldSafari.ts` supplies the built-ins that they lack.
    target: ['safari15.4', 'ios15.4', 'chrome108', 'firefox121'],
    manifest: true,
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      // Inlines constants, such as the names of the store's mutations, so that they add no imports.
      optimization: { inlineConst: { mode: 'all', pass: 2 } },
      // Our index files only re-export. An import of one name then doesn't load the others.
      treeshake: { moduleSideEffects: [{ test: /\/src\/.+\/index\.ts$/, sideEffects: false }] },
    },
  },
  test: {
    environment: 'happy-dom',
    include: ['{src,sandbox,build}/**/*.test.ts', 'scripts/**/*.test.js'],
    setupFiles: ['tests/setup.ts'],
    // Loaded before Vitest, whose `useRealTimers` puts back the clock that it found when it started.
    execArgv: ['--import', new URL('./tests/clock.js', import.meta.url).href],
    server: { deps: { inline: ['vuetify'] } },
    restoreMocks: true,
    // On a busy machine, the first import of a test can take long.
    testTimeout: 20_000,
  },
})
