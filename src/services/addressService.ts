import { outsideServices } from '@/config/env'

/*
 * The public Danish address service. It is called without our HTTP client, so that it gets none of our headers.
 */

const patienceMs = 10_000

async function ask<T>(path: string, query: Record<string, string>): Promise<T> {
  const call = new AbortController()
  const limit = setTimeout(() => call.abort(), patienceMs)
  try {
    const answer = await fetch(`${outsideServices.addresses}/${path}?${new URLSearchParams(query)}`, {
      signal: call.signal,
    })
    if (!answer.ok) throw new Error(`The address service answered ${answer.status}`)
    return (await answer.json()) as T
  } finally {
    clearTimeout(limit)
  }
}

type SuggestionType = 'vejnavn' | 'adgangsadresse' | 'adresse'

/** A street, a house or a complete address, depending on how much has been typed. */
export interface AddressSuggestion {
  type: SuggestionType
  /** Several lines */
  tekst: string
  caretpos?: number
  data?: { id?: string }
}

/** What to search for next after a customer has chosen a street, or a house with several flats. */
const followUp: Partial<Record<SuggestionType, SuggestionType>> = {
  vejnavn: 'adgangsadresse',
  adgangsadresse: 'adresse',
}
export const isWholeAddress = ({ type }: AddressSuggestion): boolean => !followUp[type]

/** The address on one line. If it doesn't fit, it only breaks between its parts. */
export const oneLineAddress = ({ tekst }: AddressSuggestion): string =>
  tekst
    .split('\n')
    .map((line) => line.replaceAll(' ', '\u00a0'))
    .join(', ')

/** Suggestions for the typed text, or for the houses and flats of the street or house that was chosen. */
export const findAddresses = (text: string, picked?: AddressSuggestion): Promise<AddressSuggestion[]> =>
  ask('autocomplete', {
    q: text,
    type: 'adresse',
    caretpos: String(picked?.caretpos ?? text.length),
    multilinje: 'true',
    ...(picked && { startfra: followUp[picked.type] ?? 'adresse' }),
    ...(picked?.type === 'adgangsadresse' && picked.data?.id && { adgangsadresseid: picked.data.id }),
  })

export interface LocatedAddress {
  /** Longitude */
  x: number
  /** Latitude */
  y: number
  betegnelse: string
}

export const reverseGeocodingService = Object.freeze({
  getAddressFromLocation: (x: number, y: number): Promise<LocatedAddress> =>
    ask('adgangsadresser/reverse', { x: String(x), y: String(y), struktur: 'mini' }),
})
