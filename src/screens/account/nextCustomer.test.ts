/*
 * Runs the same story against several account pages: Petra signs in, sees her data, signs out,
 * signs in and out again quickly, and then Bo signs in. The server's answers depend on the token
 * in the request, and Petra's are delayed, so one of hers can arrive while Bo is looking at the
 * page. A page passes if it shows Bo's data and still doesn't show Petra's after that late answer.
 * The page is mounted once and stays mounted throughout.
 */
import { flushPromises, mount } from '@vue/test-utils'
import type { InternalAxiosRequestConfig } from 'axios'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { delay } from '@/services/appUtils/asynchronous'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

/* A page stays open while its customers sign in and out in another tab. */

beforeEach(forgetVisits)

/**
 * Shaped like a JWT: three parts joined by dots, with the customer's id in the middle one as
 * base64 JSON.
 */
const tokenOf = (sub: string) => `h.${btoa(JSON.stringify({ sub }))}.s`
/**
 * Reverses tokenOf on the request's header, so an answer belongs to whoever's token was sent, not
 * to whoever is signed in when it arrives.
 */
const askedBy = ({ headers }: InternalAxiosRequestConfig) =>
  JSON.parse(atob(String(headers.Authorizationidp).split('.')[1]!)).sub as 'petra' | 'bo'

const dates = { petra: '2026-03-11T12:00:00Z', bo: '2026-05-22T12:00:00Z' }
/**
 * Both customers' orders have the same id, so the receipt page, which gets orderId 'order', can't
 * tell them apart by id. Only the shop name and date differ.
 */
const orders = (request: InternalAxiosRequestConfig) => {
  const who = askedBy(request)
  return [{ id: 'order', shopName: `Shop of ${who}`, pickupDate: dates[who], receiptLines: [] }]
}

type Answer = (request: InternalAxiosRequestConfig) => unknown
/**
 * The name for the test's title, the page's loader, the server's answers by method and path, and
 * the texts that identify Petra's and Bo's data.
 */
type Page = [string, () => Promise<{ default: Component }>, Record<string, Answer>, [string, string]]

it.each<Page>([
  [
    'invoices',
    () => import('../membership/manage/SubscriptionInvoices.vue'),
    {
      'get /subscriptions/invoices': (request) => [{ id: 'i', invoiceDate: dates[askedBy(request)] }],
    },
    ['11-03-2026', '22-05-2026'],
  ],
  [
    'messages',
    () => import('./notifications/UserNotificationsListPage.vue'),
    {
      'get /user-notifications': (request) => [{ id: 'm', title: `For ${askedBy(request)}` }],
    },
    ['For petra', 'For bo'],
  ],
  [
    'orders',
    () => import('./orders/UserOrdersList.vue'),
    { 'get /orders/getUserOrders': orders },
    ['Shop of petra', 'Shop of bo'],
  ],
  [
    'receipt',
    () => import('./orders/UserOrderDetails.vue'),
    { 'get /orders/getUserOrders': orders },
    ['Shop of petra', 'Shop of bo'],
  ],
  [
    'orders to repeat',
    () => import('./orders/UserReorderList.vue'),
    { 'get /orders/getUserOrders': orders },
    ['11.03.2026', '22.05.2026'],
  ],
  [
    'invitation',
    () => import('./friends/FriendInvite-gt2.vue'),
    {
      'patch /app-users/petra': () => ({ meta: { friendInviteCode: 'PETRA42' } }),
      'patch /app-users/bo': () => ({ meta: { friendInviteCode: 'BO42' } }),
    },
    ['PETRA42', 'BO42'],
  ],
])('shows each customer their own %s, also after a late login', async (_, load, answers, [petras, bos]) => {
  // Wraps the answers of the row so that Petra's take 100 ms and Bo's come without a delay. A
  // request of hers can thus be overtaken by a later one of his.
  const late = Object.entries(answers).map(([call, answer]): [string, Answer] => [
    call,
    async (request) => {
      if (askedBy(request) === 'petra') await delay(100)
      return answer(request)
    },
  ])
  const { store } = await openTestStore({
    toggles: { enableReorderFeature: true },
    server: Object.fromEntries(late),
  })
  const { textsPlugin } = await import('@/i18n')
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: { render: () => null } }],
  })
  const page = mount((await load()).default, {
    props: { orderId: 'order' },
    global: { plugins: [router, textsPlugin, createVuetify()] },
  })
  // The token comes first and the user's data after the pending promises have run, so the page
  // also goes through the state in between, with a token but no new user data.
  const signIn = async (sub: string) => {
    store.commit('SET_USER_IDP_TOKEN', tokenOf(sub))
    await flushPromises()
    store.commit('GATHER_USER_DATA', { id: sub, meta: {} })
  }
  // Retries until the text is there, as Petra's data needs at least the 100 ms of her delay.
  const shows = (text: string) => vi.waitFor(() => expect(page.text()).toContain(text))
  await flushPromises()
  await signIn('petra')
  await shows(petras)
  await store.dispatch('SIGN_OUT')
  // This time nothing waits for her data: she signs out while the request is still under way.
  await signIn('petra')
  await store.dispatch('SIGN_OUT')
  await signIn('bo')
  await shows(bos)
  // Petra's second answer comes now.
  await delay(150)
  // 150 ms is longer than the delay of 100 ms, so a page that accepted the late answer would show
  // her text by now.
  expect(page.text()).not.toContain(petras)
  page.unmount()
})
