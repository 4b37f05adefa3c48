/* What each wait for an answer has to settle: how long it may take, and whether the answer still counts. */

/**
 * How long customers are kept waiting at most, in milliseconds: for `within`, and as the `timeout` of a request. Requests
 * that name none end after `answer`.
 */
export const patience = {
  /** For what only makes a page nicer. */
  extra: 1_000,
  /** For what the next page is better with, though it opens without. */
  page: 3_000,
  /** For what they have asked for: then it has failed, and they are told. */
  answer: 15_000,
  /** For a long list, which a slow line takes its time for. */
  list: 30_000,
  /** For an order and its payment: the shop may have them though no answer comes, so that giving up helps nobody. */
  order: 60_000,
  /** For files, which a slow line carries for minutes, and for the work of staff. */
  longest: 300_000,
}

/** Whoever waits goes on after so long, with `otherwise` for an answer. The work itself is not stopped. */
export function within<T, O = undefined>(
  patienceMs: number,
  work: Promise<T>,
  otherwise?: O,
): Promise<T | O> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = new Promise<O>((resolve) => {
    timer = setTimeout(() => resolve(otherwise as O), patienceMs)
  })
  return Promise.race([work, end]).finally(() => clearTimeout(timer))
}

/**
 * Called before a wait, for after it: is this still the shop, the customer or the dish that the answer is for?
 *
 *     const isSameShop = sameAsNow(() => getters.globalSelectedShop?.id)
 *     const rules = await fetchRules()
 *     if (!isSameShop()) return
 */
export function sameAsNow(...subjects: (() => unknown)[]): () => boolean {
  const asked = subjects.map((read) => read())
  return () => subjects.every((read, place) => read() === asked[place])
}

const underWay = new Map<string, Promise<unknown>>()

/**
 * Asks, or joins the same question that is still under way. Customers close a dialog that stays silent and open it
 * again: the time until they are told goes on, and does not begin anew.
 */
export function askTogether<T>(question: unknown, ask: () => Promise<T>): Promise<T> {
  const key = JSON.stringify(question)
  const running = underWay.get(key) as Promise<T> | undefined
  if (running) return running
  const answer = ask().finally(() => underWay.delete(key))
  underWay.set(key, answer)
  return answer
}
