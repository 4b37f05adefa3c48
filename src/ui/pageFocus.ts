import { nextTick } from 'vue'
import type { Router } from 'vue-router'

const contentOfPage = () => document.getElementById('content')

/** A page that was left may still be there, out of sight. */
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

/** Tells from now on whether the customer has done something. */
function watchCustomer(): () => boolean {
  const done = new AbortController()
  for (const type of actions)
    window.addEventListener(type, () => done.abort(), { capture: true, signal: done.signal })
  return () => done.signal.aborted
}

/**
 * Keyboards start at the new page's heading, which screen readers read out: the button that led here has gone, or
 * stands in a bar. Whoever has begun to use the page, or stands in a dialog, stays there.
 */
export async function focusNewPage(): Promise<void> {
  const isInUse = watchCustomer()
  await nextTick()
  // Looking for the focus measures the page, which must not hold up its picture, however long that takes.
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  const content = contentOfPage()
  const active = document.activeElement
  const isInside = active !== content && (content?.contains(active) || active?.closest('.v-overlay'))
  if (isInUse() || (isInside && isShown(active!))) return
  if (focusHeading()) return
  focus(content)
  // Some pages have their heading only when their data has come.
  setTimeout(() => !isInUse() && document.activeElement === content && focusHeading(), 1000)
}

/** Returns the way to stop. */
export const focusNewPages = (router: Router): (() => void) =>
  router.afterEach((to, from, failure) => {
    // The first page starts where the browser does, and a menu's tabs keep their place.
    if (!failure && from.name && to.name !== from.name) void focusNewPage()
  })
