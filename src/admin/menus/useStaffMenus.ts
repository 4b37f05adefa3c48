import { computed } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { hasPagePermission } from '@/services/staff/permissionGroups'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'
import { flatMenu, shownMenu } from './flatMenu'
import { groupedMenu } from './groupedMenu'

/** The pages that this staff member can open: a short list for the toolbar, and groups for the drawer in beta mode. */
export function useStaffMenus() {
  const router = useRouter()
  const tenant = appconfig.tenantConfig
  const isBeta = appconfig.isBetaMode()

  const opens = (url: string) => {
    const { pagePermission } = router.resolve(url).meta
    return typeof pagePermission !== 'string' || hasPagePermission(pagePermission, store())
  }
  const menu = computed(() =>
    shownMenu(flatMenu({ tenant, isOn }, opens), {
      tenant,
      environment: store().getters.envPrefix,
      isBeta,
    }),
  )
  return { isBeta, menu, groups: computed(() => groupedMenu({ tenant, isOn })) }
}
