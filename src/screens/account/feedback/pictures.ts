/**
 * Checks chosen pictures against limits on number, total size and type, and turns the allowed
 * types into a text for customers. Only the first problem is reported, in that order.
 */
export const mostPictures = 5
/** 21 MiB. */
export const mostBytes = 22_020_096

type Problem =
  'uploadImagesMaxLengthExceeded' | 'uploadImagesMaxSizeExceeded' | 'uploadImagesInvalidMimeTypes'

/** The reason why the pictures can't be sent, or undefined if they can. */
export function pictureProblem(files: readonly File[], allowedTypes: readonly string[]): Problem | undefined {
  if (files.length > mostPictures) return 'uploadImagesMaxLengthExceeded'
  // The limit holds for all pictures together: two of 12 MiB are refused, though each alone would
  // pass.
  if (files.reduce((sum, { size }) => sum + size, 0) > mostBytes) return 'uploadImagesMaxSizeExceeded'
  return files.every(({ type }) => allowedTypes.includes(type)) ? undefined : 'uploadImagesInvalidMimeTypes'
}

/** "jpg,jpeg,png" */
export const typeNames = (allowedTypes: readonly string[]): string =>
  [...(allowedTypes.includes('image/jpeg') ? ['image/jpg'] : []), ...allowedTypes]
    .map((type) => type.replace('image/', ''))
    .join(',')
