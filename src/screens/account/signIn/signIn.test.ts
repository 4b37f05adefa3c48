/*
 * Tests the way from the e-mail address to the login or the sign-up form, and the rules for phone
 * numbers and complete forms along it. The router, the identity page and the person service are
 * replaced by mocks, so each test decides what the service answers and reads from the mocks where
 * the customer was led. State shared between tests, such as the browser's history state, has to be
 * put back by the test that sets it.
 */
import { effectScope } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { onFault } from '@/services/faults'
import { fakeStore } from '../../../../tests/fakeStore'
import { editedPhone, isPhoneComplete, pairDigits, phoneBounds } from '../phoneNumber'
import { openIdentityPage } from '../identityPage'
import { useEmailCheck } from './useEmailCheck'
import { useGuestsOnly } from './useGuestsOnly'
import { useSignUp } from './useSignUp'

vi.hoisted(() => void (window.TENANT_ID = 100))
/**
 * Mock factories are moved above the imports, so what they use must be hoisted too.
 */
const push = vi.hoisted(() => vi.fn())
const replace = vi.hoisted(() => vi.fn())
const verify = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({ useRouter: () => ({ push, replace }) }))
vi.mock('../identityPage', () => ({ openIdentityPage: vi.fn() }))
vi.mock('@/services/repositories', () => ({ personRepository: { verifyPersonExistsByEmail: verify } }))
vi.mock('@/services/logger', () => ({ clientErrorLogger: { postErrorToServer: vi.fn() } }))

const identityPage = vi.mocked(openIdentityPage)
// Tests read the first push and count the calls of the identity page, so both start empty. The
// answer of verify is set by the tests that depend on it.
beforeEach(() => {
  push.mockReset()
  identityPage.mockReset()
})

/**
 * success tells whether the person service could answer at all, and personExists is what it
 * answered.
 */
const person = (success: boolean, personExists = false) => ({
  data: { person: { success, data: { data: { personExists } } } },
})

// The last column is a path that was pushed, or a word for what happened without one. If the
// service has no answer, the customer goes on to sign up, but if the request itself throws, the
// customer stays on the page.
it.each<[string, object, object, string]>([
  ['a known address', person(true, true), {}, 'login'],
  ['a new one', person(true), {}, '/sign-up'],
  ['a new one that is to be repeated', person(true), { repeatEmailField: true }, 'repeat'],
  ['any, while the person service is away', person(false), {}, '/sign-up'],
  ['any, when the question fails', new Error('offline'), {}, 'stays'],
])('leads on from %s', async (_, answer, featureToggles, expected) => {
  verify.mockReset().mockImplementation(async () => {
    if (answer instanceof Error) throw answer
    return answer
  })
  const { dispatch } = fakeStore({
    featureToggles,
    isSubscribeFlow: false,
    personData: { email: 'old@b.dk', firstName: 'Old' },
  })
  const check = useEmailCheck()
  // An address that isn't valid must not reach the person service, so this comes before the real
  // one.
  check.userEmailForm.value = 'no address'
  await check.submitEmail()
  expect(verify).not.toHaveBeenCalled()

  check.userEmailForm.value = 'new@b.dk'
  await check.submitEmail()
  // The whole payload is compared: the name that belonged to the old address must not be carried
  // over to the new one.
  expect(dispatch).toHaveBeenCalledWith('PERSON_DATA_SET', { email: 'new@b.dk' })
  // A pushed path comes first, then the identity page. If neither was used, the repeat field tells
  // whether the customer was asked again or simply stayed.
  const went = push.mock.calls[0]?.[0].path ?? (identityPage.mock.calls.length ? 'login' : undefined)
  expect(went ?? (check.showRepeatEmailField.value ? 'repeat' : 'stays')).toBe(expected)
  expect(check.loading.value).toBe(false)
})

