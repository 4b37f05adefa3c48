/**
 * Without a `Capacitor` object the page counts as an ordinary web page.
 */
export const isMobileApp = (): boolean => window.Capacitor?.isNativePlatform() ?? false

export const shellPlatform = (): string => window.Capacitor?.getPlatform() ?? 'web'
