import { onBeforeUnmount, type Ref } from 'vue'

/** Makes the Enter key save the panel from anywhere in its drawer. On a day of the calendar, Enter first chooses that day. */
export function useEnterInPanel(panel: Readonly<Ref<HTMLElement | null>>, save: () => void): void {
  function onKeydown(event: KeyboardEvent) {
    const { key, repeat, target } = event
    if (key !== 'Enter' || repeat || !(target instanceof Element)) return
    // The focus is on the body when the element that had it was removed with the previous panel.
    const isInDrawer = target === document.body || panel.value?.closest('[role=dialog]')?.contains(target)
    const hasOwnEnter = target.closest('button') && !target.closest('[role=grid]')
    if (!isInDrawer || hasOwnEnter) return
    // Otherwise the browser would submit the form as well.
    event.preventDefault()
    save()
  }
  document.addEventListener('keydown', onKeydown)
  onBeforeUnmount(() => document.removeEventListener('keydown', onKeydown))
}
