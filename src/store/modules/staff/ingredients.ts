/*
 * Holds the staff's ingredient list, which is filled page by page, with the selected row and the
 * editing flag. REFRESH_INGREDIENTS appends a page and advances skipCounter by the same number,
 * while REFRESH_INGREDIENTS_END_OF_READING puts a whole list in place and sets the counter back.
 * The finished flag is separate: neither of them changes it, so ADMIN_ALL_INGREDIENTS_READ has to
 * be committed as well. The actions that fill the list come from a module imported on demand.
 */
import type { Ingredient, IngredientPage } from '@/services/staff/ingredients'
import { laterActions } from '@/store/laterActions'
import {
  ADMIN_ALL_INGREDIENTS_READ,
  ADMIN_SET_SELECTED_INGREDIENT,
  REFRESH_INGREDIENTS,
  REFRESH_INGREDIENTS_END_OF_READING,
  SET_INGREDIENT_EDIT_STATE,
} from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

export interface IngredientsState {
  ingredients: Ingredient[]
  /** Rows read so far. */
  skipCounter: number
  selectedIngredientId?: string | number
  readingFinished: boolean
  editState: boolean
}

type State = IngredientsState
type Context = ActionContext<State>

export const ingredients = {
  state: (): State => ({
    ingredients: [],
    skipCounter: 0,
    selectedIngredientId: undefined,
    readingFinished: false,
    editState: false,
  }),
  getters: {
    ingredients: (state: State): Ingredient[] => state.ingredients,
    selectedIngredientId: (state: State): string | number | undefined => state.selectedIngredientId,
    ingredientsReadingFinished: (state: State): boolean => state.readingFinished,
    ingredientEditingState: (state: State): boolean => state.editState,
  },
  mutations: {
    // Rows are appended without a check for duplicates, so committing a page twice lists it twice.
    // Pages of 2, 2 and 1 rows take the counter from 0 to 2, 4 and 5.
    [REFRESH_INGREDIENTS](state: State, page: { ingredientsResponse: { data: IngredientPage } }): void {
      const rows = page.ingredientsResponse.data.data
      state.ingredients.push(...rows)
      state.skipCounter += rows.length
    },
    // Without rows this empties the list. The counter becomes 0 even when rows are given.
    [REFRESH_INGREDIENTS_END_OF_READING](state: State, rows: Ingredient[] = []): void {
      state.ingredients = rows
      state.skipCounter = 0
    },
    [ADMIN_SET_SELECTED_INGREDIENT](state: State, { ingredientId }: { ingredientId: string | number }): void {
      state.selectedIngredientId = ingredientId
    },
    [ADMIN_ALL_INGREDIENTS_READ](state: State, finished: boolean): void {
      state.readingFinished = finished
    },
    [SET_INGREDIENT_EDIT_STATE](state: State, editing: boolean): void {
      state.editState = editing
    },
  },
  actions: {
    ...laterActions(
      async () => (await import('./ingredientActions')).ingredientActions,
      [
        'createIngredient',
        'updateIngredient',
        'deleteIngredient',
        'deleteIngredientOnly',
        'refreshIngredients',
        'setSelectedIngredient',
      ],
    ),
    async setIngredientEditingState(
      { commit }: Context,
      { newStateValue }: { newStateValue: boolean },
    ): Promise<void> {
      commit(SET_INGREDIENT_EDIT_STATE, newStateValue)
    },
  },
}
