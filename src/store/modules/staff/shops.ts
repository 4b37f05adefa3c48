/*
 * Loads and updates the shops for staff and hands out refresh tokens per shop. updateShop ties
 * these together: it saves the shop, gives it a new token if that worked, then reads the list
 * again. The tokens live in the shopRefreshTokens setting, a map from shop id to token that is
 * written as a whole.
 */
import { v4 as createUuid } from 'uuid'
import type { Shop } from '@/services/contracts'
import { shopRepository } from '@/services/repositories/shopRepository'
import { answered } from '@/services/staff/answered'
import { REFRESH_SHOPS, SET_SHOPS } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface ShopsState {
  shops: Shop[]
}

type Context = ActionContext<ShopsState>

/** The list of shops for staff. */
export const shops = {
  state: (): ShopsState => ({ shops: [] }),
  getters: {
    shops: (state: ShopsState): Shop[] => state.shops,
  },
  mutations: {
    [REFRESH_SHOPS](state: ShopsState, answer: { data: Shop[] }): void {
      state.shops = [...answer.data]
    },
    [SET_SHOPS](state: ShopsState, list: Shop[]): void {
      state.shops = list
    },
  },
  actions: {
    async refreshShops({ getters, commit }: Context, onlyActive: boolean = true): Promise<void> {
      commit(REFRESH_SHOPS, await answered(shopRepository.findAll(getters.jwtToken, onlyActive)))
    },
    async updateShop({ getters, dispatch }: Context, shop: Shop): Promise<void> {
      const answer = await answered(shopRepository.update(shop.id, shop, { authToken: getters.jwtToken }))
      // An answer with another status leaves the token alone, but the list is read again either
      // way.
      if (answer.status === 200) await dispatch('updateShopRefreshToken', shop.id)
      return dispatch('refreshShops')
    },
    /** A new token makes the shop's devices load their shop again. */
    async updateShopRefreshToken({ getters, dispatch }: Context, shopId: string): Promise<void> {
      // Keeps the other shops' tokens; the new one comes last so that it overrides the old.
      // Without stored tokens the map holds just this shop.
      const settingValue = { ...getters.tenantSettings?.shopRefreshTokens, [shopId]: createUuid() }
      await dispatch('updateServerData', { settingName: 'shopRefreshTokens', settingValue })
    },
    async updateAllShopRefreshTokens({ getters, dispatch }: Context, token: string): Promise<void> {
      const answer = await answered(shopRepository.findAll(getters.jwtToken, true))
      // Builds the map anew: every shop returned gets the same token, and earlier entries for
      // other shops drop out.
      const settingValue = Object.fromEntries(answer.data.map((shop) => [shop.id, token]))
      await dispatch('updateServerData', { settingName: 'shopRefreshTokens', settingValue })
    },
    async [SET_SHOPS]({ commit }: Context, list: Shop[]): Promise<void> {
      commit(SET_SHOPS, list)
    },
  },
}
