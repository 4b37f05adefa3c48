/*
 * Sends the staff requests for ingredients, their assignment to products, and food categories.
 * Every request passes through `answered`, so a missing reply becomes an error. Callers get the
 * whole reply, not its `data`, and several methods wrap it once more in an object with a named
 * key. The tenant comes from the configuration in some requests and from the caller's record or
 * argument in others, so check which one a method uses before changing it.
 */
import appconfig from '@/config/appconfig'
import { apiClient } from '@/services/http'
import { answered } from './answered'

export interface Ingredient {
  id: string | number
  tenantId: number
}

/** Assigns an ingredient to a product. */
export interface ProductIngredient {
  tenantId: number
  productId: string
  ingredientId: string | number
}

export interface FoodCategory {
  id?: string | number
}

export interface IngredientPage {
  total: number
  data: Ingredient[]
}

export type StaffToken = string | null

const asStaff = (token: StaffToken) => ({ headers: { Authorization: token } })
/**
 * `query` is spread last, so a `tenantId` in it would replace the configured one.
 */
const ofTenant = (query: object = {}) => ({ params: { tenantId: appconfig.tenantId, ...query } })

type IngredientKey = string | number

export const productsIngredientsService = Object.freeze({
  async getProductsIngredientsByIngredientId(ingredientId: IngredientKey) {
    const query = ofTenant({ ingredientId })
    return {
      productsIngredients: await answered(apiClient.get<ProductIngredient[]>('/products-ingredients', query)),
    }
  },
  async getProductsIngredientsByProductId(productId: IngredientKey) {
    const query = ofTenant({ productId })
    return {
      productsIngredients: await answered(apiClient.get<ProductIngredient[]>('/products-ingredients', query)),
    }
  },
  async getAllProductsIngredients() {
    return {
      productsIngredients: await answered(
        apiClient.get<ProductIngredient[]>('/products-ingredients', ofTenant()),
      ),
    }
  },
  createNewProductIngredient: (row: ProductIngredient, token: StaffToken) =>
    answered(apiClient.post<unknown>(`/products-ingredients/?tenantId=${row.tenantId}`, row, asStaff(token))),
  // The path holds only the product, so the ingredient is told by the body alone. `params` and
  // `headers` are separate keys, so neither spread overwrites the other.
  updateProductIngredient: (row: ProductIngredient, token: StaffToken) =>
    answered(
      apiClient.put<unknown>(`/products-ingredients/${row.productId}`, row, {
        ...ofTenant(),
        ...asStaff(token),
      }),
    ),
  async deleteProductIngredient({ ingredientId, productId }: ProductIngredient, token: StaffToken) {
    const options = { ...ofTenant({ ingredientId, productId }), ...asStaff(token) }
    return {
      productsIngredients: await answered(apiClient.delete<unknown>('/products-ingredients', options)),
    }
  },
  // Filters by ingredient without naming a product, unlike `deleteProductIngredient`, which sends
  // both ids to mean one assignment.
  async deleteProductsIngredients({ id }: Ingredient, token: StaffToken) {
    const options = { ...ofTenant({ ingredientId: id }), ...asStaff(token) }
    return {
      productsIngredients: await answered(apiClient.delete<unknown>('/products-ingredients', options)),
    }
  },
})

/**
 * Stands outside the service so that `deleteIngredientAndProductIngredients` can call it without
 * `this`.
 */
const deleteIngredient = ({ id, tenantId }: Ingredient, token: StaffToken) =>
  answered(apiClient.delete<unknown>(`/ingredients/${id}?tenantId=${tenantId}`, asStaff(token)))

export const ingredientsService = Object.freeze({
  async getIngredients(skip: number) {
    return {
      ingredientsResponse: await answered(
        apiClient.get<IngredientPage>('/ingredients', ofTenant({ $skip: skip })),
      ),
    }
  },
  updateIngredient: (ingredient: Ingredient, token: StaffToken) =>
    answered(
      apiClient.put<unknown>(
        `/ingredients/${ingredient.id}?tenantId=${ingredient.tenantId}`,
        ingredient,
        asStaff(token),
      ),
    ),
  createIngredient: (ingredient: Omit<Ingredient, 'id'>, token: StaffToken) =>
    answered(
      apiClient.post<Ingredient>(`/ingredients/?tenantId=${ingredient.tenantId}`, ingredient, asStaff(token)),
    ),
  getIngredient: (id: IngredientKey, tenantId: number, token: StaffToken) =>
    answered(apiClient.get<Ingredient>(`/ingredients/${id}?tenantId=${tenantId}`, asStaff(token))),
  deleteIngredient,
  // Starts both deletions at once, so neither may rely on the other being done. If one fails, this
  // rejects with that failure while the other request runs on. The first result is itself wrapped,
  // so its reply is found under `productsIngredients.productsIngredients`.
  async deleteIngredientAndProductIngredients(ingredient: Ingredient, token: StaffToken) {
    const [productsIngredients, deleted] = await Promise.all([
      productsIngredientsService.deleteProductsIngredients(ingredient, token),
      deleteIngredient(ingredient, token),
    ])
    return { productsIngredients, ingredient: deleted }
  },
})

export const foodCategoriesService = Object.freeze({
  async getFoodCategories() {
    return {
      foodCategories: await answered(apiClient.get<{ data: FoodCategory[] }>('/food-categories', ofTenant())),
    }
  },
  // Asks with the id as a filter in the query, not in the path, so the reply's type is a list even
  // for one category.
  getFoodCategory: (id: IngredientKey, tenantId: number, token: StaffToken) =>
    answered(
      apiClient.get<{ data: FoodCategory[] }>(
        `/food-categories/?id=${id}&tenantId=${tenantId}`,
        asStaff(token),
      ),
    ),
})
