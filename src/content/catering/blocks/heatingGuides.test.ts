/*
 * Tests which dishes are listed as having a heating guide and how a guide reaches the customer:
 * saved as a file on the web, or opened by the phone in the native app. The shell, the repository
 * and the saving of files are mocks, so the tests look only at the calls that arrive there.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import { fetchGuide, heatingProducts } from './heatingGuides'

// Hoisted so that the tenant id is on `window` before the imported modules are evaluated; the
// download below is expected to receive this 3.
vi.hoisted(() => Object.assign(window, { TENANT_ID: 3 }))
const shell = vi.hoisted(() => ({ isNative: false, platform: 'ios', opened: [] as string[] }))
vi.mock('@/services/native', () => ({
  nativeShell: {
    isNative: () => shell.isNative,
    platform: () => shell.platform,
    browser: {
      // `push` returns the new length, which is never 0 here, so the caller takes the page as
      // shown and doesn't go on to the system browser.
      open: (url: string) => shell.opened.push(`in-app ${url}`),
      openInSystem: (url: string) => Boolean(shell.opened.push(`system ${url}`)),
    },
  },
}))
const { download, save } = vi.hoisted(() => ({ download: vi.fn(), save: vi.fn() }))
vi.mock('@/services/repositories', () => ({
  fileStaticRepository: { downloadFile: download, addressOf: (name: string) => name },
}))
vi.mock('@/services/appUtils/files', () => ({ downloadFile: save }))

vi.mock('@/services/faults', () => ({ reportFault: vi.fn() }))

const pdf = new Blob(['%PDF-1.4'])
// Clearing the mocks forgets their calls but not their answers, so the PDF answer is set again
// after a test that replaced it.
beforeEach(() => void download.mockResolvedValue({ data: pdf }))
afterEach(() => vi.clearAllMocks())

const heated = { options: { heatingInstructions: true } }
const catalog = makeCatalog([
  product('lamb', 1, { ...heated, name: 'lam' }),
  product('eel', 1, { ...heated, name: 'Ål' }),
  product('duck', 1, { ...heated, name: 'And' }),
  product('steak', 1, { ...heated, name: 'Bøf', isActive: false }),
  product('salad', 1),
])

// Names are ordered by code unit: "And", "Bøf", "lam", "Ål", since capitals precede small letters
// and Å follows both. Chosen ids keep their own order; unknown and inactive ones drop out, while
// the salad stays without having a guide.
it.each([
  [{}, ['duck', 'lamb', 'eel']],
  [{ withInactive: true }, ['duck', 'steak', 'lamb', 'eel']],
  [{ productIds: ['salad', 'missing', 'steak', 'duck'] }, ['salad', 'duck']],
])('lists the dishes with a guide: %o', (choice, expected) => {
  expect(heatingProducts(catalog, choice).map(({ id }) => id)).toEqual(expected)
})

it.each([
  ['a web page comes in its place', () => Promise.resolve({ data: new Blob(['<!doctype html>']) })],
  ['the request fails', () => Promise.reject(new Error('offline'))],
])('saves no guide when %s, and says that it failed', async (_case, answer) => {
  const { commit } = fakeStore()
  download.mockImplementation(answer)
  await fetchGuide({ id: '7', name: 'And' })
  expect(save).not.toHaveBeenCalled()
  expect(commit).toHaveBeenCalledWith('SET_GLOBAL_INFO_DIALOG', 'common.errorWithTryAgainLater')
})

it('saves the guide under the dish’s name, and leaves it to the phone in the app', async () => {
  const dish = { id: '7', name: 'Den store  buffet' }
  await fetchGuide(dish)
  expect(download).toHaveBeenCalledWith('heating_instructions_7.pdf', 3)
  expect(save).toHaveBeenCalledWith(pdf, 'opvarmning_instruktioner_Den_store__buffet.pdf', 'application/pdf')

  // The shell's state isn't reset between tests, so a web case added after this one would run as
  // Android.
  shell.isNative = true
  await fetchGuide(dish)
  shell.platform = 'android'
  await fetchGuide(dish)
  expect(shell.opened).toEqual(['in-app heating_instructions_7.pdf', 'system heating_instructions_7.pdf'])
  expect(download).toHaveBeenCalledOnce()
})
