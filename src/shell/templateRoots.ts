import type { Component } from 'vue'
import appconfig from '@/config/appconfig'

type Load = () => Promise<{ default: Component }>

/**
 * The root components of the templates, with their menus. Tenants whose template isn't listed show their screens without
 * menus.
 */
const templateRoots: Record<string, Load | undefined> = {
  defaultGlobalTemplate: () => import('@/templates/catering/GlobalTemplate.vue'),
  gt2: () =>
    appconfig.isBM100()
      ? import('@/templates/gt2/RestaurantFrame.vue')
      : import('@/templates/gt2/BurgerFrame.vue'),
  gtDemo: () => import('@/templates/gtDemo/GlobalTemplate-gtDemo.vue'),
  gt3: () => import('@/templates/gt3/GlobalTemplate-gt3.vue'),
}

const withoutTemplate: Load = () => import('./ScreenAlone.vue')

let templateRoot: Component | undefined

/** Awaited before the application is mounted, so that menus and first screen appear together. */
export const loadTemplateRoot = async (): Promise<Component> =>
  (templateRoot ??= (await (templateRoots[appconfig.globalTemplateName] ?? withoutTemplate)()).default)

export const loadedTemplateRoot = (): Component | undefined => templateRoot
