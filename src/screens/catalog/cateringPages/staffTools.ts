import { defineAsyncComponent } from 'vue'

/* Buttons of the staff's page editor. Loaded on demand, so that customers never download them. */

export const AddItemTool = defineAsyncComponent(() => import('@/admin/pages/CaCatalogProducts.vue'))
export const EntryTools = defineAsyncComponent(() => import('@/admin/pages/CatalogEditPreviewItem.vue'))
export const ItemsWithoutPlace = defineAsyncComponent(() => import('@/admin/pages/ItemsWithoutPlace.vue'))

/** A grid in the page editor: its index on the page, and the indexes of its visible items. */
export interface EditedGrid {
  section: number
  places: readonly number[]
}
