import { onBeforeUnmount, shallowRef, watch, type Ref } from 'vue'

/** Lets staff reorder a list by dragging. */
export function useSorting(
  list: () => HTMLElement | null | undefined,
  isOn: Readonly<Ref<boolean>>,
  onMove: (from: number, to: number) => void,
): void {
  let stop: (() => void) | undefined
  watch(
    [list, isOn],
    async ([element]) => {
      stop?.()
      stop = undefined
      if (!element || !isOn.value) return
      const { useDraggable } = await import('vue-draggable-plus')
      // The library sorts this list of indexes. The new order is saved to the catalog, which then updates the page.
      const places = shallowRef([...element.children].map((_, index) => index))
      const sorting = useDraggable(element, places, {
        immediate: false,
        animation: 150,
        // On touch screens dragging starts after a delay, so that swipes still scroll the page.
        delay: 300,
        delayOnTouchOnly: true,
        touchStartThreshold: 8,
        onUpdate: ({ oldIndex, newIndex }) => {
          if (oldIndex !== undefined && newIndex !== undefined) onMove(oldIndex, newIndex)
        },
      })
      sorting.start()
      stop = () => sorting.destroy()
    },
    { immediate: true, flush: 'post' },
  )
  onBeforeUnmount(() => stop?.())
}
