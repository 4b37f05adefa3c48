import { prepareReloadButton, watchStart } from '../reload'

prepareReloadButton()
// The development server sends hundreds of small files, which can take a while.
watchStart(window.CHANNEL_ALIAS, import.meta.env.DEV ? 20_000 : undefined)
