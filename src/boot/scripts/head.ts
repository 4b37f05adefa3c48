/*
 * Prepares the page before the other scripts: it supplies missing built-ins, works out the
 * environment and keeps or drops a few settings named in the address.
 */
import { localStore, sessionStore } from '@/config/browserStorage'
import { env, hosts } from '@/config/env'
import { environmentOfHost } from '@/config/environmentName'
import { isMobileApp } from '@/config/nativeShell'
import { parameter } from '../address'
import { supplyBuiltIns } from '../oldSafari'
import { prepareConversion } from '../tracking'

// Imported modules are evaluated before this call, so they can't use the supplied built-ins while
// they load.
supplyBuiltIns()

const { hostname, search } = window.location

console.info(isMobileApp() ? 'Native app detected' : 'No native app detected')

// The host name is lowercased before the comparison, so the listed hosts must be in lower case.
window.IS_PRODF = () => hosts.production.includes(window.location.hostname.toLowerCase())
window.IS_PROD = window.IS_PRODF()
if (!window.IS_PROD) {
  document.head.append(Object.assign(document.createElement('meta'), { name: 'robots', content: 'noindex' }))
}

// In the native app the page's host is local, so the environment is read from the backend's host.
window.LOADED_ENVIRONMENT = environmentOfHost(isMobileApp() ? env.serverFeathersBaseUrl : hostname)
prepareConversion()

const version = parameter(search, 'version')
// Other values leave an earlier choice in place.
if (version === 'current' || version === 'next') sessionStore.write('version', version)
if (parameter(search, 'isQelLink')) localStore.remove('styleVariant')
