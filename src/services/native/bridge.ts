/**
 * Types for the globals that the native phone shell sets before the page's first script runs: `window.Capacitor` with most
 * plugins, and `window.cordova` with two others. Tests set the same globals to imitate the shell.
 */

export type Platform = 'ios' | 'android' | 'web'

/** A subscription. Some plugins return it directly, others as a promise. */
export interface PluginListener {
  remove(): unknown
}
type Listen<E extends Record<string, unknown>> = <K extends keyof E>(
  event: K,
  listener: (value: E[K]) => void,
) => PluginListener | Promise<PluginListener>

export interface DeviceInfo {
  platform: string
  manufacturer?: string
  model?: string
  operatingSystem?: string
  osVersion?: string
  androidSDKVersion?: number
  isVirtual?: boolean
  webViewVersion?: string
}

export interface OpenedUrl {
  url?: string
}

export type PushPermission = 'granted' | 'denied' | 'prompt' | 'prompt-with-rationale'

export interface ReceivedPush {
  id: string
  title?: string
  body?: string
  data?: Record<string, unknown> & { from?: unknown }
}

export interface TappedPush {
  actionId?: string
  notification: {
    id: string
    data?: Record<string, unknown> & { _title?: string; _body?: string; postOrderDiscount?: string }
  }
}

export interface ShellPlugins {
  App: {
    getInfo(): Promise<{ name: string; id: string; build: string; version: string }>
    addListener: Listen<{ appUrlOpen: OpenedUrl }>
  }
  Device: {
    getInfo(): Promise<DeviceInfo>
    /** `identifier`, or `uuid` in older shells. */
    getId(): Promise<{ identifier?: string; uuid?: string }>
  }
  Geolocation: {
    checkPermissions(): Promise<{ location: string }>
    requestPermissions(): Promise<{ location: string }>
    getCurrentPosition(options?: { maximumAge?: number; timeout?: number }): Promise<{
      timestamp: number
      coords: { latitude: number; longitude: number; accuracy: number }
    }>
  }
  SplashScreen: {
    show(options?: { autoHide?: boolean }): Promise<void>
    hide(): Promise<void>
  }
  StatusBar: {
    setStyle(options: { style: 'DARK' | 'LIGHT' | 'DEFAULT' }): Promise<void>
    setBackgroundColor(options: { color: string }): Promise<void>
    setOverlaysWebView(options: { overlay: boolean }): Promise<void>
  }
  PushNotifications: {
    checkPermissions(): Promise<{ receive: PushPermission }>
    requestPermissions(): Promise<{ receive: PushPermission }>
    register(): Promise<void>
    addListener: Listen<{
      registration: { value: string }
      pushNotificationReceived: ReceivedPush
      pushNotificationActionPerformed: TappedPush
    }>
  }
  /** Push topics and the device's token at the push service. */
  FCM: {
    subscribeTo(options: { topic: string }): Promise<{ message: string }>
    unsubscribeFrom(options: { topic: string }): Promise<{ message: string }>
    getToken(): Promise<{ token: string }>
  }
  Share: { share(options: { text?: string; title?: string; url?: string }): Promise<unknown> }
  Filesystem: {
    writeFile(options: {
      path: string
      data: string
      directory: 'CACHE'
      recursive: boolean
    }): Promise<{ uri: string }>
    deleteFile(options: { path: string; directory: 'CACHE' }): Promise<void>
  }
  /** Advertising identifier and tracking consent. */
  Idfa: { getInfo(): Promise<{ isAdTrackingLimited: boolean }> }
  /** Tells which advertisement an installation came from. */
  Attribution: {
    start(options: { appToken: string; environment: 'sandbox' | 'production' }): Promise<void>
    trackEvent(options: { eventToken: string }): Promise<void>
  }
  /** Android: other applications that open this one. */
  Intents: { addListener: Listen<{ intent: { data?: string } }> }
}

export interface InAppBrowserEvents {
  loadstart: { url: string }
  loadstop: { url: string }
  exit: unknown
  customscheme: { url: string }
  beforeload: { url: string }
}

export interface InAppBrowserWindow {
  addEventListener<K extends keyof InAppBrowserEvents>(
    event: K,
    /** Listeners for `beforeload` get a second argument, a function that loads an address. */
    listener: (value: InAppBrowserEvents[K], load?: (url: string) => void) => void,
  ): void
  close(): void
}

export interface CordovaBridge {
  InAppBrowser?: {
    /** "_blank" opens the in-app browser, "_system" the device's own; `options` reads "location=no,toolbar=no". */
    open(url: string, target: '_blank' | '_system', options?: string): InAppBrowserWindow
  }
  plugins?: {
    fileOpener2?: {
      open(
        uri: string,
        mimeType: string,
        answer: { success: () => void; error: (failure: unknown) => void },
      ): void
    }
  }
}

declare global {
  interface Window {
    cordova?: CordovaBridge
  }
}

export const isNative = (): boolean => window.Capacitor?.isNativePlatform() ?? false

export const platform = (): Platform => (isNative() ? (window.Capacitor!.getPlatform() as Platform) : 'web')

/** A plugin of the shell, or undefined in browsers and in shells without it. */
export const plugin = <K extends keyof ShellPlugins>(name: K): ShellPlugins[K] | undefined =>
  isNative() ? (window.Capacitor!.Plugins[name] as ShellPlugins[K] | undefined) : undefined

export const cordova = (): CordovaBridge | undefined => (isNative() ? window.cordova : undefined)
