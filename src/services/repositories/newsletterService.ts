import { apiClient, type Reply } from '@/services/http'

export type SubscriberStatus = 'subscribed' | 'archived' | 'unsubscribed'

/** The newsletter service's names for these fields. */
export interface MergeFields {
  FNAME?: string
  PHONE?: string
}

export interface NewsletterMember {
  status: SubscriberStatus
  mergeFields?: MergeFields
}

interface Subscriber {
  tenantId: number
  email: string
  mergeFields: MergeFields
}

const path = '/mailchimp-newsletter'

export const newsletterService = Object.freeze({
  /** `email` must be encoded. The answer has no body if the address isn't on the list. */
  getMemberInfo: ({
    tenantId,
    email,
  }: {
    tenantId: number
    email: string
  }): Promise<Reply<NewsletterMember | ''>> => apiClient.get(`${path}/?tenantId=${tenantId}&email=${email}`),
  subscribeToNewsletter: (params: Subscriber): Promise<Reply<unknown>> => apiClient.post(path, { params }),
  updateUserSubscriptionStatus: (
    params: Subscriber & { status: SubscriberStatus },
  ): Promise<Reply<unknown>> => apiClient.put(path, { params }),
})
