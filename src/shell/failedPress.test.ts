/*
 * Checks which failures of a pressed button lead to a dialog, and with which text. Each case fails
 * twice with the same error: once when the page is mounted and once when the button is pressed.
 * Vue hands both to the error handler, which calls tellFailedPress with a store that has nothing
 * but a commit mock.
 */
import { mount } from '@vue/test-utils'
import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios'
import { defineComponent, h, onMounted } from 'vue'
import { expect, it, vi } from 'vitest'
import { tellFailedPress } from './failedPress'

const failed = (method: string, status?: number, data: unknown = '<html>') => {
  const config = { method } as InternalAxiosRequestConfig
  // Without a status there is no response, as when the connection breaks.
  const response = status ? ({ status, data, config } as AxiosResponse) : undefined
  return new AxiosError('failed', undefined, config, undefined, response)
}
const fails = async (failure: unknown) => {
  await Promise.resolve()
  throw failure
}

it.each([
  ['a question', failed('get', 500), 'common.errorWithTryAgainLater'],
  ['a change that was refused', failed('post', 400, {}), 'common.errorWithTryAgainLater'],
  ['a change that may have been made', failed('post', 502), 'common.changeUnclear'],
  ['a change without an answer', failed('put'), 'common.changeUnclear'],
  ['what the HTTP layer has shown', failed('post', 400, { errorCode: 'OrderEmptyError' }), undefined],
  ['no request', new TypeError('x is undefined'), undefined],
])('tells once that a press came to nothing: %s', async (_, failure, text) => {
  const commit = vi.fn()
  const errorHandler = vi.fn((error: unknown, _page: unknown, place: string) =>
    tellFailedPress(error, place, { commit } as never),
  )
  const Child = defineComponent({
    emits: ['press'],
    setup:
      (_props, { emit }) =>
      () =>
        h('button', { onClick: () => emit('press') }),
  })
  const page = mount(
    defineComponent({
      setup() {
        // Background work fails in silence.
        onMounted(() => fails(failure))
        // The handler returns the promise, which lets Vue catch the rejection and name the place.
        return () => h(Child, { onPress: () => fails(failure) })
      },
    }),
    { global: { config: { errorHandler } } },
  )
  // Wait for the failure of the mounting first, so that the second call belongs to the press.
  await vi.waitFor(() => expect(errorHandler).toHaveBeenCalledOnce())
  expect(commit).not.toHaveBeenCalled()
  await page.get('button').trigger('click')
  await vi.waitFor(() => expect(errorHandler).toHaveBeenCalledTimes(2))
  // Comparing the whole list also proves that no second dialog was asked for.
  expect(commit.mock.calls).toEqual(text ? [['SET_GLOBAL_INFO_DIALOG', text]] : [])
})
