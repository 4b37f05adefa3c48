// The shared building blocks in one brand's look, side by side: /sandbox/look/index.html?tenantId=100
import { createApp } from 'vue'

const tenantId = Number(new URLSearchParams(location.search).get('tenantId') ?? 100)
// The client reads its tenant when its code loads, so the page names it first.
Object.assign(window, { TENANT_ID: tenantId, CHANNEL_ALIAS: 'desktopBrowser', LOADED_ENVIRONMENT: 'a-env' })

const [{ createUi }, { themeFor }, { textsPlugin, translator }, { fetchCatalog }, { default: LookPage }] =
  await Promise.all([
    import('@/ui/vuetify'),
    import('@/config/themes'),
    import('@/i18n'),
    import('@/i18n/catalogs'),
    import('./LookPage.vue'),
  ])

translator.setMessages('da', await fetchCatalog('gt3_da'))
createApp(LookPage, { tenantId })
  .use(createUi(themeFor(tenantId)))
  .use(textsPlugin)
  .mount('#app')
