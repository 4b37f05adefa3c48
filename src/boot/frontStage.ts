import { localStore } from '@/config/browserStorage'
import { imageRoot } from '@/config/env'
import type { CountryTenantId } from '@/config/tenants/records'
import { frontPictures, pictureLength } from '@/config/frontPictures'
import { parameter } from './address'

/** The layout of a brand's front page on phones. Lengths are in pixels. */
interface Stage {
  picture: (typeof frontPictures)[keyof typeof frontPictures]
  /** The height of the area below the picture. */
  foot: number
  /** The height of the menu bar below the button. */
  menu: number
  logo: string
}

const restaurants: Stage = {
  picture: frontPictures.restaurants,
  foot: 64,
  menu: 64,
  logo: 'modalTopLogo.png',
}
const burgers: Stage = { picture: frontPictures.burgers, foot: 298, menu: 0, logo: 'topLogoNeg.png' }

const languages: Record<CountryTenantId | 6, string> = {
  6: 'da',
  100: 'da',
  101: 'da',
  102: 'da',
  103: 'no',
  104: 'de',
}
const hasFront = (tenantId: number): tenantId is keyof typeof languages => tenantId in languages

function orderWord(tenantId: keyof typeof languages): string {
  const last = /"lastLocaleUsed":"(\w+)"/.exec(localStore.read('persistedState') ?? '')?.[1]
  const language = parameter(window.location.search, 'languageCode') || last || languages[tenantId]
  const texts = window.FRONT_PAGE_TEXTS
  return (texts?.[language] ?? texts?.da)?.shopComponents.gt2.landingPage.order ?? ''
}

const element = <K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Partial<HTMLElementTagNameMap[K]>,
): HTMLElementTagNameMap[K] => Object.assign(document.createElement(tag), properties)

/** Turns the placeholder frame into the front page's picture and its order button, which can already be tapped. */
export function setFrontStage(frame: HTMLElement, tenantId: number): void {
  const word = hasFront(tenantId) && orderWord(tenantId)
  if (!word) return
  const stage = tenantId === 6 ? burgers : restaurants
  const folder = `static/tid${tenantId}/images`
  const { imageLink, width, height } = stage.picture
  const size = `${pictureLength(width)}x${pictureLength(height)}`
  const order = element('a', { id: 'stillOrder', href: '/shop-selection', textContent: word })
  order.addEventListener('click', (event) => {
    event.preventDefault()
    // The front page reads this once the application has started, and opens the next page.
    window.ORDER_TAPPED = true
    order.setAttribute('aria-busy', 'true')
  })
  frame.className = stage === burgers ? 'front front--bold' : 'front'
  frame.style.setProperty('--foot', `${stage.foot}px`)
  frame.style.setProperty('--menu', `${stage.menu}px`)
  frame.replaceChildren(
    element('img', { className: 'logo', alt: '', src: `/${folder}/${stage.logo}` }),
    element('img', {
      className: 'picture',
      alt: '',
      fetchPriority: 'high',
      src: `${localStore.read('imageRoot') ?? imageRoot}/${folder}/misc/${imageLink}?d=${size}`,
      // The application loads the picture again from the host that the server names.
      onerror: ({ target }: Event) => (target as HTMLElement).remove(),
    } as Partial<HTMLImageElement>),
    order,
  )
}
