import type { VForm } from 'vuetify/components/VForm'
import { gentle } from './motion'

const reachable = 'input, select, textarea, button, a[href], [tabindex]'

/** Brings what is missing to the middle of the screen, and the keyboard with it. */
export function leadTo(place: Element | null | undefined): void {
  if (!place) return
  place.scrollIntoView({ behavior: gentle(), block: 'center' })
  const field = place.matches(reachable) ? place : place.querySelector(reachable)
  if (field instanceof HTMLElement) field.focus({ preventScroll: true })
  // The browser says that a box must be ticked; fields say themselves what is wrong.
  if (field instanceof HTMLInputElement && field.type === 'checkbox') field.reportValidity()
}

/** Shows what a form still lacks, and begins with the first of it. */
export async function leadToMistake(form: VForm | null): Promise<void> {
  await form?.validate()
  const page = form?.$el as HTMLElement | undefined
  leadTo(page?.querySelector('.v-input--error, [aria-invalid="true"], input:required:not(:checked)'))
}
