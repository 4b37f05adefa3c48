import { offerReload } from '@/boot/reload'

// The first module of the bundle to run: what the application is made of may fail while it loads.

window.addEventListener('unhandledrejection', offerReload)
window.addEventListener('error', offerReload)
