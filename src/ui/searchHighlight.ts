import { escapeRegExp } from '@/services/appUtils/records'

/** Cuts a text so that every second piece, from the second on, is one of the searched words. */
export function splitAtMatches(text: string | null | undefined, search: string | null | undefined): string[] {
  const words = (search ?? '').trim().split(/\s+/).filter(Boolean).map(escapeRegExp)
  return words.length ? (text ?? '').split(new RegExp(`(${words.join('|')})`, 'gi')) : [text ?? '']
}
