import { firebaseTopicsEnum as topics } from '@/config/appconfig'

/** The push topic of each plan's members. */
export const planTopics: Readonly<Record<string, string>> = {
  'ZuzovovOROD Basic': topics.zuzovovOrodBasicMembers,
  'ZuzovovOROD Premium': topics.zuzovovOrodPremiumMembers,
  'ZuzovovOROD Exclusive': topics.zuzovovOrodExclusiveMembers,
}
