import type { TenantRecord } from '../types'
import { bm6, zeffan } from './burgers'
import { bm2, brenlo, nelvo, pimlo, tolvik } from './catering'
import { demo } from './demo'
import {
  bm100,
  corvaneBase,
  denmark,
  faroeIslands,
  germany,
  greenland,
  norway,
  oneClickBm100,
  sandboxes,
} from './restaurants'

const catering = { 2: tolvik, 3: pimlo, 5: nelvo }

/** The restaurant chain's countries. */
const countries = { 100: denmark, 101: greenland, 102: faroeIslands, 103: norway, 104: germany }

const sellers = { 1: demo, 6: zeffan, ...catering, ...countries }

const records = {
  ...sellers,
  4: brenlo,
  109: corvaneBase,
  ...sandboxes,
  bm2,
  bm6,
  bm100,
  oneClickBm100,
}

/*
 * Tables of things that every brand needs have one of these types as their key. When a brand is added here, the type
 * check names each table that lacks it.
 */
export type CateringTenantId = keyof typeof catering
export type CountryTenantId = keyof typeof countries
export type SellingTenantId = keyof typeof sellers
export type BrandTenantId = Extract<keyof typeof records, number>

/** The tenants' own records, and those that families of test tenants share. */
export const tenantRecordTable: Readonly<Record<string, TenantRecord>> = Object.freeze(records)
