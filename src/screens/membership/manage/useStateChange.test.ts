/*
 * Checks that pausing and cancelling succeed or fail by what the account shows, not by whether the
 * request was answered. The services are mocks, and the fake store's dispatch plays the part of
 * reading the account by writing the row's status into the getters.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { useStateChange } from './useStateChange'

/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this object by then.
 */
const service = vi.hoisted(() => ({ cancelSubscription: vi.fn(), changeSubscriptionState: vi.fn() }))
vi.mock('@/services/customer/subscriptions', () => ({ subscriptionService: service }))
vi.mock('@/services/logger', () => ({ clientErrorLogger: { postErrorToServer: vi.fn() } }))
beforeEach(() => Object.values(service).forEach((call) => call.mockReset()))

// The request layer has reported it.
const lost = Object.assign(new Error('no answer'), { isLogged: true })

// The columns are the name, the change, the fate of the request, the status read afterwards,
// whether that reading succeeded, and whether the change counts as done. In the last row the
// status says cancelled, but as the reading failed, it must not be believed.
it.each<[string, 'pause' | 'cancel', 'answered' | 'lost', string, boolean, boolean]>([
  ['paused', 'pause', 'answered', 'paused', true, true],
  ['paused, and the answer got lost', 'pause', 'lost', 'paused', true, true],
  ['not paused', 'pause', 'lost', 'active', true, false],
  ['cancelled', 'cancel', 'answered', 'pendingEnding', true, true],
  ['cancelled, and the answer got lost', 'cancel', 'lost', 'pendingEnding', true, true],
  ['not cancelled', 'cancel', 'lost', 'active', true, false],
  ['nobody knows', 'cancel', 'lost', 'pendingEnding', false, false],
])(
  'says that a membership is stopped only when it is: %s',
  async (_name, change, answer, status, isKnown, isDone) => {
    const { getters, commit, dispatch } = fakeStore({
      applicationUserIdpToken: 'token',
      customerFetchingSuccess: true,
    })
    dispatch.mockImplementation(async (type) => {
      if (type === 'GATHER_USER_DATA')
        Object.assign(getters, {
          customerFetchingSuccess: isKnown,
          subscriptionDetails: { statusText: status },
        })
      return undefined
    })
    for (const call of Object.values(service))
      call.mockImplementation(() =>
        answer === 'lost' ? Promise.reject(lost) : Promise.resolve({ email: 'a@b.dk' }),
      )

    await expect(
      useStateChange()
        [change]()
        .then(
          () => true,
          () => false,
        ),
    ).resolves.toBe(isDone)
    const hasError = dispatch.mock.calls.some(([type]) => type === 'ADD_GLOBAL_ERROR')
    // The error message and the rejection go together: a member is told of a failure exactly when
    // the change doesn't count as done.
    expect(hasError).toBe(!isDone)
    if (change === 'cancel' && answer === 'answered')
      expect(commit).toHaveBeenCalledWith('GATHER_USER_DATA', { email: 'a@b.dk' })
    // One request and three repeats, all of them lost.
    if (change === 'cancel' && answer === 'lost') expect(service.cancelSubscription).toHaveBeenCalledTimes(4)
  },
)
