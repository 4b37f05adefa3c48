/*
 * Turns what is known about a browser or a mobile device into one kind of record and puts it into
 * the store. `describeBrowser` parses the user agent, `mapBrowserDataToDeviceData` shapes the
 * result, and `storeDeviceData` takes such a mapper together with its source.
 */
import { REMOVE_DEVICE_DATA, SET_DEVICE_DATA } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import type { DeviceData } from './types'

/** The parsed user agent of a browser. */
export interface UserAgentDescription {
  manufacturer?: string | null
  product?: string | null
  name?: string | null
  os?: { family?: string | null; version?: string | null } | null
}

type DeviceStore = Pick<AppStore, 'dispatch'>

const unknown = 'unknown'

export const deviceDataHelper = Object.freeze({
  // The mapper runs only after the removal has finished, so if it throws, the old data are already
  // gone.
  async storeDeviceData<S>(store: DeviceStore, source: S, mapper: (source: S) => DeviceData): Promise<void> {
    await store.dispatch(REMOVE_DEVICE_DATA)
    await store.dispatch(SET_DEVICE_DATA, mapper(source))
  },
  clearDeviceData: (store: DeviceStore): Promise<void> => store.dispatch(REMOVE_DEVICE_DATA),

  // `||` replaces empty texts as well as null and undefined, so these fields never end up blank.
  mapBrowserDataToDeviceData: ({ manufacturer, product, name, os }: UserAgentDescription) => ({
    manufacturer: manufacturer || unknown,
    platform: os?.family || unknown,
    version: os?.version || unknown,
    model: product || unknown,
    serial: unknown,
    uuid: unknown,
    isVirtual: unknown as unknown as boolean,
    shellVersion: unknown,
    browser: name || unknown,
    isMobileApp: false,
  }),
  // The fixed fields follow the spread, so they win over fields of the same name in `device`.
  mapMobileDataToDeviceData: (device: object): DeviceData => ({
    ...device,
    browser: unknown,
    isMobileApp: true,
  }),
})

/** Describes this browser for the list of the customer's devices. */
export async function describeBrowser(userAgent = navigator.userAgent): Promise<UserAgentDescription> {
  const { default: Bowser } = await import('bowser')
  const { browser, os, platform } = Bowser.parse(userAgent)
  return {
    manufacturer: platform.vendor,
    product: platform.model,
    name: browser.name,
    os: { family: os.name, version: os.version },
  }
}
