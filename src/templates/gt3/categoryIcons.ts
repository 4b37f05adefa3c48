import { useRoute, useRouter } from 'vue-router'
import { followCategoryRoute } from '@/templates/categoryRoute'
import { useChainTabs } from '@/templates/chainTabs'

/** The catalog's categories as icons. Each has its own address, so that the back button returns to the last one. */
export function useCategoryIcons(isHidden: () => boolean) {
  const { tabs, activeTab, chooseTab } = useChainTabs(isHidden, (name) => name.replace(' ', '_'))
  const route = useRoute()
  const router = useRouter()

  async function choose(name: string) {
    const path = tabs.value.find((tab) => tab.name === name)?.path
    if (path && path !== route.path) await router.push(path)
    else chooseTab(name)
  }

  followCategoryRoute(() => tabs.value, chooseTab)
  return { tabs, activeTab, choose }
}
