import { onMounted, ref, useTemplateRef } from 'vue'

const barHeight = 60

/** Shows the bar with the dish's name when the choices have been scrolled up to the dialog's close button. */
export function useSheetBar() {
  const isBarShown = ref(false)
  const bar = useTemplateRef<HTMLElement>('bar')

  onMounted(() => {
    const sheet = bar.value?.closest('.modal__body')
    const follow = () => {
      // The bar itself is sticky, so the position of the next element tells how far the dialog was scrolled.
      const first = bar.value?.nextElementSibling
      if (!sheet || !first) return
      isBarShown.value = first.getBoundingClientRect().top - sheet.getBoundingClientRect().top < barHeight
    }
    sheet?.addEventListener('scroll', follow, { passive: true })
  })
  return isBarShown
}
