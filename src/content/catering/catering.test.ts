// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { fakeStore } from '../../../tests/fakeStore'
import { useFooter } from './useFooter'

vi.mock('@/config/env', async (original) => {
  const env = await original<typeof import('@/config/env')>()
  return {
    ...env,
    cookieDeclarationScript: 'https://consent.example/declaration.js',
    tracking: { ...env.tracking, consentScript: 'https://consent.example/consent.js' },
  }
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.resetModules()
})

it.each([
  ['p-env', 2, [true, true]],
  ['q-env', 5, [true, true]],
  ['a-env', 2, [false, false]],
  ['d1-env', 3, [false, false]],
])('asks the consent service on %s for tenant %i', async (environment, tenantId, placed) => {
  vi.stubGlobal('LOADED_ENVIRONMENT', environment)
  window.TENANT_ID = tenantId
  const scripts = await import('./consentScripts')
  const block = document.createElement('div')
  expect([scripts.placeDeclaration(block), scripts.placeSettings()]).toEqual(placed)
  expect(block.querySelectorAll('#CookiePolicy')).toHaveLength(placed[0] ? 1 : 0)
})

it('leaves the footer to the next page', async () => {
  const { dispatch } = fakeStore()
  const page = {
    setup: () => useFooter({ hidesFooter: true }),
    template: '<section name="Sporgsmal" />',
  }
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: page }] })
  await router.push('/')
  const wrapper = mount(page, { global: { plugins: [router] }, attachTo: document.body })
  await flushPromises()
  const footerShown = () => dispatch.mock.calls.map(([, isShown]) => isShown)
  expect(footerShown()).toEqual([false])

  await router.push('/?section=Sporgsmal')
  await flushPromises()
  wrapper.unmount()
  expect(footerShown()).toEqual([false, true, true])
})

it('writes each brand its own terms', async () => {
  const { cateringTerms } = await import('@/content/legal/tradingConditions/catering')
  const titles = (tenantId: number) => cateringTerms(tenantId)?.sections.map(({ title }) => title) ?? []
  expect(titles(2)).toContain('Afhentning')
  expect(titles(5)).not.toContain('Afhentning')
  expect(cateringTerms(3)?.sections.find(({ title }) => title === 'Betaling')?.body).toEqual([])
  expect(titles(1)).toContain('Ordrebekræftelse:')
  expect(cateringTerms(100)).toBeUndefined()
})
