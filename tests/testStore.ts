import axios, { AxiosError, type InternalAxiosRequestConfig } from 'axios'
import { vi } from 'vitest'
import type { ToggleValues } from '../src/services/contracts'
import type { SentOrder } from '../src/store/modules/cart/sentOrders'
import type { AppStore } from '../src/store/types'

type Answer = unknown
type Server = Record<string, Answer | ((request: InternalAxiosRequestConfig) => Answer | Promise<Answer>)>

interface TestStoreOptions {
  tenantId?: number
  /** Answers by method and path, such as "get /monitoring". Other paths answer with an empty object. */
  server?: Server
  toggles?: ToggleValues
  settings?: Record<string, unknown>
  /** The stored entry of an earlier visit. */
  saved?: unknown
  idp?: Record<string, unknown>
  /** Whether the code for prices is loaded, as on every page but the front page. */
  hasOrderDomain?: boolean
}

/** Lets the fake server refuse a call. */
export const refuse = (status: number, data: unknown = {}) => ({ refused: true, status, data })

/** An entry of the list of sent orders: the shop has it, and its customer waits for their food. */
export const followedOrder = (orderNumber: string, more: Partial<SentOrder> = {}): SentOrder => ({
  id: orderNumber,
  orderNumber,
  status: 'placed',
  since: Date.now(),
  record: {},
  isFollowed: true,
  ...more,
})

const isRefusal = (answer: unknown): answer is ReturnType<typeof refuse> =>
  typeof answer === 'object' && answer !== null && 'refused' in answer

const product = {
  name: 'Burger',
  unit: 'stk.',
  isActive: true,
  price: 50,
  tenantId: 100,
  canBeInRootOfProductSelection: true,
}

export const testCatalog = {
  products: [
    { ...product, id: 'burger' },
    { ...product, id: 'fries', name: 'Fries', assortmentRules: [{ shopId: 'a-b-c-d-closed' }] },
    { ...product, id: 'old', name: 'Old burger', isActive: false },
  ],
  categories: [],
  departments: [],
}

// The first test of a file loads the whole store.
vi.setConfig({ testTimeout: 60_000 })

let stopLastStore = (): void => {}

/** Clears the browser's storage, and stops the previous store. */
export function forgetVisits(): void {
  stopLastStore()
  localStorage.clear()
  sessionStorage.clear()
  for (const level of ['error', 'info', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation(() => {})
}

/** Creates the real store, as after loading a page. `server` has the answers to its requests. */
export async function openTestStore(options: TestStoreOptions = {}) {
  const { tenantId = 100, toggles = {}, settings = {}, saved, idp = {}, hasOrderDomain = true } = options
  stopLastStore()
  vi.resetModules()
  window.TENANT_ID = tenantId
  localStorage.setItem('lastLocalStorageRemoval', '1')
  if (saved !== undefined) {
    localStorage.setItem('persistedState', typeof saved === 'string' ? saved : JSON.stringify(saved))
  }
  const server: Server = {
    'get /monitoring': { tenantSettings: settings, defaultTimeZone: 'Europe/Copenhagen', idpService: {} },
    'get /feature-toggles': Object.fromEntries(
      Object.entries(toggles).map(([name, value]) => [name, { value }]),
    ),
    'get /product-catalog': testCatalog,
    ...options.server,
  }
  const requests: { call: string; config: InternalAxiosRequestConfig }[] = []
  axios.defaults.adapter = async (config) => {
    const call = `${config.method} ${config.url?.split('?')[0]}`
    requests.push({ call, config })
    const known = server[call]
    const answer: unknown = await (typeof known === 'function' ? known(config) : (known ?? {}))
    const status = isRefusal(answer) ? answer.status : 200
    const response = {
      status,
      data: structuredClone(isRefusal(answer) ? answer.data : answer),
      statusText: '',
      headers: {},
      config,
    }
    if (isRefusal(answer)) throw new AxiosError(`Status ${status}`, undefined, config, undefined, response)
    return response
  }
  vi.doMock('@/i18n/loader', () => ({
    bootstrapLanguageForSure: vi.fn(async () => {}),
    allTexts: async () => {},
  }))
  vi.doMock('@/services/idp', () => idp)

  const module = await import('../src/store')
  stopLastStore = module.stopPersistence
  const orderDomain = await import('../src/store/orderDomain')
  const open = (): Promise<AppStore> => module.getStore()
  const store = await open()
  if (hasOrderDomain) await orderDomain.loadOrderDomain()
  return {
    store,
    open,
    module,
    orderDomain,
    requests,
    calls: () => requests.map(({ call }) => call),
  }
}
