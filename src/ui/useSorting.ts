import { onBeforeUnmount, shallowRef, watch, type Ref } from 'vue'

/** Lets staff drag what stands in a list; customers never load the code for it. */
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
      // The catalog itself brings the new order: the library gets a list of its own to sort.
      const places = shallowRef([...element.children].map((_, index) => index))
      const sorting = useDraggable(element, places, {
        immediate: false,
        animation: 150,
        // A swipe scrolls the page: a finger rests on what it wants to drag.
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
