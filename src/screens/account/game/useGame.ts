/*
 * Connects a prize game in an iframe with the basket. The address is worked out once during setup
 * and serves twice: the caller gets it for the frame, and the origin of incoming messages is
 * compared with it. While the component is mounted, window messages pass through a chain of checks
 * before they close the game or add a prize. Errors on that path end in the error log, not with
 * the player. Without an address the player is sent to the front page.
 */
import { onBeforeUnmount, onMounted, type Ref } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { logEvent } from '@/providers/LoggerProvider'
import { reportFault } from '@/services/faults'
import { decodeJwtPayload } from '@/services/idp'
import { safeAddress } from '@/services/links'
import { clientErrorLogger } from '@/services/logger'
import { ADD_PRODUCT_SELECTION_TO_CART } from '@/store/mutation-types'
import { logKeptGift, newGift } from '@/store/newGift'
import { store } from '@/store/storeInstance'
import { keepGift } from '@/store/waitingGifts'

/** A message from the game's page, sent as JSON. */
interface GameMessage {
  type?: string
  action?: string
  data?: { winner?: boolean; bulkPrize?: { value: string } }
}

/** The address of the game's page with the player's id, or undefined if there is no game. */
export function gameAddress(gameUrl: string | undefined, userId: string | undefined): string | undefined {
  const page = safeAddress(gameUrl)
  if (!page) return undefined
  const address = new URL(page, window.location.href)
  // set() replaces a userId that the address already has, and encodes the value. Without an id the
  // address stays as configured.
  if (userId) address.searchParams.set('userId', userId)
  return address.href
}

/** A prize game in a frame. Prizes are added to the basket. */
export function useGame(frame: Ref<HTMLIFrameElement | null>) {
  const { getters, dispatch } = store()
  const router = useRouter()
  const userId = decodeJwtPayload(getters.userIdpToken).sub
  const address = gameAddress(getters.tenantSettings?.gameSettings?.gameUrl, userId)

  // Throws if the prize isn't in the catalog; onMessage catches and reports that.
  async function takePrize(giftId: string) {
    logEvent({
      message: `|Games| User: ${userId ?? ''} has won`,
      eventName: 'GamesPageWin',
      eventCategory: 'Games',
      eventDomain: 'OrdersDomain',
      data: { games: { userId: userId ?? '', tenantId: appconfig.tenantId, giftId } },
    }).catch(() => undefined)
    // With true, products that are not for sale are found too, as prizes may be inactive in the
    // catalog.
    const product = getters.productCatalog?.getProduct(giftId, true)
    if (!product) throw new Error(`There is no catalog that holds the prize ${giftId}`)
    const prize = { ...newGift(product), addedByGame: true }
    // Awaited before the gift is kept, so a prize that fails to get into the basket isn't kept on
    // the server either.
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, copyObject(prize))
    // Not awaited: a failure here is reported, but the prize stays in the basket.
    keepGift(prize).catch(reportFault)
    if (appconfig.isBM6()) logKeptGift(prize)
  }

  async function onMessage({ source, origin, data }: MessageEvent<unknown>) {
    // Any window can post messages here. Without a mounted frame the right side is undefined,
    // which no remaining source equals.
    if (!data || !source || source !== frame.value?.contentWindow) return
    try {
      const { type, action, data: game = {} } = JSON.parse(String(data)) as GameMessage
      // Checked before the origin, so that messages of other kinds from the frame are dropped
      // without a report.
      if (type !== 'leadfamly-campaign') return
      // Without an address, new URL('') throws, so nothing is accepted then either.
      if (origin !== new URL(address ?? '').origin) throw new Error(`The game has moved to ${origin}`)
      if (action === 'close-game') await router.push('/')
      else if (action === 'game-state' && game.winner && game.bulkPrize) await takePrize(game.bulkPrize.value)
    } catch (failure) {
      void clientErrorLogger.postErrorToServer(failure)
    }
  }
  onMounted(() => window.addEventListener('message', onMessage))
  onBeforeUnmount(() => window.removeEventListener('message', onMessage))

  if (!address) void router.replace('/')
  return { address }
}
