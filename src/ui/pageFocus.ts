import { nextTick } from 'vue'
import type { Router } from 'vue-router'

const contentOfPage = () => document.getElementById('content')

/** The previous page may still exist, but be hidden. */
const isShown = (element: Element) => element.getClientRects().length > 0

function focus(element: HTMLElement | null) {
  if (!element) return
  element.tabIndex = -1
  element.focus({ preventScroll: true })
}

function focusHeading(): boolean {
  const heading = [...document.querySelectorAll<HTMLElement>('#content h1')].find(isShown)
  if (heading) focus(heading)
  return Boolean(heading)
}

export const focusContent = (): void => focus(contentOfPage())

const actions = ['pointerdown', 'keydown', 'click']

/** Returns a function that tells whether the customer has done something since. */
function watchCustomer(): () => boolean {
  const done = new AbortController()
  for (const type of actions)
    window.addEventListener(type, () => done.abort(), { capture: true, signal: done.signal })
  return () => done.signal.aborted
}

/**
 * Moves the focus to the new page's heading, so that screen readers read it out and keyboard users start there. Does
 * nothing if the customer has already begun to use the page, or is in a dialog.
 */
export async function focusNewPage(): Promise<void> {
  const isInUse = watchCustomer()
  await nextTick()
  // Wait until the page has been drawn, because the search for the heading measures the page.
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  const content = contentOfPage()
  const active = document.activeElement
  const isInside = active !== content && (content?.contains(active) || active?.closest('.v-overlay'))
  if (isInUse() || (isInside && isShown(active!))) return
  if (focusHeading()) return
  focus(content)
  // Some pages show their heading only after their data has loaded.
  setTimeout(() => !isInUse() && document.activeElement === content && focusHeading(), 1000)
}

/** Returns a function that stops it. */
export const focusNewPages = (router: Router): (() => void) =>
  router.afterEach((to, from, failure) => {
    // Not for the first page of a visit, and not for tabs of the same page.
    if (!failure && from.name && to.name !== from.name) void focusNewPage()
  })
