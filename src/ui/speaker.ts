import { inject, provide, type InjectionKey } from 'vue'
import appconfig from '@/config/appconfig'
import { tenantDataProvider } from '@/config/tenants'
import type { TenantConfig } from '@/config/tenants/types'

const speakerKey: InjectionKey<TenantConfig> = Symbol('speaker')

/** What this component holds has that brand's words and links, whichever brand runs. */
export const speakFor = (tenantId: number): void =>
  provide(speakerKey, tenantDataProvider(tenantId).getTenantData())

export const useSpeaker = (): TenantConfig => inject(speakerKey, appconfig.tenantConfig)
