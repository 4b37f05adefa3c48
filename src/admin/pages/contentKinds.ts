/*
 * Describes each kind of page element as data: its labels, its form fields and the operations that
 * add or change it. Code that handles an element can first narrow its objType with isContentKind
 * and then read everything else from the table, without a branch per kind.
 */
import { categoryElementOperations as operations, type PageEditData } from '@/domains2/orders/catalog/pages'
import type { PageIcon } from './icons'

export interface ContentField {
  name: 'name' | 'description' | 'routerLink' | 'content'
  label: string
  /** The error message for an empty field. Fields without one are optional. */
  required?: string
  isRichText?: boolean
  /** The lines are stored as a list. */
  hasLines?: boolean
}

interface ContentKind {
  heading: string
  tool: string
  icon: PageIcon
  fields: ContentField[]
  /**
   * Both operations have the same signature for each kind, so a caller can run them without
   * knowing which kind it has.
   */
  add: (list: unknown[], data: PageEditData) => void
  edit: (list: unknown[], data: PageEditData) => void
}

/**
 * The table is a Record over these names, so a new name doesn't compile until it has an entry
 * there.
 */
export type ContentKindName = 'SectionHeaderElement' | 'StaticInfoBlock' | 'FaqMarkup'

/** The fields that staff can edit in each kind of page element. */
export const contentKinds: Readonly<Record<ContentKindName, ContentKind>> = {
  SectionHeaderElement: {
    heading: 'Title',
    tool: 'Title Tool',
    icon: 'title',
    fields: [
      { name: 'name', label: 'Name', required: 'Name is required' },
      { name: 'description', label: 'Description', hasLines: true },
      { name: 'routerLink', label: 'Router link' },
    ],
    add: operations.addSectionHeader,
    edit: operations.editSectionHeader,
  },
  StaticInfoBlock: {
    heading: 'Paragraph',
    tool: 'Paragraph Tool',
    icon: 'headline',
    fields: [
      { name: 'description', label: 'Paragraph', required: 'Description is required', isRichText: true },
    ],
    add: operations.addStaticInfoBlock,
    edit: operations.editStaticInfoBlock,
  },
  FaqMarkup: {
    heading: 'FAQ',
    tool: 'Faq Tool',
    icon: 'headline',
    fields: [{ name: 'content', label: 'Faq', required: 'Content is required', isRichText: true }],
    add: operations.addFaqMarkup,
    edit: operations.editFaqMarkup,
  },
}

/**
 * Object.hasOwn ignores inherited keys: 'toString' gives false, where the `in` operator would give
 * true.
 */
export const isContentKind = (objType: string | undefined): objType is ContentKindName =>
  objType !== undefined && Object.hasOwn(contentKinds, objType)
