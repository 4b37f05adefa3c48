import appconfig from '@/config/appconfig'
import { contacts, publicBodies, sites } from '@/config/env'
import type { TenantConfig } from '@/config/tenants/types'
import { fillText } from '@/i18n'
import { store } from '@/store/storeInstance'

/*
 * Legal pages are data: titles and paragraphs, drawn by LegalDocument.vue.
 * In a paragraph, "[words](role)" is a link and "{name}" a value of the tenant. An array of texts is a list.
 */

export type LegalParagraph = string | readonly string[]

export interface LegalSection {
  title: string
  /** A section without a body only appears in the table of contents. */
  body?: readonly LegalParagraph[]
  /** Its entry in the table of contents opens the membership terms. */
  leadsToMembership?: boolean
  /** Its entry in the table of contents opens this address. */
  address?: string
  /** Numbered below it: 7.1, 7.2. */
  parts?: readonly { title: string; body: readonly LegalParagraph[] }[]
}

export interface LegalDocument {
  title: string
  /** What the page covers, and from when it applies. */
  intro?: readonly LegalParagraph[]
  /** The heading of the table of contents. Documents without one have no table. */
  contents?: string
  isNumbered?: boolean
  sections: readonly LegalSection[]
  closing?: readonly LegalParagraph[]
  hasMembershipTerms?: boolean
}

/** Shown above sample texts, until they are replaced by the brand's own. */
export const sampleNotes = {
  da: 'Eksempeltekst. Den skal erstattes af brandets egne vilkår.',
  en: "Sample text. It is to be replaced by the brand's own terms.",
}

/** Maps the roles of links to addresses. If a role has none, its words are shown without a link. */
export function legalLinks(tenant = appconfig.tenantConfig): Partial<Record<string, string>> {
  const { customerService, outsideLinks, corvaneLinks: own } = tenant
  const { homePage, personDataPolitics, cookiesPolitics } = store().getters.tenantSettings?.corvaneLinks ?? {}
  // Brands without their own catering site link to that of tenant 2.
  const cateringSite = outsideLinks?.cateringSite ?? sites.tolvikCatering
  return {
    ...publicBodies,
    home: homePage,
    privacy: personDataPolitics,
    cookies: cookiesPolitics,
    email: customerService && `mailto:${customerService.email}`,
    inspection: own?.findSmiley ?? outsideLinks?.inspectionReports,
    website: outsideLinks?.website,
    customerService: outsideLinks?.customerService,
    findShop: outsideLinks?.findShop,
    cateringSite,
    cookiePage: `${cateringSite}/cookies/`,
    privacyHelp: outsideLinks?.privacyRequests,
    group: sites.ulvaneGroup,
    privacyEmail: 'mailto:privacy@ulvane-group.example',
  }
}

const asText = (address = ''): string => address.replace(/^https?:\/\//, '')

function values({ customerService, outsideLinks, currency }: TenantConfig): Record<string, string> {
  return {
    email: customerService?.email ?? '',
    phone: customerService?.phone ?? '',
    companyNumber: contacts.corvaneCompanyNumber,
    currency,
    website: asText(outsideLinks?.website),
    cateringSite: asText(outsideLinks?.cateringSite),
    dataProtection: asText(publicBodies.dataProtection),
  }
}

export interface TextPart {
  text: string
  role?: string
}

/** Splits a text such as "See the [cookie policy](cookies)." into plain texts and links. */
export const textParts = (paragraph: string, tenant = appconfig.tenantConfig): TextPart[] =>
  fillText(paragraph, values(tenant))
    .split(/(\[[^\]]+\]\(\w+\))/)
    .filter(Boolean)
    .map((part) => {
      const [, text, role] = /^\[([^\]]+)\]\((\w+)\)$/.exec(part) ?? []
      return text ? { text, role } : { text: part }
    })
