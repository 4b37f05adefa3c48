/*
 * Runs several background helpers of the shell against a test store: kiosk reloads, fault reports,
 * click names, version polling and the removal of sold-out dishes. Each test opens its store first
 * and imports the module under test afterwards. Reloading is replaced by one shared spy, so that
 * tests can count reloads without leaving the page. The tests also share window, the address and
 * local storage, so values set in one can reach the next unless they are put back.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../tests/testStore'

/**
 * Vitest moves vi.mock above the imports, so the spy that its factory returns is created by
 * vi.hoisted. An ordinary const might not be initialised yet when the factory runs.
 */
const reloadWhenReachable = vi.hoisted(() => vi.fn())
vi.mock('@/boot/reload', () => ({ reloadWhenReachable, offerReload: vi.fn() }))

beforeEach(() => {
  forgetVisits()
  // Without the reset, reloads counted in one test would add to the exact counts expected in the
  // next.
  reloadWhenReachable.mockReset()
})

it('reloads a kiosk once for each order that is meant for it', async () => {
  window.CHANNEL_ALIAS = 'kiosk'
  window.SHOP_NUMBER = '0123'
  await openTestStore()
  const { obeyRefreshOrder } = await import('./kioskRefresh')
  const obey = (message: Parameters<typeof obeyRefreshOrder>[0]) => obeyRefreshOrder(message, () => true)
  const order = { tenantId: 100, shopNumber: '0123', channelAlias: 'kiosk', uuid: 'a' }
  // Each of these three messages differs from the matching order in a single field, which must be
  // enough for it to be ignored.
  obey({ ...order, tenantId: 101 })
  obey({ ...order, shopNumber: '0124' })
  obey({ ...order, channelAlias: 'mobileBrowser' })
  expect(reloadWhenReachable).not.toHaveBeenCalled()

  obey(order)
  // The same uuid 'a' arrives twice, so the count stays at one.
  obey(order)
  expect(reloadWhenReachable).toHaveBeenCalledTimes(1)

  // The kiosk has just started anew for the next customer.
  localStorage.setItem('shouldReloadSse', 'false')
  // The flag holds back a single order: 'b' is skipped, yet 'c' reloads although the test doesn't
  // touch the flag in between.
  obey({ ...order, uuid: 'b' })
  expect(reloadWhenReachable).toHaveBeenCalledTimes(1)
  obey({ ...order, uuid: 'c' })
  expect(reloadWhenReachable).toHaveBeenCalledTimes(2)
  window.CHANNEL_ALIAS = undefined
  window.SHOP_NUMBER = undefined
})

it('reports an error once, without what it must not tell, and never fails itself', async () => {
  const { calls, requests } = await openTestStore()
  const { reportFault } = await import('@/services/faults')
  const error = Object.assign(new Error('broken'), { password: 'secret' })
  window.history.replaceState(null, '', '/shop-selection?token=secret&shop=12')
  await Promise.all([reportFault(error), reportFault(error), reportFault(undefined)])
  // Writing a property to a frozen error throws in module code, and this call must resolve all the
  // same.
  await reportFault(Object.freeze(new Error('frozen')))
  // Four calls must end in exactly two posts, as the repeated error counts once.
  await vi.waitFor(() => expect(calls().filter((call) => call === 'post /clientlogging')).toHaveLength(2))
  const reports = JSON.stringify(requests.map(({ config }) => config.data))
  expect(reports).not.toContain('secret')
  // The harmless part of the query is still there, so the token is missing because it was taken
  // out and not because the address was left out.
  expect(reports).toContain('&shop=12')
})

it('reports a fault that was caught, but no failed call a second time', async () => {
  const { calls } = await openTestStore({ server: { 'get /refused': refuse(500) } })
  const { reportFault } = await import('@/services/faults')
  const { apiClient } = await import('@/services/http')
  // The failed call has been reported by the time its rejection gets here, so the two posts
  // expected below are one for the call and one for the TypeError.
  await apiClient.get('/refused').catch(reportFault)
  await Promise.reject(new TypeError('x is undefined')).catch(reportFault)
  // A fixed wait gives a surplus third post time to show up. Waiting only until there are two
  // would miss it.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(calls().filter((call) => call === 'post /clientlogging')).toHaveLength(2)
})

