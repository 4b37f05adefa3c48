import type { ModalLabelFlags } from '@/ui/modalButtons'

/** What a member is asked or told before or after a change. */
export interface Question {
  text: string
  /** What it costs, or when it counts. */
  detail?: string
  /** They choose the words on the two buttons. */
  captions?: ModalLabelFlags
  buttons?: 'yesNo' | 'notice'
  /** The dialog waits for it, and stays open when it rejects or answers "failed". */
  onConfirm?: () => unknown
  onRefuse?: () => unknown
  /** With it the dialog can be closed while it waits. */
  onStopWaiting?: () => unknown
  /** A tap beside it or Escape doesn't close it. */
  staysUntilAnswered?: boolean
}
