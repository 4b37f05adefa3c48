/*
 * Gives the icons of the page editor short names, so that other code refers to a key such as
 * 'headline' and not to a path from the icon library.
 */
import {
  mdiArrowDown,
  mdiArrowLeft,
  mdiArrowRight,
  mdiArrowUp,
  mdiCartOutline,
  mdiCheck,
  mdiContentCopy,
  mdiDrag,
  mdiFormatTitle,
  mdiImageOutline,
  mdiImagePlusOutline,
  mdiPencil,
  mdiPlus,
  mdiShapeOutline,
  mdiShoppingOutline,
  mdiTextLong,
  mdiTrashCanOutline,
} from '@mdi/js'

/**
 * In Vuetify the part before the colon selects the icon set, so the rest is drawn as an SVG path.
 */
const icon = (path: string) => `svg:${path}`

/** The icons of the page editor: customers don't load them. */
export const pageIcons = {
  add: icon(mdiPlus),
  addPhoto: icon(mdiImagePlusOutline),
  back: icon(mdiArrowLeft),
  bag: icon(mdiShoppingOutline),
  cart: icon(mdiCartOutline),
  category: icon(mdiShapeOutline),
  copy: icon(mdiContentCopy),
  delete: icon(mdiTrashCanOutline),
  done: icon(mdiCheck),
  down: icon(mdiArrowDown),
  drag: icon(mdiDrag),
  edit: icon(mdiPencil),
  forward: icon(mdiArrowRight),
  headline: icon(mdiTextLong),
  image: icon(mdiImageOutline),
  title: icon(mdiFormatTitle),
  up: icon(mdiArrowUp),
} as const

/**
 * Follows the keys above: removing one makes its users fail to compile.
 */
export type PageIcon = keyof typeof pageIcons
