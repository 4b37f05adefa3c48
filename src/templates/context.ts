import { inject, provide, ref, shallowRef, type Component, type InjectionKey, type Ref } from 'vue'
import type { CheckoutStepName } from '@/store/modules/cart/steps'

/*
 * What a template hands to the screens inside it. Every template root provides one context; a screen takes what
 * it needs: `const { decreaseStep, offset } = useTemplateContext()`.
 */

/** The screen that stands at each step of the checkout; a template has screens for the steps that it offers. */
export type CheckoutScreens = Partial<Record<CheckoutStepName, Component>>

export interface ScrollOffset {
  /** The top bar's logo row has left the screen. */
  hasScrolled: boolean
  currentY: number
}

export interface TemplateEvents {
  /** The catalog list drew its products anew. */
  productsRefreshed: []
  /** The name of the category that the top bar marks now. */
  activeCategoryChange: [category: string]
  /** The page is about to scroll by itself: that says nothing about the customer's direction. */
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
  /** A screen may slide the bottom menu bar away while the customer scrolls down. */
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

/** For template roots: what they leave out does nothing. */
export function provideTemplateContext(given: Partial<TemplateContext> = {}): TemplateContext {
  const context = createContext(given)
  provide(key, context)
  return context
}

/** A screen that stands alone gets a context in which nothing moves. */
export const useTemplateContext = (): TemplateContext => inject(key, () => createContext(), true)
