/*
 * Plays the stored state's life in one page: a small Vuex store commits, fake timers or page
 * events set off the write, and the entry is read back from `localStorage`. Another tab is
 * imitated by writing the entry directly, with a storage event where the page should hear of it at
 * once. `open()` both restores and starts persistence, and each start stops the one before, so a
 * second call acts like a reload. The last test needs no store, since it works on the saved entry
 * and the tenant's id alone.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createStore } from 'vuex'
import { undisturbed } from './otherTabsPause'
import { leaveOtherTenantsBasket, restoreModules, startPersistence, stopPersistence } from './persistence'
import { flushPersistedState } from './storeInstance'

const modules = {
  basket: {
    // `open` lies outside the listed paths, so it must come back with its initial value while
    // `items` survives.
    state: () => ({ persistedData: { items: [] as string[] }, open: false }),
    mutations: {
      add: (state: { persistedData: { items: string[] } }, item: string) =>
        state.persistedData.items.push(item),
      open: (state: { open: boolean }) => (state.open = true),
    },
  },
  localization: {
    state: () => ({ persistedData: { catalogs: {} } }),
    mutations: {
      texts: (state: { persistedData: object }, catalogs: object) => (state.persistedData = { catalogs }),
    },
  },
}
const paths = ['basket.persistedData', 'localization.persistedData']

const entry = () =>
  JSON.parse(localStorage.getItem('persistedState') ?? 'null') as Record<string, unknown> | null
/**
 * Leaves out the entry's own bookkeeping so that tests compare modules alone. With nothing stored
 * the result is null, not an empty object.
 */
function stored(): unknown {
  const { version: _form, writes: _counts, ...modules } = entry() ?? {}
  return entry() && modules
}
/** What another tab has stored arrives here. */
function receive(other: unknown) {
  localStorage.setItem('persistedState', JSON.stringify(other))
  // Browsers send this event only to other documents, never to the one that wrote, so it has to be
  // dispatched by hand.
  window.dispatchEvent(new StorageEvent('storage', { key: 'persistedState' }))
}
const hidePage = () => {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
}

function open(follow?: (saved: object) => void) {
  // Saved values become the initial state here, before persistence subscribes, so restoring counts
  // as no change. Strict mode makes Vuex raise an error if state is altered outside a mutation.
  const store = createStore({ modules: restoreModules(modules, paths), strict: true })
  startPersistence(store, modules, { paths, follow })
  return store
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  // Vitest runs a function returned from `beforeEach` as the cleanup after each test.
  return () => vi.useRealTimers()
})

