/*
 * Reports different kinds of errors through clientErrorLogger and reads back what was posted and
 * printed. The HTTP client's post and console.error are replaced before each test, so no report is
 * really sent and both outputs can be searched. failedCall builds an Axios failure that holds the
 * sample secrets in its URL, headers, login, body and answer; the leak tests demand that none of
 * them survives.
 */
import { AxiosError, AxiosHeaders } from 'axios'
import { beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { setStoreInstance } from '@/store/storeInstance'
import { apiClient } from './http'
import { clientErrorLogger } from './logger'

let post: MockInstance<typeof apiClient.post>
let print: MockInstance<typeof console.error>

const secrets = ['customer-token-1', 'staff-token-2', 'p4ssw0rd', 'eyJhbGciOi.eyJzdWIiOi.c2ln']
/**
 * Only the last of these has the three dotted parts of a JWT; the others can't be recognised by
 * their shape.
 */
const [customerToken, staffToken, password, oldToken] = secrets as [string, string, string, string]

/** A failed request with a secret in every place where one can occur. */
const failedCall = (header: string, withAnswer: boolean) => {
  const config = {
    url: `/person/${customerToken}`,
    method: 'put',
    headers: new AxiosHeaders({ [header]: customerToken, authorization: staffToken }),
    auth: { username: 'kiosk', password },
    data: JSON.stringify({ password, note: 'body' }),
  }
  const response = {
    status: 500,
    statusText: '',
    headers: {},
    config,
    data: { message: `no ${oldToken}`, error: { code: 7 } },
  }
  return new AxiosError(
    `Refused ${customerToken}`,
    'ERR',
    config,
    undefined,
    withAnswer ? response : undefined,
  )
}

/** The body of the last report. */
const posted = () => JSON.parse(String(post.mock.lastCall?.[1])) as Record<string, unknown>

beforeEach(() => {
  post = vi.spyOn(apiClient, 'post').mockResolvedValue(undefined)
  print = vi.spyOn(console, 'error').mockImplementation(() => {})
  // The staff token also occurs in plain messages below, where no header name marks it; the store
  // holds it as jwtToken.
  setStoreInstance({ getters: { jwtToken: staffToken } } as never)
})

describe('a reported error', () => {
  it.each([
    ['without an answer', failedCall('Authorizationidp', false)],
    ['with an answer, header spelt differently', failedCall('AuthorizationIdp', true)],
    ['inside an application error', AppErrors.CodingError('', failedCall('AUTHORIZATIONIDP', true))],
    ['with a secret in its message', new Error(`Cannot read ${staffToken} of ${oldToken}`)],
    ['of a login form', { password, accessToken: oldToken, msg: `for ${staffToken}` }],
  ])('leaks no secret: %s', async (_name, error) => {
    await clientErrorLogger.postErrorToServer(error)
    // Application errors are also turned into text, because their own string form could carry the
    // wrapped failure's message; for other errors this part is just "false".
    const seen =
      JSON.stringify([posted(), print.mock.calls]) + String(error instanceof AppErrors.Constructor && error)
    for (const secret of secrets) expect(seen).not.toContain(secret)
    // The request body must be gone as a whole. Its note is no secret, so it would still be there
    // if only the known secrets had been replaced.
    expect(seen).not.toContain('"note')
    expect(seen).not.toContain('\\"note')
  })

  it('leaves the failed request fit to be sent again', async () => {
    const failure = failedCall('Authorizationidp', false)
    await clientErrorLogger.postErrorToServer(failure)
    // Reporting has to mask a copy: sending the same request again needs the real token and body.
    expect(failure.config?.headers.get('Authorizationidp')).toBe(customerToken)
    expect(failure.config?.data).toContain('body')
  })

  it('carries its own fields, where it happened, and its stack', async () => {
    const error = AppErrors.ProductIsInactive('gone').addData('productId', 'a')
    await clientErrorLogger.postErrorToServer(error)
    const { traceId } = error
    expect(posted()).toMatchObject({
      traceId,
      errorCode: 'ProductIsInactive',
      data: { productId: 'a' },
      href: window.location.href,
      errorObject: { traceId, errorCode: 'ProductIsInactive', message: error.message },
      STACKTRACE: expect.any(String),
    })
    // The report fields are put on the error itself, not only into what is posted.
    expect(error).toHaveProperty('errorObject.errorCode', 'ProductIsInactive')
  })

  const cyclic: Record<string, unknown> = {}
  // JSON.stringify throws on a record that contains itself, so such a value is reported as its
  // String() text.
  cyclic.self = cyclic
  it.each([
    ['a text', 'broken', { primitiveValue: 'broken' }],
    [
      'a record',
      { msg: 'm' },
      { msg: 'm', errorObject: { msg: 'm', traceId: expect.stringMatching(/^ERR-/) } },
    ],
    ['a frozen record', Object.freeze({ msg: 'm' }), { msg: 'm', errorObject: { msg: 'm' } }],
    ['what JSON cannot hold', cyclic, { primitiveValue: '[object Object]' }],
  ])('may be %s', async (_name, error, report) => {
    await clientErrorLogger.postErrorToServer(error)
    expect(posted()).toMatchObject(report)
  })

  it('is not sent when it asks for that, or is none', async () => {
    const skipped = { skipLogging: true }
    await clientErrorLogger.postErrorToServer(skipped)
    await clientErrorLogger.postErrorToServer(null)
    expect(post).not.toHaveBeenCalled()
    // Unchanged, because the check comes before any report fields are added.
    expect(skipped).toEqual({ skipLogging: true })
  })

  it('never fails its reporter, and a failed post keeps its secrets too', async () => {
    // This failure carries the customer's token in its URL, header and message, and it is printed
    // when the post is rejected.
    post.mockRejectedValue(failedCall('Authorizationidp', false))
    await expect(clientErrorLogger.postErrorToServer({ msg: 'm' })).resolves.toBeUndefined()
    expect(JSON.stringify(print.mock.calls)).not.toContain(customerToken)
  })
})
