import { onMounted, ref, useTemplateRef } from 'vue'

const barHeight = 60

/** Shows a bar with the dish's name once its choices have come up to the close button of the dialog. */
export function useSheetBar() {
  const isBarShown = ref(false)
  const bar = useTemplateRef<HTMLElement>('bar')

  onMounted(() => {
    const sheet = bar.value?.closest('.modal__body')
    const follow = () => {
      // The bar keeps to the top by itself: what comes after it tells how far the sheet has moved.
      const first = bar.value?.nextElementSibling
      if (!sheet || !first) return
      isBarShown.value = first.getBoundingClientRect().top - sheet.getBoundingClientRect().top < barHeight
    }
    sheet?.addEventListener('scroll', follow, { passive: true })
  })
  return isBarShown
}
