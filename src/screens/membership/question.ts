import type { ModalLabelFlags } from '@/ui/modalButtons'

/** The content of a `MembershipDialog`. */
export interface Question {
  text: string
  /** The price, or the date of the change. */
  detail?: string
  /** Decide the texts of the two buttons. */
  captions?: ModalLabelFlags
  buttons?: 'yesNo' | 'notice'
  /** The dialog waits for its end, and stays open if it rejects or returns "failed". */
  onConfirm?: () => unknown
  onRefuse?: () => unknown
  /** If set, the dialog can be closed while it is waiting. */
  onStopWaiting?: () => unknown
  /** The dialog can't be closed by Escape or by a tap beside it. */
  staysUntilAnswered?: boolean
}
