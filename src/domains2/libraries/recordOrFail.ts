import { checkTypesOrFail } from '@/domains2/libraries/assertions'

/** As the plain assertion, but catalog objects, which are instances of classes, count as records too. */
export function recordOrFail(value: unknown, name: string): asserts value is object {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    checkTypesOrFail.object.orFail(value, name)
  }
}
