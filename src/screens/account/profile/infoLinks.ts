import appconfig from '@/config/appconfig'
import type { Getters } from '@/store/types'

const hostOf = (address = ''): string => {
  try {
    return new URL(address).host
  } catch {
    return ''
  }
}

/** Links to a brand's other pages. For the restaurant chain, addresses that staff have set replace the built-in ones. */
export function infoLinks({ tenantSettings }: Pick<Getters, 'tenantSettings'>) {
  const { corvaneLinks, outsideLinks, customerService } = appconfig.tenantConfig
  // The restaurant chain has the same name in every country.
  const tenantName = appconfig.isBM100() ? 'Corvane' : appconfig.tenantConfig.tenantName
  const own = appconfig.isBM100() ? { ...corvaneLinks, ...tenantSettings?.corvaneLinks } : undefined
  const website = own?.homePage ?? outsideLinks?.website
  return {
    tenantName,
    website,
    websiteName: own ? tenantName : hostOf(website),
    smileyReports: own?.findSmiley ?? outsideLinks?.inspectionReports,
    instagram: own?.instagram ?? outsideLinks?.instagram,
    facebook: own?.facebook ?? outsideLinks?.facebook,
    allergens: own?.allergenes,
    criticism: tenantSettings?.criticismAndPrice ?? own?.criticismAndPrice,
    terms: own?.termsAndConditions,
    email: customerService?.email,
  }
}
