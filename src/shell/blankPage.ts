import type { App } from 'vue'
import { offerReload } from '@/boot/reload'

/** If nothing is on the screen after a component has failed, unmounts the application and offers to reload. */
export function giveUpIfBlank(app: App): void {
  // Wait until Vue has drawn the remaining components.
  setTimeout(() => {
    if (window.APP_INITIALIZED === false || document.querySelector('.app-frame > :not(.skip-link)')) return
    window.APP_INITIALIZED = false
    app.unmount()
    offerReload()
  })
}
