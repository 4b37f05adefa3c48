import type { AxiosError } from 'axios'

/** Whether the error is a failed request. Its `response` is missing if there was no answer. */
export const isFailedCall = <T>(failure: unknown): failure is AxiosError<T> =>
  (failure as Partial<AxiosError> | undefined | null)?.isAxiosError === true
