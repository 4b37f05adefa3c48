/*
 * Mounts the dialogs into the real document with Vuetify and the Danish texts, then checks what
 * customers read, press and focus. `open` does the mounting and remembers each wrapper for the
 * cleanup after the test. The small helpers below it search the whole document instead of one
 * wrapper, so with two dialogs open they find the elements of both.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeAll, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { createVuetify } from 'vuetify'
import { textsPlugin, translator } from '@/i18n'
import { fetchCatalog } from '@/i18n/catalogs'
import ConfirmationDialog from './ConfirmationDialog.vue'
import FraudProtectionDialog from './FraudProtectionDialog.vue'
import ModalComponent from './ModalComponent.vue'

// The expected labels are the words of this catalogue, so changing its Danish texts can break
// these tests.
beforeAll(async () => {
  translator.setMessages('da', await fetchCatalog('gt3_da'))
  translator.setLocale('da')
})

const opened: { unmount(): void }[] = []
// `splice(0)` hands over the wrappers and empties the list in one step, so no test unmounts those
// of an earlier one.
afterEach(() => opened.splice(0).forEach((wrapper) => wrapper.unmount()))

/**
 * Attaching to the body is required: the helpers query the document, and an element outside it
 * cannot take the focus. The cast lets the other dialogs go through the same helper.
 */
async function open(component: unknown, props: object, slot = '<p>Body</p>') {
  const wrapper = mount(component as typeof ModalComponent, {
    props,
    slots: { default: slot },
    attachTo: document.body,
    global: { plugins: [textsPlugin, createVuetify()] },
  })
  opened.push(wrapper)
  await nextTick()
  return wrapper
}
const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
const footer = () => all('.modal__footer .v-btn')
const labels = () => footer().map((button) => button.textContent?.trim())
/**
 * Dispatching is synchronous, so a test can check the handlers directly after a key press.
 */
const press = (key: string) => window.dispatchEvent(new KeyboardEvent('keydown', { key }))
const nothing = () => undefined

describe('buttons', () => {
  // Each row gives the buttons, the flags and the labels in order. `deleteConfirm` wins over
  // `nextConfirm` because it stands earlier in `okKeys`. The text `no.such` has no translation, so
  // that button falls back to its name, `b`.
  it.each([
    ['in the customer’s language', { cancel: nothing, ok: nothing }, {}, ['Fortryd', 'Okay']],
    ['by the first flag', { ok: nothing }, { deleteConfirm: true, nextConfirm: true }, ['SLET']],
    ['of a pause', { cancel: nothing }, { subscriptionDialogPause: true }, ['Tilbage']],
    ['by their own text', { a: { text: 'common.yes' }, b: { text: 'no.such' } }, {}, ['Ja', 'b']],
    ['of sentences', { 'Gem det': nothing, ok: nothing, save: nothing }, {}, ['Gem det', 'Okay', 'Gem']],
  ])('are labelled %s', async (_case, buttons, flags, expected) => {
    await open(ModalComponent, { buttons, ...flags })
    expect(labels()).toEqual(expected)
  })

  it('wait for a choice, and offer the login beside', async () => {
    const wrapper = await open(ModalComponent, {
      buttons: { gem: { onClick: nothing, disabled: false } },
      selectedValue: '',
      showLoginButton: true,
    })
    expect(labels()).toEqual(['Log ind', 'Opdatering'])
    // The record says `disabled: false`, but a button named `gem` ignores that and follows
    // `selectedValue`, which is still empty.
    expect(footer()[1]!.hasAttribute('disabled')).toBe(true)
    footer()[0]!.click()
    expect(wrapper.emitted('redirectToLogin')).toHaveLength(1)
    await wrapper.setProps({ selectedValue: 'x' })
    expect(footer()[1]!.hasAttribute('disabled')).toBe(false)
  })
})

