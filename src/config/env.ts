/** Every setting of a build, read here and nowhere else; `.env.example` says what each one means. */
const values: Record<string, unknown> = import.meta.env ?? {}

/* @__NO_SIDE_EFFECTS__ */
const text = (name: string, fallback = ''): string => {
  const value = values[`VITE_${name}`]
  return typeof value === 'string' && value !== '' ? value : fallback
}
/* @__NO_SIDE_EFFECTS__ */
const list = (name: string): string[] =>
  text(name)
    .split(',')
    .map((entry) => entry.trim())
    .filter(Boolean)
/* @__NO_SIDE_EFFECTS__ */
const withoutSlash = (address: string): string => address.replace(/\/+$/, '')

/** Lets the bundler drop a group of settings that no file imports. */
/* @__NO_SIDE_EFFECTS__ */
const group = <T>(make: () => T): T => make()

// Without settings the backend is expected on the page's own origin.
const pageOrigin = globalThis.location?.origin ?? ''
const apiOrigin = withoutSlash(text('API_ORIGIN', pageOrigin))

export const env = group(() => ({
  buildMode: text('BUILD_MODE', values.PROD ? 'production' : 'development'),
  enableReloadInterval: text('RELOAD_INTERVAL', 'true') !== 'false',
  serverFeathersBaseUrl: apiOrigin,
  serverNestBaseUrl: withoutSlash(text('API_V2_ORIGIN', apiOrigin)),
  qelAppUrl: withoutSlash(text('BACK_OFFICE_ORIGIN')),
  loyaltyAppUrl: withoutSlash(text('LOYALTY_ORIGIN')) || undefined,
  baseUrl: withoutSlash(text('SHOP_ORIGIN')),
  MOBILE: {
    appStoreUrl: text('APP_STORE_URL') || undefined,
    playStoreUrl: text('PLAY_STORE_URL') || undefined,
  },
  envPrefixLetter: '',
}))

export const contentHosts = group(() => ({
  prod: text('CONTENT_ORIGIN', pageOrigin),
  test: text('CONTENT_ORIGIN_TEST', pageOrigin),
}))

/** Where pictures are until the server has named their host. */
export const imageRoot = withoutSlash(text('IMAGE_ROOT', `${pageOrigin}/cdn`))

export const monitoringHosts = group(() => ({
  retailGroup: text('MONITORING_HOST_CATERING'),
  maker: text('MONITORING_HOST'),
}))

export const botCheckKeys = group(() => ({ prod: text('RECAPTCHA_KEY'), test: text('RECAPTCHA_KEY_TEST') }))

/** The brands' public web sites; pages below them keep their paths. */
export const sites = group(() => ({
  maker: withoutSlash(text('SITE_MAKER', 'https://www.orlune.example')),
  ulvaneGroup: withoutSlash(text('SITE_ULVANE_GROUP', 'https://www.ulvane-group.example')),
  tolvik: withoutSlash(text('SITE_TOLVIK', 'https://www.tolvik.example')),
  pimlo: withoutSlash(text('SITE_PIMLO', 'https://www.pimlo.example')),
  brenlo: withoutSlash(text('SITE_BRENLO', 'https://www.brenlo.example')),
  nelvo: withoutSlash(text('SITE_NELVO', 'https://www.nelvo.example')),
  tolvikCatering: withoutSlash(text('SITE_TOLVIK_CATERING', 'https://togo.tolvik.example')),
  pimloCatering: withoutSlash(text('SITE_PIMLO_CATERING', 'https://catering.pimlo.example')),
  nelvoCatering: withoutSlash(text('SITE_NELVO_CATERING', 'https://catering.nelvo.example')),
  zeffan: withoutSlash(text('SITE_ZEFFAN', 'https://www.zeffan.example')),
  corvane: withoutSlash(text('SITE_CORVANE', 'https://www.corvane.example')),
  corvaneGreenland: withoutSlash(text('SITE_CORVANE_GL', 'https://www.corvane-gl.example')),
  inspectionReports: withoutSlash(text('INSPECTION_REPORTS_URL', 'https://www.inspection-reports.example')),
}))

