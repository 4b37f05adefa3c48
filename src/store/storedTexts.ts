/*
 * Carries texts from one visit to the next through a storage entry. `keepTexts` first commits the
 * saved trees, then watches the mutations in `changes` and writes the result after a delay or when
 * the page is left.
 */
import { localStore } from '@/config/browserStorage'
import { isTextTree } from '@/i18n/mergeTexts'
import { ADD_CATALOG, CLEAR_LOCALIZATION_CACHE, REMOVE_CATALOG, SET_DYNAMIC_CATALOG } from './mutation-types'
import { textsKey } from './persistence'
import { isRecord, parseEntry } from './stateTree'
import type { AppStore } from './types'

const writeDelayMs = 2000
const changes = [ADD_CATALOG, SET_DYNAMIC_CATALOG, REMOVE_CATALOG, CLEAR_LOCALIZATION_CACHE]

/**
 * Restores the texts of the last visit, and stores the current ones. They have their own entry, because they are long and
 * rarely change.
 */
export function keepTexts(store: AppStore): void {
  const saved = parseEntry(localStore.read(textsKey))
  const bringBack = (texts: unknown, type: typeof ADD_CATALOG | typeof SET_DYNAMIC_CATALOG) => {
    for (const [locale, tree] of Object.entries(isRecord(texts) ? texts : {}))
      if (isTextTree(tree)) store.commit(type, [locale, tree])
  }
  bringBack(saved?.catalogs, ADD_CATALOG)
  bringBack(saved?.dynamicCatalogs, SET_DYNAMIC_CATALOG)

  let timer: ReturnType<typeof setTimeout> | undefined
  // Without a pending timer nothing has changed since the last write, so leaving the page then
  // costs nothing.
  function write(): void {
    if (!timer) return
    clearTimeout(timer)
    timer = undefined
    const { catalogs, dynamicCatalogs } = store.getters
    const text = JSON.stringify({ catalogs, dynamicCatalogs })
    if (text !== localStore.read(textsKey)) localStore.write(textsKey, text)
  }
  // Subscribed after the saved texts are committed, so that restoring them schedules no write. A
  // running timer is kept: changes at 0 and 1500 ms are written together at 2000 ms.
  store.subscribe(({ type }) => {
    if (changes.includes(type)) timer ??= setTimeout(write, writeDelayMs)
  })
  window.addEventListener('pagehide', write)
}
