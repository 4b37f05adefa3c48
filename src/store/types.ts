/*
 * Derives the types of the whole store from its modules, so that a wrong name or payload in a
 * commit, dispatch or getter fails to compile. The helper types turn each module's handlers into
 * the signatures that callers see, and three interfaces merge these across modules. Commit and
 * Dispatch then look up a name there to find its payload and result. AppStore and ActionContext
 * offer the same merged types to code outside and inside the modules. Everything here is erased at
 * compile time, so nothing is checked while the app runs.
 */
import type { Store } from 'vuex'
import type { admin } from './modules/staff'
import type { applicationUser } from './modules/customer/applicationUser'
import type { cart } from './modules/cart'
import type { device } from './modules/device'
import type { foodCategories } from './modules/staff/foodCategories'
import type { ingredients } from './modules/staff/ingredients'
import type { localization } from './modules/localization'
import type { MainModule } from './modules/main'
import type { mainBM100 } from './tenants/restaurants'
import type { mainTid2 } from './tenants/catering'
import type { mainTid6 } from './tenants/burgers'
import type { orderControlPanel } from './modules/staff/orderControlPanel'
import type { person } from './modules/customer/person'
import type { product } from './modules/configuring/product'
import type { productSelections } from './modules/configuring/productSelections'
import type { productsIngredients } from './modules/staff/productsIngredients'
import type { shop } from './modules/shop'
import type { shops } from './modules/staff/shops'
import type { termsAndConditions } from './modules/termsAndConditions'
import type { timezones } from './modules/timezones'
import type { UI } from './modules/configuring/UI'
import type { upsellRules } from './modules/upsellRules'
import type { userData } from './modules/customer/userData'

/* eslint-disable @typescript-eslint/no-explicit-any -- the helpers below read the shape of any module */
/* eslint-disable @typescript-eslint/no-empty-object-type -- a module may lack getters, mutations or actions */
type Payload<F> = F extends (first: any, ...rest: infer R) => any ? R : []
/**
 * What a handler returns, whatever its parameters are. Anything that isn't a function gives never.
 */
type Result<F> = F extends (...args: any[]) => infer R ? R : never

/**
 * Replaces each getter function by the type of its result, because callers read a getter as a
 * property. A module without getters adds nothing.
 */
export type GettersOf<M> = M extends { getters: infer G } ? { readonly [K in keyof G]: Result<G[K]> } : {}
/**
 * Drops the state parameter, which Vuex passes itself. A mutation (state, token: string) thus
 * becomes (token: string) => void, and a commit without the token is refused.
 */
export type CommitsOf<M> = M extends { mutations: infer X }
  ? { [K in keyof X]: (...payload: Payload<X[K]>) => void }
  : {}
/**
 * Vuex wraps the result of every action in a promise. Awaited unwraps the action's own promise
 * first, so an action that returns number and one that returns Promise<number> both end up as
 * Promise<number>.
 */
export type DispatchesOf<M> = M extends { actions: infer X }
  ? { [K in keyof X]: (...payload: Payload<X[K]>) => Promise<Awaited<Result<X[K]>>> }
  : {}
/* eslint-enable @typescript-eslint/no-explicit-any */

// These must be interfaces, because types can't refer to themselves through the modules.
export interface Getters
  extends
    GettersOf<MainModule>,
    GettersOf<typeof cart>,
    GettersOf<typeof userData>,
    GettersOf<typeof applicationUser>,
    GettersOf<typeof admin>,
    GettersOf<typeof ingredients>,
    GettersOf<typeof productsIngredients>,
    GettersOf<typeof foodCategories>,
    GettersOf<typeof orderControlPanel>,
    GettersOf<typeof shop>,
    GettersOf<typeof shops>,
    GettersOf<typeof product>,
    GettersOf<typeof timezones>,
    GettersOf<typeof person>,
    GettersOf<typeof localization>,
    GettersOf<typeof device>,
    GettersOf<typeof UI>,
    GettersOf<typeof productSelections>,
    GettersOf<typeof upsellRules>,
    GettersOf<typeof termsAndConditions>,
    Partial<GettersOf<typeof mainBM100>>,
    Partial<GettersOf<typeof mainTid2>>,
    Partial<GettersOf<typeof mainTid6>> {}

