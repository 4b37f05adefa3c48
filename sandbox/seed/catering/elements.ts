import type { CategoryElementNode, GridItemNode } from '@/domains2/orders/types'

/** The sixteen ways in which a page lays out its pictures and dishes. */
export type GridTemplate =
  | `T${1 | 2}a`
  | `T3${'a' | 'b' | 'c' | 'd'}`
  | `T4${'a' | 'b'}`
  | `T5${'a' | 'b'}`
  | `T6${'b' | 'c'}`
  | 'T0'
  | 'T7a'
  | 'T9a'
  | 'T12a'

/** A picture with words, between dishes that are named by their key. */
type GridEntry = string | GridItemNode
type Draft = { objType: 'GridBlockElement'; template: GridTemplate; entries: GridEntry[] }
export type PageElement = CategoryElementNode | Draft

export const isDraft = (element: PageElement): element is Draft => 'entries' in element

export const grid = (template: GridTemplate, ...entries: GridEntry[]): PageElement => ({
  objType: 'GridBlockElement',
  template,
  entries,
})

interface Words {
  name?: string
  text?: string
  /** Where a press leads: a path of the shop, or another site. */
  to?: string
  price?: string
  /** Words that place the text on the picture, such as "bottom left"; "below" puts it under the picture. */
  place?: string
  ratio?: string
}

const target = (to: string | undefined) => (to?.startsWith('http') ? { link: to } : { routerLink: to })

export const picture = (
  imageLink: string | undefined,
  { name, text, to, price, place = 'bottom left', ratio = '8T7' }: Words = {},
): GridItemNode => ({
  objType: 'InfoBlock',
  imageLink: imageLink && `${imageLink}.jpg`,
  altText: name ?? '',
  name,
  description: text,
  ...target(to),
  options: { priceLabel: price },
  layout: {
    textOnImage: place !== 'below',
    textAlign: place === 'below' ? 'bottom' : place,
    imageRatio: ratio,
  },
})

export const note = (name: string, text: string, to?: string): GridItemNode =>
  picture(undefined, { name, text, to })

export const gap = (): GridItemNode => ({ objType: 'EmptySlot' })

export const header = (
  name: string | undefined,
  more: {
    text?: string | string[]
    image?: string
    to?: string
    anchor?: string
    id?: string
    buttons?: { title: string; href: string }[]
  } = {},
): PageElement => ({
  objType: 'SectionHeaderElement',
  id: more.id,
  name,
  description: more.text,
  imageLink: more.image && `${more.image}.jpg`,
  anchorName: more.anchor,
  buttons: more.buttons,
  ...(more.to && target(more.to)),
})

/** A part of a page that is built into the client for one brand. */
export const own = (component: string, more: object = {}): PageElement => ({
  objType: 'TenantSpecificComponent',
  component,
  ...more,
})

export const textBlock = (
  description: string,
  more: { title?: string; image?: string; to?: string; colour?: string } = {},
): PageElement => ({
  objType: 'StaticInfoBlock',
  plainText: !more.image,
  description,
  title: more.title,
  backgroundColor: more.colour,
  routerLink: more.to,
  img: more.image ? { folder: '5T2', name: `${more.image}.jpg` } : undefined,
})

export const promoMenu = (
  image: string,
  menuLink: string,
  ...items: { img: string; title: string; description: string }[]
): PageElement => ({
  objType: 'PromoMenu',
  bgImg: `${image}.jpg`,
  menuLink,
  items: items.map((item, index) => ({
    ...item,
    img: `${item.img}.jpg`,
    imgPosition: index % 2 ? 'right' : 'left',
  })),
})

export const infoSection = (
  header: string,
  description: string | string[],
  items: { image: string; title: string; text?: string; to: string; centred?: boolean }[],
  more: { image?: string; button?: [text: string, to: string] } = {},
): PageElement => ({
  objType: 'InfoSection',
  header,
  description,
  columns: items.length % 3 === 0 ? 3 : 2,
  bgImg: more.image && `${more.image}.jpg`,
  items: items.map(({ image, title, text, to, centred }) => ({
    imageLink: `${image}.jpg`,
    title,
    description: text,
    routerLink: to,
    type: centred ? 'centered' : undefined,
  })),
  buttonText: more.button?.[0],
  buttonLink: more.button?.[1],
})

export type Question = readonly [question: string, answer: string]

/** Questions and answers in the form that search engines read. */
export const questions = (...entries: Question[]): string =>
  JSON.stringify({
    '@context': 'https://schema.org',
    '@type': 'FAQPage',
    mainEntity: entries.map(([name, text]) => ({
      '@type': 'Question',
      name,
      acceptedAnswer: { '@type': 'Answer', text },
    })),
  })

export const faq = (...entries: Question[]): PageElement => ({
  objType: 'FaqMarkup',
  content: questions(...entries),
})

export type FooterLink = readonly [name: string, link: string]

/** The footer's columns; "hours" is the one with the opening hours. */
export function footer(...columns: (FooterLink[] | 'hours')[]): PageElement {
  const shown = columns.map((column) =>
    column === 'hours' ? { showOpeningHoursColumn: true } : column.map(([name, link]) => ({ name, link })),
  )
  return { objType: 'FooterDefinition', desktopColumns: shown, mobileColumns: shown, kioskColumns: [] }
}
