import { productsIngredientsService, type ProductIngredient } from '@/services/staff/ingredients'
import { CACHE_ALL_PRODUCTS_INGREDIENTS, REFRESH_PRODUCTS_INGREDIENTS } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface ProductsIngredientsState {
  productsIngredientsFiltered: ProductIngredient[]
  allProductsIngredients: ProductIngredient[]
}

type State = ProductsIngredientsState
type Context = ActionContext<State>
interface Answer {
  productsIngredients: { data: ProductIngredient[] }
}

interface RefreshRequest {
  /** The product's id for the type "BY_PRODUCT_ID". */
  ingredientId?: string | number
  type?: 'BY_INGREDIENT_ID' | 'BY_PRODUCT_ID' | 'GET_ALL'
}

export const productsIngredients = {
  state: (): State => ({ productsIngredientsFiltered: [], allProductsIngredients: [] }),
  getters: {
    productsIngredients: (state: State): ProductIngredient[] => state.productsIngredientsFiltered,
    allProductsIngredients: (state: State): ProductIngredient[] => state.allProductsIngredients,
  },
  mutations: {
    [REFRESH_PRODUCTS_INGREDIENTS](state: State, { productsIngredients }: Answer): void {
      state.productsIngredientsFiltered = [...productsIngredients.data]
    },
    [CACHE_ALL_PRODUCTS_INGREDIENTS](state: State, { productsIngredients }: Answer): void {
      state.allProductsIngredients = [...productsIngredients.data]
    },
  },
  actions: {
    async refreshProductsIngredients({ commit }: Context, request: RefreshRequest): Promise<void> {
      const { ingredientId: key = '', type } = request
      try {
        if (type === 'GET_ALL') {
          commit(CACHE_ALL_PRODUCTS_INGREDIENTS, await productsIngredientsService.getAllProductsIngredients())
          return
        }
        const read =
          type === 'BY_PRODUCT_ID'
            ? productsIngredientsService.getProductsIngredientsByProductId
            : productsIngredientsService.getProductsIngredientsByIngredientId
        commit(REFRESH_PRODUCTS_INGREDIENTS, await read(key))
      } catch {
        // Reported by the HTTP client; the earlier rows stay.
      }
    },
    async createNewProductIngredient({ getters }: Context, row: ProductIngredient): Promise<void> {
      await productsIngredientsService.createNewProductIngredient(row, getters.jwtToken)
    },
    async deleteProductIngredient({ getters }: Context, row: ProductIngredient): Promise<void> {
      await productsIngredientsService.deleteProductIngredient(row, getters.jwtToken)
    },
  },
}
