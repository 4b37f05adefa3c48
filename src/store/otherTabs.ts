import type { CustomerAccountDetails, PersonData } from '@/services/contracts'
import type { CartPersistedData } from './modules/cart/state'
import * as types from './mutation-types'
import { valueAt, type Tree } from './stateTree'
import type { AppStore } from './types'

/** Whoever signs out, or in, in one tab does so in all of them; a token that one tab has renewed is everybody's. */
function followSession({ getters, commit, dispatch }: AppStore, saved: Tree): void {
  const read = <T>(field: string) => valueAt(saved, ['applicationUser', 'persistedData', field]) as T | null
  const token = read<string>('userIdpToken')
  if (token === undefined) return
  const account = read<CustomerAccountDetails>('customerDetails')
  const known = getters.customerDetails
  const isSomebodyElse = Boolean(account && known && account.email !== known.email)

  if (getters.applicationUserLoggedIn && (!token || isSomebodyElse)) void dispatch(types.SIGN_OUT)
  if (!token) return
  if (token !== getters.applicationUserIdpToken) {
    commit(types.SET_USER_IDP_TOKEN, token)
    commit(types.SET_USER_REFRESH_TOKEN, read<string>('userRefreshToken'))
  }
  if (!account || getters.customerDetails) return
  commit(types.GATHER_USER_DATA, account)
  commit(types.CUSTOMER_INITIALIZATION_REQUIRED, Boolean(read('customerExists')))
  const person = valueAt(saved, ['person', 'persistedData', 'personData']) as PersonData | undefined
  if (person) commit(types.PERSON_DATA_SET, person)
}

/** Tabs that order the same way from the same shop fill one basket; any other tab keeps its own. */
function followBasket({ getters, commit }: AppStore, saved: Tree): void {
  const theirs = valueAt(saved, ['cart', 'persistedData']) as Partial<CartPersistedData> | undefined
  const basket = theirs?.newCartData
  if (!basket) return
  const shopId = basket.shopData?.id ?? valueAt(saved, ['shop', 'persistedData', 'globalSelectedShop', 'id'])
  const { newOrder, globalSelectedShop } = getters
  const isSameShop = shopId === (newOrder.shopData.id ?? globalSelectedShop?.id)
  const isServedAlike =
    basket.tenantSpecificData?.deliveryChoice === newOrder.tenantSpecificData.deliveryChoice
  if (!isSameShop || !isServedAlike || JSON.stringify(basket) === JSON.stringify(newOrder)) return
  const { discount, corvanePoints, lastUpdateTime } = theirs
  commit(types.TAKE_OVER_BASKET, { newCartData: basket, discount, corvanePoints, lastUpdateTime })
}

/** Another tab has changed what is stored: takes over what all tabs of a customer share. Does all of it at once. */
export function followOtherTabs(store: AppStore, saved: Tree): void {
  followBasket(store, saved)
  followSession(store, saved)
}
