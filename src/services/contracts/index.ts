// The wire types: what goes to the backend and what comes back. They hold no code.
export type * from './catalog'
export type * from './customers'
export type * from './delivery'
export type * from './localization'
export type * from './logs'
export type * from './orders'
export type * from './settings'
export type * from './shops'
