import { cordova, isNative, platform, plugin } from './bridge'
import type {
  DeviceInfo,
  InAppBrowserEvents,
  OpenedUrl,
  PluginListener,
  PushPermission,
  ReceivedPush,
  TappedPush,
} from './bridge'

export type {
  DeviceInfo,
  InAppBrowserEvents,
  OpenedUrl,
  Platform,
  PushPermission,
  ReceivedPush,
  TappedPush,
} from './bridge'

/** Ends a subscription. */
export type StopListening = () => void

const stopOf = async (
  listener: PluginListener | Promise<PluginListener> | undefined,
): Promise<StopListening> => {
  const ready = await listener
  return () => void ready?.remove()
}

export interface InAppBrowser {
  on<K extends keyof InAppBrowserEvents>(
    event: K,
    /** After `beforeload`, the page only opens when `load` is called with its address. */
    listener: (value: InAppBrowserEvents[K], load?: (url: string) => void) => void,
  ): void
  close(): void
}

const hasScheme = (url: string): boolean => /^[a-z][a-z\d+.-]*:/i.test(url)
const isWebAddress = (url: string): boolean => /^https?:\/\//i.test(url)

/**
 * Functions of the native phone shell. In browsers they do nothing and return undefined.
 */
export const nativeShell = Object.freeze({
  isNative,
  platform,

  /** Runs the handler when the shell's plugins are ready, or at once if they already are. */
  onReady(handler: () => unknown): void {
    if (!isNative()) return
    if (!window.cordova || window.cordova.InAppBrowser) queueMicrotask(handler)
    else document.addEventListener('deviceready', () => handler(), { once: true })
  },

  app: {
    onUrlOpen: (listener: (event: OpenedUrl) => void): Promise<StopListening> =>
      stopOf(plugin('App')?.addListener('appUrlOpen', listener)),
    /** Android: addresses with which other applications open this one. */
    onIntent: (listener: (address: string) => void): Promise<StopListening> =>
      stopOf(plugin('Intents')?.addListener('intent', ({ data }) => data && listener(data))),
  },

  device: {
    getInfo: async (): Promise<DeviceInfo | undefined> => plugin('Device')?.getInfo(),
    getId: async (): Promise<string | undefined> => {
      const id = await plugin('Device')?.getId()
      return id?.identifier ?? id?.uuid
    },
  },

  splashScreen: {
    /** Shows it until `hide` is called. */
    show: async (): Promise<void> => plugin('SplashScreen')?.show({ autoHide: false }),
    hide: async (): Promise<void> => plugin('SplashScreen')?.hide(),
  },

  statusBar: {
    setDarkStyle: async (): Promise<void> => plugin('StatusBar')?.setStyle({ style: 'DARK' }),
    setBackgroundColor: async (color: string): Promise<void> =>
      plugin('StatusBar')?.setBackgroundColor({ color }),
    setOverlay: async (overlay: boolean): Promise<void> =>
      plugin('StatusBar')?.setOverlaysWebView({ overlay }),
  },

  push: {
    checkPermission: async (): Promise<PushPermission | undefined> =>
      (await plugin('PushNotifications')?.checkPermissions())?.receive,
    requestPermission: async (): Promise<PushPermission | undefined> =>
      (await plugin('PushNotifications')?.requestPermissions())?.receive,
    register: async (): Promise<void> => plugin('PushNotifications')?.register(),
    /** The device's token at the push service. */
    getToken: async (): Promise<string | undefined> => (await plugin('FCM')?.getToken())?.token,
    subscribe: async (topic: string): Promise<{ message: string } | undefined> =>
      plugin('FCM')?.subscribeTo({ topic }),
    unsubscribe: async (topic: string): Promise<{ message: string } | undefined> =>
      plugin('FCM')?.unsubscribeFrom({ topic }),
    onRegistration: (listener: (registration: { value: string }) => void): Promise<StopListening> =>
      stopOf(plugin('PushNotifications')?.addListener('registration', listener)),
    onReceived: (listener: (push: ReceivedPush) => void): Promise<StopListening> =>
      stopOf(plugin('PushNotifications')?.addListener('pushNotificationReceived', listener)),
    onTapped: (listener: (push: TappedPush) => void): Promise<StopListening> =>
      stopOf(plugin('PushNotifications')?.addListener('pushNotificationActionPerformed', listener)),
  },

  browser: {
    /** Opens a web address inside the app. Returns undefined if the shell has no in-app browser. */
    open(url: string, options = 'location=no,toolbar=no,zoom=no'): InAppBrowser | undefined {
      if (!isWebAddress(url)) return undefined
      const opened = cordova()?.InAppBrowser?.open(url, '_blank', options)
      if (!opened) return undefined
      return {
        on: (event, listener) => opened.addEventListener(event, (value, load) => listener(value, load)),
        close: () => opened.close(),
      }
    },
    /** Opens an address in the device's browser or in a suitable app. Returns false if that isn't possible. */
    openInSystem(url: string): boolean {
      const browser = cordova()?.InAppBrowser
      if (!browser || !hasScheme(url)) return false
      browser.open(url, '_system')
      return true
    },
  },

  /** The device's share sheet. */
  share: async (text: string): Promise<void> => {
    await plugin('Share')?.share({ text })
  },

  files: {
    /** Writes a data URL into the app's cache and gives the file's address. */
    write: async (path: string, data: string): Promise<string | undefined> =>
      (await plugin('Filesystem')?.writeFile({ path, data, directory: 'CACHE', recursive: true }))?.uri,
    remove: async (path: string): Promise<void> =>
      plugin('Filesystem')?.deleteFile({ path, directory: 'CACHE' }),
    /** Shows a file in a suitable app. */
    open: (uri: string, mimeType: string): Promise<boolean> =>
      new Promise((resolve, reject) => {
        const opener = cordova()?.plugins?.fileOpener2
        if (!opener) resolve(false)
        else opener.open(uri, mimeType, { success: () => resolve(true), error: reject })
      }),
  },

  tracking: {
    /** Whether the customer has forbidden advertising to track them. Reads the phone's setting without asking. */
    isLimited: async (): Promise<boolean> => (await plugin('Idfa')?.getInfo())?.isAdTrackingLimited !== false,
  },

  attribution: {
    start: async (appToken: string, environment: 'sandbox' | 'production'): Promise<void> =>
      plugin('Attribution')?.start({ appToken, environment }),
    trackEvent: async (eventToken: string): Promise<void> =>
      plugin('Attribution')?.trackEvent({ eventToken }),
  },
})
