import { useRoute, useRouter } from 'vue-router'
import { followCategoryRoute } from '@/templates/categoryRoute'
import { useChainTabs } from '@/templates/chainTabs'

/** The catalog's categories as icons. Each has an address of its own, so that back leads to the one before. */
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
