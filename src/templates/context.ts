import { inject, provide, ref, shallowRef, type Component, type InjectionKey, type Ref } from 'vue'
import type { CheckoutStepName } from '@/store/modules/cart/steps'

/*
 * What a template offers to the screens inside it. Every template root provides a context, and screens read it:
 * `const { decreaseStep, offset } = useTemplateContext()`.
 */

/** A template's screen for each checkout step that it offers. */
export type CheckoutScreens = Partial<Record<CheckoutStepName, Component>>

export interface ScrollOffset {
  /** The row with the logo has scrolled out of sight. */
  hasScrolled: boolean
  currentY: number
}

export interface TemplateEvents {
  /** Sent when the catalog has drawn its products again. */
  productsRefreshed: []
  /** The name of the category that the top bar marks now. */
  activeCategoryChange: [category: string]
  /** Sent before the page scrolls by itself, which must not be taken for scrolling by the customer. */
  resetScrollPosition: []
}

type Handler<E extends keyof TemplateEvents> = (...payload: TemplateEvents[E]) => void

export interface TemplateEventBus {
  /** Returns the function that ends the subscription. */
  on<E extends keyof TemplateEvents>(event: E, handler: Handler<E>): () => void
  emit<E extends keyof TemplateEvents>(event: E, ...payload: TemplateEvents[E]): void
}

export interface TemplateContext {
  readonly offset: Readonly<Ref<ScrollOffset>>
  readonly checkoutScreens: CheckoutScreens
  /** One step back in the checkout; at the first step nothing happens. */
  readonly decreaseStep: () => void
  readonly eventBus: TemplateEventBus
  /** Screens can hide the lower menu bar while the customer scrolls down. */
  readonly isMenuBarHidden: Ref<boolean>
}

function createEventBus(): TemplateEventBus {
  const handlers = new Map<string, Set<Handler<never>>>()
  return {
    on(event, handler) {
      const own = handlers.get(event) ?? new Set()
      handlers.set(event, own.add(handler as Handler<never>))
      return () => void own.delete(handler as Handler<never>)
    },
    emit(event, ...payload) {
      for (const handler of [...(handlers.get(event) ?? [])])
        (handler as (...args: unknown[]) => void)(...payload)
    },
  }
}

const createContext = (given: Partial<TemplateContext> = {}): TemplateContext => ({
  offset: shallowRef({ hasScrolled: false, currentY: 0 }),
  checkoutScreens: {},
  decreaseStep: () => undefined,
  eventBus: createEventBus(),
  isMenuBarHidden: ref(false),
  ...given,
})

const key: InjectionKey<TemplateContext> = Symbol('template')

/** Called by template roots. Functions that they don't pass do nothing. */
export function provideTemplateContext(given: Partial<TemplateContext> = {}): TemplateContext {
  const context = createContext(given)
  provide(key, context)
  return context
}

/** Screens without a template, for example in tests, get a context whose functions do nothing. */
export const useTemplateContext = (): TemplateContext => inject(key, () => createContext(), true)
