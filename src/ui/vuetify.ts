import '@fontsource/open-sans/latin-400.css'
import '@fontsource/open-sans/latin-600.css'
import '@fontsource/open-sans/latin-800.css'
import 'vuetify/styles'
import './styles/base.css'
import {
  mdiAlertCircle,
  mdiCheckboxBlankOutline,
  mdiCheckboxMarked,
  mdiChevronLeft,
  mdiChevronRight,
  mdiCloseCircle,
  mdiMenuDown,
  mdiMinusBox,
  mdiRadioboxBlank,
  mdiRadioboxMarked,
} from '@mdi/js'
import { createVuetify } from 'vuetify'
import type { BrandTheme } from '@/config/themes'
import { enlargeOnKiosk } from './kioskZoom'

const alertSign = `url("data:image/svg+xml,${encodeURIComponent(
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><path d="${mdiAlertCircle}"/></svg>`,
)}")`

/** Icons in Vuetify's own components. Without these it would need an icon font. */
const aliases = {
  checkboxOn: `svg:${mdiCheckboxMarked}`,
  checkboxOff: `svg:${mdiCheckboxBlankOutline}`,
  checkboxIndeterminate: `svg:${mdiMinusBox}`,
  radioOn: `svg:${mdiRadioboxMarked}`,
  radioOff: `svg:${mdiRadioboxBlank}`,
  clear: `svg:${mdiCloseCircle}`,
  dropdown: `svg:${mdiMenuDown}`,
  prev: `svg:${mdiChevronLeft}`,
  next: `svg:${mdiChevronRight}`,
}

/** Fields have their own colour, because a red brand colour would look like an error. */
const field = { variant: 'outlined', color: 'focus', hideDetails: 'auto' } as const

/** Vuetify with a brand's theme. Also sets the theme's sizes as CSS variables. */
export function createUi(theme: BrandTheme) {
  const { style } = document.documentElement
  style.setProperty('--radius', `${theme.radius}px`)
  style.setProperty('--button-radius', `${theme.buttonRadius}px`)
  style.setProperty('--section-space', `${theme.sectionSpace}px`)
  style.setProperty('--heading-font', `'${theme.headingFont}'`)
  style.setProperty('--heading-weight', String(theme.headingWeight))
  style.setProperty('--heading-word-spacing', theme.headingWordSpacing ?? 'normal')
  style.setProperty('--alert', alertSign)

  enlargeOnKiosk()
  // Safari shows `:active` only on pages that listen to touches.
  document.addEventListener('touchstart', () => {}, { passive: true })

  return createVuetify({
    icons: { aliases },
    theme: {
      defaultTheme: 'light',
      themes: {
        light: {
          dark: false,
          colors: { ...theme.colors },
          // Makes the labels of fields easier to read.
          variables: { 'medium-emphasis-opacity': 0.74 },
        },
      },
    },
    display: {
      mobileBreakpoint: 'md',
      thresholds: { xs: 0, sm: 600, md: 960, lg: 1280, xl: 1920, xxl: 2560 },
    },
    defaults: {
      // Vuetify's ripples measure the button, which delays the tap. The `:active` style shows the press instead.
      global: { ripple: false },
      VBtn: { rounded: 'pill', height: 44 },
      VTextField: field,
      VTextarea: field,
      VSelect: field,
      VAutocomplete: field,
      VCombobox: field,
      VCheckbox: { color: 'primary', hideDetails: 'auto' },
      VRadioGroup: { color: 'primary', hideDetails: 'auto' },
      VSwitch: { color: 'primary', hideDetails: 'auto', inset: true },
    },
  })
}
