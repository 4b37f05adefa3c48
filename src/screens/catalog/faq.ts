import type { FaqMarkupNode } from '@/domains2/orders/types'

interface FaqDocument {
  mainEntity?: { name?: string; acceptedAnswer?: { text?: string } }[]
}

export interface FaqEntry {
  question: string
  answer: string
}

/** Reads the structured data in a text. The editor may have added markup. */
export function readFaqDocument(content: string | undefined): FaqDocument | undefined {
  try {
    const read: unknown = JSON.parse((content ?? '').replace(/<[^>]*>/g, ''))
    return typeof read === 'object' && read !== null ? read : undefined
  } catch {
    return undefined
  }
}

/** The questions and answers in a text. A text without structured data becomes one answer. */
export function readFaq({ content, name = '' }: Pick<FaqMarkupNode, 'content' | 'name'>): FaqEntry[] {
  const found = readFaqDocument(content)
  if (!found) return content ? [{ question: name, answer: content }] : []
  const entries = Array.isArray(found.mainEntity) ? found.mainEntity : []
  return entries.map((entry) => ({ question: entry?.name ?? '', answer: entry?.acceptedAnswer?.text ?? '' }))
}
