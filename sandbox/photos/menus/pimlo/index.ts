/*
 * Joins the dish groups into one record, then adds the table pictures that tablesOf composes from
 * it; on equal names the later spread wins.
 */
import type { Photo } from '../../photo'
import { brunch } from './brunch'
import { evenings } from './evenings'
import { holidays } from './holidays'
import { receptions } from './receptions'
import { sweetThings, tablesOf } from './sweet'

const dishes: Record<string, Photo> = { ...brunch, ...evenings, ...holidays, ...receptions, ...sweetThings }

export const photos: Record<string, Photo> = { ...dishes, ...tablesOf(dishes) }
