import type { TextTree } from './translator'

const unsafeKeys = ['__proto__', 'constructor', 'prototype']

export function isTextTree(value: unknown): value is TextTree {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

export function isEmptyTree(tree: TextTree | null | undefined): boolean {
  return !tree || Object.keys(tree).length === 0
}

const isAlike = (a: unknown, b: unknown): boolean => typeof a === typeof b && isTextTree(a) === isTextTree(b)

/**
 * Returns a new tree with the texts of both, where `over` wins. Branches that only one of them has are reused, not
 * copied. A `null` never replaces a text, and a text never replaces a branch.
 */
export function mergeTexts(base: TextTree, over: TextTree): TextTree {
  const merged: TextTree = {}
  for (const [key, node] of [...Object.entries(base), ...Object.entries(over)]) {
    if (unsafeKeys.includes(key)) continue
    const present = merged[key]
    if (present !== undefined && !isAlike(present, node)) continue
    merged[key] = isTextTree(node) && isTextTree(present) ? mergeTexts(present, node) : node
  }
  return merged
}