it('names a monitored click after its page and what was clicked', async () => {
  await openTestStore()
  const { nameClick } = await import('./clickNames')
  window.history.replaceState(null, '', '/category/12')
  const click = (html: string) => {
    document.body.innerHTML = html
    const transaction = { name: '', addLabels: vi.fn() }
    const target = document.querySelector('b')!
    target.addEventListener('click', (event) => nameClick(event, transaction))
    target.click()
    return transaction
  }
  // The text on the surrounding paragraph wins over the id of the clicked element. The expected
  // name spells 'æ' as 'ae' and loses the last words, 'og her'.
  const marked = click('<p data-apm-span="Læg den store menu i kurven nu og her"><b id="x"></b></p>')
  expect(marked.name).toBe('category/Laeg den store menu i kurven nu')
  // The number in the path becomes a label, so that clicks in different categories share one name.
  expect(marked.addLabels).toHaveBeenCalledWith({ categoryId: '12' })
  expect(click('<b id="pay"></b>').name).toBe('category/pay')
  // The query has an e-mail address, which must not get into the name.
  window.history.replaceState(null, '', '/check-email?email=a@b.dk')
  expect(click('<b id="next"></b>').name).toBe('check-email/next')
})

it('polls for a changed shop although the first poll fails', async () => {
  vi.useFakeTimers()
  // The check that starts at once fails, and the one after 1000 ms gets the token 'new'. It
  // differs from 'old' in the settings, so one reload is due by 1500 ms.
  const version = vi
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockReturnValue({
      version: { success: true },
      selectedShopRefreshToken: 'new',
    })
  const server = { 'get /version': version, 'get /shops': [{ id: 'a-b-c-d-shop', shopName: 'Shop' }] }
  const settings = { deployVersionIntervalTimer: 1000, shopRefreshTokens: { 'a-b-c-d-shop': 'old' } }
  const { store } = await openTestStore({ server, settings })
  // The polling code takes the shop's id from here when the store has no selected shop.
  localStorage.setItem('globalSelectedShopId', 'a-b-c-d-shop')
  const { pollDeployedVersion } = await import('./unavailable/deployedVersion')
  const rejected = vi.fn()
  process.on('unhandledRejection', rejected)
  const stop = pollDeployedVersion(store)
  await vi.advanceTimersByTimeAsync(1500)
  expect(reloadWhenReachable).toHaveBeenCalledTimes(1)
  expect(store.getters.globalSelectedShop?.id).toBe('a-b-c-d-shop')
  // Further checks run at 2000 and 3000 ms. They get 'new' again, which is the stored token by
  // now, so no reload follows.
  await vi.advanceTimersByTimeAsync(2000)
  expect(reloadWhenReachable).toHaveBeenCalledTimes(1)
  stop()
  process.off('unhandledRejection', rejected)
  vi.useRealTimers()
})

it('takes a dish that is sold out from the basket, and leaves the others there', async () => {
  const { store } = await openTestStore({ tenantId: 6 })
  const { clearOutdatedBasket } = await import('./outdatedBasket')
  const item = (productId: string, ...parts: string[]) => ({
    productSelectionId: productId,
    productId,
    groups: [{ groupId: 'g', selectedProducts: parts.map((id) => ({ productId: id })) }],
    configurations: [],
  })
  // One dish that stays, the sold-out dish itself, and one that merely contains it.
  const productSelections = [item('burger'), item('old'), item('fries', 'old')]
  store.commit('ADD_TO_CART_BULK', { productSelections })
  const basket = () => store.getters.cartProducts.map(({ productId }) => productId)

  const soldOut = { errorCode: 'ProductIsUndefinedError', data: { productId: 'old' } }
  // Each component that shows a price reports the failure.
  for (const failure of [soldOut, soldOut]) clearOutdatedBasket(failure, store)
  // The second report finds nothing left to remove. Because the id 'old' is remembered, it stops
  // there instead of emptying the basket, and the burger stays.
  expect(basket()).toEqual(['burger'])
  await vi.waitFor(() => expect(store.getters.globalErrorMessage).toBe('Old burger, Fries'))
  // This error names no dish, so the whole basket goes.
  clearOutdatedBasket({ errorCode: 'ConfigurationGroupNotFoundError' }, store)
  expect(basket()).toEqual([])
})
