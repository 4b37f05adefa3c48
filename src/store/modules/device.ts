/*
 * Stores what is known about the customer's device: its description, its messaging token and the
 * native shell's information. Device data is merged into what is stored, and on iOS the model is
 * translated into a readable name on the way. The description and the token are in persistedData,
 * while deviceInfo is kept apart from it.
 */
import appconfig from '@/config/appconfig'
import { logEvent } from '@/providers/LoggerProvider'
import type { DeviceData } from '@/services/customer/types'
import { iosModels } from '@/store/iosModels'
import { FCM_TOKEN, REMOVE_DEVICE_DATA, SET_DEVICE_DATA, SET_DEVICE_INFO } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

/** The native shell's information about the phone. */
export interface DeviceInfo {
  platform?: string
  androidSDKVersion?: number
}

interface DeviceState {
  persistedData: { deviceData: DeviceData; fcmToken?: string }
  deviceInfo: DeviceInfo
}

type Context = ActionContext<DeviceState>

/**
 * Falls back to the given identifier when the map doesn't know it, and logs a warning. An empty or
 * missing model gives undefined.
 */
function iosModelName(model: string | undefined): string | undefined {
  const name = model && iosModels.get(model)
  if (name) return name
  logEvent({
    message: `Error: Failed getting iphone model: ${model}`,
    eventName: 'IOS_MAPPER_WARNING',
    eventCategory: 'Mapper',
    eventDomain: 'iOSMApper',
    data: { model },
  }).catch(() => undefined)
  return model || undefined
}

export const device = {
  state: (): DeviceState => ({ persistedData: { deviceData: {}, fcmToken: undefined }, deviceInfo: {} }),
  getters: {
    deviceData: (state: DeviceState): DeviceData => state.persistedData.deviceData,
    deviceInfo: (state: DeviceState): DeviceInfo => state.deviceInfo,
    fcmToken: (state: DeviceState): string | undefined => state.persistedData.fcmToken,
  },
  mutations: {
    [SET_DEVICE_DATA](state: DeviceState, data: DeviceData): void {
      const stored = state.persistedData.deviceData
      // Lower case serves only the comparison below, so iOS and ios are treated alike. The stored
      // platform keeps its spelling.
      const platform = (data.platform || stored.platform || 'default').toLowerCase()
      const model = data.model || stored.model
      // Later entries win: new data overrides stored data, and the trace id and model computed
      // here override both. A field that the new data leaves out keeps its stored value.
      state.persistedData.deviceData = {
        ...stored,
        ...data,
        clientTraceId: appconfig.clientTraceId(),
        model: platform === 'ios' ? iosModelName(model) : model || undefined,
      }
    },
    [REMOVE_DEVICE_DATA](state: DeviceState): void {
      state.persistedData.deviceData = {}
    },
    [SET_DEVICE_INFO](state: DeviceState, info: DeviceInfo): void {
      // Replaces the earlier information completely, unlike SET_DEVICE_DATA, which merges.
      state.deviceInfo = { ...info }
    },
    [FCM_TOKEN](state: DeviceState, token: string | undefined): void {
      state.persistedData.fcmToken = token
    },
  },
  actions: {
    async [SET_DEVICE_DATA]({ commit }: Context, data: DeviceData): Promise<void> {
      commit(SET_DEVICE_DATA, data)
    },
    async [REMOVE_DEVICE_DATA]({ commit }: Context): Promise<void> {
      commit(REMOVE_DEVICE_DATA)
    },
  },
}
