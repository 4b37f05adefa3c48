/*
 * Loads the tenant's feature toggles and keeps them in two module variables: load holds the
 * promise that callers share, and loadedToggles holds the last answer for synchronous reads. A
 * read through getFeatureToggles therefore needs a finished load first. Writing a toggle changes
 * neither variable, so a new value shows up after a forced refresh.
 */
import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type { FeatureToggles, FeatureToggleWrite } from '@/services/contracts'
import { apiClient, cdnApiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, type Token } from './headers'

let load: Promise<FeatureToggles> | undefined
let loadedToggles: FeatureToggles | undefined

async function fetchToggles(useCachedRoute: boolean): Promise<FeatureToggles> {
  const client = useCachedRoute ? cdnApiClient : apiClient
  const answer = await client.get<FeatureToggles>(`/feature-toggles?tenantId=${appconfig.tenantId}`)
  // Without a reply the toggles of an earlier load stay in use; if there are none, the result is
  // an empty object.
  if (answer) loadedToggles = answer.data
  return loadedToggles ?? {}
}

/** The feature toggles. They are loaded once for each page load. */
export const featureToggleService = Object.freeze({
  /** Doesn't send a request if the toggles are part of the landing-page data. */
  getFeatureTogglesAsPromise(
    forceRefresh = false,
    useCachedRoute = false,
    landingPageMode = false,
  ): Promise<FeatureToggles> {
    // Puts a ready promise in place of a request; a forced refresh still sends one, because the
    // next line checks it separately.
    if (landingPageMode) load = Promise.resolve({})
    if (!load || forceRefresh) load = fetchToggles(useCachedRoute)
    return load
  },

  getFeatureToggles(): FeatureToggles {
    if (loadedToggles) return loadedToggles
    throw AppErrors.CodingError(
      'This value can only be relied upon if the appconfigPromise has been waited for first. This must be a programming error. ',
    )
  },

  async setFeatureToggle({
    name,
    value,
    jwtToken,
  }: {
    name: string
    value: unknown
    jwtToken: Token
  }): Promise<void> {
    const body: FeatureToggleWrite = { value }
    await apiClient.patch(`/feature-toggles/${segment(name)}`, body, staff(jwtToken))
  },
})
