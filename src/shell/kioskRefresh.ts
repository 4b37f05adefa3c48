/*
 * Keeps a connection to the server open while the front page is shown and the feature is switched
 * on, and reloads the application when a matching command arrives. A watcher opens and closes the
 * connection. Each message is parsed, compared with this device and checked against the last
 * identifier in the local storage, and only then leads to a reload. The flag isWanted links the
 * parts: it stops a late connection and tells the reload whether the customer is still on the
 * front page.
 */
import type { EventSource } from 'eventsource'
import { watch } from 'vue'
import type { Router } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { routeNames } from '@/router/routeNames'
import { store } from '@/store/storeInstance'
import { reloadWhenReachable } from '@/boot/reload'

interface RefreshMessage {
  tenantId: number
  shopNumber?: string | number
  channelAlias?: string
  /** Identifies the command, so that each is carried out once. */
  uuid: string
}

const eventName = 'sse-refresh-application'
const reconnectAfterMs = 10_000
/**
 * After these statuses the connection is replaced by a new one after the delay. Other errors are
 * only logged.
 */
const passingFailures = [500, 502, 503, 504]

const lastOrderKey = 'sseRefreshApplicationUUID'
/** Set when the kiosk restarts for the next customer. The next refresh command is then unnecessary. */
const alreadyServedKey = 'shouldReloadSse'

const isKiosk = (): boolean => appconfig.channelAlias() === channelEnum.kiosk

/**
 * Returns the first thing that doesn't match, or undefined if the command is meant for this
 * device. A command without a shop number or channel isn't limited by it, and the shop number
 * counts only on kiosks.
 */
function whyNotMeant({ tenantId, shopNumber, channelAlias }: RefreshMessage): string | undefined {
  if (tenantId !== appconfig.tenantConfig.tenantId) return 'tenantId'
  if (isKiosk() && shopNumber && shopNumber !== appconfig.preselectedShopNumber()) return 'shopNumber'
  return channelAlias && channelAlias !== appconfig.channelAlias() ? 'channel' : undefined
}

/** Carries out a refresh command once, if it is meant for this device, and waits until no customer is busy. */
export function obeyRefreshOrder(message: RefreshMessage, isFree: () => boolean): void {
  const reason = whyNotMeant(message)
  if (reason) return console.info('refreshFunction', `refresh did not work because ${reason} did not match`)
  if (localStore.read(lastOrderKey) === message.uuid) return
  // Stored before the reload, because the page that starts afterwards must recognise the same
  // command. The mobile app remembers it too, though it doesn't reload.
  localStore.write(lastOrderKey, message.uuid)
  if (appconfig.mobile.isMobileApp()) {
    if (appconfig.isNonProdZone()) window.alert('sse refresh event caught on mobile app')
    return
  }
  // The mark is removed here, so it cancels one command and the next one reloads again.
  if (localStore.read(alreadyServedKey) !== undefined) return localStore.remove(alreadyServedKey)
  void reloadWhenReachable(isFree)
}

function readOrder(text: string, isFree: () => boolean): void {
  let message: RefreshMessage
  try {
    message = JSON.parse(text)
  } catch {
    return console.warn('An unreadable refresh order came', text)
  }
  console.info('message received from sse', message)
  obeyRefreshOrder(message, isFree)
}

/** Listens for refresh commands while the front page is shown, because no order is interrupted there. */
export function followRefreshOrders(router: Pick<Router, 'currentRoute'>): () => void {
  const { getters } = store()
  let connection: EventSource | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let isWanted = false

  // Also cancels a planned reconnection. Connect does nothing while a connection is set, so it
  // must be cleared here.
  function disconnect() {
    clearTimeout(timer)
    connection?.close()
    connection = undefined
  }
  async function connect() {
    const { EventSource } = await import('eventsource')
    // The import takes time. Meanwhile the customer may have left the front page, or another call
    // may have connected.
    if (!isWanted || connection) return
    connection = new EventSource(`${appconfig.getBaseApiNestUrl()}/sse`)
    // The function reads isWanted when it is called, so a reload that is waiting sees later page
    // changes.
    connection.addEventListener(eventName, ({ data }) => readOrder(data, () => isWanted))
    // The event source reconnects by itself.
    connection.addEventListener('error', ({ code, message }) => {
      console.warn('sse error received: ', JSON.stringify({ code, message }))
      if (!passingFailures.includes(code ?? 0)) return
      disconnect()
      timer = setTimeout(connect, reconnectAfterMs)
    })
  }

  const stopWatching = watch(
    () =>
      router.currentRoute.value.name === routeNames.Home &&
      getters.featureToggles.refreshKioskUsingSse === true,
    (wanted) => {
      isWanted = wanted
      if (wanted) void connect()
      else disconnect()
    },
    { immediate: true },
  )
  return () => {
    stopWatching()
    // A connect that still waits for its import then opens nothing.
    isWanted = false
    disconnect()
  }
}
