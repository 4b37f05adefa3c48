/*
 * Warns customers after login when their signed-in devices come close to the allowed number, and
 * writes the text lines that describe those devices. The login helper fetches sessions and limit
 * through the store, then commits the dialog's state with the sessions in it. `activeDevices`
 * turns such sessions into lines, one for each session, through a formatter that the caller passes
 * in.
 */
import type { ActiveSessions, DeviceData, ToggleValues } from '@/services/contracts'
import { MAXIMUM_NUMBER_OF_DEVICES_REACHING, SET_FRAUD_PROTECTION } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { logEvent } from './logger'

type Translate = (key: string) => string
/**
 * Works as a reducer step: it gets the lines so far and returns a new list with its own added.
 */
type LineFormatter = (
  sessions: ActiveSessions,
  lines: string[],
  key: string,
  translate: Translate,
) => string[]

/** Opens the device-limit dialog if the customer has nearly reached or exceeded the limit. */
export async function afterSuccessfulLoginHelper(
  featureToggles: ToggleValues,
  store: Pick<AppStore, 'commit' | 'dispatch'>,
  freeDevices = 1,
): Promise<void> {
  if (!featureToggles.fraudProtection) return
  const { activeSessions, maximumDevices } = await store.dispatch(MAXIMUM_NUMBER_OF_DEVICES_REACHING)
  // A limit of 0 counts as no limit, like a missing one.
  if (!activeSessions || !maximumDevices) return
  const activeSessionsNumber = Object.keys(activeSessions).length
  // With a maximum of 5 and 4 sessions, 1 place is free and the dialog opens; with 3 sessions, 2
  // are free and it stays shut. Beyond the maximum the difference is negative, so it opens too.
  if (maximumDevices - activeSessionsNumber > freeDevices) return
  store.commit(SET_FRAUD_PROTECTION, {
    modalVisible: true,
    activeSessionsNumber,
    maximumDevicesNumber: maximumDevices,
    messageType: 'maximumNumberOfDevicesReaching',
    activeSessions,
  })
}

const safeProp = (value: string | null | undefined): string => (!value || value === 'unknown' ? '' : value)

/**
 * Adds a space only if something follows; an empty `text` before a non-empty `next` still gives
 * that space.
 */
const formatProp = (text: string, next: string): string => (next ? `${text} ` : text)

const describeDevice = (device: DeviceData): string => {
  const [model, browser] = [safeProp(device.model), safeProp(device.browser)]
  const [platform, version] = [safeProp(device.platform), safeProp(device.version)]
  // Model 'M', platform 'P' and version '17' give 'M, P 17'. The comma is written even when model
  // and browser are both empty.
  return (
    formatProp(model, browser) +
    formatProp(browser, '') +
    formatProp(',', model || browser) +
    formatProp(platform, version) +
    formatProp(version, '')
  )
}

const reportMissingDevice = (key: string, session: unknown): void => {
  const message = `Error: device is undefined: ${key}: ${JSON.stringify(session)}`
  logEvent({
    message,
    eventName: 'Fraud protection device tracking unsuccessful',
    eventCategory: 'FraudProtection',
    eventDomain: 'FraudProtectionDeviceTracking',
    data: { deviceData: { [key]: session } },
  }).catch(() => {
    // The list of devices must be shown even if logging fails.
  })
}

const formatForFraudProtectionDialog: LineFormatter = (sessions, lines, key, translate) => {
  const device = sessions[key]?.device
  // The session is reported but still gets a line, so the list stays as long as the number of
  // sessions.
  if (!device) reportMissingDevice(key, sessions[key])
  const isKnown = device && device !== 'unknown'
  return [
    ...lines,
    isKnown ? describeDevice(device) : translate('utilityComponents.fraudProtection.unknownDevice'),
  ]
}

/** The lines of the device-limit dialog. */
export const activeDevices = Object.freeze({
  getArray: (sessions: ActiveSessions, format: LineFormatter, translate: Translate): string[] =>
    Object.keys(sessions).reduce<string[]>((lines, key) => format(sessions, lines, key, translate), []),
  formatForFraudProtectionDialog,
  safeProp,
  formatProp,
})
