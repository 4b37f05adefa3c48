import { watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useChainTabs } from '@/templates/chainTabs'

/** The catalog's categories as icons. Each has an address of its own, so that back leads to the one before. */
export function useCategoryIcons(isHidden: () => boolean) {
  const { tabs, activeTab, chooseTab } = useChainTabs(isHidden)
  const route = useRoute()
  const router = useRouter()

  async function choose(name: string) {
    const path = tabs.value.find((tab) => tab.name === name)?.path
    if (path && path !== route.path) await router.push(path)
    else chooseTab(name)
  }

  watch(
    () => tabs.value.find(({ path }) => path === route.path)?.name,
    (name, before) => {
      // The first category is where the catalog opens anyway.
      const isAtStart = before === undefined && name === tabs.value[0]?.name
      // The router puts a new page to its top first.
      if (name && !isAtStart) requestAnimationFrame(() => chooseTab(name))
    },
    { immediate: true, flush: 'post' },
  )
  return { tabs, activeTab, choose }
}
