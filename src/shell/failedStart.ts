import { offerReload } from '@/boot/reload'

// Must be the first module that runs, to catch errors while the others load.

window.addEventListener('unhandledrejection', offerReload)
window.addEventListener('error', offerReload)
