/*
 * Provides the state and the actions for dialogs that change the country or the language. Both
 * functions return a reactive object, so its refs are read without `.value`, and both close the
 * dialog through the `isOpen` they were given.
 */
import { computed, reactive, ref, type Ref } from 'vue'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { switchLocale } from '@/i18n/loader'
import { countriesService } from '@/services/countriesService'
import { BusinessModelStoreTypes } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import type { CountryInfo } from '@/store/tenants/restaurants'

/** The chain's countries, and the function that changes to one. `isOpen` belongs to the dialog that shows them. */
export function useCountrySwitch(isOpen: Ref<boolean> = ref(false)) {
  const { getters, commit } = store()
  // Starts with the store's list, if there is one. Later changes in the store don't reach this
  // ref; only `loadCountries` replaces it.
  const countries = ref<CountryInfo[]>(getters.countriesInfo ?? [])
  const selected = computed(() => countries.value.find(({ tenantId }) => tenantId === appconfig.tenantId))
  // Until the list contains the current tenant, the country code comes from the tenant's
  // configuration.
  const selectedCountry = computed(() => selected.value?.iso ?? appconfig.tenantConfig.countryIsoCode)

  return reactive({
    countries,
    countryLanguageDialog: isOpen,
    selectedCountryObject: selected,
    selectedCountry,
    selectedCountryName: computed(() => selected.value?.name ?? ''),
    notSelectedCountries: computed(() => countries.value.filter(({ iso }) => iso !== selectedCountry.value)),
    isCountrySwitchingEnabled: computed(() => Boolean(getters.featureToggles.countrySwitch)),
    // Without an answer the former list stays.
    async loadCountries(): Promise<void> {
      if (!getters.featureToggles.countrySwitch) return
      const answer = await countriesService.findCountriesInfo()
      if (!answer) return
      commit(BusinessModelStoreTypes.SET_COUNTRY_INFO_DATA, answer.data)
      countries.value = answer.data
    },
    // The dialog closes before the change begins, so it is closed even if the change fails.
    async redirectTenant(iso: string): Promise<void> {
      isOpen.value = false
      const { switchCountry } = await import('./tenantSwitch')
      await switchCountry(iso, store())
    },
  })
}

/** The languages to choose from. Empty if the dishes aren't translated, unless `isAlwaysOffered` is set. */
export function useLanguageSwitch(isOpen: Ref<boolean> = ref(false), isAlwaysOffered = false) {
  const { getters } = store()
  const { locale } = useTexts()
  // The toggle outranks the configuration even when it is `false`, because `??` falls back only on
  // null or undefined.
  const isLocalizationEnabled = computed(
    () =>
      isAlwaysOffered ||
      Boolean(getters.featureToggles.dynamicLocalization ?? appconfig.tenantConfig.enableDynamicLocalization),
  )
  const allLanguages = computed(() =>
    isLocalizationEnabled.value
      ? Object.entries(getters.languages).map(([code, name]) => ({
          iso: code.toUpperCase(),
          name: String(name),
        }))
      : [],
  )
  // In upper case like the codes in `allLanguages`, since the two are compared: `de` is found as
  // `DE`. An empty `lastLocale` falls back to the current locale.
  const selectedLanguage = computed(() => (getters.lastLocale || locale.value).toUpperCase())

  return reactive({
    countryLanguageDialog: isOpen,
    isLocalizationEnabled,
    allLanguages,
    selectedLanguage,
    selectedLanguageName: computed(
      () => allLanguages.value.find(({ iso }) => iso === selectedLanguage.value)?.name,
    ),
    notSelectedLanguages: computed(() =>
      allLanguages.value.filter(({ iso }) => iso !== selectedLanguage.value),
    ),
    // Takes the code in either case. The dialog closes only after the change has succeeded; if
    // `switchLocale` rejects, it stays open.
    async setLanguage(code: string, tenantId?: number): Promise<void> {
      await switchLocale({ locale: code.toLowerCase(), store: store(), tenantId })
      isOpen.value = false
    },
  })
}
