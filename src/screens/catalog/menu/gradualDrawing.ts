import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

type Draw = () => void

const waiting = new Map<Element, Draw>()
const sliceMs = 8
let observer: IntersectionObserver | undefined
let idle: ReturnType<typeof setTimeout> | undefined

function draw(element: Element) {
  waiting.get(element)?.()
  waiting.delete(element)
  observer?.unobserve(element)
}

/** What nobody looks at yet is drawn between other work, in the order of the page. */
function drawInIdleTime() {
  idle = undefined
  const end = performance.now() + sliceMs
  for (const element of waiting.keys()) {
    draw(element)
    if (performance.now() > end) break
  }
  drawLater()
}
function drawLater() {
  if (waiting.size > 0) idle ??= setTimeout(drawInIdleTime, 50)
}

/** Draws a part of a long list when the screen comes near it, and the rest of the list little by little. */
export function useGradualDrawing(element: Readonly<Ref<Element | null>>, isAtOnce = false): Ref<boolean> {
  const isDrawn = ref(isAtOnce || typeof IntersectionObserver === 'undefined')
  if (isDrawn.value) return isDrawn

  observer ??= new IntersectionObserver(
    (entries) => entries.filter((entry) => entry.isIntersecting).forEach(({ target }) => draw(target)),
    { rootMargin: '800px 0px' },
  )
  let own: Element | undefined
  onMounted(() => {
    if (!element.value) return
    own = element.value
    waiting.set(own, () => (isDrawn.value = true))
    observer?.observe(own)
    drawLater()
  })
  onBeforeUnmount(() => {
    if (!own) return
    waiting.delete(own)
    observer?.unobserve(own)
    if (waiting.size === 0) clearTimeout(idle)
    if (waiting.size === 0) idle = undefined
  })
  return isDrawn
}
