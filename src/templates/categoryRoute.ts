import { watch } from 'vue'
import { useRoute } from 'vue-router'
import type { CategoryTab } from './TopBarFrame.vue'

/** Scrolls to the category that the address names, for example after a link from another site. */
export function followCategoryRoute(
  tabs: () => readonly CategoryTab[],
  choose: (name: string) => void,
): void {
  const route = useRoute()
  watch(
    () => tabs().find(({ path }) => path === route.path)?.name,
    (name, before) => {
      // For the first category, the page is already in the right place.
      const isAtStart = before === undefined && name === tabs()[0]?.name
      // Wait until the router has scrolled the new page to its top.
      if (name && !isAtStart) requestAnimationFrame(() => choose(name))
    },
    { immediate: true, flush: 'post' },
  )
}
