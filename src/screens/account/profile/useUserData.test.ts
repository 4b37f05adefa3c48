/*
 * Runs useUserData on a fake store and checks what it sends to the person service and to the
 * checkout. Each test opens the form through one helper, edits it, saves, and then looks through
 * the recorded store calls.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import appconfig from '@/config/appconfig'
import { fakeStore } from '../../../../tests/fakeStore'
import { useUserData } from './useUserData'

vi.hoisted(() => void (window.TENANT_ID = 100))

const person = { firstName: 'Bo', lastName: 'Berg', email: 'bo@b.dk', countryCode: 'dk' }

/**
 * The store must be filled first, because useUserData copies the person into its form when it is
 * called. Data already marked as persisted avoids an extra dispatch.
 */
function open(phone: string, getters: object = {}) {
  const personData = { ...person, phone }
  const store = fakeStore({ personData, getUserData: {}, getUserDataIsPersisted: true, ...getters })
  return { ...useUserData(), ...store }
}
/**
 * The changes of the first update that was sent, or undefined if there was none.
 */
const sentChanges = ({ dispatch }: ReturnType<typeof open>) =>
  dispatch.mock.calls.find(([type]) => type === 'PERSON_DATA_UPDATE')?.[1]

// Columns: stored, typed, whether that is a change, and what is sent. A number with the same
// digits goes back exactly as stored. With "+4520123456" stored, "30 40 50 60" lacks a plus, so it
// gets the code back: "+4530405060". A typed "+46" is kept, and only the blanks go.
it.each([
  ['20123456', '20 12 34 56', false, '20123456'],
  ['+4520123456', '20 12 34 56', false, '+4520123456'],
  ['+4520123456', '30 40 50 60', true, '+4530405060'],
  ['20123456', '+46 70 12 34 56 7', true, '+46701234567'],
  ['20123456', '', true, ''],
])('keeps the stored form of a phone number: %s, then "%s"', async (stored, typed, hasChanged, sent) => {
  const data = open(stored)
  data.form.phone = typed
  expect(data.hasChanged.value).toBe(hasChanged)
  await data.save()
  expect(sentChanges(data)).toMatchObject({ phone: sent })
})

it('reports the visit', () => {
  const push = vi.spyOn(appconfig.googleTagManagerDataLayer, 'push')
  open('')
  expect(push.mock.calls.flat()).toEqual([
    { event: 'Checkout', path_name: 'visit', page_location: 'Personlig information' },
  ])
})

it('keeps what another tab has changed meanwhile, and what is being typed here', async () => {
  const data = open('20123456')
  data.form.firstName = 'Bodil'
  // The first name here is "Bodil" and no longer the earlier "Bo", so it stays. The phone still
  // equals the earlier record, so it takes the new number.
  data.getters.personData = { ...person, firstName: 'Bosse', phone: '30405060' }
  // The watcher runs with the next tick. Saving sooner would send the old phone number.
  await nextTick()
  await data.save()
  expect(sentChanges(data)).toMatchObject({ firstName: 'Bodil', phone: '30405060' })
})

// The last column is the way the checkout is told: not at all at another step, by commit on a
// single page, otherwise by dispatch.
it.each<[string, object, 'commit' | 'dispatch' | undefined]>([
  ['asks for something else', { currentStepName: 'stepPickupData' }, undefined],
  ['asks for this data', { currentStepName: 'stepUserDataWrapper' }, 'dispatch'],
  [
    'asks for more on the same page',
    { currentStepName: 'stepUserDataWrapper', featureToggles: { checkoutOnSinglePage: true } },
    'commit',
  ],
])('tells the checkout only what it waits for: it %s', async (_, getters, told) => {
  const data = open('20123456', getters)
  data.form.firstName = 'Bodil'
  await data.save()
  const submits = (name: 'commit' | 'dispatch') =>
    data[name].mock.calls.some(([type]) => type === 'CART_SUBMIT_USER_DATA')
  // A call that wasn't made leaves false, so find returns undefined if the checkout wasn't told.
  expect([submits('commit') && 'commit', submits('dispatch') && 'dispatch'].find(Boolean)).toBe(told)
})
