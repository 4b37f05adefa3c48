/*
 * Exports an empty photo record, so spreading it adds no dishes.
 */
import type { Photo } from '../photo'

export const photos: Record<string, Photo> = {}
