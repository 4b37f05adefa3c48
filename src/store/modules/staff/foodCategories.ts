import { foodCategoriesService, type FoodCategory } from '@/services/staff/ingredients'
import { REFRESH_FOOD_CATEGORIES, REFRESH_FOOD_CATEGORY } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface FoodCategoriesState {
  foodCategories: FoodCategory[]
  selectedFoodCategory?: FoodCategory
}

type State = FoodCategoriesState
type Context = ActionContext<State>
interface Answer {
  data: { data: FoodCategory[] }
}

export const foodCategories = {
  state: (): State => ({ foodCategories: [], selectedFoodCategory: {} }),
  getters: {
    foodCategories: (state: State): FoodCategory[] => state.foodCategories,
    selectedFoodCategory: (state: State): FoodCategory | undefined => state.selectedFoodCategory,
  },
  mutations: {
    [REFRESH_FOOD_CATEGORIES](state: State, { foodCategories }: { foodCategories: Answer }): void {
      state.foodCategories = [...foodCategories.data.data]
    },
    [REFRESH_FOOD_CATEGORY](state: State, answer: Answer): void {
      state.selectedFoodCategory = answer.data.data.at(-1)
    },
  },
  actions: {
    async refreshFoodCategories({ commit }: Context): Promise<void> {
      try {
        commit(REFRESH_FOOD_CATEGORIES, await foodCategoriesService.getFoodCategories())
      } catch {
        // Reported by the HTTP client; the earlier categories stay.
      }
    },
    async getFoodCategory(
      { getters, dispatch }: Context,
      { id, tenantId }: { id: string | number; tenantId: number },
    ): Promise<void> {
      const foodCategoryResponse = await foodCategoriesService.getFoodCategory(id, tenantId, getters.jwtToken)
      await dispatch('refreshFoodCategory', { foodCategoryResponse })
    },
    async refreshFoodCategory(
      { commit }: Context,
      { foodCategoryResponse }: { foodCategoryResponse: Answer },
    ): Promise<void> {
      commit(REFRESH_FOOD_CATEGORY, foodCategoryResponse)
    },
  },
}