describe('the stored state', () => {
  it('is written once for many changes, 250 ms after the first', () => {
    const write = vi.spyOn(localStorage, 'setItem')
    const store = open()
    for (let i = 0; i < 5; i++) {
      store.commit('add', `item ${i}`)
      vi.advanceTimersByTime(40)
    }
    // The commits fall at 0, 40, 80, 120 and 160 ms, and the clock now stands at 200. Later
    // commits don't push the timer back, so the next 50 ms complete the first one's 250.
    expect(stored()).toBeNull()
    vi.advanceTimersByTime(50)
    expect(entry()).toMatchObject({ version: 2, basket: { persistedData: { items: { length: 5 } } } })
    vi.advanceTimersByTime(5000)
    expect(write).toHaveBeenCalledTimes(1)
    expect(open().state).toMatchObject({ basket: { persistedData: { items: { length: 5 } }, open: false } })
  })

  it('wins over a page that the browser kept from before, which starts anew', () => {
    const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
    const store = open()
    store.commit('add', 'burger')
    vi.advanceTimersByTime(250)
    const comeBack = () =>
      window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }) as PageTransitionEvent)
    comeBack()
    expect(reload).not.toHaveBeenCalled()
    // No storage event follows, so only the comparison on `pageshow` can notice that the entry
    // differs from what this page stored.
    localStorage.setItem('persistedState', '{"basket":{"persistedData":{"items":[]}}}')
    comeBack()
    expect(reload).toHaveBeenCalledOnce()
  })

  it.each([
    ['other changes of another tab', { basket: { persistedData: { items: ['fries'] } } }],
    ['the entry of another brand', { salad: { persistedData: { items: ['leaves'] } } }],
  ])('is written on top of %s, and never starts the page anew', (_name, other) => {
    const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
    // Without `follow` the store keeps its own "burger" when the other entry arrives. The next
    // commit marks the whole basket as changed, and both items are written.
    const store = open()
    store.commit('add', 'burger')
    vi.advanceTimersByTime(250)
    receive(other)
    store.commit('add', 'fries')
    vi.advanceTimersByTime(250)
    expect(stored()).toMatchObject({ basket: { persistedData: { items: ['burger', 'fries'] } } })
    expect(reload).not.toHaveBeenCalled()
  })

  it('gets back what another tab has overwritten without having seen it, once', () => {
    const store = open()
    store.commit('texts', { da: 1 })
    vi.advanceTimersByTime(250)
    // The entry before the burger: what a slower tab still believes to be stored when it writes
    // its texts.
    const seen = entry()!
    store.commit('add', 'burger')
    vi.advanceTimersByTime(250)
    const write = vi.spyOn(localStorage, 'setItem')
    // The burger is missing from this entry, which counts as overwritten, so it is stored again
    // within the event, without waiting for a timer. The newer texts stay because they didn't
    // change here.
    receive({ ...seen, localization: { persistedData: { catalogs: { da: 2 } } } })
    expect(stored()).toEqual({
      basket: { persistedData: { items: ['burger'] } },
      localization: { persistedData: { catalogs: { da: 2 } } },
    })
    // A tab that has seen the item may remove it again.
    receive({ ...entry(), basket: { persistedData: { items: [] } } })
    expect(stored()).toMatchObject({ basket: { persistedData: { items: [] } } })
    // Three writes since the spy began: the first `receive`, the repair, and the second `receive`.
    // A fourth would mean that the removal had been undone.
    expect(write).toHaveBeenCalledTimes(3)
  })

  it('takes over nothing while a payment or a login comes back, and all of it afterwards', async () => {
    const follow = vi.fn()
    open(follow)
    const other = { basket: { persistedData: { items: ['fries'] } } }
    await undisturbed(async () => {
      // The page notes that it is behind but doesn't call `follow` while the work is under way.
      // When the work ends, the reader set by `startPersistence` catches up, and it must do so
      // only once.
      receive(other)
      expect(follow).not.toHaveBeenCalled()
    })
    expect(follow).toHaveBeenCalledExactlyOnceWith(other)
  })

  it('keeps what another tab has stored of modules that did not change here', () => {
    const store = open()
    store.commit('add', 'burger')
    vi.advanceTimersByTime(250)
    localStorage.setItem(
      'persistedState',
      '{"basket":{},"localization":{"persistedData":{"catalogs":{"da":1}}}}',
    )
    // Only the basket is marked as changed. The write finds the other entry by comparing the
    // storage with what it last knew, and leaves the texts as they are there.
    store.commit('add', 'fries')
    vi.advanceTimersByTime(250)
    expect(stored()).toEqual({
      basket: { persistedData: { items: ['burger', 'fries'] } },
      localization: { persistedData: { catalogs: { da: 1 } } },
    })
  })

  it.each([
    ['the page is hidden', hidePage],
    ['the page is left', () => window.dispatchEvent(new Event('pagehide'))],
    ['a login or payment takes over', flushPersistedState],
  ])('is written at once when %s', (_name, leave) => {
    open().commit('add', 'item')
    leave()
    // The clock hasn't moved since the commit, so the 250 ms timer can't be what wrote this.
    expect(stored()).toMatchObject({ basket: { persistedData: { items: ['item'] } } })
  })

  it('gives up the texts when the storage is full, and never fails a change', () => {
    const room = 200
    // Bound before the spy is set, so that the mock can reach the real method without calling
    // itself.
    const setItem = localStorage.setItem.bind(localStorage)
    localStorage.setItem('persistedTexts', 'x'.repeat(room))
    vi.spyOn(localStorage, 'setItem').mockImplementation((key, value) => {
      // Texts of 200 characters fill the room of 200, so the first attempt fails whatever its
      // length. Once they are removed, the short entry fits.
      const used = localStorage.getItem('persistedTexts')?.length ?? 0
      if (used + value.length > room) throw new DOMException('full', 'QuotaExceededError')
      setItem(key, value)
    })
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    const store = open()
    store.commit('add', 'item')
    flushPersistedState()
    expect(stored()).toMatchObject({ basket: { persistedData: { items: ['item'] } } })
    expect(localStorage.getItem('persistedTexts')).toBeNull()
    // This entry alone exceeds 200 characters, so the second attempt fails too. That gives the
    // single warning, while the commit itself still succeeds.
    store.commit('add', 'y'.repeat(room))
    flushPersistedState()
    expect(warn).toHaveBeenCalledOnce()
  })

  it('stays away once the storage has been emptied for the next customer', () => {
    const store = open()
    store.commit('add', 'item')
    // The first item's write is still pending here. Stopping must drop it as well as ignore the
    // later commit and `pagehide`, or the next customer would find this basket.
    stopPersistence()
    localStorage.clear()
    store.commit('add', 'another')
    window.dispatchEvent(new Event('pagehide'))
    vi.advanceTimersByTime(1000)
    expect(stored()).toBeNull()
  })
})

it('leaves basket, orders and shop behind with their tenant, and nothing else', () => {
  const saved = {
    cart: { persistedData: { newCartData: { productSelections: ['classic'] }, sentOrders: [{}] } },
    shop: { persistedData: { globalSelectedShop: 'Horsens' } },
    userData: { persistedData: { name: 'Ida' } },
  }
  localStorage.setItem('persistedState', JSON.stringify(saved))
  // With no tenant noted yet, the first call only notes 100 and keeps the basket. The second finds
  // the same tenant and changes nothing.
  leaveOtherTenantsBasket(100)
  leaveOtherTenantsBasket(100)
  expect(entry()).toEqual(saved)
  // From `cart` only the two named fields go, so its `persistedData` stays as an empty object,
  // whereas that of `shop` goes as a whole.
  leaveOtherTenantsBasket(103)
  expect(entry()).toEqual({
    cart: { persistedData: {} },
    shop: {},
    userData: saved.userData,
  })
})
