/*
 * Works out the settings and feature toggles that a tenant has at a given moment. Both are layered
 * the same way: defaults computed from the tenant id, then the keys in the tenant's seed, then the
 * changes held by the world, with the later layer winning. The defaults depend on whether the
 * tenant belongs to the restaurant chain's group, with some exceptions for tenant 6. Nothing is
 * stored here, so each call reflects the world as it is then.
 */
import { isInTenantGroup } from '@/config/tenantGroups'
import type { TenantSettings, ToggleValues } from '@/services/contracts'
import type { World } from '../world'
import type { Seed } from './types'

const isRestaurantChain = (tenantId: number) => isInTenantGroup('corvaneGroup', tenantId)

/** Default settings. A tenant's seed can replace single keys. */
export function settingsFor(tenantId: number, origin: string): TenantSettings {
  // Links that would leave the site get a path under the given origin instead: 'app-store' becomes
  // the origin followed by /outside/app-store.
  const outside = (path: string) => `${origin}/outside/${path}`
  // The basket timer is in milliseconds: 7_200_000 is two hours for the chain, 604_800_000 is
  // seven days for other tenants. For tenants other than 6 the conditional spread is a spread of
  // false, which adds no keys, so gameSettings and deliveryMethods are absent rather than empty.
  return {
    asapWaitingTime: { minutes: 15, seconds: 0 },
    customAsapTime: 5,
    customClosingOffsetTimeMinutes: 0,
    timers: {
      clearBasketAfterNoUpdateForMs: isRestaurantChain(tenantId) ? 7_200_000 : 604_800_000,
      resetOrderStateAfterMs: 86_400_000,
      getUserOrdersForLastMonths: 12,
      marketingCardsSwitchInterval: 8000,
    },
    productSelectionExpiration: { punchCardGift: 86_400_000, gameGift: 86_400_000 },
    userTrackingSessions: { maximumDevices: 3 },
    imageResizeMultiplier: 1,
    maxRecommendedProducts: 6,
    additionsFoldingThreshold: 8,
    kioskIdleDialogActivationTimeout: 90_000,
    kioskIdleDialogExpirationTimeout: 20,
    kioskRestartDelaySeconds: 20,
    minimumMobileVersion: { ios: '1.0.0', android: '1.0.0' },
    appLinks: { appStore: outside('app-store'), playStore: outside('play-store') },
    appUpdateUrls: { appStoreUrl: outside('app-store'), playStoreUrl: outside('play-store') },
    delivery: { contactPhone: '+45 70 00 01 01' },
    countryInfo: { url: `${origin}/?tenantId=${tenantId}` },
    feedbackUploadImageAllowedMimeTypes: ['image/jpeg', 'image/png'],
    ...(tenantId === 6 && {
      gameSettings: { tenantHasGame: true, gameUrl: outside('game') },
      deliveryMethods: [
        { ref: 'eatIn', value: 0, title: 'Spis her' },
        { ref: 'takeAway', value: 2, title: 'Tag med' },
      ],
    }),
    disableZeroBasketOrders: { isDisabled: false, errorText: '' },
    employeeDiscount: { active: false, percent: 20 },
    savingsStatistics: { timeSpan: 30 },
    corvaneLinks: {
      homePage: outside('corvane'),
      corvanePointsTerms: outside('corvane/points'),
      zuzovovOrod: '/subscription-plans',
      instagram: outside('instagram'),
      facebook: outside('facebook'),
      findSmiley: outside('food-inspection'),
      termsAndConditions: outside('corvane/terms'),
      personDataPolitics: outside('corvane/personal-data'),
      privatePolitics: outside('corvane/privacy'),
      cookiesPolitics: outside('corvane/cookies'),
    },
    criticismAndPrice: outside('corvane/feedback'),
  }
}

/**
 * The merge is shallow. A seed or world that sets timers replaces the whole object, so it must
 * repeat the timers it wants to keep. A key set to undefined also hides the default, while a layer
 * that is itself undefined changes nothing.
 */
export const settingsNow = (
  world: World,
  { tenantId, tenantSettings }: Seed,
  origin = '',
): TenantSettings => ({
  ...settingsFor(tenantId, origin),
  ...tenantSettings,
  ...world.tenantSettings,
})

/**
 * The spread order matters here as well: a toggle that the world sets to false stays off even if
 * the seed turns it on.
 */
export const togglesNow = (world: World, { tenantId, toggles }: Seed): Record<string, unknown> => ({
  ...togglesFor(tenantId),
  ...toggles,
  ...world.toggles,
})

/**
 * Toggles given as true are on for every tenant; those given as chain follow group membership.
 * Reordering is on for the chain and for tenant 6.
 */
function togglesFor(tenantId: number): ToggleValues {
  const chain = isRestaurantChain(tenantId)
  return {
    voucherEnabled: true,
    prepaidOrdersEnabled: true,
    enableShowPageTitle: true,
    enableFunFact: true,
    newLastPageOrderDesign: true,
    showTheBackofficeNewLandingPage: true,
    displayMealCounterPage: true,
    customerCompensationInfo: true,
    favoriteRestaurants: true,
    enableFailedOrderDialog: tenantId === 6,
    dynamicLocalization: chain,
    countrySwitch: chain,
    deliveryEnabled: chain,
    productTagsFilter: chain,
    crossSellRules: chain,
    checkoutOnSinglePage: chain,
    newsletter: chain,
    enableAuthentication: chain,
    enableNavigationBar: chain,
    enableProtectOrderingFlow: chain,
    enableReorderFeature: chain || tenantId === 6,
    enableReorderingOnKiosk: chain,
    favoriteProducts: chain,
    fraudProtection: chain,
    enableSubscription: chain,
    enableCorvanePoints: chain,
    discountDailyLimit: chain,
    enableZuzovovORODExclusive: chain,
    multipleSubscriptionPaymentMethods: chain,
    enableSwitchSubscriptionPaymentMethod: chain,
    subscriptionPaymentUpdate: chain,
    subscriptionUpgradeDowngrade: chain,
    mobilePaySubscriptionUpgradeDowngrade: chain,
    subscriptionInvoices: chain,
    savingsStatistics: chain,
    seeOldOrders: true,
    feedbackEnabled: true,
    friendInvite: chain,
    notificationsEnabled: chain,
    allergensStickyBar: chain,
  }
}
