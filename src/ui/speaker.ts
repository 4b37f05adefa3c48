import { inject, type InjectionKey } from 'vue'
import appconfig from '@/config/appconfig'
import type { TenantConfig } from '@/config/tenants/types'

/** Some pages speak for another brand than the one that runs. */
export const speakerKey: InjectionKey<TenantConfig> = Symbol('speaker')
export const useSpeaker = (): TenantConfig => inject(speakerKey, appconfig.tenantConfig)
