/*
 * Runs the opening of a pending payment with and without a page address, and checks that the
 * payment is remembered as awaited only when its page could be opened.
 */
import { expect, it, vi } from 'vitest'
import type { Router } from 'vue-router'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { fakeStore } from '../../../tests/fakeStore'
import { openPendingPayment } from './pendingPayment'

it.each([
  ['https://pay.example/', true],
  ['', false],
])(
  'waits for a payment that was begun on another device, once its page is open: "%s"',
  (redirectUrl, opens) => {
    localStorage.clear()
    // Stubbed so that a call to replace can't take the test's window away.
    vi.spyOn(window.location, 'replace').mockImplementation(() => {})
    fakeStore({ mobilePayPendingData: { pending: true, redirectUrl } })
    expect(openPendingPayment({} as Router)).toBe(opens)
    expect(awaitedPayment.stage()).toBe(opens ? 'approving' : undefined)
  },
)
