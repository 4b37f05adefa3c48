/*
 * Supplies a profile page with its links, its version number and the actions behind its buttons,
 * most of which also report to the statistics. Pages change through goTo, which exposes the
 * pending path in busyPath, while terms and info page are toggled in the store without a change of
 * route.
 */
import { computed, onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { pushGTMInternal } from '@/services/appUtils'
import { openAddress } from '@/services/links'
import { mainTid6MutationTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { infoLinks } from './infoLinks'

/** Functions for both profile pages. `event` is the page's name in the statistics. */
export function useProfile(event: string) {
  const { getters, commit } = store()
  const router = useRouter()
  // Computed because the tenant settings can arrive after the page has opened, and they replace
  // built-in addresses.
  const links = computed(() => infoLinks(getters))

  const versionNumber = ref<string>()
  // The visit is reported without waiting for the version, which stays undefined until the app
  // info is there.
  onMounted(async () => {
    pushGTMInternal(event, 'visit', event)
    versionNumber.value = (await appconfig.getAppInfo()).version
  })

  /** The path of the page that is loading after a tap. */
  const busyPath = ref<string>()
  async function goTo(path: string) {
    busyPath.value = path
    // The path is cleared when the navigation fails too, or the page would look busy for good. The
    // error still reaches the caller.
    await router.push(path).finally(() => (busyPath.value = undefined))
  }
  function goToUserData() {
    pushGTMInternal('Go to user data', 'click', 'UserData')
    return goTo('/user-data')
  }
  function openLink(address: string | undefined, label?: string) {
    pushGTMInternal(event, 'click', label)
    // The mail program needs no new tab.
    openAddress(address, address?.startsWith('mailto:') ? '_self' : '_blank')
  }
  function showInlinePage(type: 'TOGGLE_SHOW_TERMS_AND_CONDITIONS' | 'TOGGLE_SHOW_INFO_PAGE') {
    commit(types[type])
    window.scrollTo(0, 0)
  }
  return {
    links,
    versionNumber,
    busyPath,
    goTo,
    goToUserData,
    openLink,
    showTermsAgreement: () => showInlinePage('TOGGLE_SHOW_TERMS_AND_CONDITIONS'),
    showInfoPage: () => showInlinePage('TOGGLE_SHOW_INFO_PAGE'),
  }
}
