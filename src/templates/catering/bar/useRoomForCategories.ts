import { onMounted, onScopeDispose, ref, watch, type Ref } from 'vue'
import { localStore } from '@/config/browserStorage'

/** Stores the result for the next page load, which can then reserve the right space and doesn't jump. */
const rememberedAs = 'categoriesHaveOwnRow'

const widthOf = (elements: Iterable<Element>): number =>
  [...elements].reduce((sum, element) => sum + element.getBoundingClientRect().width, 0)

/** Whether the categories fit into the bar's row beside its other parts. */
export function useRoomForCategories(
  bar: Readonly<Ref<HTMLElement | null>>,
  items: () => unknown,
): Readonly<Ref<boolean>> {
  const hasRoom = ref(localStore.read(rememberedAs) === undefined)
  watch(hasRoom, (has) => (has ? localStore.remove(rememberedAs) : localStore.write(rememberedAs, 'true')))
  function measure() {
    const row = bar.value?.querySelector('.bar__row')
    const categories = bar.value?.querySelector('.categories')
    if (!row || !categories) return
    const others = [...row.children].filter((child) => child !== categories)
    const gaps = 24 * (others.length + 1) + 4 * categories.children.length
    hasRoom.value = widthOf(others) + widthOf(categories.children) + gaps < row.clientWidth
  }
  const observer = new ResizeObserver(measure)
  onMounted(() => bar.value && observer.observe(bar.value))
  onScopeDispose(() => observer.disconnect())
  watch(items, measure, { flush: 'post' })
  return hasRoom
}
