import { isRecord } from './stateTree'

/** So long may another page write without having seen what this one wrote; on a busy machine it takes its time. */
const longestDelayMs = 10_000
const keptPages = 20

/** What this page changed in a module: its own text before and after. */
export interface Change {
  module: string
  before: string
  after: string
}

interface Write {
  count: number
  at: number
  changes: Change[]
}

/** Tells which writes of this page an entry knows. Each page counts its own, and every entry carries the counts. */
export function createWriteLog() {
  const page = `p${Math.random().toString(36).slice(2, 10)}`
  let counts: [string, number][] = []
  let count = 0
  let open: Write[] = []

  const isRecent = ({ at }: Write) => performance.now() - at < longestDelayMs
  function countWrite() {
    count += 1
    counts = [[page, count] as [string, number], ...counts.filter(([name]) => name !== page)]
  }

  return {
    entries: () => Object.fromEntries(counts.slice(0, keptPages)),
    add(changes: Change[]): void {
      countWrite()
      open = [...open.filter(isRecent), { count, at: performance.now(), changes }]
    },
    /** Takes note of an entry, and answers with the changes that it has overwritten without knowing them. */
    takeLost(stored: unknown): Change[] {
      // An entry that was begun anew carries no counts.
      if (!isRecord(stored)) return []
      counts = Object.entries(stored).filter(
        (entry): entry is [string, number] => typeof entry[1] === 'number',
      )
      const known = Number(stored[page] ?? 0)
      const lost = open.filter((write) => write.count > known && isRecent(write))
      if (lost.length) countWrite()
      // They are written once more now.
      for (const write of lost) write.count = count
      return lost.flatMap(({ changes }) => changes)
    },
  }
}
