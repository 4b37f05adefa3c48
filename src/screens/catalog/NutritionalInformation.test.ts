/*
 * Mounts the page with a fake store and a fake router, for a dish in the catalog and for an id
 * that it lacks. Both cases then use the way back twice, because it must work on the empty page as
 * well.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createVuetify } from 'vuetify'
import { setStoreInstance } from '@/store/storeInstance'
import NutritionalInformation from './NutritionalInformation.vue'

/**
 * `vi.mock` is moved above the imports, so the spies that it uses have to be hoisted too.
 */
const { back, push } = vi.hoisted(() => ({ back: vi.fn(), push: vi.fn() }))
vi.mock('vue-router', () => ({ useRouter: () => ({ back, push }) }))

const wrap = { name: 'Wrap', additionalInformation: { longDescription: 'Grilled.', nutritional: '512 kcal' } }

it.each([
  ['says what is known of a dish', 'wrap', 'Wrap Grilled. 512 kcal'],
  // An error here would empty the customer's basket.
  ['takes an old link to a dish that is gone calmly', 'gone', ''],
])('%s, and leads back', async (_, productId, text) => {
  setStoreInstance({ getters: { productCatalog: { activeProductMap: { wrap } } } } as never)
  const page = mount(NutritionalInformation, { props: { productId }, global: { plugins: [createVuetify()] } })
  const shown = page.find('.facts')
  expect(
    shown.exists()
      ? shown
          .findAll('h1, p')
          .map((part) => part.text())
          .join(' ')
      : '',
  ).toBe(text)
  back.mockReset()
  push.mockReset()
  window.history.replaceState({ back: '/category/1' }, '')
  await page.find('.ways-back button').trigger('click')
  // The first click had a page to return to and calls `back`. Without a history state, the second
  // one pushes the front page.
  window.history.replaceState(null, '')
  await page.find('.ways-back button').trigger('click')
  expect([back.mock.calls.length, push.mock.calls]).toEqual([1, [['/']]])
})
