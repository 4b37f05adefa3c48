import type { TextNode, TextTree } from './translator'

const unsafeKeys = ['__proto__', 'constructor', 'prototype']

export function isTextTree(value: unknown): value is TextTree {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

export function isEmptyTree(tree: TextTree | null | undefined): boolean {
  return !tree || Object.keys(tree).length === 0
}

/** A new tree: the first one's texts with the second one's over them at every depth. Neither is changed. */
export function mergeTexts(base: TextTree, over: TextTree): TextTree {
  const merged: TextTree = {}
  for (const [key, node] of [...Object.entries(base), ...Object.entries(over)]) {
    if (unsafeKeys.includes(key)) continue
    const present = merged[key]
    merged[key] = isTextTree(node) ? mergeTexts(isTextTree(present) ? present : {}, node) : copyNode(node)
  }
  return merged
}

function copyNode(node: TextNode): TextNode {
  if (Array.isArray(node)) return node.map(copyNode)
  return isTextTree(node) ? mergeTexts({}, node) : node
}

/** The first tree's texts, and the second one's where it has none. What needs no change is shared, not copied. */
export function fillGaps(texts: TextTree, more: TextTree): TextTree {
  const filled = { ...texts }
  for (const [key, node] of Object.entries(more)) {
    const present = Object.hasOwn(filled, key) ? filled[key] : undefined
    if (present === undefined) filled[key] = node
    else if (isTextTree(present) && isTextTree(node)) filled[key] = fillGaps(present, node)
  }
  return filled
}
