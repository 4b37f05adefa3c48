import { readonly, shallowRef } from 'vue'

export interface SnackbarMessage {
  message: string
}

const shown = shallowRef<SnackbarMessage>()

/** The one bar for short messages that need no answer; the frame draws it. */
export const snackbar = Object.freeze({
  shown: readonly(shown),
  /** Takes the place of a message that is still there. */
  show({ message = '' }: Partial<SnackbarMessage> = {}): void {
    shown.value = { message }
  },
  close(): void {
    shown.value = undefined
  },
})
