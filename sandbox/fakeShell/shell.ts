/**
 * Imitates the native phone shell. It is loaded before all other scripts, answers like a phone and records each call.
 * Use `window.fakeShell` to simulate events such as a push message or a link that opens the app.
 */
import type {
  CordovaBridge,
  InAppBrowserEvents,
  InAppBrowserWindow,
  Platform,
  PushPermission,
  ShellPlugins,
} from '@/services/native/bridge'

/**
 * Not a variable at run time: the build in `index.ts` replaces the name with the text `"ios"` or
 * `"android"`.
 */
declare const SHELL_PLATFORM: Exclude<Platform, 'web'>

export interface FakeShell {
  /**
   * Filled by the wrappers in `noted` and by `InAppBrowser.open`. `options` is the first argument
   * of the call, and `addListener` is left out.
   */
  calls: { plugin: string; method: string; options?: unknown }[]
  /** Topics that the device gets pushes for. */
  topics: Set<string>
  /** Tells the application of an event, such as `emit('App', 'appUrlOpen', { url })`. */
  emit(plugin: keyof ShellPlugins, event: string, value: unknown): void
}

declare global {
  interface Window {
    fakeShell?: FakeShell
  }
}

/**
 * Keyed by plugin and event together, such as `App.appUrlOpen`, so equal event names in two
 * plugins stay apart.
 */
const listeners = new Map<string, Set<(value: never) => void>>()
/** The message that has opened the app waits for its first listener. */
const tap = 'PushNotifications.pushNotificationActionPerformed'
const waitingTaps: unknown[] = []
const shell: FakeShell = {
  calls: [],
  topics: new Set(),
  // Listeners run at once, before `emit` returns. Apart from the tap on a push message, an event
  // that nobody listens for is lost.
  emit(plugin, event, value) {
    const key = `${plugin}.${event}`
    // The key stays in `listeners` after its last listener is removed, so taps are kept only until
    // someone has listened for the first time.
    if (key === tap && !listeners.has(key)) waitingTaps.push(value)
    else listeners.get(key)?.forEach((listener) => listener(value as never))
  },
}

const listenTo =
  (plugin: string) =>
  (event: string, listener: (value: never) => void): { remove: () => void } => {
    const key = `${plugin}.${event}`
    // A set holds a function once, so adding the same listener twice still gives one call per
    // event.
    const known = listeners.get(key) ?? new Set()
    listeners.set(key, known.add(listener))
    // `splice(0)` empties the list while handing it out, so a second listener doesn't get the same
    // taps again. They arrive before `addListener` returns.
    if (key === tap) for (const value of waitingTaps.splice(0)) listener(value as never)
    return { remove: () => void known.delete(listener) }
  }

/**
 * Lives as long as the page: once granted it stays so, and a reload starts again at `prompt`.
 */
let pushPermission: PushPermission = 'prompt'
const nothing = async () => {}
const isIos = SHELL_PLATFORM === 'ios'

const plugins: ShellPlugins = {
  App: {
    getInfo: async () => ({ name: 'Sandbox', id: 'example.sandbox', build: '1', version: '99.0.0' }),
    addListener: listenTo('App'),
  },
  Device: {
    getInfo: async () => ({
      platform: SHELL_PLATFORM,
      operatingSystem: SHELL_PLATFORM,
      manufacturer: isIos ? 'Apple' : 'Google',
      model: isIos ? 'iPhone 16' : 'Pixel 9',
      osVersion: isIos ? '18.0' : '15',
      isVirtual: true,
      ...(!isIos && { androidSDKVersion: 35 }),
    }),
    getId: async () => ({ identifier: `fake-${SHELL_PLATFORM}-device` }),
  },
  Geolocation: {
    checkPermissions: async () => ({ location: 'granted' }),
    requestPermissions: async () => ({ location: 'granted' }),
    getCurrentPosition: async () => ({
      timestamp: Date.now(),
      coords: { latitude: 55.6761, longitude: 12.5683, accuracy: 20 },
    }),
  },
  SplashScreen: { show: nothing, hide: nothing },
  StatusBar: { setStyle: nothing, setBackgroundColor: nothing, setOverlaysWebView: nothing },
  PushNotifications: {
    checkPermissions: async () => ({ receive: pushPermission }),
    // The assignment is also the value returned, so a later `checkPermissions` agrees with this
    // answer.
    requestPermissions: async () => ({ receive: (pushPermission = 'granted') }),
    // The event is sent before the promise resolves, so the application must add its
    // `registration` listener before it registers.
    register: async () => shell.emit('PushNotifications', 'registration', { value: 'fake-push-token' }),
    addListener: listenTo('PushNotifications'),
  },
  FCM: {
    subscribeTo: async ({ topic }) => {
      shell.topics.add(topic)
      return { message: `subscribed to ${topic}` }
    },
    unsubscribeFrom: async ({ topic }) => {
      shell.topics.delete(topic)
      return { message: `unsubscribed from ${topic}` }
    },
    getToken: async () => ({ token: 'fake-push-token' }),
  },
  Share: { share: nothing },
  Filesystem: { writeFile: async ({ path }) => ({ uri: `file:///cache/${path}` }), deleteFile: nothing },
  Idfa: { getInfo: async () => ({ isAdTrackingLimited: true }) },
  Attribution: { start: nothing, trackEvent: nothing },
  Intents: { addListener: listenTo('Intents') },
}

