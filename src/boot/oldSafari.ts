/*
 * Built-ins that this code and its packages use, and that Safari 15.4, the oldest supported browser, lacks. Together with
 * them it has everything in the compiler's library (`lib` in tsconfig.json).
 */

function supply(owner: object, name: string, value: unknown): void {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

function supplyArrayCopies(): void {
  const changes = { toSorted: 'sort', toReversed: 'reverse', toSpliced: 'splice' } as const
  for (const [name, change] of Object.entries(changes)) {
    supply(Array.prototype, name, function (this: unknown[], ...given: unknown[]) {
      const copy = Array.from(this)
      Reflect.apply(copy[change], copy, given)
      return copy
    })
  }
  supply(Array.prototype, 'with', function (this: unknown[], index: number, value: unknown) {
    if (index < -this.length || index >= this.length) throw new RangeError(`Invalid index: ${index}`)
    return this.toSpliced(index, 1, value)
  })
}

function timeout(ms: number): AbortSignal {
  const controller = new AbortController()
  setTimeout(() => controller.abort(new DOMException('The operation timed out.', 'TimeoutError')), ms)
  return controller.signal
}

/**
 * Blocks taps, but not the keyboard. Without this property Vue would write `inert="false"`, and styles that select
 * `[inert]` would match it.
 */
function supplyInert(): void {
  if ('inert' in HTMLElement.prototype) return
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: unknown) {
      this.toggleAttribute('inert', Boolean(isInert))
    },
  })
  const textContent = '[inert],[inert] *{pointer-events:none!important}'
  document.head.append(Object.assign(document.createElement('style'), { textContent }))
}

export function supplyBuiltIns(): void {
  supplyArrayCopies()
  supply(AbortSignal, 'timeout', timeout)
  supplyInert()
}
