/*
 * Holds the list of food categories and the selected one. The actions are imported on demand from
 * the ingredient actions, and they commit whole service answers, which the mutations here unpack.
 */
import type { FoodCategory } from '@/services/staff/ingredients'
import { laterActions } from '@/store/laterActions'
import { REFRESH_FOOD_CATEGORIES, REFRESH_FOOD_CATEGORY } from '@/store/mutation-types'

interface FoodCategoriesState {
  foodCategories: FoodCategory[]
  selectedFoodCategory?: FoodCategory
}

type State = FoodCategoriesState
export interface FoodCategoriesAnswer {
  data: { data: FoodCategory[] }
}

export const foodCategories = {
  state: (): State => ({ foodCategories: [], selectedFoodCategory: {} }),
  getters: {
    foodCategories: (state: State): FoodCategory[] => state.foodCategories,
    selectedFoodCategory: (state: State): FoodCategory | undefined => state.selectedFoodCategory,
  },
  mutations: {
    // The answer sits under the key `foodCategories`, with the rows two `data` levels down. The
    // list is copied, so later changes to the answer's array don't reach the state.
    [REFRESH_FOOD_CATEGORIES](
      state: State,
      { foodCategories }: { foodCategories: FoodCategoriesAnswer },
    ): void {
      state.foodCategories = [...foodCategories.data.data]
    },
    // Takes the last row: of three rows the third, and of none undefined.
    [REFRESH_FOOD_CATEGORY](state: State, answer: FoodCategoriesAnswer): void {
      state.selectedFoodCategory = answer.data.data.at(-1)
    },
  },
  actions: laterActions(
    async () => (await import('./ingredientActions')).foodCategoryActions,
    ['refreshFoodCategories', 'getFoodCategory', 'refreshFoodCategory'],
  ),
}
