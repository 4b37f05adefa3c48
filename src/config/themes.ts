import type { BrandTenantId } from './tenants/records'

interface BrandColors {
  background: string
  surface: string
  /** The background of pictures, chips and skeletons. */
  surfaceVariant: string
  text: string
  quietText: string
  primary: string
  secondary: string
  accent: string
  /** The border of the focused field, for brands whose main colour looks like an error. */
  focus?: string
}

/** Shapes and fonts of a brand. Lengths are in pixels. */
interface BrandShape {
  /** Corners of cards and dialogs. */
  radius: number
  buttonRadius: number
  headingFont: 'Open Sans' | 'Zilla Slab' | 'Nunito' | 'Playfair Display'
  headingWeight: number
  /** Widens the spaces between words, for fonts whose own are too narrow. */
  headingWordSpacing?: string
  /** The distance between the sections of a page. */
  sectionSpace: number
}

interface Brand extends BrandShape {
  /** The tenant whose folder in `public/static` the brand's test tenants share. */
  homeTenantId: number
  colors: BrandColors
}

export interface BrandTheme extends BrandShape {
  colors: Readonly<Record<string, string>>
}

const usualShape = { buttonRadius: 999, headingFont: 'Open Sans', sectionSpace: 32 } as const

const burgers: Brand = {
  homeTenantId: 6,
  colors: {
    background: '#FBF5E9',
    surface: '#FFFDF8',
    surfaceVariant: '#F0E6D2',
    text: '#1B2A21',
    quietText: '#5A5242',
    primary: '#1F4D36',
    secondary: '#6B4A1F',
    accent: '#B03506',
  },
  ...usualShape,
  radius: 12,
  headingWeight: 800,
}

const restaurants: Brand = {
  homeTenantId: 100,
  colors: {
    background: '#FFFFFF',
    surface: '#FFFFFF',
    surfaceVariant: '#F5F1F0',
    text: '#231A19',
    quietText: '#625755',
    primary: '#C8102E',
    secondary: '#3D3230',
    accent: '#C8102E',
    focus: '#1F5A96',
  },
  ...usualShape,
  radius: 20,
  headingWeight: 800,
}

const catering = (
  homeTenantId: number,
  [background, surfaceVariant, accent]: [string, string, string],
  shape: BrandShape,
): Brand => ({
  homeTenantId,
  colors: {
    background,
    surface: '#FFFFFF',
    surfaceVariant,
    text: '#22252A',
    quietText: '#575B62',
    primary: accent,
    secondary: '#454A52',
    accent,
  },
  ...shape,
})

/** Meant to look like a market hall: sturdy letters, straight edges. */
const tolvik = catering(2, ['#F8F8F5', '#E9EDEC', '#0F5560'], {
  radius: 4,
  buttonRadius: 4,
  headingFont: 'Zilla Slab',
  headingWeight: 600,
  headingWordSpacing: '0.08em',
  sectionSpace: 40,
})
/** Meant to look like a small neighbourhood shop: round corners everywhere. */
const pimlo = catering(3, ['#FAF7F6', '#F0E9EB', '#6B2346'], {
  radius: 24,
  buttonRadius: 999,
  headingFont: 'Nunito',
  headingWeight: 800,
  sectionSpace: 32,
})
/** Meant to look like a department store's restaurant: fine letters, thin lines, wide margins. */
const nelvo = catering(5, ['#F9F8F2', '#ECECDF', '#4A5A1E'], {
  radius: 0,
  buttonRadius: 0,
  headingFont: 'Playfair Display',
  headingWeight: 500,
  sectionSpace: 64,
})
const demo = catering(1, ['#F7F9FC', '#E7ECF4', '#2456A6'], {
  ...usualShape,
  radius: 10,
  headingWeight: 600,
})

const brands: Readonly<Record<BrandTenantId, Brand>> = {
  1: demo,
  2: tolvik,
  3: pimlo,
  4: tolvik,
  5: nelvo,
  6: burgers,
  100: restaurants,
  101: restaurants,
  102: restaurants,
  103: restaurants,
  104: restaurants,
  109: restaurants,
}

const BURGER_TEST_TENANTS = [86, 87, 88, 89]

const isBrandTenant = (tenantId: number): tenantId is BrandTenantId => tenantId in brands

/** A test tenant has the look of the brand that it belongs to. */
function brandOf(tenantId: number): Brand {
  if (isBrandTenant(tenantId)) return brands[tenantId]
  return BURGER_TEST_TENANTS.includes(tenantId) ? burgers : restaurants
}

/** The brand's colours in the roles that the component kit and the screens name. */
export function themeFor(tenantId: number): BrandTheme {
  const { colors, homeTenantId: _home, ...rest } = brandOf(tenantId)
  return {
    ...rest,
    colors: {
      background: colors.background,
      'on-background': colors.text,
      surface: colors.surface,
      'on-surface': colors.text,
      'surface-bright': colors.surface,
      'on-surface-bright': colors.text,
      'surface-light': colors.surfaceVariant,
      'on-surface-light': colors.text,
      'surface-variant': colors.surfaceVariant,
      'on-surface-variant': colors.quietText,
      primary: colors.primary,
      'on-primary': '#FFFFFF',
      secondary: colors.secondary,
      'on-secondary': '#FFFFFF',
      accent: colors.accent,
      'on-accent': '#FFFFFF',
      error: '#B3261E',
      'on-error': '#FFFFFF',
      success: '#17663A',
      'on-success': '#FFFFFF',
      warning: '#855000',
      'on-warning': '#FFFFFF',
      info: '#1F5A96',
      'on-info': '#FFFFFF',
      outline: '#76706C',
      focus: colors.focus ?? colors.primary,
    },
  }
}

export type StillFrameColors = Pick<BrandColors, 'background' | 'surface' | 'surfaceVariant' | 'primary'>

/** Colours of the placeholder in `index.html`, which is shown until the first screen is drawn. */
export const stillFrameFor = (tenantId: number): StillFrameColors => brandOf(tenantId).colors

/** The tenant whose folder in `public/static` holds the given one's icons and pictures. */
export const staticTenantOf = (tenantId: number): number =>
  isBrandTenant(tenantId) ? tenantId : brandOf(tenantId).homeTenantId
