import { defineAsyncComponent } from 'vue'

/* What staff see between the parts of a page that they edit. Customers load none of it. */

export const AddItemTool = defineAsyncComponent(() => import('@/admin/pages/CaCatalogProducts.vue'))
export const EntryTools = defineAsyncComponent(() => import('@/admin/pages/CatalogEditPreviewItem.vue'))
export const ItemsWithoutPlace = defineAsyncComponent(() => import('@/admin/pages/ItemsWithoutPlace.vue'))

/** A grid that staff edit: its place on the page, and the indexes of all items but the disabled ones. */
export interface EditedGrid {
  section: number
  places: readonly number[]
}
