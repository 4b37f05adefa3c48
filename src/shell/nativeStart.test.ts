/*
 * Checks that the tracking scripts are held back only on an iPhone that limits tracking, and that
 * each start decides anew.
 */
import { afterEach, expect, it, vi } from 'vitest'

window.TENANT_ID = 6
/**
 * A static import would run before the tenant is set above.
 */
const { startSocialTracking } = await import('./nativeStart')

afterEach(() => {
  delete window.Capacitor
  delete window.loadThirdPartyScript
})

it.each([
  ['ios', true, 0],
  ['ios', false, 2],
  ['android', true, 2],
])(
  'on %s with tracking limited: %s, loads %i tracking scripts at every start',
  async (platform, limited, count) => {
    const load = (window.loadThirdPartyScript = vi.fn())
    // Both loaders exist, so a start that may track loads two scripts.
    window.initiateFacebookSDK = window.loadFacebookPixel = vi.fn()
    window.Capacitor = {
      isNativePlatform: () => true,
      getPlatform: () => platform,
      Plugins: { Idfa: { getInfo: async () => ({ isAdTrackingLimited: limited }) } },
    }
    await startSocialTracking()
    await startSocialTracking()
    expect(load).toHaveBeenCalledTimes(2 * count)
  },
)
