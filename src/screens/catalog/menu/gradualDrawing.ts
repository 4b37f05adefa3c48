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

/** Draws the parts that aren't visible yet, one after the other, while the browser is idle. */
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

/** Delays drawing a part of a long list until it is nearly visible or the browser is idle. */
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
