import appconfig from '@/config/appconfig'
import type { FeedbackSubmission } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { patience } from '@/services/waits'

type Feedback = Omit<FeedbackSubmission, 'tenantId' | 'attachments'> & { attachments?: unknown[] }

/** Messages from customers to the customer service. */
export const userFeedbackService = Object.freeze({
  send: ({ attachments = [], ...feedback }: Feedback) => {
    const body: FeedbackSubmission = { tenantId: appconfig.tenantId, ...feedback, attachments }
    return apiClient.post('feedback', body)
  },
  /** The answer is the list of attachments to send along with the feedback. */
  uploadImages({ formData }: { formData: FormData }) {
    formData.append('tenantId', String(appconfig.tenantId))
    // The browser must set this header itself, because it contains the separator of the form's parts.
    return apiClient.post<unknown[]>('feedback/upload-images', formData, {
      headers: { 'Content-Type': false },
      timeout: patience.longest,
    })
  },
})
