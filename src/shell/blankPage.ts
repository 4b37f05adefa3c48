import type { App } from 'vue'
import { offerReload } from '@/boot/reload'

/** After a component has failed: an application that has drawn nothing makes way for the start page's offer to reload. */
export function giveUpIfBlank(app: App): void {
  // By then Vue has drawn what it can.
  setTimeout(() => {
    if (window.APP_INITIALIZED === false || document.querySelector('.app-frame > :not(.skip-link)')) return
    window.APP_INITIALIZED = false
    app.unmount()
    offerReload()
  })
}
