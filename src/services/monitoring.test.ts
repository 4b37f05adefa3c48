/*
 * Checks how errors and timings reach the monitoring agent, here a set of mocks. beforeEach hands
 * a new agent to the shared apmFacade, so labels, captured errors and spans can be read from that
 * agent's calls.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { apmDecorator, apmFacade, setIsFrontend } from './monitoring'

const makeAgent = () => {
  const end = vi.fn()
  const addTransactionLabels = vi.fn()
  return {
    end,
    addTransactionLabels,
    addLabels: vi.fn(),
    setCustomContext: vi.fn(),
    setUserContext: vi.fn(),
    captureError: vi.fn(),
    isEnabled: vi.fn(() => true),
    getCurrentTransaction: vi.fn(() => ({ addLabels: addTransactionLabels })),
    startSpan: vi.fn(() => ({ end })),
    startTransaction: vi.fn(() => null),
  }
}

let agent: ReturnType<typeof makeAgent>

beforeEach(() => {
  agent = makeAgent()
  apmFacade.setApm(agent, { tenantId: 100, channel: 'kiosk' })
  setIsFrontend(true)
})

it('labels the agent once, with what is known', () => {
  expect(agent.addLabels.mock.calls).toEqual([[{ tenant: 'tid100', channel: 'kiosk' }]])
  expect(() => apmFacade.setApm(null)).toThrow('Apm has not been defined.')
})

it('keeps labels for an agent that is yet to come', async () => {
  // The module imported above already has an agent from beforeEach. A fresh copy has none, so its
  // label must wait for setApm and is then sent together with the channel.
  vi.resetModules()
  const early = (await import('./monitoring')).apmFacade
  early.addLabel('shopId', 'aarhus')
  early.setApm(agent, { channel: 'kiosk' })
  expect(agent.addLabels).toHaveBeenLastCalledWith({ shopId: 'aarhus', channel: 'kiosk' })
})

// The label groups similar errors: an application error by its code, a TypeError by a known phrase
// in its message, a plain Error by its whole message. In the third row "is not a function" wins
// over "is not defined", and a RangeError gets no such label.
it.each([
  [AppErrors.ProductIsInactive(), 'Productisinactive'],
  [new TypeError('CANNOT READ PROPERTY x'), 'Cannot read property'],
  [new TypeError('a is not defined, b is not a function'), 'Is not a function'],
  [new Error('Some Failure'), 'Some failure'],
  [new RangeError('Out'), undefined],
])('groups %s as %s', (error, errorMessage) => {
  apmFacade.captureError(error, { appVersion: '1' })
  expect(agent.addTransactionLabels.mock.lastCall?.[0].errorMessage).toBe(errorMessage)
  expect(agent.setCustomContext).toHaveBeenCalledWith({ errorMessage: error.message, appVersion: '1' })
  expect(agent.captureError).toHaveBeenCalledWith(error)
})

describe('a timed function', () => {
  const failing = () => {
    throw new Error('broken')
  }

  it('ends its span when it throws', () => {
    // expect calls the wrapped function itself; the error must still reach the caller.
    expect(apmDecorator(failing, { apmLabel: 'pricing' })).toThrow('broken')
    expect(agent.startSpan).toHaveBeenCalledWith('pricing', '')
    expect(agent.end).toHaveBeenCalledOnce()
  })

  it('runs without a span when monitoring is off', () => {
    agent.isEnabled.mockReturnValue(false)
    expect(apmDecorator((a: number, b: number) => a + b)(1, 2)).toBe(3)
    expect(agent.startSpan).not.toHaveBeenCalled()
    // With logging disabled the function itself comes back, not a wrapper.
    expect(apmDecorator(failing, { loggingEnabled: false })).toBe(failing)
  })
})
