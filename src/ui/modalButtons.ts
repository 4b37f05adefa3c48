/*
 * Turns the button map of a dialog into a uniform list and finds the words for each button.
 * `normaliseButtons` comes first and fills in the defaults, and `buttonLabel` then takes one of
 * its results together with the flags and a translate function. Labels come from the button's own
 * text or from its name, where `ok` and `cancel` depend on the flags and some other names have
 * fixed keys.
 */
import type { CSSProperties } from 'vue'

type Handler = () => unknown

export interface ModalButtonRecord {
  onClick?: Handler
  disabled?: boolean
  loading?: boolean
  text?: string
  style?: CSSProperties | string
}

/**
 * The key is the button's name, which also decides its label when it has no text. A bare function
 * is short for a record with only `onClick`.
 */
export type ModalButtonMap = Record<string, Handler | ModalButtonRecord>

export interface ModalButton extends ModalButtonRecord {
  name: string
  /**
   * Empty when the caller gave no text, which makes `buttonLabel` use the name.
   */
  text: string
}

/** Flags that choose the words on `ok` and `cancel`. */
export interface ModalLabelFlags {
  deleteConfirm?: boolean
  nextConfirm?: boolean
  copyConfirm?: boolean
  subscriptionDialogPause?: boolean
  subscriptionDialogCancel?: boolean
  subscriptionDialogDowngrade?: boolean
  subscriptionDialogUpgrade?: boolean
  subscriptionDialogSwitchingPlansFailed?: boolean
  removeItemFromBasket?: boolean
  removeItemFromQuantity?: boolean
  isProtectOrderFlow?: boolean
  isCorvaneShare?: boolean
}

const switchCase = 'utilityComponents.modalComponent.switchCase'

// The first flag that is set decides.
const okKeys: [keyof ModalLabelFlags, string][] = [
  ['deleteConfirm', `${switchCase}.delete`],
  ['copyConfirm', `${switchCase}.copy`],
  ['nextConfirm', `${switchCase}.next`],
  ['subscriptionDialogPause', `${switchCase}.confirmSubscriptionPause`],
  ['subscriptionDialogCancel', `${switchCase}.confirmSubscriptionCancel`],
  ['subscriptionDialogDowngrade', `${switchCase}.confirmPlanDowngrade`],
  ['subscriptionDialogUpgrade', `${switchCase}.confirmPlanUpgrade`],
  ['subscriptionDialogSwitchingPlansFailed', `${switchCase}.tryAgainPlanSwitching`],
  ['removeItemFromBasket', `${switchCase}.confirmRemoveItemFromBasket`],
  ['removeItemFromQuantity', `${switchCase}.confirmRemoveItemFromQuantity`],
  ['isProtectOrderFlow', `${switchCase}.confirmProtectOrderFlow`],
  ['isCorvaneShare', 'shopComponents.gt2.corvaneShare.confirmCorvaneShare'],
]

/**
 * Here cancelling a subscription is tested before pausing it, but both lead to the same key. Flags
 * without an entry, such as `deleteConfirm`, leave the ordinary word for cancel.
 */
const cancelKeys: [keyof ModalLabelFlags, string][] = [
  ['subscriptionDialogCancel', `${switchCase}.cancelSubscriptionPause`],
  ['subscriptionDialogPause', `${switchCase}.cancelSubscriptionPause`],
  ['removeItemFromBasket', `${switchCase}.cancelRemoveItemFromBasket`],
  ['removeItemFromQuantity', `${switchCase}.cancelRemoveItemFromQuantity`],
  ['isProtectOrderFlow', `${switchCase}.cancelProtectOrderFlow`],
  ['isCorvaneShare', 'shopComponents.gt2.corvaneShare.cancelCorvaneShare'],
]

/**
 * Names are matched exactly, including capitals: `Ja` is translated, while `ja` would be shown as
 * it is.
 */
const fixedKeys: Record<string, string> = {
  update: 'utilityComponents.modalComponent.update',
  Nej: 'common.no',
  Ja: 'common.yes',
  gem: 'utilityComponents.modalComponent.update',
  save: 'utilityComponents.modalComponent.save',
  preview: 'utilityComponents.modalComponent.preview',
  continue: 'utilityComponents.modalComponent.proceed',
  showLoginButton: 'shopComponents.gt2.loginPage.loginBtn',
}

type Translate = (key: string) => string

/** The text for a button's name. If the name is already a text, it is returned unchanged. */
export function buttonNameToTranslationKey(name: string, t: Translate, flags: ModalLabelFlags = {}): string {
  // Goes by the order of the list, not of the flags. With `nextConfirm` and `copyConfirm` both
  // set, `ok` gets the words for copying.
  const chosen = (keys: typeof okKeys) => keys.find(([flag]) => flags[flag])?.[1]
  if (name === 'ok') return t(chosen(okKeys) ?? 'common.ok')
  if (name === 'cancel') return t(chosen(cancelKeys) ?? 'utilityComponents.modalComponent.cancel')
  return Object.hasOwn(fixedKeys, name) ? t(fixedKeys[name]!) : name
}

export function normaliseButtons(buttons: ModalButtonMap | undefined, selectedValue: unknown): ModalButton[] {
  return Object.entries(buttons ?? {}).map(([name, value]) => {
    const record: ModalButtonRecord = typeof value === 'function' ? { onClick: value } : value
    // The button `gem` stays disabled until something is chosen, whatever its record says about
    // `disabled` or `loading`. Only an empty string, null and undefined count as no choice, so 0
    // and false enable it.
    const waitsForChoice = name === 'gem'
    return {
      name,
      text: record.text ?? '',
      onClick: typeof record.onClick === 'function' ? record.onClick : undefined,
      disabled: waitsForChoice ? selectedValue === '' || selectedValue == null : record.disabled,
      loading: waitsForChoice ? false : record.loading,
      style: record.style,
    }
  })
}

/**
 * With `pair`, the text is a translation key, and an empty translation falls back to the name.
 * Without it, the text is treated like a name: `common.yes` would be shown literally, but `save`
 * would be translated.
 */
export function buttonLabel(
  button: ModalButton,
  { pair, flags, t }: { pair: boolean; flags: ModalLabelFlags; t: Translate },
): string {
  const ofName = () => buttonNameToTranslationKey(button.name, t, flags)
  if (pair) return (button.text && t(button.text)) || ofName()
  return button.text ? buttonNameToTranslationKey(button.text, t, flags) : ofName()
}
