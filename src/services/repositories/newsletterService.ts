import { apiClient, type Reply } from '@/services/http'

export type SubscriberStatus = 'subscribed' | 'archived' | 'unsubscribed'

/** Named as the newsletter service names them. */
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
  /** `email` comes encoded. An answer without a body: the list does not know the address. */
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
