import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createVuetify } from 'vuetify'
import { setStoreInstance } from '@/store/storeInstance'
import NutritionalInformation from './NutritionalInformation.vue'

const back = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({ useRouter: () => ({ back }) }))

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
  await page.find('.ways-back button').trigger('click')
  expect(back).toHaveBeenCalledOnce()
})
