/*
 * Checks which language the front page's order button speaks. Each text is simply its own language
 * code, so the button's text tells which one was chosen.
 */
import { afterEach, expect, it } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { setFrontStage } from './frontStage'

const front = (order: string) => ({ shopComponents: { gt2: { landingPage: { order } } } })

afterEach(() => localStorage.clear())

const wordFor = (tenantId: number): string | null | undefined => {
  window.FRONT_PAGE_TEXTS = { da: front('da'), de: front('de'), en: front('en'), no: front('no') }
  const frame = document.createElement('div')
  setFrontStage(frame, tenantId)
  return frame.querySelector('a')?.textContent
}

it('speaks the language of each country, and that of the last visit', () => {
  // There are no Faroese texts: the Faroe Islands get the Danish ones.
  const own = (tenantId: number) => tenantDataProvider(tenantId).getTenantData().locale.replace('fo', 'da')
  const countries = [6, 100, 101, 102, 103, 104]
  expect(countries.map(wordFor)).toEqual(countries.map(own))
  // The last visit's language outranks the country's: tenant 104 would otherwise get `de`.
  localStorage.setItem('persistedState', '{"localization":{"persistedData":{"lastLocaleUsed":"en"}}}')
  expect(wordFor(104)).toBe('en')
  // Tenant 2 has no front page, so the frame stays empty and no link is found.
  expect(wordFor(2)).toBeUndefined()
})
