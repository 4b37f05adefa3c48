import { laterActions } from '@/store/laterActions'
import { loadOrderDomain, openOrderDomain } from '@/store/orderDomain'
import { cartActions } from './actions'
import { cartGetters } from './getters'
import { cartMutations } from './mutations'
import { initialCartState } from './state'

// Loaded together with the prices, so that an order without a network fails with the right message.
const sending = laterActions(
  async () => (await loadOrderDomain()).cartPayment,
  ['CART_INITIALIZE_PAYMENT', 'CART_INITIALIZE_TERMINAL_PAYMENT', 'CART_SUBMIT_ORDER', 'SAVE_ORDER_CHANGE'],
)
// Who has paid must not wait for a late catalog.
const afterwards = laterActions(
  async () => (await openOrderDomain()).cartPayment,
  ['CART_SAVE_PAYMENT', 'CART_ORDER_PAID', 'CART_GET_ORDER_NUMBER_BY_PAYMENT', 'SEND_GROUP_ORDER_END'],
)

/** The basket and the checkout, for a new order or for an existing one that staff edit. */
export const cart = {
  state: initialCartState,
  getters: cartGetters,
  mutations: cartMutations,
  actions: { ...cartActions, ...sending, ...afterwards },
}
