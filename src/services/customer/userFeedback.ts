import appconfig from '@/config/appconfig'
import type { FeedbackSubmission } from '@/services/contracts'
import { apiClient } from '@/services/http'

type Feedback = Omit<FeedbackSubmission, 'tenantId' | 'attachments'> & { attachments?: unknown[] }

/** What customers write to the customer service. */
export const userFeedbackService = Object.freeze({
  send: ({ attachments = [], ...feedback }: Feedback) => {
    const body: FeedbackSubmission = { tenantId: appconfig.tenantId, ...feedback, attachments }
    return apiClient.post('feedback', body)
  },
  /** The answer is the list of attachments to send along with the feedback. */
  uploadImages({ formData }: { formData: FormData }) {
    formData.append('tenantId', String(appconfig.tenantId))
    // Only the browser knows what parts the body from its next part.
    return apiClient.post<unknown[]>('feedback/upload-images', formData, {
      headers: { 'Content-Type': false },
    })
  },
})
