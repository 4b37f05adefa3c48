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

const records = {
  1: demo,
  2: tolvik,
  3: pimlo,
  4: brenlo,
  5: nelvo,
  6: zeffan,
  100: denmark,
  101: greenland,
  102: faroeIslands,
  103: norway,
  104: germany,
  109: corvaneBase,
  ...sandboxes,
  bm2,
  bm6,
  bm100,
  oneClickBm100,
}

/** Every tenant with a line above; the compiler asks for its theme in `config/themes`. */
export type BrandTenantId = Extract<keyof typeof records, number>

/** The tenants' own records, and those that families of test tenants share. */
export const tenantRecordTable: Readonly<Record<string, TenantRecord>> = Object.freeze(records)
