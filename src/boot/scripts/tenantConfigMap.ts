/*
 * Puts the tenant map on `window`, which `boot` reads, so this runs first.
 */
import { tenantMapData } from '../tenantMapData'

window.TENANT_MAPPING_DATA = tenantMapData
