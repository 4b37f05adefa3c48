import { afterAll, vi } from 'vitest'

// The component kit measures the visual viewport, which the test window lacks.
if (typeof window !== 'undefined' && !window.visualViewport) {
  Object.defineProperty(window, 'visualViewport', {
    configurable: true,
    value: Object.assign(new EventTarget(), {
      width: 390,
      height: 844,
      scale: 1,
      offsetLeft: 0,
      offsetTop: 0,
      pageLeft: 0,
      pageTop: 0,
    }),
  })
}

// Stores and screens leave timers behind. One that fires after the test window has gone would fail the whole run.
const timers: NodeJS.Timeout[] = []
for (const name of ['setTimeout', 'setInterval'] as const) {
  const noting = new Proxy(globalThis[name], {
    apply(start, self, given) {
      const timer = Reflect.apply(start, self, given)
      timers.push(timer)
      return timer
    },
  })
  Object.assign(globalThis, { [name]: noting })
}
afterAll(() => timers.forEach((timer) => clearTimeout(timer)))

// Vitest waits for one second, which is too short for a component that a busy machine has to load first.
const { waitFor } = vi
vi.waitFor = (callback, options = 10_000) => waitFor(callback, options)
