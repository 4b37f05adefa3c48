import appconfig from '@/config/appconfig'
import { ingredientsService, type Ingredient, type IngredientPage } from '@/services/staff/ingredients'
import {
  ADMIN_ALL_INGREDIENTS_READ,
  ADMIN_SET_SELECTED_INGREDIENT,
  REFRESH_INGREDIENTS,
  REFRESH_INGREDIENTS_END_OF_READING,
  SET_INGREDIENT_EDIT_STATE,
} from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface IngredientsState {
  ingredients: Ingredient[]
  /** Rows read so far. */
  skipCounter: number
  selectedIngredientId?: string | number
  readingFinished: boolean
  editState: boolean
}

type State = IngredientsState
type Context = ActionContext<State>

let newestReading = 0

/** Reads page after page; a newer reading ends this one. */
async function readAllPages({ state, commit }: Context): Promise<void> {
  const reading = ++newestReading
  for (;;) {
    const page = await ingredientsService.getIngredients(state.skipCounter)
    if (reading !== newestReading) return
    const { data, total } = page.ingredientsResponse.data
    commit(REFRESH_INGREDIENTS, page)
    if (!data.length || state.skipCounter >= total) break
  }
  commit(ADMIN_ALL_INGREDIENTS_READ, true)
}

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
    [REFRESH_INGREDIENTS](state: State, page: { ingredientsResponse: { data: IngredientPage } }): void {
      const rows = page.ingredientsResponse.data.data
      state.ingredients.push(...rows)
      state.skipCounter += rows.length
    },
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
    /** Resolves once the reading has begun; `ingredientsReadingFinished` tells its end. */
    async refreshIngredients(context: Context): Promise<void> {
      context.commit(REFRESH_INGREDIENTS_END_OF_READING, [])
      context.commit(ADMIN_ALL_INGREDIENTS_READ, false)
      // A failed page has been reported by the HTTP client; the reading stays unfinished.
      readAllPages(context).catch(() => undefined)
    },
    async setSelectedIngredient(
      { getters, commit }: Context,
      { ingredientId }: { ingredientId?: string | number | null },
    ): Promise<void> {
      let found = false
      if (ingredientId !== null && ingredientId !== undefined) {
        found = await ingredientsService
          .getIngredient(ingredientId, appconfig.tenantId, getters.jwtToken)
          .then(() => true)
          .catch(() => false)
      }
      commit(ADMIN_SET_SELECTED_INGREDIENT, { ingredientId: found ? (ingredientId ?? -1) : -1 })
    },
    async setIngredientEditingState(
      { commit }: Context,
      { newStateValue }: { newStateValue: boolean },
    ): Promise<void> {
      commit(SET_INGREDIENT_EDIT_STATE, newStateValue)
    },
  },
}
