interface BrandColors {
  background: string
  surface: string
  /** Behind pictures, chips and skeletons. */
  surfaceVariant: string
  text: string
  quietText: string
  primary: string
  secondary: string
  accent: string
}

interface Brand {
  name: string
  /** The tenant whose icons the brand's other tenants share. */
  homeTenantId: number
  colors: BrandColors
  radius: number
  headingWeight: number
}

export interface BrandTheme {
  name: string
  colors: Readonly<Record<string, string>>
  /** Corner radius of cards and dialogs, in pixels. */
  radius: number
  headingWeight: number
}

const burgers: Brand = {
  name: 'zeffan',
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
  radius: 12,
  headingWeight: 800,
}

const restaurants: Brand = {
  name: 'corvane',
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
  },
  radius: 20,
  headingWeight: 800,
}

const catering = (
  name: string,
  homeTenantId: number,
  background: string,
  surfaceVariant: string,
  accent: string,
): Brand => ({
  name,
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
  radius: 8,
  headingWeight: 600,
})

const tolvik = catering('tolvik', 2, '#F8F8F5', '#E9EDEC', '#0F5560')
const pimlo = catering('pimlo', 3, '#FAF7F6', '#F0E9EB', '#6B2346')
const nelvo = catering('nelvo', 5, '#F9F8F2', '#ECECDF', '#4A5A1E')
const demo = { ...catering('demo', 1, '#F7F9FC', '#E7ECF4', '#2456A6'), radius: 10 }

const brands: Readonly<Record<number, Brand>> = {
  1: demo,
  2: tolvik,
  3: pimlo,
  4: tolvik,
  5: nelvo,
  6: burgers,
  86: burgers,
  87: burgers,
  88: burgers,
  89: burgers,
}

const brandOf = (tenantId: number): Brand => brands[tenantId] ?? restaurants

/** The brand's colours in the roles that the component kit and the screens name. */
export function themeFor(tenantId: number): BrandTheme {
  const { name, colors, radius, headingWeight } = brandOf(tenantId)
  return {
    name,
    radius,
    headingWeight,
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
      focus: '#1F5A96',
    },
  }
}

export type StillFrameColors = Pick<BrandColors, 'background' | 'surface' | 'surfaceVariant' | 'primary'>

/** What the start page shows until the application has drawn its first screen. */
export const stillFrameFor = (tenantId: number): StillFrameColors => brandOf(tenantId).colors

const OWN_ICONS = [1, 2, 3, 5, 6, 100, 101, 102, 103, 104, 109]

/** The tenant whose icon folder serves the given one. */
export const iconTenantOf = (tenantId: number): number =>
  OWN_ICONS.includes(tenantId) ? tenantId : brandOf(tenantId).homeTenantId
