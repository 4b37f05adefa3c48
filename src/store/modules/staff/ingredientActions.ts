/*
 * Supplies three groups of actions: for ingredients, for the rows that link them to products, and
 * for food categories. A change to an ingredient is sent first and then starts a new reading of
 * the list, page by page in the background. A counter shared by the whole module lets only the
 * newest reading commit its pages. Reads of product rows and of the category list swallow failures
 * and keep the old data, whereas changes pass their errors to the caller.
 */
import appconfig from '@/config/appconfig'
import {
  foodCategoriesService,
  ingredientsService,
  productsIngredientsService,
  type Ingredient,
  type ProductIngredient,
} from '@/services/staff/ingredients'
import {
  ADMIN_ALL_INGREDIENTS_READ,
  ADMIN_SET_SELECTED_INGREDIENT,
  CACHE_ALL_PRODUCTS_INGREDIENTS,
  REFRESH_FOOD_CATEGORIES,
  REFRESH_FOOD_CATEGORY,
  REFRESH_INGREDIENTS,
  REFRESH_INGREDIENTS_END_OF_READING,
  REFRESH_PRODUCTS_INGREDIENTS,
} from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import type { FoodCategoriesAnswer } from './foodCategories'
import type { IngredientsState } from './ingredients'

/* Loads and changes ingredients, their products and their categories. */

type Context = ActionContext<IngredientsState>

/**
 * Number of the latest reading. It lives outside the store, so all calls share it.
 */
let newestReading = 0

/** Loads all pages one after the other. Stops when a newer call has begun. */
async function readAllPages({ state, commit }: Context): Promise<void> {
  // Starting a reading makes earlier ones outdated. If reading 1 is waiting when reading 2 starts,
  // 1 no longer equals 2 and its page is dropped.
  const reading = ++newestReading
  for (;;) {
    const page = await ingredientsService.getIngredients(state.skipCounter)
    // This check must stay between the await and the commit, or an outdated page would get into
    // the new list.
    if (reading !== newestReading) return
    const { data, total } = page.ingredientsResponse.data
    commit(REFRESH_INGREDIENTS, page)
    // The loop never moves `skipCounter` itself, so it depends on the commit above to do so. With
    // a total of 45, a counter of 40 asks for another page and 45 ends the loop. An empty page
    // ends it too, even if the total is never reached.
    if (!data.length || state.skipCounter >= total) break
  }
  // Reached only by a reading that got to the end. A replaced or failed one leaves the flag alone.
  commit(ADMIN_ALL_INGREDIENTS_READ, true)
}

export const ingredientActions = {
  // Resolves with the new id once the refresh has started, so the list may not contain the
  // ingredient yet.
  async createIngredient(
    { getters, dispatch }: Context,
    ingredient: Omit<Ingredient, 'id'>,
  ): Promise<{ ingredientId: string | number }> {
    const answer = await ingredientsService.createIngredient(ingredient, getters.jwtToken)
    await dispatch('refreshIngredients')
    return { ingredientId: answer.data.id }
  },
  async updateIngredient({ getters, dispatch }: Context, ingredient: Ingredient): Promise<void> {
    await ingredientsService.updateIngredient(ingredient, getters.jwtToken)
    await dispatch('refreshIngredients')
  },
  async deleteIngredient({ getters, dispatch }: Context, ingredient: Ingredient): Promise<void> {
    await ingredientsService.deleteIngredientAndProductIngredients(ingredient, getters.jwtToken)
    await dispatch('refreshIngredients')
  },
  async deleteIngredientOnly({ getters, dispatch }: Context, ingredient: Ingredient): Promise<void> {
    await ingredientsService.deleteIngredient(ingredient, getters.jwtToken)
    await dispatch('refreshIngredients')
  },
  /** Starts loading and doesn't wait for the end, which `ingredientsReadingFinished` shows. */
  async refreshIngredients(context: Context): Promise<void> {
    // Both commits and the start of the reading run without an await between them, so no page of
    // an older reading can slip in.
    context.commit(REFRESH_INGREDIENTS_END_OF_READING, [])
    context.commit(ADMIN_ALL_INGREDIENTS_READ, false)
    // The HTTP client has reported the failure. `ingredientsReadingFinished` stays false.
    readAllPages(context).catch(() => undefined)
  },
  // Selects an ingredient only if the service can return it. A missing id or a failed lookup of
  // any kind selects -1, and the action doesn't reject.
  async setSelectedIngredient(
    { getters, commit }: Context,
    { ingredientId }: { ingredientId?: string | number | null },
  ): Promise<void> {
    let found = false
    // Compares with null and undefined explicitly, so an id of 0 is still looked up.
    if (ingredientId !== null && ingredientId !== undefined) {
      found = await ingredientsService
        .getIngredient(ingredientId, appconfig.tenantId, getters.jwtToken)
        .then(() => true)
        .catch(() => false)
    }
    commit(ADMIN_SET_SELECTED_INGREDIENT, { ingredientId: found ? (ingredientId ?? -1) : -1 })
  },
}

