// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { stopStrayTaps } from './doubleTap'

/**
 * Does nothing until `setUp` replaces it. Without the removal, listeners from earlier tests would
 * stay on the document and judge later taps, too.
 */
let stop = () => undefined as void
afterEach(() => stop())

/**
 * Both `pay` and `plus` count as the section, `done` as the overlay, and each bin as itself. The
 * listener on the body notes only the clicks that the document's capturing listener has let
 * through.
 */
function setUp() {
  document.body.innerHTML =
    '<main><section><button id="pay">Pay</button><button id="plus">+</button>' +
    '<button id="bin" data-gtm-remove-from-cart></button><button id="next-bin" data-gtm-remove-from-cart></button>' +
    '</section></main>' +
    '<div class="v-overlay"><button id="done">Done</button></div>'
  stop = stopStrayTaps()
  const taps: string[] = []
  document.body.addEventListener('click', (event) => taps.push((event.target as Element).id))
  return taps
}
/**
 * Returns false if the event was cancelled. `timeStamp` can't be set, so its getter is replaced.
 */
function tap(id: string, time: number, { y = 700, detail = 1, type = 'click' } = {}) {
  const event = new MouseEvent(type, { bubbles: true, cancelable: true, detail, clientX: 100, clientY: y })
  vi.spyOn(event, 'timeStamp', 'get').mockReturnValue(time)
  return document.getElementById(id)!.dispatchEvent(event)
}

// 1100 and 1120 are less than 350 ms after the first tap, 1580 and 1600 are not. The cancelled tap
// isn't remembered, so the time still counts from 1000.
it('takes back the second tap where the first has brought another screen', () => {
  const taps = setUp()
  tap('done', 1000)
  // The press must not move the focus away from the new screen's field.
  expect(tap('pay', 1100, { type: 'mousedown' })).toBe(false)
  tap('pay', 1120)
  expect(taps).toEqual(['done'])
  expect(tap('pay', 1580, { type: 'mousedown' })).toBe(true)
  tap('pay', 1600)
  expect(taps).toEqual(['done', 'pay'])
})

// `done` is tapped 400 pixels away from `plus`, and `detail: 0` stands for a key.
it('counts quick taps within a screen, at another place and by keys', () => {
  const taps = setUp()
  tap('plus', 1000)
  tap('plus', 1100)
  tap('done', 1200, { y: 300 })
  tap('pay', 1250, { detail: 0 })
  expect(taps).toEqual(['plus', 'plus', 'done', 'pay'])
})

it('takes back the second tap on a bin where the next dish has moved up', () => {
  const taps = setUp()
  tap('bin', 1000)
  tap('next-bin', 1200)
  tap('next-bin', 1600)
  expect(taps).toEqual(['bin', 'next-bin'])
})
