import { onBeforeUnmount, type Ref } from 'vue'

/** Enter saves the panel from anywhere in its drawer. On a day of the calendar, it has chosen that day before. */
export function useEnterInPanel(panel: Readonly<Ref<HTMLElement | null>>, save: () => void): void {
  function onKeydown(event: KeyboardEvent) {
    const { key, repeat, target } = event
    if (key !== 'Enter' || repeat || !(target instanceof Element)) return
    // The focus may have gone with the panel before this one.
    const isInDrawer = target === document.body || panel.value?.closest('[role=dialog]')?.contains(target)
    const hasOwnEnter = target.closest('button') && !target.closest('[role=grid]')
    if (!isInDrawer || hasOwnEnter) return
    // Or the form would be submitted as well.
    event.preventDefault()
    save()
  }
  document.addEventListener('keydown', onKeydown)
  onBeforeUnmount(() => document.removeEventListener('keydown', onKeydown))
}