it('reports why the login did not open, so that customers are offered a new version whose code it needs', async () => {
  // The message a browser gives when a lazily loaded module can't be fetched. The listener must
  // get this very error, not a copy or a general message.
  const lost = new TypeError('Failed to fetch dynamically imported module')
  verify.mockReset().mockRejectedValue(lost)
  fakeStore()
  const listener = vi.fn()
  onFault(listener)
  const check = useEmailCheck()
  check.userEmailForm.value = 'known@b.dk'
  await check.submitEmail()
  expect(listener).toHaveBeenCalledWith(lost)
})

it('leads nobody to the login who has gone on to something else', async () => {
  verify.mockReset().mockResolvedValue(person(true, true))
  fakeStore()
  // The scope stands for the page: stopping it is what happens when the customer leaves.
  const scope = effectScope()
  const check = scope.run(useEmailCheck)!
  check.userEmailForm.value = 'known@b.dk'
  const submitted = check.submitEmail()
  // Stopped after sending but before the answer is awaited, so the known address arrives when
  // nobody wants the login any more.
  scope.stop()
  await submitted
  expect(identityPage).not.toHaveBeenCalled()
})

it('remembers that the customer is ordering, also when the address is to be repeated', async () => {
  verify.mockReset().mockResolvedValue(person(true))
  fakeStore({ featureToggles: { repeatEmailField: true } })
  window.history.replaceState({ returnTo: '/checkout' }, '')
  const check = useEmailCheck()
  check.userEmailForm.value = 'new@b.dk'
  await check.submitEmail()
  check.userRepeatEmail.value = 'new@b.dk'
  // The second submit confirms the address. The service was asked at the first one and must not be
  // asked again, and returnTo has to survive both steps.
  await check.submitEmail()
  window.history.replaceState(null, '')
  expect(push).toHaveBeenCalledWith({ path: '/sign-up', state: { returnTo: '/checkout' } })
  expect(verify).toHaveBeenCalledOnce()
})

it.each([
  [{ returnTo: '/checkout' }, '/checkout'],
  [null, '/'],
])('leads customers who are signed in after all back to where they came from: %j', (state, path) => {
  fakeStore({ applicationUserLoggedIn: true })
  window.history.replaceState(state, '')
  effectScope().run(useGuestsOnly)
  window.history.replaceState(null, '')
  // replace isn't reset between the rows, so the last call is the one to look at. Without a
  // history state the way back is the start page.
  expect(replace).toHaveBeenLastCalledWith(path)
})

// With calling code 45, "004512345" loses "0045" and the remaining 12345 becomes "12 34 5". "+46"
// doesn't match the code, so it stays with its plus.
it.each([
  ['12345678', '12 34 56 78'],
  ['+45 12 34 56 78', '12 34 56 78'],
  ['004512345', '12 34 5'],
  ['1a2-3', '12 3'],
  ['+46 701234567', '+46 70 12 34 56 7'],
])('writes the phone number %s in pairs', (typed, shown) => expect(pairDigits(typed, '45')).toBe(shown))

// The bar marks the caret. In "20 19|2 34 56" nine digits would take 13 characters where 11 are
// allowed, so the digit before the caret, the 9, is dropped and the caret stays behind the 1. With
// the caret at the very start there is nothing before it to drop, so the end is cut off instead.
it.each([
  ['a digit taken out', '2| 12 34 56', 'DK', '2|1 23 45 6'],
  ['another put in', '29|1 23 45 6', 'DK', '29| 12 34 56'],
  ['one more at the end', '20 1|', 'DK', '20 1|'],
  ['a letter', '20 1a|2', 'DK', '20 1|2'],
  ['one too many', '20 19|2 34 56', 'DK', '20 1|2 34 56'],
  ['twelve pasted', '201234567890|', 'DK', '20 12 34 56|'],
  ['pasted with its code', '+45 20123456|', 'DK', '20 12 34 56|'],
  ['the start of a code', '+|', 'DK', '+|'],
  ['a foreign number without its plus', '|46 70 12 34 56 7', 'DK', '|46 70 12 34'],
  ['where no limit is set', '201234567890|', 'DE', '20 12 34 56 78 90|'],
])('keeps the caret and the limit of a phone number: %s', (_, typed, country, expected) => {
  // With the bar removed, its index is exactly the caret's position in the typed text.
  const { text, caret } = editedPhone(typed.replace('|', ''), typed.indexOf('|'), country)
  expect(`${text.slice(0, caret)}|${text.slice(caret)}`).toBe(expected)
})

