import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { PriceRule } from '@/domains2/orders/types'
import appconfig, { channelEnum } from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { flowSetting } from '@/services/appUtils/session'
import type {
  FeatureToggles,
  Holiday,
  ListReply,
  RawProductCatalog,
  ServerData,
  Shop,
  ToggleValues,
} from '@/services/contracts'
import { withPlainFetch } from '@/services/http'
import { mask } from '@/services/mask'
import { featureToggleService } from '@/services/repositories/featureToggleService'
import { landingPageDataService } from '@/services/repositories/landingPageDataService'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { priceRulesService } from '@/services/repositories/rules'
import { serverDataService } from '@/services/repositories/serverDataService'
import { upsellRulesRepository } from '@/services/repositories/upsellRulesRepository'
import { GlobalVersionsRepository } from '@/services/repositories/globalVersionsRepository'
import { postServerData } from '@/store/backOffice'
import { flattenToggles } from '@/services/appUtils/toggles'
import type { StartupData, StartupLists } from '@/store/modules/main'
import { readPersistedState } from '@/store/persistence'

type List<T> = Partial<ListReply<T>> | undefined

interface LateAnswers {
  lists: StartupLists
  /** Only the landing-page endpoint sends these. */
  holidays?: Holiday[]
}

interface FirstAnswers {
  serverData?: ServerData
  featureToggles?: FeatureToggles
  priceRules: List<PriceRule>
  /** Only the landing-page endpoint sends these. */
  shops?: Shop[]
  late: Promise<LateAnswers>
}

export interface FetchedStartupData {
  startup: StartupData
  /** Much larger than the rest. On front pages it is only requested when this function is called. */
  catalog: () => Promise<RawProductCatalog>
  shops?: Shop[]
  /** What no page waits for. Without an answer, it is empty. */
  late: Promise<LateAnswers>
}

// Stored for the next start, because they are needed before the toggles have loaded.
const cachedRouteSwitch = 'useApiCdnCaching'
const landingPageSwitch = 'useLandingpageEndpoint'

const emptyCatalog = (): RawProductCatalog => ({ products: [], categories: [], departments: [] })

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const isList = (list: unknown = {}): boolean => isRecord(list) && Array.isArray(list.data ?? [])

const entriesOf = <T>(list: List<T>): T[] | undefined => (isList(list) ? list?.data : undefined)

/** Resolves without the list after a failure. */
const entriesIn = <T>(answer: Promise<List<T>>): Promise<T[] | undefined> =>
  answer.then(entriesOf, () => undefined)

async function fetchLists(useCachedRoute: boolean): Promise<LateAnswers> {
  const [globalVersions, upsellRulesData] = await Promise.all([
    entriesIn(GlobalVersionsRepository.findAll(useCachedRoute)),
    entriesIn(upsellRulesRepository.findAll({}, useCachedRoute)),
  ])
  return { lists: { globalVersions, upsellRulesData } }
}

async function fetchSeparately(useCachedRoute: boolean): Promise<FirstAnswers> {
  const first = Promise.all([
    serverDataService.getServerData(useCachedRoute),
    featureToggleService.getFeatureTogglesAsPromise(!useCachedRoute, useCachedRoute),
    priceRulesService.findAll({}, useCachedRoute),
  ])
  const late = fetchLists(useCachedRoute)
  const [serverData, featureToggles, priceRules] = await first
  return { serverData, featureToggles, priceRules, late }
}

async function fetchLandingPageLists(useCachedRoute: boolean): Promise<LateAnswers> {
  const answer = await landingPageDataService.getCombinedDataApiV2(useCachedRoute).catch(() => undefined)
  const { globalVersions, upsaleRules, holidays } = answer ?? {}
  return {
    lists: { globalVersions: entriesOf(globalVersions), upsellRulesData: entriesOf(upsaleRules) },
    holidays: Array.isArray(holidays) ? holidays : undefined,
  }
}

async function fetchLandingPage(useCachedRoute: boolean): Promise<FirstAnswers> {
  const answers = Promise.all([
    landingPageDataService.getCombinedDataApiV1(useCachedRoute),
    featureToggleService.getFeatureTogglesAsPromise(false, false, true),
  ])
  const late = fetchLandingPageLists(useCachedRoute)
  const [first] = await answers
  return {
    serverData: first?.monitoring,
    featureToggles: first?.featureToggles,
    priceRules: first?.priceRules,
    shops: first?.shops,
    late,
  }
}

/** Checks that the answers are complete. A proxy's page, for example, would break the whole visit. */
function checkAnswers(answers: FirstAnswers): FirstAnswers {
  const { serverData, featureToggles, priceRules, shops = [] } = answers
  const isWhole =
    isRecord(serverData) && isRecord(featureToggles) && isList(priceRules) && Array.isArray(shops)
  if (!isWhole) throw new Error('The start-up data did not arrive whole')
  return answers
}