/**
 * Partial marks these mutations as optional, since not every tenant has them. Names that
 * applicationUser handles too are left out of mainTid6, because an interface can't extend two
 * types that declare the same property differently. For those names the required signature of
 * applicationUser counts.
 */
type TenantCommits = Partial<
  CommitsOf<typeof mainBM100> &
    CommitsOf<typeof mainTid2> &
    Omit<CommitsOf<typeof mainTid6>, keyof CommitsOf<typeof applicationUser>>
>

/**
 * If two modules handle the same mutation, their payloads must have identical types, otherwise
 * this interface doesn't compile.
 */
export interface Commits
  extends
    CommitsOf<MainModule>,
    CommitsOf<typeof cart>,
    CommitsOf<typeof userData>,
    CommitsOf<typeof applicationUser>,
    CommitsOf<typeof admin>,
    CommitsOf<typeof ingredients>,
    CommitsOf<typeof productsIngredients>,
    CommitsOf<typeof foodCategories>,
    CommitsOf<typeof orderControlPanel>,
    CommitsOf<typeof shop>,
    CommitsOf<typeof shops>,
    CommitsOf<typeof product>,
    CommitsOf<typeof timezones>,
    CommitsOf<typeof person>,
    CommitsOf<typeof localization>,
    CommitsOf<typeof device>,
    CommitsOf<typeof UI>,
    CommitsOf<typeof productSelections>,
    CommitsOf<typeof upsellRules>,
    CommitsOf<typeof termsAndConditions>,
    TenantCommits {}

/**
 * Only actions of the modules listed here can be dispatched by name, so a module that gets its
 * first action has to be added. The tenant's actions are optional, which Dispatch passes on to its
 * callers.
 */
export interface Dispatches
  extends
    DispatchesOf<MainModule>,
    DispatchesOf<typeof cart>,
    DispatchesOf<typeof userData>,
    DispatchesOf<typeof applicationUser>,
    DispatchesOf<typeof admin>,
    DispatchesOf<typeof ingredients>,
    DispatchesOf<typeof productsIngredients>,
    DispatchesOf<typeof foodCategories>,
    DispatchesOf<typeof orderControlPanel>,
    DispatchesOf<typeof shop>,
    DispatchesOf<typeof shops>,
    DispatchesOf<typeof product>,
    DispatchesOf<typeof timezones>,
    DispatchesOf<typeof person>,
    DispatchesOf<typeof device>,
    DispatchesOf<typeof upsellRules>,
    DispatchesOf<typeof termsAndConditions>,
    Partial<DispatchesOf<typeof mainBM100>> {}
/* eslint-enable @typescript-eslint/no-empty-object-type */

/**
 * Some types are only handled by some tenants' modules. For other tenants, a commit does nothing and an action resolves with
 * undefined.
 */
export type Commit = <K extends keyof Commits>(
  type: K,
  ...payload: Parameters<NonNullable<Commits[K]>>
) => void
/**
 * For an optional action, Extract adds undefined to the returned promise. Callers can await
 * either, but can't call then() on it directly. For a required action, Extract gives never and
 * only the promise remains.
 */
export type Dispatch = <K extends keyof Dispatches>(
  type: K,
  ...payload: Parameters<NonNullable<Dispatches[K]>>
) => ReturnType<NonNullable<Dispatches[K]>> | Extract<Dispatches[K], undefined>

/** The type of the store for modules, services and screens. */
export interface AppStore {
  readonly getters: Getters
  commit: Commit
  dispatch: Dispatch
  subscribe: Store<unknown>['subscribe']
  /**
   * The state is unknown here, so watchers have to select their value through the typed getters.
   * Calling the returned function stops the watching.
   */
  watch<T>(getter: (state: unknown, getters: Getters) => T, cb: (value: T, old: T) => void): () => void
}

/** First argument of an action in a module with the state S. */
export interface ActionContext<S> {
  state: S
  getters: Getters
  /**
   * Has the same type as getters, because the names of all modules are merged without a namespace.
   */
  rootGetters: Getters
  commit: Commit
  dispatch: Dispatch
}
