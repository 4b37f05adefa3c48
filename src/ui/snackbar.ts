import { readonly, shallowRef } from 'vue'

export interface SnackbarMessage {
  message: string
}

const shown = shallowRef<SnackbarMessage>()

/** The bar for short messages that need no answer. The template shows it. */
export const snackbar = Object.freeze({
  shown: readonly(shown),
  /** Replaces the current message. */
  show({ message = '' }: Partial<SnackbarMessage> = {}): void {
    shown.value = { message }
  },
  close(): void {
    shown.value = undefined
  },
})
