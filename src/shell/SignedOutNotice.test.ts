/*
 * Checks which address the notice hands to the login page as `returnTo`, depending on the route
 * where the customer was signed out. The payment page leads back to "/checkout" instead of to
 * itself, and the home page gives no address.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import { fakeStore } from '../../tests/fakeStore'
import SignedOutNotice from './SignedOutNotice.vue'

vi.mock('@/i18n/loader', () => ({ allTexts: async () => undefined }))

it.each([
  [routeNames.checkoutCart, '/checkout/step/2', '/checkout/step/2'],
  [routeNames.payment, '/payment/accept', '/checkout'],
  [
    routeNames.SubscriptionFinished,
    '/subscription-finished?paymentid=p',
    '/subscription-finished?paymentid=p',
  ],
  [routeNames.Home, '/', undefined],
])(
  'leads customers through the login back to their order or payment, if they were at it: %s',
  async (name, path, returnTo) => {
    fakeStore({ newOrder: { productSelections: [] } })
    // A route's path can't hold a query, so it is cut off here, while the navigation below still
    // uses the full address.
    const routes = [{ name, path: path.split('?')[0]!, component: {} }]
    const router = createRouter({ history: createMemoryHistory(), routes })
    await router.push(path)
    // Replaced only after the real navigation, which sets the current route. The router has no
    // route for "/check-email", so the second push is merely recorded.
    const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
    const dialog = { props: ['buttons'], template: '<button @click="buttons.signIn.onClick()" />' }
    const notice = mount(SignedOutNotice, {
      props: { missing: { gifts: ['Burger'], hasCard: false, discount: 0, isOrderRefused: false } },
      global: { plugins: [router], stubs: { ModalComponent: dialog } },
    })
    await flushPromises()
    await notice.find('button').trigger('click')
    expect(push).toHaveBeenCalledWith({ path: '/check-email', state: { returnTo } })
  },
)
