/** The elements of the catering brands' pages, as the server sends them and the screens draw them. */

/** Hide an element in browsers, or in the native app. */
export interface DeviceFlags {
  isHiddenDesktop?: boolean
  isHiddenMobile?: boolean
}

interface PageElement extends DeviceFlags {
  id?: string
  disabled?: boolean
  editingState?: boolean
}

/** Opens the address in `link`. Without one, it opens the application's own page in `routerLink`. */
export interface Linked {
  link?: string
  routerLink?: string
}

/* ---------- Items of grids ---------- */

export interface CellLayout {
  /** True without a value. */
  textOnImage?: boolean
  /** Words among "top", "bottom", "left" and "right". */
  textAlign?: string
  /** A folder of the image host, such as "8T7". */
  imageRatio?: string
  weekendmenu?: boolean
}

export interface ImageBlockItem extends DeviceFlags, Linked {
  objType: 'InfoBlock'
  id?: string
  disabled?: boolean
  /** Rich text. */
  name?: string
  /** Four line breaks separate paragraphs, two separate lines, and two blanks separate the parts of a line. */
  description?: string
  imageLink?: string
  altText?: string
  /** Text of the bar across a weekend menu's picture. */
  title?: string
  options?: { priceLabel?: string } | null
  layout?: CellLayout | null
}

export interface EmptySlotItem extends PageElement {
  objType: 'EmptySlot'
}

/* ---------- Other elements ---------- */

export interface SectionHeaderFields extends PageElement, Linked {
  name?: string
  /** Rich text, shown without a name. */
  plainHtmlTitle?: string
  /** Rich text, a line each. */
  description?: string | string[]
  buttons?: { title?: string; href?: string }[]
  imageLink?: string | null
  hasMobileImage?: boolean
  layout?: { classes?: string } | null
  anchorName?: string
  titleundertext?: string
}

export interface PromoMenuNode extends PageElement {
  objType: 'PromoMenu'
  bgImg?: string
  items?: { img?: string; imgPosition?: string; title?: string; description?: string }[]
  menuLink?: string
}

export interface InfoSectionCard {
  imageLink?: string
  /** A folder of the image host; "8T5" without one. */
  aspectRatio?: string
  title?: string
  /** Rich text. */
  description?: string
  type?: string
  routerLink?: string
  buttonLink?: string
}

export interface InfoSectionNode extends PageElement {
  objType: 'InfoSection'
  bgImg?: string
  header?: string
  /** Plain text, or lines of rich text. */
  description?: string | string[]
  columns?: number
  items?: InfoSectionCard[]
  buttonLink?: string
  buttonText?: string
}

export interface StaticInfoBlockNode extends PageElement {
  objType: 'StaticInfoBlock'
  /** A coloured text box instead of a text over a picture. */
  plainText?: boolean
  /** Rich text, like the title. */
  description?: string
  title?: string
  backgroundColor?: string
  img?: { folder?: string; name?: string }
  routerLink?: string
}

export interface FaqMarkupNode extends PageElement {
  objType: 'FaqMarkup'
  /** Questions and answers as structured data, or one answer as text. */
  content?: string
  name?: string
}

/** A block that is built into the client for one brand; which other fields it has depends on the block. */
export interface TenantSpecificComponentNode extends PageElement {
  objType: 'TenantSpecificComponent'
  component?: string
  title?: string
  description?: string
  imageUrl1?: string
  imageLink1?: string
  imageUrl2?: string
  imageLink2?: string
  buttonLink?: string
}

/* ---------- Menus ---------- */

/** A line in a list of the menu: another page, a part of it, or another site. */
export interface MenuReferenceNode extends PageElement {
  objType: 'DropDownMenuElementReference'
  name?: string
  extId?: number
  /** The part of the page to scroll to. */
  section?: string
  link?: string
}

export interface FooterItem {
  name?: string
  link?: string
  /** A heading below the name. */
  header?: string
}
export type FooterColumnNode = FooterItem[] | { showOpeningHoursColumn?: boolean }

export interface FooterDefinitionNode extends PageElement {
  objType: 'FooterDefinition'
  desktopColumns?: FooterColumnNode[]
  mobileColumns?: FooterColumnNode[]
  kioskColumns?: FooterColumnNode[]
}
