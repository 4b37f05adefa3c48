/**
 * What a tap was meant for: a dialog or menu, else the page, else a step of the checkout. A button that takes a dish
 * out of the basket stands for itself, because the next dish moves up to its place.
 */
const targets = '[data-gtm-remove-from-cart], .v-overlay, .checkout > *, main > *'
const withinMs = 350
const withinPixels = 24

interface Tap {
  target: Element | null
  x: number
  y: number
  time: number
}

/**
 * The first tap of a double tap may close a dialog or open a page. The second one would then press whatever is at that
 * place now, such as the button to pay, so it is cancelled.
 */
export function stopStrayTaps(page: Document = document): () => void {
  let last: Tap | undefined

  function isSecondOfTwo(event: MouseEvent, { x, y, time }: Tap): boolean {
    if (Math.hypot(event.clientX - x, event.clientY - y) > withinPixels) return false
    // Browsers count the clicks of a mouse. For taps their counts differ, so the time is compared.
    if ((event as PointerEvent).pointerType === 'mouse') return event.detail > 1
    return event.timeStamp - time < withinMs
  }

  const targetOf = ({ target }: MouseEvent) => (target instanceof Element ? target.closest(targets) : null)
  const isStray = (event: MouseEvent) =>
    last !== undefined && targetOf(event) !== last.target && isSecondOfTwo(event, last)

  /** Otherwise the press would move the focus out of the new screen's first field, which would show an error. */
  function onPress(event: MouseEvent) {
    if (isStray(event)) event.preventDefault()
  }
  function onClick(event: MouseEvent) {
    // Clicks by the keyboard or by scripts are never cancelled.
    if (event.detail === 0) return
    if (isStray(event)) {
      event.preventDefault()
      event.stopImmediatePropagation()
      return
    }
    last = { target: targetOf(event), x: event.clientX, y: event.clientY, time: event.timeStamp }
  }

  page.addEventListener('mousedown', onPress, true)
  page.addEventListener('click', onClick, true)
  return () => {
    page.removeEventListener('mousedown', onPress, true)
    page.removeEventListener('click', onClick, true)
  }
}