/** Imitates the in-app browser with a frame over the page, and reports each address that it opens. */
function openInApp(address: string): InAppBrowserWindow {
  const handlers = new Map<string, Set<(value: never) => void>>()
  const tell = <K extends keyof InAppBrowserEvents>(event: K, value: InAppBrowserEvents[K]) =>
    handlers.get(event)?.forEach((handler) => handler(value as never))

  const sheet = document.createElement('div')
  sheet.dataset.testid = 'in-app-browser'
  sheet.style.cssText =
    'position:fixed;inset:0;z-index:99999;display:flex;flex-direction:column;background:#fff;font:16px system-ui'
  const done = document.createElement('button')
  done.textContent = 'Done'
  done.style.cssText =
    'align-self:flex-start;min-height:44px;padding:0 16px;border:0;background:none;color:#06c;font:inherit'
  const frame = document.createElement('iframe')
  frame.style.cssText = 'flex:1;border:0;width:100%'
  frame.src = address
  sheet.append(done, frame)

  let shown = ''
  // A frame doesn't report where it goes, so its address is read every 20 ms. The delay also gives
  // the caller time to add handlers after `open` has returned.
  const watch = setInterval(() => {
    let current = ''
    try {
      current = frame.contentWindow?.location.href ?? ''
    } catch {
      // The address of a frame with another origin can't be read.
    }
    // An unreadable address is still empty here, and a new frame's `about:blank` isn't http, so
    // neither is reported. An address is told when it differs from the last one, which means that
    // a reload goes unnoticed.
    if (!/^https?:/.test(current) || current === shown) return
    shown = current
    tell('loadstart', { url: current })
    tell('loadstop', { url: current })
  }, 20)
  const close = () => {
    // Both the button and the application can close the sheet. Once it is out of the page a second
    // call does nothing, so `exit` is told once.
    if (!sheet.isConnected) return
    clearInterval(watch)
    sheet.remove()
    tell('exit', {})
  }
  done.onclick = close
  document.body.append(sheet)
  return {
    addEventListener: (event, handler) => {
      handlers.set(event, (handlers.get(event) ?? new Set()).add(handler as (value: never) => void))
    },
    close,
  }
}

const cordova: CordovaBridge = {
  InAppBrowser: {
    open(url, target) {
      // Recorded by hand, because the wrappers in `noted` cover only the Capacitor plugins.
      shell.calls.push({ plugin: 'InAppBrowser', method: 'open', options: { url, target } })
      // Other targets open a real window outside the shell's control, so the object returned for
      // them has handlers that do nothing.
      if (target === '_blank') return openInApp(url)
      window.open(url, '_blank', 'noopener')
      return { addEventListener: () => {}, close: () => {} }
    },
  },
  plugins: { fileOpener2: { open: (_uri, _type, answer) => answer.success() } },
}

type Method = (options?: unknown) => unknown

/**
 * Wraps each plugin method so that a call is recorded before it runs, and is therefore listed even
 * while its promise is pending.
 */
const noted = Object.fromEntries(
  Object.entries(plugins).map(([plugin, methods]) => [
    plugin,
    Object.fromEntries(
      Object.entries(methods as Record<string, Method>).map(([method, run]) => [
        method,
        (...values: [unknown?]) => {
          if (method !== 'addListener') shell.calls.push({ plugin, method, options: values[0] })
          // Passes on whatever came in, since `addListener` needs both the event and the listener.
          return run(...values)
        },
      ]),
    ),
  ]),
)

window.fakeShell = shell
window.cordova = cordova
// Gets the wrapped plugins. With the plain ones the application would work the same, but `calls`
// would miss what it does.
window.Capacitor = {
  isNativePlatform: () => true,
  getPlatform: () => SHELL_PLATFORM,
  Plugins: noted as NativeBridge['Plugins'],
}
