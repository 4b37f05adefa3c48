import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import vuetify from 'vite-plugin-vuetify'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/vite.ts'
import { compileHints } from './src/boot/compileHints.ts'
import { directImports } from './src/boot/directImports.ts'
import { iconPaths } from './src/boot/iconPaths.ts'
import { unusedParts } from './src/boot/unusedParts.ts'
import { startPage } from './src/boot/vitePlugin.ts'
import { messageCatalogs } from './src/i18n/build/catalogPlugin.ts'
import { textSizes } from './src/ui/styles/textSizes.ts'
import { viewportUnits } from './src/ui/styles/viewportUnits.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** Those at the end of these paths. */
const modules = (...paths: string[]) =>
  new RegExp(`[\\\\/](${paths.join('|').replaceAll('.', '\\.').replaceAll('/', '[\\\\/]')})$`)

export default defineConfig({
  plugins: [
    // All components are written with `setup`: none pays for looking whether it is written the other way.
    vue({ features: { optionsAPI: false } }),
    vuetify({ autoImport: true, styles: { configFile: 'src/ui/styles/settings.scss' } }),
    startPage(),
    messageCatalogs(),
    unusedParts(),
    iconPaths(),
    directImports(),
    compileHints(),
    sandbox(),
  ],
  css: { postcss: { plugins: [viewportUnits(), textSizes()] } },
  resolve: { alias: { '@': here('./src'), '~sandbox': here('./sandbox') } },
  // The kit's components are imported by its plugin, out of the scanner's sight; found late, each would reload the page.
  optimizeDeps: { include: ['vuetify/components/*'] },
  server: { port: 5173, host: true },
  preview: { port: 5173, host: true },
  build: {
    target: 'es2022',
    manifest: true,
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      // The many names in which the parts of the store and of the order speak to each other cost nothing by themselves.
      optimization: { inlineConst: { mode: 'all', pass: 2 } },
      // Lists of exports do nothing themselves: whoever takes one thing of them does not fetch the others.
      treeshake: { moduleSideEffects: [{ test: /\/src\/.+\/index\.ts$/, sideEffects: false }] },
      // What the first screen is made of comes in few files, in the order in which it is needed; each group takes
      // along what its modules import.
      output: {
        codeSplitting: {
          groups: [
            {
              name: 'ask',
              test: modules(
                'store/startupData.ts',
                'store/tenants/index.ts',
                'boot/reload.ts',
                'shell/pageMessages.ts',
                'services/native/index.ts',
                'preload-helper.js',
              ),
              priority: 19,
            },
            // Ready before the rest of the application has come.
            { name: 'kit', test: modules('ui/brandUi.ts'), priority: 18 },
            {
              name: 'application',
              // The start, and what the frames of all brands have in common: none may fetch another brand's for it.
              test: modules(
                'shell/start.ts',
                ...['stepsAhead', 'context', 'markPage', 'decreaseStep'].map(
                  (name) => `templates/${name}.ts`,
                ),
                ...['images', 'analytics', 'availability', 'validation'].map(
                  (name) => `services/appUtils/${name}.ts`,
                ),
                'domains2/orders/catalog/menu.ts',
                'store/toggles.ts',
                'ui/AppIcon.vue',
                'ui/MainAction.vue',
                'ui/MissingCatalog.vue',
                'ui/lateComponent.ts',
                'ui/motion.ts',
                'ui/useLeft.ts',
                'ui/useWideScreen.ts',
              ),
              priority: 16,
            },
            { name: 'catalog', test: modules('store/catalogObject.ts'), priority: 15 },
            { name: 'richText', test: modules('ui/RichText.vue'), priority: 15 },
            {
              name: 'pages',
              // The pieces of which every brand makes its pages of dishes.
              test: modules(
                'ui/SectionHeaderElement.vue',
                'ui/SizedImage.vue',
                ...['usePageHead', 'pageSection', 'readable', 'snackbar'].map((name) => `ui/${name}.ts`),
                'screens/catalog/FaqMarkup.vue',
                'screens/catalog/productTexts.ts',
                'services/appUtils/formatting.ts',
                'services/appUtils/configurationSteps.ts',
              ),
              priority: 14,
            },
            {
              name: 'home',
              // What both chains share on their way to a meal.
              test: modules(
                ...['gt2/GlobalTemplate-gt2', 'gt2/PendingOrderCloseButton-gt2', 'TopBarFrame'].map(
                  (name) => `templates/${name}.vue`,
                ),
                ...['categoryRoute', 'categorySpy', 'pendingOrderClose', 'gt2/devSupport'].map(
                  (name) => `templates/${name}.ts`,
                ),
                ...['homeScreen', 'welcomePicture', 'usePushMessages'].map((name) => `home/${name}.ts`),
                ...['OrderFlowDialog.vue', 'orderFlowProtection.ts', 'shopCategories.ts'].map(
                  (name) => `ui/${name}`,
                ),
                'router/mainRoutes.ts',
              ),
              priority: 13,
            },
            { name: 'landing', test: modules('RestaurantWelcome.vue', 'RestaurantFrame.vue'), priority: 12 },
            { name: 'login', test: modules('LoginLandingPage-gt2.vue', 'BurgerFrame.vue'), priority: 11 },
            {
              name: 'catering',
              test: modules(
                'templates/catering/GlobalTemplate.vue',
                'router/retailRoutes.ts',
                'cateringPages/HomeWrapper.vue',
                'cateringPages/ProductCatalogWrapper.vue',
              ),
              priority: 11,
            },
            // What every next screen needs, and then the chains' screens on the way to a meal: each of their two hundred
            // small files would cost a slow phone a round trip and some milliseconds of work.
            {
              name: 'order',
              test: modules(
                'store/orderDomainParts.ts',
                'customer/accountActions.ts',
                'customer/personActions.ts',
              ),
              priority: 10,
            },
            {
              name: 'parts',
              test: /[\\/](src[\\/](ui|services|domains2|store|i18n)|node_modules[\\/]@?vuetify)[\\/]/,
              minShareCount: 12,
              priority: 9,
            },
            {
              name: 'pieces',
              // Small things that the chains share with the catering brands.
              test: modules(
                ...['OrderFlowDialog', 'BirthDateInput', 'QuantityControl', 'SearchHighlight'].map(
                  (name) => `ui/${name}.vue`,
                ),
                ...['orderFlowProtection', 'firstFocus', 'useEnterKey'].map((name) => `ui/${name}.ts`),
                'checkout/ShoppingCartBottomStepper-gt2.vue',
                'checkout/contact/ContactInput.vue',
                'checkout/contactForm.ts',
                'catalog/DishPicture.vue',
                'catalog/productViewHelper.ts',
                'selection/questions.ts',
                'shops/lostDishes.ts',
                'VCheckbox/VCheckbox.js',
                'services/phoneChannels.ts',
                'services/repositories/storeLocatorService.ts',
                'screens/shops/lostDishes.ts',
                'domains2/orders/shops/search.ts',
                'domains2/orders/shops/serving.ts',
              ),
              priority: 8,
            },
            {
              name: 'payment',
              test: modules(
                ...['usePaymentStart.ts', 'useRefusedProducts.ts', 'RefusedProductBar.vue'].map(
                  (name) => `payment/${name}`,
                ),
                'checkout/StepNotice.vue',
              ),
              priority: 7,
            },
            {
              name: 'shops',
              test: modules('GlobalShopSelection-gt2.vue', 'ShoppingCartStepDeliveryMethod-gt2.vue'),
              priority: 6,
            },
            {
              name: 'menu',
              test: modules('ProductCatalogWrapper-gt2.vue', 'ProductCatalogDetails-gt2.vue'),
              priority: 5,
            },
            {
              name: 'checkout',
              test: modules(
                'ShoppingCartWrapper-gt2.vue',
                'ShoppingCartStepCheckoutInit-gt2.vue',
                'ShoppingCartStepUserData-gt2.vue',
              ),
              priority: 4,
            },
          ],
        },
      },
    },
  },
  test: {
    environment: 'happy-dom',
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
    setupFiles: ['tests/setup.ts'],
    server: { deps: { inline: ['vuetify'] } },
    restoreMocks: true,
    // A busy machine takes its time over a test's first import.
    testTimeout: 20_000,
  },
})
