import { patience } from '@/services/waits'

const sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds))

export interface RetryOptions {
  maxRetry: number
  currentRetry: number
  sleepLen: number
  /** A failure that comes later ends it: the server may still be busy with what it was sent, and nobody waits any more. */
  longestMs?: number
}

const usualRetry: RetryOptions = {
  maxRetry: 3,
  currentRetry: 0,
  sleepLen: 100,
  longestMs: patience.answer,
}

/** Returns a function that repeats the operation after a failure. */
export const retry =
  <A extends unknown[], R>(
    operation: (...args: A) => Promise<R>,
    { maxRetry, currentRetry, sleepLen, longestMs = Infinity }: RetryOptions = usualRetry,
  ): ((...args: A) => Promise<R>) =>
  async (...args) => {
    const begunAt = Date.now()
    for (let tried = currentRetry; ; tried++) {
      try {
        return await operation(...args)
      } catch (failure) {
        if (tried >= maxRetry || Date.now() - begunAt >= longestMs) throw failure
        await sleep(sleepLen)
      }
    }
  }

/** Resolves after some time, or rejects if the flag is exactly true. */
export const delay = <T = null>(
  milliseconds: number,
  value: T = null as T,
  reject: unknown = false,
): Promise<T> => sleep(milliseconds).then(() => (reject === true ? Promise.reject(value) : value))

/** Handles one element after the other. Elements that are added meanwhile are included. */
export const forEachAsync = async <T>(
  list: readonly T[],
  callback: (element: T, index: number, list: readonly T[]) => unknown,
): Promise<void> => {
  for (let index = 0; index < list.length; index++) await callback(list[index] as T, index, list)
}
