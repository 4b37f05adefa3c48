/*
 * Turns the links and actions from useProfile into one computed set of menu lines. Links and login
 * state are read inside the computed, so the lines follow later changes to them. Entries for
 * orders and logout are falsy instead of a line when they don't apply, so a page must check them
 * before showing them.
 */
import { computed } from 'vue'
import { useRouter } from 'vue-router'
import { useTexts } from '@/i18n'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'
import type { MenuLine } from '@/ui/MenuEntries.vue'
import { startAfresh } from '@/store/startAfresh'
import type { useProfile } from './useProfile'

/** Menu lines that both profile pages of the burger chain have. */
export function useBrandEntries({ links, goTo, openLink, showInfoPage }: ReturnType<typeof useProfile>) {
  const { getters } = store()
  const { t } = useTexts()
  // useRouter works during setup, not inside a later tap, so the router is fetched here and passed
  // on.
  const router = useRouter()
  const texts = 'shopComponents.gt2.userProfilePage'

  const follow = (network: 'instagram' | 'facebook', label: string): MenuLine => ({
    icon: network,
    text: [t(`${texts}.follow`), links.value.tenantName, t(`${texts}.${network}`)].join(' '),
    leavesShop: true,
    // The address is read at the tap, so it is the one that holds at that moment.
    action: () => openLink(links.value[network], label),
  })
  return computed(() => ({
    orders: getters.userLoggedIn &&
      isOn('seeOldOrders') && {
        icon: 'history' as const,
        text: t('common.viewYourOrders'),
        action: () => goTo('/user-orders-list'),
      },
    instagram: follow('instagram', 'Instagram'),
    facebook: follow('facebook', 'Facebook'),
    contact: {
      icon: 'email' as const,
      text: t(`${texts}.contact`),
      leavesShop: true,
      // openLink recognises the mailto prefix and opens it in the same tab.
      action: () => openLink(`mailto:${links.value.email}`, 'Kontakt'),
    },
    infoPage: {
      icon: 'food' as const,
      text: t('shopComponents.gt2.infoPage.allergens'),
      action: showInfoPage,
    },
    logout: getters.userLoggedIn && {
      icon: 'logout' as const,
      text: t(`${texts}.logout`),
      action: () => startAfresh(router),
    },
  }))
}
