import { prepareReloadButton, watchStart } from '../reload'

prepareReloadButton()
// A development server sends hundreds of small files, which takes a busy machine a while.
watchStart(window.CHANNEL_ALIAS, import.meta.env.DEV ? 20_000 : undefined)
