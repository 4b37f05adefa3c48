/*
 * Merges the dish records into one menu, then adds the tables composed from those same dishes.
 */
import type { Photo } from '../../photo'
import { counter } from './counter'
import { dinners } from './dinners'
import { sea } from './sea'
import { sweetThings, tablesOf } from './sweet'

/**
 * On a repeated key the later spread wins.
 */
const dishes: Record<string, Photo> = { ...counter, ...dinners, ...sea, ...sweetThings }

/**
 * Tables look dishes up straight away, so the merge must come first.
 */
export const photos: Record<string, Photo> = { ...dishes, ...tablesOf(dishes) }
