const sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds))

export interface RetryOptions {
  maxRetry: number
  currentRetry: number
  sleepLen: number
}

/** The same operation, tried again after a failure. */
export const retry =
  <A extends unknown[], R>(
    operation: (...args: A) => Promise<R>,
    { maxRetry, currentRetry, sleepLen }: RetryOptions = { maxRetry: 3, currentRetry: 0, sleepLen: 100 },
  ): ((...args: A) => Promise<R>) =>
  async (...args) => {
    for (let tried = currentRetry; ; tried++) {
      try {
        return await operation(...args)
      } catch (failure) {
        if (tried >= maxRetry) throw failure
        await sleep(sleepLen)
      }
    }
  }

/** Settles after a while; only a flag of exactly true rejects. */
export const delay = <T = null>(
  milliseconds: number,
  value: T = null as T,
  reject: unknown = false,
): Promise<T> => sleep(milliseconds).then(() => (reject === true ? Promise.reject(value) : value))

/** One element after the other; the list may grow while it is walked. */
export const forEachAsync = async <T>(
  list: readonly T[],
  callback: (element: T, index: number, list: readonly T[]) => unknown,
): Promise<void> => {
  for (let index = 0; index < list.length; index++) await callback(list[index] as T, index, list)
}
