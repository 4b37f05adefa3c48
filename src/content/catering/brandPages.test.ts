import { mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import CateringPrivacyPolicy from '@/content/legal/CateringPrivacyPolicy.vue'
import DemoTerms from '@/content/legal/demoTerms/TradingConditionsTid6-gtDemo.vue'
import { fakeStore } from '../../../tests/fakeStore'
import CatalogBlock from './CatalogBlock.vue'
import CookiesConfiguration from './CookiesConfiguration.vue'

const device = vi.hoisted(() => {
  window.TENANT_ID = 5
  return { channel: 'browser' }
})
vi.mock('@/config/appconfig', async (original) => {
  const config = await original<typeof import('@/config/appconfig')>()
  return {
    ...config,
    default: Object.create(config.default, { channelAlias: { value: () => device.channel } }),
  }
})
vi.stubGlobal(
  'ResizeObserver',
  class {
    observe() {}
    unobserve() {}
    disconnect() {}
  },
)

const shop = { id: 'a', shopName: 'Valby', shopAddress: { street: 'Torvet 1', zip: '2500', city: 'Valby' } }
beforeEach(() => void fakeStore().dispatch.mockResolvedValue([shop]))
afterEach(() => void (device.channel = 'browser'))

async function open(page: Component, props = {}) {
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  const wrapper = mount(page, { props, global: { plugins: [router, createVuetify()] } })
  await vi.dynamicImportSettled()
  return wrapper
}
const block = (component: string) => open(CatalogBlock, { data: { component } })
const addresses = (page: VueWrapper, within = '') =>
  page.findAll(`${within} a`).map((link) => link.attributes('href'))

it('gives terms and questions of the brand that the key names', async () => {
  const page = await block('Tid3/Handelsbetingelser')
  expect(page.text()).toContain('mad ud af huset fra Pimlo')
  await page.setProps({ data: { component: 'Tid5/Handelsbetingelser' } })
  expect(page.text()).toContain('handelsbetingelserne for Nelvo')
  expect(addresses(await block('Tid2/TradingConditions'))).toContain('https://togo.tolvik.example/cookies/')
}, 60_000)

it.each([
  ['browser', true],
  ['kiosk', false],
] as const)(
  'leads to reports and to the cookie page on a %s: %s',
  async (channel, hasLinks) => {
    device.channel = channel
    const page = await block('Tid3/Inspiration')
    await vi.waitFor(() => expect(page.text()).toContain('Torvet 1'))
    expect(page.text()).toContain('Postnummer / by / adresse / sted')
    expect(page.get('.shop-card').text().includes('Læs kontrolrapport')).toBe(hasLinks)
    expect(page.find('a.shop-card').exists()).toBe(hasLinks)
    expect(
      addresses(await block('Tid2/TradingConditions'))
        .join()
        .includes('/cookies/'),
    ).toBe(hasLinks)
  },
  60_000,
)

it('leads from the privacy policy’s contents to the full one, and numbers the rights', async () => {
  const page = await open(CateringPrivacyPolicy)
  expect(addresses(page, 'nav')).toEqual(
    [...'ABCDEFHI'].map((letter) => `https://www.tolvik.example/privacy#anchor${letter}`),
  )
  const rights = page.findAll('h4').map((title) => title.text())
  expect([rights[0], rights.at(-1)]).toEqual(['7.1 Ret til indsigt', '7.7 Klage til Datatilsynet'])
  expect(page.text()).toMatch(/www\.data-protection\.example.*catering\.nelvo\.example/s)
})

it('leads from the demo’s terms to a page about cookies', async () => {
  expect(addresses(await open(DemoTerms))).toContain('https://togo.tolvik.example/cookies/')
})

it('heads the cookie settings', async () => {
  expect((await open(CookiesConfiguration)).get('h1').text()).toBe('Definér cookies')
})
