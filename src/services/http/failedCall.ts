import { isHttpFailure } from '@/domains2/libraries/mask'
import type { Answer, Call } from './send'

/** A call that the server refused, or did not answer: then there is no response. */
export class FailedCall<T = unknown> extends Error {
  constructor(
    message: string,
    readonly config: Call,
    readonly response?: Answer<T>,
  ) {
    super(message)
    this.name = 'FailedCall'
  }
}

export const isFailedCall = <T = unknown>(failure: unknown): failure is FailedCall<T> =>
  isHttpFailure(failure)
