import type { Component } from 'vue'
import appconfig from '@/config/appconfig'

type Load = () => Promise<{ default: Component }>

/**
 * The roots of the global templates, with their menus. A template that nobody has built yet has no line here:
 * its screens then stand alone. Built one? Add its line.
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

/** The application is mounted once it has come: its first screen is drawn in one go. */
export const loadTemplateRoot = async (): Promise<Component> =>
  (templateRoot ??= (await (templateRoots[appconfig.globalTemplateName] ?? withoutTemplate)()).default)

export const loadedTemplateRoot = (): Component | undefined => templateRoot
