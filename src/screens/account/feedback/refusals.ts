import type { FeedbackRefusal, FeedbackUploadRefusal } from '@/services/contracts'

/*
 * Translates the server's reasons for refusing feedback or pictures into text keys.
 */

/** In the order in which the errors are shown. */
const fields = ['emailAddress', 'message', 'phoneNumber', 'orderNumber'] as const

const uploadErrors: Record<FeedbackUploadRefusal, string> = {
  FeedbackUploadImagesMaxLengthExceeded: 'uploadImagesMaxLengthExceeded',
  FeedbackUploadImagesMaxSizeExceeded: 'uploadImagesMaxSizeExceeded',
  FeedbackUploadImagesInvalidMimeType: 'uploadImagesInvalidMimeType',
}

const fieldErrors: Record<string, string> = {
  "'emailAddress' is missing.": 'missingEmail',
  "'emailAddress' must be valid email.": 'invalidEmail',
  'Message should have less than 1000 characters!': 'messageTooLong',
  'Message is required!': 'messageRequired',
  "'message' must be a text.": 'messageNotAText',
  "'phoneNumber' must be valid telephone number.": 'invalidPhoneNumber',
  "'orderNumber' must be a text.": 'invalidOrderNumber',
}

const known = (table: Record<string, string>, text: string): string[] =>
  Object.hasOwn(table, text) ? [table[text]!] : []

/** Empty if the server gave no reason that helps the customer. */
export function refusalKeys(failure: unknown): string[] {
  const { response } = (failure ?? {}) as {
    response?: { data?: { errorCode?: string; data?: { validationResult?: FeedbackRefusal } } }
  }
  const { errorCode = '', data } = response?.data ?? {}
  const reasons = fields.flatMap((field) => data?.validationResult?.[field] ?? [])
  return [...known(uploadErrors, errorCode), ...reasons.flatMap((reason) => known(fieldErrors, reason))]
}
