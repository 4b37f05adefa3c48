/*
 * Mounts the footer as tenant 1 on a wide screen and checks that it shows the picture and links of
 * FooterTid1.
 */
import { mount, RouterLinkStub } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import CateringFooter from './CateringFooter.vue'

// Hoisted above the imports, so the tenant is set before any imported module can read it.
vi.hoisted(() => void (window.TENANT_ID = 1))
vi.mock('@/ui/useWideScreen', async () => {
  const { ref } = await import('vue')
  return { useWideScreen: () => ref(true) }
})

it('ends the demo’s pages with the hypermarkets’ links', () => {
  fakeStore()
  const footer = mount(CateringFooter, { global: { stubs: { RouterLink: RouterLinkStub } } })
  expect(footer.get('img').attributes('alt')).toBe('Tolvik')
  // RouterLinkStub renders an anchor without href, hence the undefined; its target is checked
  // through the prop below.
  expect(footer.findAll('a').map((link) => [link.text(), link.attributes('href')])).toEqual([
    ['Kundeservice', 'https://www.tolvik.example/customer-service'],
    ['Se kontrolrapport', undefined],
    ['Find din Tolvik', 'https://www.tolvik.example/find-us'],
  ])
  expect(footer.getComponent(RouterLinkStub).props('to')).toBe('/shops')
})
