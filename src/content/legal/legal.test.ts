// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { termsAndConditionsRepository } from '@/services/repositories'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import FailedState from '@/ui/FailedState.vue'
import LegalDocument from './LegalDocument.vue'
import TermsAndConditions from './TermsAndConditions.vue'
import { subscriptionTermsPageLoader } from './subscriptionTerms'
import { tradingConditionsFor, tradingConditionsPageLoader } from './tradingConditions'

// Hoisted code runs before the imports, so a module that reads the tenant's id while loading
// already finds 100.
vi.hoisted(() => {
  window.TENANT_ID = 100
})
// The factory replaces the whole module, so findOne is the one thing the components can get from
// it. It returns undefined until a test gives it an answer.
vi.mock('@/services/repositories', () => ({ termsAndConditionsRepository: { findOne: vi.fn() } }))

/**
 * One object shared by the tests. legalLinks reads the two addresses from it: one ordinary, one
 * with a script, to show that the latter is not linked.
 */
const getters = {
  termsAndConditionsContent: '',
  tenantSettings: {
    corvaneLinks: { homePage: 'https://corvane.example/', cookiesPolitics: 'javascript:alert(1)' },
  },
}
/**
 * Ignores the action's name and stores whatever content it is given, so that a later mount finds
 * the terms already loaded.
 */
const dispatch = vi.fn(async (_type: string, content: string) => {
  getters.termsAndConditionsContent = content
})
// Empties the stored terms, or a test would find those of the one before and not ask the server.
// The recorded calls of findOne are not reset here.
beforeEach(() => {
  getters.termsAndConditionsContent = ''
  setStoreInstance({ getters, dispatch } as unknown as AppStore)
})

it('has the terms of the countries in their languages, and no others', async () => {
  // A missing page becomes undefined instead of a rejection, so one failure does not end
  // Promise.all and the names can be compared together.
  const titleOf = async (name: string) =>
    (await tradingConditionsPageLoader(`./TradingConditionsTid${name}`).catch(() => undefined))?.title
  const known = ['100-da', '100-en', '101-da', '101-en', '102-da', '102-en', '103-en', '103-nb']
  expect(await Promise.all(known.map(titleOf))).not.toContain(undefined)
  expect(await Promise.all(['103-no', '102-fo', '104-de'].map(titleOf))).toEqual([
    undefined,
    undefined,
    undefined,
  ])
  // Customers must never be asked to accept an empty page.
  const shown = [
    [103, 'no', '103-nb'],
    [102, 'fo', '102-en'],
    [104, 'de', '100-en'],
  ] as const
  // toBe compares identity: the fallback must hand out the very object that the loader gives for
  // that name, not a similar one.
  for (const [tenantId, locale, name] of shown)
    expect(await tradingConditionsFor(tenantId, locale)).toBe(
      await tradingConditionsPageLoader(`./TradingConditionsTid${name}`),
    )
})

it('links to safe addresses only, and numbers its sections', async () => {
  const page = await tradingConditionsPageLoader('./TradingConditionsTid100-da')
  const document = mount(LegalDocument, { props: { page } })
  const linkOf = (text: string) => document.findAll('a').find((link) => link.text() === text)
  expect(linkOf('hjemmesiden')?.attributes('href')).toBe('https://corvane.example/')
  // The words stay on the page, as the next check shows, but without a link, because their address
  // is a script.
  expect(linkOf('cookiepolitik')).toBeUndefined()
  expect(document.text()).toContain('cookiepolitik')
  expect(document.findAll('h2').at(-1)?.text()).toBe('9. Betingelser for ZuzovovOROD')
  // If the button were missing, the optional call would do nothing and the next check would fail,
  // as no event was emitted.
  await document.findAll('nav button').at(-1)?.trigger('click')
  expect(document.emitted('membership')).toHaveLength(1)
})

it('numbers the membership terms without a gap, and alike in both languages', async () => {
  // The Danish page sets the number of chapters for both languages, so a chapter added to one must
  // be added to the other.
  const { sections } = await subscriptionTermsPageLoader('./SubscriptionTermsTid100-da')
  for (const [language, amount] of [
    ['da', '150 kr.'],
    ['en', 'DKK 150'],
  ] as const) {
    const page = await subscriptionTermsPageLoader(`./SubscriptionTermsTid100-${language}`)
    const terms = mount(LegalDocument, { props: { page, level: 2 } })
    // parseInt reads the leading digits, so "10. Title" gives 10, and a title without a number
    // gives NaN and fails the comparison.
    const numbers = terms.findAll('h3').map((title) => Number.parseInt(title.text()))
    expect(numbers).toEqual(sections.map((_, index) => index + 1))
    // With 18 chapters this looks for "18.1" and four blanks, which shows that clauses take the
    // number of their own chapter.
    expect(terms.findAll('section').at(-1)?.text()).toMatch(new RegExp(`${numbers.length}\\.1\\s{4}`))
    expect(terms.text()).toContain(`ZuzovovOROD Basic: ${amount}`)
  }
  await expect(subscriptionTermsPageLoader('./SubscriptionTermsTid100-no')).rejects.toThrow()
})

it('shows the terms of the server without anything active, and asks for them once', async () => {
  const content =
    '<h1>Terms</h1><p class="ql-align-center evil" onclick="x()">Fair</p><h6 class="ql-align-right">Small</h6><script>x()</script><a href="javascript:x()">y</a>'
  vi.mocked(termsAndConditionsRepository.findOne).mockResolvedValue({ content })
  const first = mount(TermsAndConditions, { props: { template: 'gt2' } })
  await flushPromises()
  // The script goes with its content, while the link keeps its words and loses its address. Of the
  // two classes just the alignment survives.
  expect(first.find('.tc-editor').element.innerHTML).toBe(
    '<h1>Terms</h1><p class="ql-align-center">Fair</p><h6 class="ql-align-right">Small</h6><a>y</a>',
  )
  const second = mount(TermsAndConditions)
  await flushPromises()
  expect(second.text()).toContain('Fair')
  // The exact list of calls proves two things: the template was passed on, and the second mount
  // used the stored terms.
  expect(vi.mocked(termsAndConditionsRepository.findOne).mock.calls).toEqual([['gt2']])
})

it('offers to ask again for terms that did not come', async () => {
  // The answers are used up in order: the first request fails, and the one after the retry
  // succeeds.
  vi.mocked(termsAndConditionsRepository.findOne)
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValueOnce({ content: '<p>Fair</p>' })
  const terms = mount(TermsAndConditions)
  await flushPromises()
  terms.findComponent(FailedState).vm.$emit('retry')
  await flushPromises()
  expect(terms.find('.tc-editor').text()).toBe('Fair')
})
