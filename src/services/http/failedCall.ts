import type { AxiosError } from 'axios'

/** A call that was not answered as it should be; `response` is missing where no answer came. */
export const isFailedCall = <T>(failure: unknown): failure is AxiosError<T> =>
  (failure as Partial<AxiosError> | undefined | null)?.isAxiosError === true