interface RefreshRequest {
  /** The product's id for the type "BY_PRODUCT_ID". */
  ingredientId?: string | number
  /**
   * Without a type, the rows are read by ingredient id.
   */
  type?: 'BY_INGREDIENT_ID' | 'BY_PRODUCT_ID' | 'GET_ALL'
}

export const productIngredientActions = {
  async refreshProductsIngredients({ commit }: Context, request: RefreshRequest): Promise<void> {
    const { ingredientId: key = '', type } = request
    try {
      if (type === 'GET_ALL') {
        // The full list goes to a mutation of its own, so it is handled apart from the rows of one
        // product or ingredient.
        commit(CACHE_ALL_PRODUCTS_INGREDIENTS, await productsIngredientsService.getAllProductsIngredients())
        return
      }
      // The chosen function is called without its service object, so it must not rely on `this`.
      const read =
        type === 'BY_PRODUCT_ID'
          ? productsIngredientsService.getProductsIngredientsByProductId
          : productsIngredientsService.getProductsIngredientsByIngredientId
      commit(REFRESH_PRODUCTS_INGREDIENTS, await read(key))
    } catch {
      // The HTTP client has reported the failure. Keep the earlier rows.
    }
  },
  // Only sends the row. Callers must dispatch `refreshProductsIngredients` afterwards to see it in
  // the state.
  async createNewProductIngredient({ getters }: Context, row: ProductIngredient): Promise<void> {
    await productsIngredientsService.createNewProductIngredient(row, getters.jwtToken)
  },
  async deleteProductIngredient({ getters }: Context, row: ProductIngredient): Promise<void> {
    await productsIngredientsService.deleteProductIngredient(row, getters.jwtToken)
  },
}

export const foodCategoryActions = {
  async refreshFoodCategories({ commit }: Context): Promise<void> {
    try {
      commit(REFRESH_FOOD_CATEGORIES, await foodCategoriesService.getFoodCategories())
    } catch {
      // The HTTP client has reported the failure. Keep the earlier categories.
    }
  },
  // Unlike `refreshFoodCategories`, this passes a failed request on to the caller, and the
  // selected category stays unchanged.
  async getFoodCategory(
    { getters, dispatch }: Context,
    { id, tenantId }: { id: string | number; tenantId: number },
  ): Promise<void> {
    const foodCategoryResponse = await foodCategoriesService.getFoodCategory(id, tenantId, getters.jwtToken)
    await dispatch('refreshFoodCategory', { foodCategoryResponse })
  },
  async refreshFoodCategory(
    { commit }: Context,
    { foodCategoryResponse }: { foodCategoryResponse: FoodCategoriesAnswer },
  ): Promise<void> {
    // Commits the whole answer, because the mutation picks the row out of it.
    commit(REFRESH_FOOD_CATEGORY, foodCategoryResponse)
  },
}
