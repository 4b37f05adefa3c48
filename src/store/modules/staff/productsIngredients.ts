/*
 * Keeps two separate lists of product ingredients, a filtered one and one with all of them. Each
 * mutation replaces its own list and leaves the other alone, so a change that concerns both needs
 * two commits. The actions come from ingredientActions, imported on demand.
 */
import type { ProductIngredient } from '@/services/staff/ingredients'
import { laterActions } from '@/store/laterActions'
import { CACHE_ALL_PRODUCTS_INGREDIENTS, REFRESH_PRODUCTS_INGREDIENTS } from '@/store/mutation-types'

interface ProductsIngredientsState {
  productsIngredientsFiltered: ProductIngredient[]
  allProductsIngredients: ProductIngredient[]
}

type State = ProductsIngredientsState
interface Answer {
  productsIngredients: { data: ProductIngredient[] }
}

export const productsIngredients = {
  state: (): State => ({ productsIngredientsFiltered: [], allProductsIngredients: [] }),
  getters: {
    productsIngredients: (state: State): ProductIngredient[] => state.productsIngredientsFiltered,
    allProductsIngredients: (state: State): ProductIngredient[] => state.allProductsIngredients,
  },
  mutations: {
    // The spread gives the store its own array, so later pushes to the answer's list don't reach
    // it. The row objects are still shared.
    [REFRESH_PRODUCTS_INGREDIENTS](state: State, { productsIngredients }: Answer): void {
      state.productsIngredientsFiltered = [...productsIngredients.data]
    },
    [CACHE_ALL_PRODUCTS_INGREDIENTS](state: State, { productsIngredients }: Answer): void {
      state.allProductsIngredients = [...productsIngredients.data]
    },
  },
  actions: laterActions(
    async () => (await import('./ingredientActions')).productIngredientActions,
    ['refreshProductsIngredients', 'createNewProductIngredient', 'deleteProductIngredient'],
  ),
}
