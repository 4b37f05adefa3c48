/*
 * Sends staff changes to the catalog service and then has the store load the catalog again, so
 * that the screens show what the server holds. Most actions pass a small callback to `change`,
 * which supplies the token and fixes the order of the steps. The updates of a product and of a
 * catalog page write the same steps out, because they dispatch a disclaimer in between. Reading
 * the product groups also begins with a refresh.
 */
import type {
  AssortmentRuleWrite,
  CategoryNode,
  GroupNode,
  MassProductEdit,
  ProductNode,
} from '@/services/contracts'
import type { ProductConfiguration } from '@/domains2/orders/types'
import { productCatalogService } from '@/services/repositories'
import { SHOW_DYNAMIC_LOCALIZATION_DISCLAIMER } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

type Context = ActionContext<unknown>
/**
 * Any field may be left out except the id, which says what to change.
 */
type Changes<T> = Partial<T> & { id: string }

/** Sends a change with the staff token, and then loads the catalog again. */
async function change<T>(
  { getters, dispatch }: Context,
  send: (jwtToken: string | null) => Promise<T>,
): Promise<T> {
  // If sending fails, the error goes to the caller and no refresh starts.
  const result = await send(getters.jwtToken)
  // The refresh is awaited, so callers continue only after it. If it rejects, the caller sees an
  // error although the change has already been accepted.
  await dispatch('refreshProductCatalog')
  return result
}

/** Changes that staff can make to the catalog. */
export const staffCatalogActions = {
  createProduct: (context: Context, product: Partial<ProductNode>): Promise<unknown> =>
    change(context, (token) => productCatalogService.createProduct(product, token)),
  // Resolves without a value, unlike the actions built on `change`, so the service's answer isn't
  // available to the caller.
  async updateProduct(context: Context, product: Changes<ProductNode>): Promise<void> {
    await productCatalogService.updateProduct(product, context.getters.jwtToken)
    // Runs only after the update has succeeded. The refresh waits for this dispatch, so a
    // rejection here would also skip the refresh.
    await context.dispatch(SHOW_DYNAMIC_LOCALIZATION_DISCLAIMER)
    await context.dispatch('refreshProductCatalog')
  },
  updateProductImages: (context: Context, product: Changes<ProductNode>): Promise<unknown> =>
    change(context, (token) => productCatalogService.updateProductImages(product, token)),
  removeProduct: (context: Context, productId: string): Promise<unknown> =>
    change(context, (token) => productCatalogService.removeProduct(productId, token)),
  addCatalog: (context: Context, page: Partial<CategoryNode>): Promise<unknown> =>
    change(context, (token) => productCatalogService.addCatalog(page, token)),
  // Follows the same order as `updateProduct`: send, disclaimer, refresh. Keep the two in step
  // when you change one.
  async updateCatalog(
    context: Context,
    page: Partial<CategoryNode> & { id: string | number },
  ): Promise<void> {
    await productCatalogService.updateCatalog(page, context.getters.jwtToken)
    await context.dispatch(SHOW_DYNAMIC_LOCALIZATION_DISCLAIMER)
    await context.dispatch('refreshProductCatalog')
  },
  removeCatalog: (
    context: Context,
    { deletingCatalogId, versionId }: { deletingCatalogId: string | number; versionId: number },
  ): Promise<unknown> =>
    change(context, (token) => productCatalogService.removeCatalog(deletingCatalogId, versionId, token)),
  insertProductGroup: (context: Context, group: Partial<GroupNode>): Promise<unknown> =>
    change(context, (token) => productCatalogService.insertProductGroup(group, token)),
  // Waits for the catalog refresh before it asks for the groups. The groups go straight to the
  // caller and aren't committed here.
  async getAllProductGroups({ getters, dispatch }: Context): Promise<{ data: GroupNode[] } | undefined> {
    await dispatch('refreshProductCatalog')
    // `Boolean` turns a missing toggle into false, so the service gets a real boolean.
    const useV2 = Boolean(getters.featureToggles.useNewProductCatalog)
    return productCatalogService.getAllProductGroups(getters.jwtToken, useV2)
  },
  updateProductGroup: (
    context: Context,
    update: { groupId: string; groupData: Partial<GroupNode> },
  ): Promise<unknown> => change(context, (token) => productCatalogService.updateProductGroup(update, token)),
  removeProductGroup: (
    context: Context,
    { groupId, versionId }: { groupId: string; versionId: number },
  ): Promise<unknown> =>
    change(context, (token) => productCatalogService.removeProductGroup(groupId, versionId, token)),
  insertProductConfiguration: (
    context: Context,
    configuration: Partial<ProductConfiguration>,
  ): Promise<unknown> =>
    change(context, (token) => productCatalogService.insertProductConfiguration(configuration, token)),
  updateProductConfiguration: (
    context: Context,
    update: { configId: string; configData: Partial<ProductConfiguration> },
  ): Promise<unknown> =>
    change(context, (token) => productCatalogService.updateProductConfiguration(update, token)),
  // `versionId` may be missing here, unlike in `removeProductGroup`, and is then passed on as
  // undefined.
  removeProductConfiguration: (
    context: Context,
    { configId, versionId }: { configId: string; versionId?: number },
  ): Promise<unknown> =>
    change(context, (token) => productCatalogService.removeProductConfiguration(configId, versionId, token)),
  updateAssortmentRulesByProduct: (context: Context, rules: AssortmentRuleWrite): Promise<unknown> =>
    change(context, (token) => productCatalogService.updateAssortmentRulesByProduct(rules, token)),
  updateMassProducts: (context: Context, edit: MassProductEdit): Promise<unknown> =>
    change(context, (token) => productCatalogService.updateMassProducts(edit, token)),
}
