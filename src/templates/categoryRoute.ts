import { watch } from 'vue'
import { useRoute } from 'vue-router'
import type { CategoryTab } from './TopBarFrame.vue'

/** An address that names a category, as links from outside do, leads to its place among the others. */
export function followCategoryRoute(
  tabs: () => readonly CategoryTab[],
  choose: (name: string) => void,
): void {
  const route = useRoute()
  watch(
    () => tabs().find(({ path }) => path === route.path)?.name,
    (name, before) => {
      // The first category is where the catalog opens anyway.
      const isAtStart = before === undefined && name === tabs()[0]?.name
      // The router puts a new page to its top first.
      if (name && !isAtStart) requestAnimationFrame(() => choose(name))
    },
    { immediate: true, flush: 'post' },
  )
}
