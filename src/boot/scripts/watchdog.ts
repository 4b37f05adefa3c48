import { prepareReloadButton, showReloadButton, watchStart } from '../reload'

prepareReloadButton()
if (!window.TENANT_MAPPING_DATA) showReloadButton()
watchStart(window.CHANNEL_ALIAS)
