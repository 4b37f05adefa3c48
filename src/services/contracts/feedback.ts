export interface FeedbackSubmission {
  tenantId: number
  emailAddress: string
  phoneNumber: string | null
  message: string
  orderNumber: string | null
  shopName: string | null
  subject: string
  /** The upload's answer, passed on unchanged. */
  attachments: unknown[]
  languageCode: string
}

/** The server's English messages for each field that it refuses. */
export type FeedbackRefusal = Partial<
  Record<'emailAddress' | 'message' | 'phoneNumber' | 'orderNumber', string[]>
>

export type FeedbackUploadRefusal =
  | 'FeedbackUploadImagesMaxLengthExceeded'
  | 'FeedbackUploadImagesMaxSizeExceeded'
  | 'FeedbackUploadImagesInvalidMimeType'
