/*
 * Checks with real Vuex stores and fake timers that texts pass from one visit to the next. Each
 * call of `open` plays a visit: a new store on the same local storage.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { createStore } from 'vuex'
import { localization } from './modules/localization'
import { keepTexts } from './storedTexts'
import type { AppStore } from './types'

const danish = { common: { ok: 'Ja tak' } }
const dishes = { product: { 7: { name: 'Pommes' } } }

function open() {
  const store = createStore({ modules: { localization: localization as never } }) as unknown as AppStore
  keepTexts(store)
  return store
}
const texts = ({ getters }: AppStore) => [getters.catalogs, getters.dynamicCatalogs]

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  return () => vi.useRealTimers()
})

it('come back on the next visit, and are written only when they have changed', () => {
  const first = open()
  first.commit('ADD_CATALOG', ['da', danish])
  first.commit('SET_DYNAMIC_CATALOG', ['da', dishes])
  vi.advanceTimersByTime(2000)
  // Set up after the first store's write, so that it sees only what the second visit writes.
  const write = vi.spyOn(localStorage, 'setItem')
  const next = open()
  expect(texts(next)).toEqual([{ da: danish }, { da: dishes }])
  next.commit('CLEAR_LOCALIZATION_CACHE')
  // A clone is another object with the same content, so only a comparison by content can find that
  // nothing changed.
  next.commit('ADD_CATALOG', ['da', structuredClone(danish)])
  next.commit('SET_DYNAMIC_CATALOG', ['da', structuredClone(dishes)])
  vi.advanceTimersByTime(2000)
  expect(write).not.toHaveBeenCalled()
  // A change of country leaves the page at once.
  next.commit('CLEAR_LOCALIZATION_CACHE')
  // No time has passed since the commit, so the write must come from this event and not from the
  // timer.
  window.dispatchEvent(new Event('pagehide'))
  expect(texts(open())).toEqual([{}, {}])
})

// Broken JSON, a list instead of a record, and fields of the wrong type.
it.each(['{"catalogs":', '[]', '{"catalogs":{"da":"Ja"},"dynamicCatalogs":null}'])(
  'never stop the start when they are damaged: %s',
  (damaged) => {
    localStorage.setItem('persistedTexts', damaged)
    expect(texts(open())).toEqual([{}, {}])
  },
)
