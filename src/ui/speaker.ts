import { inject, provide, type InjectionKey } from 'vue'
import appconfig from '@/config/appconfig'
import { tenantDataProvider } from '@/config/tenants'
import type { TenantConfig } from '@/config/tenants/types'

const speakerKey: InjectionKey<TenantConfig> = Symbol('speaker')

/** Components inside this one use the given brand's texts and links instead of the current brand's. */
export const speakFor = (tenantId: number): void =>
  provide(speakerKey, tenantDataProvider(tenantId).getTenantData())

export const useSpeaker = (): TenantConfig => inject(speakerKey, appconfig.tenantConfig)
