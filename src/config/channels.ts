/**
 * Names the sales channels and checks unknown values against them. The `Channel` type follows from
 * the wider table.
 */
export const frequentlyUsedChannelEnum = Object.freeze({
  kiosk: 'kiosk',
  desktopBrowser: 'desktopBrowser',
  mobileBrowser: 'mobileBrowser',
  mobileApp: 'mobileApp',
} as const)

export const channelEnum = Object.freeze({
  ...frequentlyUsedChannelEnum,
  unknown: 'unknown',
  admin: 'admin',
  browser: 'browser',
} as const)

export type Channel = (typeof channelEnum)[keyof typeof channelEnum]

/**
 * The cast lets `includes` take a value of unknown type.
 */
export const isChannel = (value: unknown): value is Channel =>
  (Object.values(channelEnum) as unknown[]).includes(value)
