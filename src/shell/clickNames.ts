/*
 * Gives the current monitoring transaction a name of the form page/element at each click on the
 * window. The page and an id label come from the address, the element's name from a marked element
 * around the click or from the target itself. Without a name the transaction keeps its own, but
 * the label has already been set by then.
 */
import { apmFacade, type Transaction } from '@/services/monitoring'

const longestName = 30
const searchedElements = 11

const danishLetters: Record<string, string> = { æ: 'ae', ø: 'oe', å: 'aa', Æ: 'Ae', Ø: 'Oe', Å: 'Aa' }

const replaceDanishChars = (text: string): string =>
  text.replace(/[æøåÆØÅ]/g, (letter) => danishLetters[letter] ?? letter)

const removeNonAsciiChars = (text: string): string =>
  [...text].filter((letter) => letter.charCodeAt(0) <= 127).join('')

function nameOf(event: Event, target: HTMLElement): string {
  const path = event.composedPath().filter((node): node is Element => node instanceof Element)
  // The path runs from the innermost element outwards, so the nearest mark wins.
  const marked = path.slice(0, searchedElements).find((element) => element.hasAttribute('data-apm-span'))
  if (marked) return marked.getAttribute('data-apm-span') ?? ''
  return target.getAttribute('name') || target.id || (target.innerText ?? '').replace(/\s+/g, '')
}

/** Names a click in the monitoring after its page and element, and labels it with the id in the address. */
export function nameClick(event: Event, transaction: Transaction | null | undefined): void {
  const { target } = event
  if (!(target instanceof HTMLElement) || !transaction || transaction.ended) return
  // Queries may hold e-mail addresses and tokens.
  const address = target.ownerDocument.location.href.replace(/\?[^#]*/g, '')
  const [, , , page = '', id, ...rest] = address.split('/')
  if (id) transaction.addLabels?.({ [`${page}Id`]: id })
  else if (rest[0]) apmFacade.addCustomContext('additionalURIData', rest.join('_'))

  const name = nameOf(event, target)
  if (!name) return
  // Danish letters are replaced before the filter, which would drop them: "Tilføj" on the menu
  // page becomes "menu/Tilfoej".
  transaction.name = removeNonAsciiChars(replaceDanishChars(`${page}/${name.slice(0, longestName)}`))
}

export const nameClicks = (): void =>
  window.addEventListener('click', (event) => nameClick(event, apmFacade.getCurrentTransaction()))
