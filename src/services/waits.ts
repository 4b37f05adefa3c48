/* For waiting for an answer: how long it may take, and whether it is still wanted when it comes. */

/**
 * The longest waits, in milliseconds: for `within`, and as the `timeout` of a request. Without a `timeout`, a GET request ends
 * after `answer`, and one that changes something after `order`.
 */
export const patience = {
  /** For something that only makes a page nicer. */
  extra: 1_000,
  /** For something that the next page can open without. */
  page: 3_000,
  /** For something that the customer has asked for. After that time they are told that there is no answer yet. */
  answer: 15_000,
  /** For a long list, which takes time on a slow line. */
  list: 30_000,
  /** For an order, a payment and every other change. It may have been made even if no answer comes, so we give up late. */
  order: 60_000,
  /** For files, which can take minutes on a slow line, and for staff pages. */
  longest: 300_000,
}

/** Waits for `work`, but no longer than `patienceMs`. After that it resolves with `otherwise`; `work` is not stopped. */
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
 * Call it before a wait. The function that it returns tells after the wait whether shop, customer or dish are still the same.
 *
 *     const isSameShop = sameAsNow(() => getters.globalSelectedShop?.id)
 *     const rules = await fetchRules()
 *     if (!isSameShop()) return
 */
export function sameAsNow(...subjects: (() => unknown)[]): () => boolean {
  const asked = subjects.map((read) => read())
  return () => subjects.every((read, place) => read() === asked[place])
}

interface Question {
  answer: Promise<unknown>
  waiting: (() => boolean)[]
  isMissed?: boolean
}
const questions = new Map<string, Question>()

/**
 * Calls `ask`, unless the same question is still waiting for its answer: then both callers get that one. A customer who
 * closes a silent dialog and opens it again would otherwise wait for the full time each time. `isWaiting` tells whether
 * the customer still sees the caller. If the question fails while no caller is seen, the next one gets that failure.
 */
export function askTogether<T>(
  question: unknown,
  ask: () => Promise<T>,
  isWaiting: () => boolean = () => true,
): Promise<T> {
  const key = JSON.stringify(question)
  const known = questions.get(key)
  if (known) {
    known.waiting.push(isWaiting)
    if (known.isMissed) questions.delete(key)
    return known.answer as Promise<T>
  }
  const answer = ask()
  const asked: Question = { answer, waiting: [isWaiting] }
  questions.set(key, asked)
  const forget = () => void (questions.get(key) === asked && questions.delete(key))
  answer.then(forget, () => {
    if (asked.waiting.some((isSeen) => isSeen())) return forget()
    asked.isMissed = true
    setTimeout(forget, patience.answer)
  })
  return answer
}
