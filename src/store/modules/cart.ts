import { cartActions } from './cartActions'
import { cartGetters } from './cartGetters'
import { cartMutations } from './cartMutations'
import { cartPayment } from './cartPayment'
import { initialCartState } from './cartState'

/** The basket and the checkout: of the order being built, or of an existing order that staff edit. */
export const cart = {
  state: initialCartState,
  getters: cartGetters,
  mutations: cartMutations,
  actions: { ...cartActions, ...cartPayment },
}
