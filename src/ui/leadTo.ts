import type { VForm } from 'vuetify/components/VForm'
import { gentle } from './motion'

const reachable = 'input, select, textarea, button, a[href], [tabindex]'

/** Scrolls to what is missing and focuses it. */
export function leadTo(place: Element | null | undefined): void {
  if (!place) return
  place.scrollIntoView({ behavior: gentle(), block: 'center' })
  const field = place.matches(reachable) ? place : place.querySelector(reachable)
  if (field instanceof HTMLElement) field.focus({ preventScroll: true })
  // Let the browser say that a checkbox must be ticked. Other fields show their own messages.
  if (field instanceof HTMLInputElement && field.type === 'checkbox') field.reportValidity()
}

/** Shows all mistakes in a form, and leads to the first one. */
export async function leadToMistake(form: VForm | null): Promise<void> {
  await form?.validate()
  const page = form?.$el as HTMLElement | undefined
  leadTo(page?.querySelector('.v-input--error, [aria-invalid="true"], input:required:not(:checked)'))
}
