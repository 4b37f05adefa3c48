/*
 * Plays random schedules of three simulated tabs that write one shared entry, and checks that they
 * converge. Each tab raises its own counter and prepends to a common list of orders; writes travel
 * through a browser queue to every tab's inbox, the writer's included. Once all queues are empty,
 * the stored entry and the tabs must agree.
 */
import { expect, it } from 'vitest'
import { createSharedEntry } from './sharedEntry'

interface State {
  persistedData: { orders: { id: string }[]; a: number; b: number; c: number }
}
type Field = 'a' | 'b' | 'c'

/** Random numbers that are the same in every run. */
function dice(seed: number) {
  let state = seed * 2654435761 + 1
  return (sides: number) => {
    // The product can exceed what a double holds exactly, but it rounds alike in every run. Rolls
    // lie between 0 and sides - 1.
    state = (state * 1103515245 + 12345) % 2147483648
    return Math.floor((state / 2147483648) * sides)
  }
}

/**
 * Simulates tabs that run in separate processes. A tab sees its own writes at once. Other tabs see them later, in the order
 * in which the browser received them, and not while one of their own writes is pending.
 */
function openBrowser(names: Field[]) {
  let stored: string | undefined
  let writes = 0
  const toBrowser: { from: Field; text: string }[] = []

  const tabs = names.map((name) => {
    let state: State = { persistedData: { orders: [], a: 0, b: 0, c: 0 } }
    // `seen` is the entry as this tab sees it, `known` the one it handled last; a difference means
    // news.
    let seen: string | undefined
    let known: string | undefined
    let underWay = 0
    const changed = new Set<string>()
    const inbox: { from: Field; text: string }[] = []
    const entry = createSharedEntry({
      modules: ['cart'],
      textOf: () => JSON.stringify(state),
    })
    entry.agree('cart')

    // Foreign news is read first, so that this tab's change is merged into it. `update` must run
    // before `state` is replaced, because it takes the change from `state`.
    function meet() {
      const isNews = seen !== known
      const isOverwritten = isNews && entry.read(seen)
      known = seen
      if (changed.size || isOverwritten) {
        entry.update(changed)
        changed.clear()
        const text = entry.text()
        if (text !== known) {
          known = seen = text
          underWay += 1
          writes += 1
          toBrowser.push({ from: name, text })
        }
      }
      if (!isNews) return
      state = entry.saved().cart as State
      entry.agree('cart')
    }
    return {
      inbox,
      state: () => state.persistedData,
      change(id: string) {
        const { orders, [name]: count } = state.persistedData
        state = { persistedData: { ...state.persistedData, [name]: count + 1, orders: [{ id }, ...orders] } }
        changed.add('cart')
        meet()
      },
      hear() {
        const message = inbox.shift()
        if (!message) return
        // While an own write is on its way, a foreign message is skipped: the browser received it
        // earlier, so the own write will replace it.
        if (message.from === name) underWay -= 1
        else if (!underWay) seen = message.text
        meet()
      },
    }
  })
  return {
    tabs,
    writes: () => writes,
    stored: () => (JSON.parse(stored ?? '{}') as { cart: State }).cart.persistedData,
    isQuiet: () => !toBrowser.length && tabs.every(({ inbox }) => !inbox.length),
    deliver() {
      const message = toBrowser.shift()
      if (!message) return
      stored = message.text
      tabs.forEach(({ inbox }) => inbox.push(message))
    },
  }
}

it('loses nothing and comes to rest, however late the tabs hear of each other', () => {
  for (let seed = 1; seed <= 300; seed += 1) {
    const roll = dice(seed)
    const names: Field[] = ['a', 'b', 'c']
    const browser = openBrowser(names)
    const changes = Array.from({ length: 8 }, (_, index) => `order ${index}`)
    const counts = { a: 0, b: 0, c: 0 }
    let steps = 0
    for (let left = [...changes]; left.length || !browser.isQuiet(); steps += 1) {
      const tab = roll(3)
      const step = roll(4)
      // Once no changes are left, a 0 falls through to hearing a message.
      if (step === 0 && left.length) {
        counts[names[tab]!] += 1
        browser.tabs[tab]!.change(left.shift()!)
      } else if (step === 1) browser.deliver()
      else browser.tabs[tab]!.hear()
      if (steps > 5000) throw new Error(`The tabs of seed ${seed} never come to rest`)
    }
    const { orders, ...stored } = browser.stored()
    expect(stored, `seed ${seed}`).toEqual(counts)
    // Single digits make text order equal numeric order. The exact match also rules out an order
    // stored twice.
    expect(orders.map(({ id }) => id).sort(), `seed ${seed}`).toEqual(changes)
    browser.tabs.forEach((tab) => expect(tab.state(), `seed ${seed}`).toEqual(browser.stored()))
    // For 8 changes, fewer than 40 writes may be made, including those that restore overwritten
    // changes.
    expect(browser.writes()).toBeLessThan(5 * changes.length)
  }
})
