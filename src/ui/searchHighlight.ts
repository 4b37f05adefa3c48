import { escapeRegExp } from '@/services/appUtils/records'

/** Splits a text into pieces. The second, fourth and so on are the matches. */
export function splitAtMatches(text: string | null | undefined, search: string | null | undefined): string[] {
  const words = (search ?? '').trim().split(/\s+/).filter(Boolean).map(escapeRegExp)
  return words.length ? (text ?? '').split(new RegExp(`(${words.join('|')})`, 'gi')) : [text ?? '']
}