describe('closing', () => {
  it('follows Escape on the topmost dialog only, unless it is turned off', async () => {
    const [below, above, stubborn] = [vi.fn(), vi.fn(), vi.fn()]
    await open(ModalComponent, { onClose: below })
    const top = await open(ModalComponent, { onClose: above })
    // Vuetify needs a moment to register the topmost dialog.
    await new Promise((resolve) => setTimeout(resolve, 10))
    press('Escape')
    expect([below.mock.calls.length, above.mock.calls.length]).toEqual([0, 1])
    top.unmount()
    await open(ModalComponent, { onClose: stubborn, closeOnEsc: false })
    press('Escape')
    expect(stubborn).not.toHaveBeenCalled()
  })

  it('is not possible while the feedback form is open', async () => {
    const onClose = vi.fn()
    await open(ModalComponent, { onClose })
    // The tick lets the dialog render again, so that the next line sees whether the close button
    // is there.
    const tell = async (name: string, detail: boolean) => {
      window.dispatchEvent(new CustomEvent(name, { detail }))
      await nextTick()
    }
    await tell('isFeedbackDisplayed', true)
    // The button is removed rather than disabled, and Escape has to be blocked separately.
    expect(all('.modal__close')).toHaveLength(0)
    press('Escape')
    expect(onClose).not.toHaveBeenCalled()
    await tell('removeFeedbackDisplayed', false)
    all('.modal__close')[0]!.click()
    expect(onClose).toHaveBeenCalledTimes(1)
  })

  it('is not set off by controls inside, which keep working', async () => {
    const onClose = vi.fn()
    await open(ModalComponent, { onClose }, '<label><input type="checkbox" class="mine" />Yes</label>')
    const box = all('.mine')[0] as HTMLInputElement
    box.click()
    // A click handler that prevented the default would undo the tick, so this shows that the
    // dialog leaves clicks inside it alone.
    expect(box.checked).toBe(true)
    expect(onClose).not.toHaveBeenCalled()
  })

  it('gives the focus back', async () => {
    const opener = document.body.appendChild(document.createElement('button'))
    opener.focus()
    const wrapper = await open(ModalComponent, { onClose: nothing })
    // Moves the focus into the dialog first. Otherwise the opener might simply have kept it, and
    // the check would prove nothing.
    all('.modal__close')[0]!.focus()
    wrapper.unmount()
    expect(document.activeElement).toBe(opener)
    // The opener was added to the body outside any wrapper, so the common cleanup does not remove
    // it.
    opener.remove()
  })
})

describe('confirmation', () => {
  it('runs the action with its arguments, then closes', async () => {
    // Both handlers write to one list, which makes their order part of the check. The `params`
    // arrive as separate arguments, as in `onConfirm('a', 2)`.
    const calls: unknown[] = []
    await open(ConfirmationDialog, {
      dialogOpened: true,
      params: ['a', 2],
      onConfirm: (...args: unknown[]) => calls.push(args),
      onClose: () => calls.push('closed'),
    })
    footer()[1]!.click()
    expect(calls).toEqual([['a', 2], 'closed'])
  })
})

it('lets members close the device-limit dialog after the countdown', async () => {
  // The clock must be faked before the dialog is mounted, or its countdown would start on the real
  // one.
  vi.useFakeTimers()
  const setClosingDisabled = vi.fn()
  await open(FraudProtectionDialog, {
    modalComponentShown: true,
    messageType: 'maximumNumberOfDevicesExceeded',
    activeSessionsNumber: 4,
    maximumDevicesNumber: 3,
    activeSessions: {
      a: { device: { model: 'iPhone', browser: 'Safari', platform: 'iOS', version: '16' } },
      b: { device: 'unknown' },
    },
    timerCount: 2,
    closingDisabled: true,
    setClosingDisabled,
    onConfirm: nothing,
    onClose: nothing,
  })
  const button = () => all('.fraud-protection-button')[0]!.textContent?.trim()
  expect(all('.device-limit li').map((line) => line.textContent)).toEqual([
    'iPhone Safari, iOS 16',
    'Ukendt enhed',
  ])
  // `[^]*` also matches line breaks, so the two sentences may stand on different lines. The limit
  // of 3 comes first, then the 4 active sessions.
  expect(all('.device-limit__text')[0]!.textContent).toMatch(
    /max anvendes på 3 enheder[^]*en af de 4 enheder/,
  )
  expect(button()).toBe('Luk (2)')
  await vi.advanceTimersByTimeAsync(1000)
  expect([button(), setClosingDisabled.mock.calls]).toEqual(['Luk (1)', []])
  await vi.advanceTimersByTimeAsync(1000)
  // With `timerCount: 2` the label goes from 2 to 1 to no number. Only at the end is the parent
  // told, once, that closing is allowed.
  expect([button(), setClosingDisabled.mock.calls]).toEqual(['Luk', [[false]]])
  vi.useRealTimers()
})