/** Pages of the brands at other sites. */
export const brandPages = group(() => ({
  corvaneInstagram: text('CORVANE_INSTAGRAM', `${sites.corvane}/instagram`),
  corvaneFacebook: text('CORVANE_FACEBOOK', `${sites.corvane}/facebook`),
  zeffanInstagram: text('ZEFFAN_INSTAGRAM', `${sites.zeffan}/instagram`),
  zeffanFacebook: text('ZEFFAN_FACEBOOK', `${sites.zeffan}/facebook`),
  nelvoFacebook: text('NELVO_FACEBOOK', `${sites.nelvo}/facebook`),
  pimloReviews: text('PIMLO_REVIEWS', `${sites.pimlo}/reviews`),
  pimloAppStore: text('PIMLO_APP_STORE', `${sites.pimlo}/app/ios`),
  pimloGooglePlay: text('PIMLO_GOOGLE_PLAY', `${sites.pimlo}/app/android`),
  privacyRequests: withoutSlash(text('PRIVACY_REQUESTS_URL', `${sites.ulvaneGroup}/support`)),
}))

export const contacts = group(() => ({
  corvaneEmail: text('CORVANE_SERVICE_EMAIL', 'service@corvane.example'),
  corvanePhone: text('CORVANE_SERVICE_PHONE', '+45-70-00-01-00'),
  corvaneDeliveryPhone: text('CORVANE_DELIVERY_PHONE', '+45-70-00-01-01'),
  corvaneCompanyNumber: text('CORVANE_COMPANY_NUMBER', '00000000'),
  tolvikEmail: text('TOLVIK_SERVICE_EMAIL', 'service@tolvik.example'),
  tolvikPhone: text('TOLVIK_SERVICE_PHONE', '+45 70 00 00 02'),
  pimloEmail: text('PIMLO_SERVICE_EMAIL', 'service@pimlo.example'),
  pimloPhone: text('PIMLO_SERVICE_PHONE', '+45 70 00 00 03'),
  nelvoEmail: text('NELVO_SERVICE_EMAIL', 'service@nelvo.example'),
  nelvoPhone: text('NELVO_SERVICE_PHONE', '+45 70 00 00 05'),
  zeffanCompanyNumber: text('ZEFFAN_COMPANY_NUMBER', '00000000'),
  zeffanEmail: text('ZEFFAN_SERVICE_EMAIL', 'service@zeffan.example'),
  zeffanPhone: text('ZEFFAN_SERVICE_PHONE', '+45 70 00 00 06'),
}))

/** Authorities and boards that the legal pages point to. */
export const publicBodies = group(() => ({
  complaintsBoard: text('COMPLAINTS_BOARD_URL', 'https://www.complaints-board.example'),
  foodComplaints: text('FOOD_COMPLAINTS_URL', 'https://www.food-authority.example/complaints'),
  complaintsGreenland: text('COMPLAINTS_GL_URL', 'https://www.consumer-gl.example/complaints'),
  complaintsEu: text('COMPLAINTS_EU_URL', 'https://www.consumer-eu.example/complaints'),
  consumerPortal: text('CONSUMER_PORTAL_URL', 'https://www.consumer-portal.example'),
  dataProtection: text('DATA_PROTECTION_URL', 'https://www.data-protection.example'),
  transferDecision: text('TRANSFER_DECISION_URL', 'https://www.eu-law.example/2021-914.pdf'),
}))

/** First four digits of the retail group's employee cards. */
export const employeeCardPrefix = text('EMPLOYEE_CARD_PREFIX', '2931')

/** The shop whose opening hours stand in the footer of the first catering brand. */
export const openingHoursShopName = text('TOLVIK_OPENING_HOURS_SHOP', 'Tolvik Rødovre')

