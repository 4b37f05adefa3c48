export interface FeedbackSubmission {
  tenantId: number
  emailAddress: string
  phoneNumber: string | null
  message: string
  orderNumber: string | null
  shopName: string | null
  subject: string
  /** As the upload has answered. */
  attachments: unknown[]
  languageCode: string
}

/** The server's English words about each field that it refuses. */
export type FeedbackRefusal = Partial<
  Record<'emailAddress' | 'message' | 'phoneNumber' | 'orderNumber', string[]>
>

export type FeedbackUploadRefusal =
  | 'FeedbackUploadImagesMaxLengthExceeded'
  | 'FeedbackUploadImagesMaxSizeExceeded'
  | 'FeedbackUploadImagesInvalidMimeType'
