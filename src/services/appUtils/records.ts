export { copyObject } from '@/domains2/libraries/Utils'

/** Copies the filled fields of the source into the target and returns the target. */
export const mapObject = <T extends object>(source: object, target: T, keys: readonly string[]): T => {
  const from = source as Record<string, unknown>
  const to = target as Record<string, unknown>
  for (const key of keys) if (from[key]) to[key] = from[key]
  return target
}

/** The key of the first list that holds the value. */
export const findKeyInListMap = <T>(
  value: T,
  mapOfLists: Readonly<Record<string, readonly T[]>>,
): string | null => Object.keys(mapOfLists).find((key) => mapOfLists[key]!.includes(value)) ?? null

/** Whether JSON writes the value as an object or an array. */
export const isObjectOrArray = (value: unknown): boolean => {
  try {
    return /^[{[]/.test(JSON.stringify(value) ?? '')
  } catch {
    return false
  }
}

/** Escapes a text for use in a regular expression. */
export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