/** Outside services that screens call; an empty value means that the service is not used. */
export const outsideServices = group(() => ({
  addresses: withoutSlash(text('ADDRESS_SERVICE', `${pageOrigin}/outside/addresses`)),
  videoPlayer: withoutSlash(text('VIDEO_PLAYER', `${pageOrigin}/outside/video`)),
  identityTestOrigin: withoutSlash(text('IDENTITY_TEST_ORIGIN', pageOrigin)),
  sessionRecordingScript: text('SESSION_RECORDING_SCRIPT'),
  botCheckScript: text('BOT_CHECK_SCRIPT', 'https://www.google.com/recaptcha/api.js'),
  botCheckPrivacy: text('BOT_CHECK_PRIVACY_URL', 'https://policies.google.com/privacy'),
  botCheckTerms: text('BOT_CHECK_TERMS_URL', 'https://policies.google.com/terms'),
  mapsKey: text('MAPS_KEY'),
  /** One account for each of the two brands that have an app. */
  attributionAppTokens: {
    bm6: text('ATTRIBUTION_APP_TOKEN_BM6'),
    bm100: text('ATTRIBUTION_APP_TOKEN_BM100'),
  },
}))

export const ATTRIBUTION_EVENT_TOKENS = group(() => ({
  PROFILE_CREATED: text('ATTRIBUTION_PROFILE_CREATED'),
  POINTS_EARNED: text('ATTRIBUTION_POINTS_EARNED'),
  POINTS_SPENT: text('ATTRIBUTION_POINTS_SPENT'),
  TRANSACTION_CONFIRMED: text('ATTRIBUTION_TRANSACTION_CONFIRMED'),
  MEMBERSHIP_CONFIRMED: text('ATTRIBUTION_MEMBERSHIP_CONFIRMED'),
}))

export const hosts = group(() => ({
  production: list('PRODUCTION_HOSTS').map((host) => host.toLowerCase()),
  /** The full host is the environment's letter, a hyphen and this name. */
  backOffice: text('BACK_OFFICE_HOST', 'qel.orlune.example'),
}))

/** Words in a host's name by which the start page tells whose shop it is. */
export const hostWords = group(() => ({
  tolvik: text('HOST_WORD_TOLVIK', 'tolvik'),
  pimloOe: text('HOST_WORD_PIMLO_OE', 'pimloe'),
  pimlo: text('HOST_WORD_PIMLO', 'pimlo'),
  nelvo: text('HOST_WORD_NELVO', 'nelvo'),
  zeffanApp: text('HOST_WORD_ZEFFAN_APP', 'zeffanapp'),
  zeffanWeb: text('HOST_WORD_ZEFFAN_WEB', 'app.zeffan-burgers'),
  corvane: text('HOST_WORD_CORVANE', 'corvane'),
  corvaneDomain: text('HOST_WORD_CORVANE_DOMAIN', 'corvane-burgers'),
  kiosk: text('HOST_WORD_KIOSK', 'orlunekiosk'),
}))

/** Draws the consent service's list of cookies on our page about them. */
export const cookieDeclarationScript = text('COOKIE_DECLARATION_SCRIPT')

/** Accounts at the outside tracking and consent services; what has no value is never loaded. */
export const tracking = group(() => ({
  consentScript: text('CONSENT_SCRIPT'),
  browserMonitoringScript: text('BROWSER_MONITORING_SCRIPT'),
  tagManager: {
    tolvik: text('GTM_TOLVIK'),
    pimlo: text('GTM_PIMLO'),
    nelvo: text('GTM_NELVO'),
    zeffan: text('GTM_ZEFFAN'),
    shared: text('GTM'),
    sharedTest: text('GTM_TEST'),
  },
  sessionRecording: {
    corvane: text('HOTJAR_CORVANE'),
    corvaneTest: text('HOTJAR_CORVANE_TEST'),
    other: text('HOTJAR'),
  },
  pixel: {
    tolvik: text('PIXEL_TOLVIK'),
    pimlo: text('PIXEL_PIMLO'),
    nelvo: text('PIXEL_NELVO'),
    zeffan: text('PIXEL_ZEFFAN'),
    corvane: text('PIXEL_CORVANE'),
  },
  socialApp: { zeffan: text('SOCIAL_APP_ZEFFAN'), corvane: text('SOCIAL_APP_CORVANE') },
  analyticsCorvane: text('ANALYTICS_CORVANE'),
  adsConversion: { id: text('ADS_CONVERSION_ID'), label: text('ADS_CONVERSION_LABEL') },
}))
