import { isRecord } from './stateTree'

/** How long another tab may still write without having seen this tab's last write. */
const longestDelayMs = 10_000
const keptPages = 20

/** This tab's change of a module: its state as text, before and after. */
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

/** Finds writes of this tab that another one has overwritten. Each tab counts its writes and stores the counts. */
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
    /** This tab's changes that other tabs may not have seen yet. */
    latest: (): Change[] => open.filter(isRecent).flatMap(({ changes }) => changes),
    /** Whether this tab has never seen the entry's last write, since it was overwritten at once, most likely by this tab. */
    isUnseen(stored: unknown): boolean {
      // Each write puts its own page first.
      const [page, count] = Object.entries(isRecord(stored) ? stored : {})[0] ?? []
      const known = counts.find(([name]) => name === page)?.[1] ?? 0
      return open.some(isRecent) && Number(count) > known
    },
    /** Reads an entry, and returns this tab's changes that it has overwritten. */
    takeLost(stored: unknown): Change[] {
      // An entry without counts is new: another tab has emptied the storage, so that nothing from before returns.
      if (!isRecord(stored)) {
        open = []
        return []
      }
      counts = Object.entries(stored).filter(
        (entry): entry is [string, number] => typeof entry[1] === 'number',
      )
      const known = Number(stored[page] ?? 0)
      const lost = open.filter((write) => write.count > known && isRecent(write))
      if (lost.length) countWrite()
      // The caller writes these changes again.
      for (const write of lost) write.count = count
      return lost.flatMap(({ changes }) => changes)
    },
  }
}
