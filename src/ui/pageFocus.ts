import { nextTick } from 'vue'
import type { Router } from 'vue-router'
import { afterPaint } from '@/services/afterPaint'

const contentOfPage = () => document.getElementById('content')

function focus(element: HTMLElement | null) {
  if (!element) return
  element.tabIndex = -1
  element.focus({ preventScroll: true })
}

export const focusContent = (): void => focus(contentOfPage())

/**
 * Keyboards start at the new page's heading, which screen readers read out: the button that led here has gone, or
 * stands in a bar. Whoever has begun to use the page, or stands in a dialog, stays there.
 */
export async function focusNewPage(): Promise<void> {
  await nextTick()
  await afterPaint()
  const content = contentOfPage()
  const active = document.activeElement
  if (content?.contains(active) || active?.closest('.v-overlay')) return
  // A page that was left may still be there, out of sight.
  const headings = [...(content?.querySelectorAll('h1') ?? [])]
  focus(headings.find((heading) => heading.getClientRects().length) ?? content)
}

/** Returns the way to stop. */
export const focusNewPages = (router: Router): (() => void) =>
  router.afterEach((to, from, failure) => {
    // The first page starts where the browser does, and a menu's tabs keep their place.
    if (!failure && from.name && to.name !== from.name) void focusNewPage()
  })
