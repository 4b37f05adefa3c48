import type { Plugin, Rolldown } from 'vite'

/** Modules that are built into one file, with all that they import, except what a group of a higher priority has. */
export interface ChunkGroup extends Rolldown.CodeSplittingGroup {
  name: string
  /** The ends of their paths. A group that goes by a pattern has a `test` instead. */
  modules?: string[]
}

/** The first screens load a few large files in place of many small ones. A higher priority means that it is needed earlier. */
const groups: ChunkGroup[] = [
  {
    name: 'ask',
    modules: [
      'store/startupData.ts',
      'store/tenants/index.ts',
      'boot/reload.ts',
      'shell/pageMessages.ts',
      'services/native/index.ts',
    ],
    priority: 19,
  },
  // A file of its own, so that the browser can run it while the application is still being loaded.
  { name: 'kit', modules: ['ui/brandUi.ts'], priority: 18 },
  {
    name: 'application',
    // The start, and what the frames of all brands share. Elsewhere, one brand would load another's frame for it.
    modules: [
      'shell/start.ts',
      ...['stepsAhead', 'context', 'markPage', 'decreaseStep'].map((name) => `templates/${name}.ts`),
      ...['images', 'analytics', 'availability', 'validation'].map((name) => `services/appUtils/${name}.ts`),
      'domains2/orders/catalog/menu.ts',
      'idp/wayBack.ts',
      'store/toggles.ts',
      'ui/MainAction.vue',
      'ui/MissingCatalog.vue',
      'ui/motion.ts',
      'ui/useWideScreen.ts',
    ],
    priority: 16,
  },
  { name: 'catalog', modules: ['store/catalogObject.ts'], priority: 15 },
  {
    name: 'pages',
    // Shared by the pages with dishes of all brands.
    modules: [
      'ui/SectionHeaderElement.vue',
      'ui/SizedImage.vue',
      ...['usePageHead', 'pageSection', 'readable', 'snackbar', 'speaker'].map((name) => `ui/${name}.ts`),
      'screens/catalog/FaqMarkup.vue',
      'screens/catalog/productTexts.ts',
      'services/appUtils/formatting.ts',
      'services/appUtils/configurationSteps.ts',
    ],
    priority: 14,
  },
  {
    name: 'home',
    // Shared by the screens on which customers of both chains order.
    modules: [
      ...['gt2/GlobalTemplate-gt2', 'gt2/PendingOrderCloseButton-gt2', 'TopBarFrame'].map(
        (name) => `templates/${name}.vue`,
      ),
      ...['categoryRoute', 'categorySpy', 'pendingOrderClose', 'gt2/devSupport'].map(
        (name) => `templates/${name}.ts`,
      ),
      ...['homeScreen', 'earlyOrder', 'welcomePicture', 'usePushMessages'].map((name) => `home/${name}.ts`),
      ...['OrderFlowDialog.vue', 'orderFlowProtection.ts', 'shopCategories.ts'].map((name) => `ui/${name}`),
      'router/mainRoutes.ts',
    ],
    priority: 13,
  },
  { name: 'landing', modules: ['RestaurantWelcome.vue', 'RestaurantFrame.vue'], priority: 12 },
  { name: 'login', modules: ['LoginLandingPage-gt2.vue', 'BurgerFrame.vue'], priority: 11 },
  {
    name: 'catering',
    modules: [
      'templates/catering/GlobalTemplate.vue',
      'router/retailRoutes.ts',
      'cateringPages/HomeWrapper.vue',
      'cateringPages/ProductCatalogWrapper.vue',
    ],
    priority: 11,
  },
  // What every second screen needs, followed by the chains' screens in the order of an order. They consist of two hundred
  // modules, and as separate files each would cost a slow phone a request and some milliseconds.
  {
    name: 'order',
    modules: ['store/orderDomainParts.ts', 'customer/accountActions.ts', 'customer/personActions.ts'],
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
    // Small modules that the chains share with the catering brands.
    modules: [
      ...['BirthDateInput', 'QuantityControl', 'SearchHighlight'].map((name) => `ui/${name}.vue`),
      ...['firstFocus', 'useEnterKey'].map((name) => `ui/${name}.ts`),
      'checkout/ShoppingCartBottomStepper-gt2.vue',
      'checkout/contact/ContactInput.vue',
      'checkout/codeCheck.ts',
      'catalog/DishPicture.vue',
      'selection/questions.ts',
      'VCheckbox/VCheckbox.js',
      'services/phoneChannels.ts',
      'services/repositories/storeLocatorService.ts',
      'screens/shops/lostDishes.ts',
      'domains2/orders/shops/search.ts',
      'domains2/orders/shops/serving.ts',
    ],
    priority: 8,
  },
  {
    name: 'payment',
    modules: [
      ...[
        'usePaymentStart.ts',
        'useRefusedProducts.ts',
        'RefusedProductBar.vue',
        'ChangedOrderNotice.vue',
        'UnclearOrderNotice.vue',
      ].map((name) => `payment/${name}`),
    ],
    priority: 7,
  },
  {
    name: 'shops',
    modules: ['GlobalShopSelection-gt2.vue', 'ShoppingCartStepDeliveryMethod-gt2.vue'],
    priority: 6,
  },
  {
    name: 'menu',
    modules: ['ProductCatalogWrapper-gt2.vue', 'ProductCatalogDetails-gt2.vue'],
    priority: 5,
  },
  {
    name: 'checkout',
    modules: [
      'ShoppingCartWrapper-gt2.vue',
      'ShoppingCartStepCheckoutInit-gt2.vue',
      'ShoppingCartStepUserData-gt2.vue',
    ],
    priority: 4,
  },
]

const isNamed = (id: string, name: string) => id.replaceAll('\\', '/').endsWith(`/${name}`)

/** Finds mistakes in the list. The bundler ignores names that match nothing, and the first screen would silently get slower. */
export function faultsOf(groups: ChunkGroup[], moduleIds: string[], chunkNames: string[]): string[] {
  const names = groups.flatMap(({ modules = [] }) => modules)
  return [
    ...names
      .filter((name) => !moduleIds.some((id) => isNamed(id, name)))
      .map((name) => `"${name}" matches no module`),
    ...moduleIds
      .filter((id) => names.filter((name) => isNamed(id, name)).length > 1)
      .map((id) => `${id} is named twice`),
    ...groups.filter(({ name }) => !chunkNames.includes(name)).map(({ name }) => `group "${name}" is empty`),
  ]
}

export const chunkGroups = (): Plugin => ({
  name: 'chunk-groups',
  apply: 'build',
  outputOptions: (options) => ({
    ...options,
    codeSplitting: {
      groups: groups.map(({ modules, ...group }) => ({
        ...group,
        ...(modules && { test: (id: string) => modules.some((name) => isNamed(id, name)) }),
      })),
    },
  }),
  generateBundle(_options, files) {
    const chunkNames = Object.values(files).flatMap((file) => (file.type === 'chunk' ? file.name : []))
    const faults = faultsOf(groups, [...this.getModuleIds()], chunkNames)
    if (faults.length) this.error(`build/chunkGroups.ts: ${faults.join('; ')}`)
  },
})