async function fetchFirstAnswers(): Promise<FirstAnswers> {
  const useCachedRoute = localStore.read(cachedRouteSwitch) === 'true'
  const isLandingPage = localStore.read(landingPageSwitch) === 'true' && !flowSetting.isFlow('admin')
  try {
    return checkAnswers(
      await (isLandingPage ? fetchLandingPage(useCachedRoute) : fetchSeparately(useCachedRoute)),
    )
  } catch (failure) {
    console.error('The start-up data could not be read, trying once more', mask(failure))
    return checkAnswers(await fetchSeparately(false))
  }
}

interface SavedBasket {
  tenantSpecificData?: { deliveryChoice?: number | null }
}
interface SavedChoices {
  shop?: { persistedData?: { globalSelectedShop?: { id?: string } | null } }
  cart?: {
    persistedData?: { orderEditMode?: boolean; editModeData?: SavedBasket; newCartData?: SavedBasket }
  }
}

/** The catalog of the shop and delivery method that the customer chose on an earlier visit. */
async function fetchShopCatalog(useCachedRoute: boolean): Promise<RawProductCatalog | undefined> {
  const saved = readPersistedState() as SavedChoices | null
  if (!saved) return undefined
  const shopId = saved.shop?.persistedData?.globalSelectedShop?.id ?? null
  const cart = saved.cart?.persistedData
  const basket = cart?.orderEditMode ? cart.editModeData : cart?.newCartData
  const deliveryChoice = basket?.tenantSpecificData?.deliveryChoice
  const isChosen = deliveryChoice !== undefined && !Number.isNaN(Number(deliveryChoice))
  if (appconfig.channelAlias() !== channelEnum.kiosk && !shopId && !isChosen) return undefined
  const method = getDeliveryChoiceKey(deliveryChoice) ?? null
  return productCatalogService.getProductCatalogData(null, true, useCachedRoute, shopId, method)
}

/** Returns an empty catalog after a failure. Pages that need it offer to load it again. */
async function fetchCatalog(toggles: ToggleValues): Promise<RawProductCatalog> {
  const useV2 = Boolean(toggles.useNewProductCatalog)
  const useCachedRoute = Boolean(toggles.useApiCdnCaching)
  if (!toggles.useNewShopsData || flowSetting.isFlow('admin')) {
    return (await productCatalogService.getProductCatalogData(null, useV2, useCachedRoute)) ?? emptyCatalog()
  }
  return (useV2 ? await fetchShopCatalog(useCachedRoute) : undefined) ?? emptyCatalog()
}

export const opensFrontPage = (): boolean => window.location.pathname === '/' && !window.location.hash

/** Whether the visit begins on a front page that needs neither the catalog nor all texts. Not true for catering. */
export const opensShortPage = (): boolean => opensFrontPage() && appconfig.getBusinessModelId() !== 'bm2'

/** Loads all data that are needed to create the store. */
async function fetchStartupData(): Promise<FetchedStartupData> {
  const answers = await fetchFirstAnswers()
  const { serverData = {}, featureToggles = {}, shops, late } = answers
  postServerData(serverData, featureToggles)

  const toggles = flattenToggles(featureToggles)
  localStore.write(cachedRouteSwitch, String(Boolean(toggles.useApiCdnCaching)))
  localStore.write(landingPageSwitch, String(Boolean(toggles.useLandingpageEndpoint)))
  // On the next visit, the start page uses this to show the picture at once.
  if (serverData.imageCDNRoot) localStore.write('imageRoot', serverData.imageCDNRoot)

  const startup = {
    enrichedProductCatalogData: emptyCatalog(),
    serverData,
    featureToggles,
    priceRules: answers.priceRules?.data ?? [],
  }
  let fetching: Promise<RawProductCatalog> | undefined
  const catalog = () => (fetching ??= withPlainFetch(() => fetchCatalog(toggles)).catch(emptyCatalog))
  if (!opensShortPage()) void catalog()
  return { startup, catalog, shops, late }
}

let early: Promise<FetchedStartupData> | undefined

/** Requests the data while the application's code is still loading. */
export function fetchStartupDataEarly(): void {
  early = withPlainFetch(fetchStartupData)
  // The caller of `takeStartupData` handles a failure.
  early.catch(() => undefined)
}

/** Returns the data that were requested early, or requests them if they have already been used. */
export function takeStartupData(): Promise<FetchedStartupData> {
  const data = early ?? fetchStartupData()
  early = undefined
  return data
}
