import type { Component } from 'vue'
import { lateComponent } from '@/ui/lateComponent'
import { InspirationTid2, InspirationTid3, InspirationTid5, WineSellingTid5 } from './blocks/inspiration'

interface CatalogBlock {
  is: Component
  /** The brand whose texts and links are used, which may differ from the current one. */
  speakerId: number
  given?: object
  /** The component gets the catalog's element as a property. */
  readsElement?: boolean
  /** Contains only text, so the width is limited for readability. */
  isText?: boolean
}

// Created once, so that a component that has loaded appears at once the next time.
const inspiration = lateComponent(() => import('./blocks/InspirationBlock.vue'))
const strip = lateComponent(() => import('./blocks/PictureStrip.vue'))
const answers = lateComponent(() => import('./Handelsbetingelser.vue'))
const terms = lateComponent(() => import('@/content/legal/CateringTradingConditions.vue'))
const leaflets = lateComponent(() => import('./blocks/LeafletSection.vue'))
const app = lateComponent(() => import('./blocks/MobileAppSection.vue'))

/** Components that are built in for one brand, by the keys that the catalogs use. */
export const catalogBlocks: ReadonlyMap<string | undefined, CatalogBlock> = new Map<string, CatalogBlock>([
  ['Tid2/Inspiration', { is: inspiration, speakerId: 2, given: { page: InspirationTid2 } }],
  ['Tid2/TradingConditions', { is: terms, speakerId: 2, isText: true }],
  ['Tid3/Inspiration', { is: inspiration, speakerId: 3, given: { page: InspirationTid3 } }],
  ['Tid3/Handelsbetingelser', { is: answers, speakerId: 3, isText: true }],
  [
    'Tid3/InspirationStrip',
    {
      is: strip,
      speakerId: 3,
      given: { picture: 'inspirationribbon.jpg', lines: ['God mad', 'samler os', 'alle sammen'] },
    },
  ],
  ['Tid3/LeafletSection', { is: leaflets, speakerId: 3, readsElement: true }],
  ['Tid3/MobileAppSection', { is: app, speakerId: 3, readsElement: true }],
  ['Tid5/Inspiration', { is: inspiration, speakerId: 5, given: { page: InspirationTid5 } }],
  ['Tid5/WineSelling', { is: inspiration, speakerId: 3, given: { page: WineSellingTid5 } }],
  [
    'Tid5/InspirationStrip',
    { is: strip, speakerId: 5, given: { picture: 'cafe.jpg', lines: ['Friskbagt brød, hver morgen'] } },
  ],
  ['Tid5/Handelsbetingelser', { is: answers, speakerId: 5, isText: true }],
])
