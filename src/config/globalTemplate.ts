/*
 * Works out the name of a tenant's global template, optionally for one channel.
 */
import type { TemplateChannel, TenantRecord } from './tenants/types'

type WithTemplates = Pick<TenantRecord, 'globalTemplates'>

/**
 * Id 12 gives "gt12"; undefined, 0 and an empty string give the default name.
 */
const templateName = (id: number | string | undefined): string => (id ? `gt${id}` : 'defaultGlobalTemplate')

export const templateChannelOf = (tenant: WithTemplates, channel?: string): TemplateChannel | undefined =>
  tenant.globalTemplates?.channels?.find((entry) => entry.channelAlias === channel)

/** A channel's own entry decides alone, even when it names no template. */
export function globalTemplateNameOf(tenant: WithTemplates, channel?: string): string {
  // Without a channel the search is skipped, as undefined would match an entry lacking an alias.
  const entry = channel ? templateChannelOf(tenant, channel) : undefined
  return templateName(entry ? entry.globalTemplateId : tenant.globalTemplates?.defaultGlobalTemplate)
}