it('limits the length of phone numbers only where a country has limits', () => {
  // Eight digits in pairs take 11 characters with their three blanks.
  expect(phoneBounds('DK')).toEqual({ min: 11, max: 11 })
  expect(phoneBounds('SE')).toEqual({ min: 1, max: Infinity })
  // This is 11 characters long as well, but a number with a foreign code is refused where the
  // country has a limit.
  expect(isPhoneComplete('+46 12 34 5', 'DK')).toBe(false)
})

const known = { email: 'a@b.dk', firstName: 'Ada', lastName: 'Berg', phone: '12 34 56 78', countryCode: 'dk' }
const adult = '1990-05-03T00:00:00.000Z'
/**
 * Counted from the current year, so the child never grows up as the test ages.
 */
const child = `${new Date().getFullYear() - 10}-05-03T00:00:00.000Z`

/**
 * The store must exist before useSignUp is called, since the form is filled from its personData.
 */
function openForm(personData: object, getters: object = {}) {
  const store = fakeStore({ personData, isSubscribeFlow: false, subscription: { type: null }, ...getters })
  return { ...useSignUp(), ...store }
}

it('keeps the birthday as it was written, west of Greenwich too', () => {
  // Midnight UTC on 3 May is still 2 May in Nuuk, so reading the date in local time would give day
  // 02.
  vi.stubEnv('TZ', 'America/Nuuk')
  expect(openForm({ ...known, dateOfBirth: adult }).form.birthDate).toEqual({
    day: '03',
    month: '05',
    year: '1990',
  })
  vi.unstubAllEnvs()
})

it('leaves the record of a signed-in customer alone', async () => {
  // Neither leaving the phone field nor checking another address may write anything to the store
  // for someone who is signed in.
  const { dispatch, leavePhone } = openForm(known, { applicationUserLoggedIn: true })
  await leavePhone()
  const check = useEmailCheck()
  check.userEmailForm.value = 'unknown@b.dk'
  await check.submitEmail()
  expect(dispatch).not.toHaveBeenCalled()
})

// Columns: data added to the known person, store getters, and whether the form is ready. A child
// may have an account but no membership, and a membership or points need their consents. "12 34 56
// 7" has 10 characters, one less than Denmark's minimum.
it.each<[string, object, object, boolean]>([
  ['an adult', { dateOfBirth: adult }, {}, true],
  ['a child', { dateOfBirth: child }, {}, true],
  [
    'a child who wants a membership',
    { dateOfBirth: child, consents: { acceptForbiddenWithdrawal: true } },
    { isSubscribeFlow: true },
    false,
  ],
  ['a member without the consents', { dateOfBirth: adult, consents: {} }, { isSubscribeFlow: true }, false],
  [
    'a member with them',
    { dateOfBirth: adult, consents: { acceptForbiddenWithdrawal: true } },
    { isSubscribeFlow: true },
    true,
  ],
  [
    'points without their terms',
    { dateOfBirth: adult },
    { featureToggles: { enableCorvanePoints: true } },
    false,
  ],
  ['a number that is too short', { dateOfBirth: adult, phone: '12 34 56 7' }, {}, false],
  ['no birthday', {}, {}, false],
])('lets a complete form through: %s', async (_, data, getters, isReady) => {
  const { isReadyToSubmit, submitData, dispatch } = openForm({ ...known, ...data }, getters)
  expect(isReadyToSubmit.value).toBe(isReady)
  // Submitted even when the form isn't ready, to show that submitData itself refuses and doesn't
  // rely on a disabled button.
  await submitData()
  expect(identityPage).toHaveBeenCalledTimes(isReady ? 1 : 0)
  if (isReady) {
    // The form shows "12 34 56 78", but the number is stored without blanks.
    expect(dispatch.mock.lastCall).toMatchObject([
      'PERSON_DATA_SET',
      { phoneNumber: '12345678', firstName: 'Ada' },
    ])
  }
})
