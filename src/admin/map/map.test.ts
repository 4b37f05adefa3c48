/*
 * Runs the map page against a fake of the map provider that records what it is told. Centres and
 * pins are collected in arrays, and the place search is triggered by calling the listener that the
 * page registered. The single test walks through the page in order: start, adding without a place,
 * choosing one, adding it twice.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'

/**
 * Takes the centre a map is created with as well as later moves, in order.
 */
const shown: unknown[] = []
const pins: unknown[] = []
/**
 * Does nothing until the page listens for a chosen place; the fake search then puts the page's
 * listener here.
 */
let choosePlace = () => {}

// The page brings all icons along.
vi.setConfig({ testTimeout: 60_000 })

/**
 * The mock's factory reads this constant when the faults module is first loaded. The page is
 * therefore imported inside the test, after the constant has its value.
 */
const reportFault = vi.fn()
vi.mock('@/services/faults', () => ({ reportFault }))
vi.mock('@googlemaps/js-api-loader', () => ({
  setOptions: vi.fn(),
  importLibrary: async () => ({
    Map: class {
      constructor(_canvas: unknown, { center }: { center: unknown }) {
        shown.push(center)
      }
      setCenter = (position: unknown) => shown.push(position)
    },
    Marker: class {
      constructor({ position }: { position: unknown }) {
        pins.push(position)
      }
      addListener() {}
    },
    Autocomplete: class {
      addListener = (_event: string, listener: () => void) => (choosePlace = listener)
      getPlace = () => ({ geometry: { location: { lat: () => 56, lng: () => 10 } } })
    },
  }),
}))

it('pins each searched place once, and stays where it began on a device that tells nothing', async () => {
  vi.stubEnv('VITE_MAPS_KEY', 'key')
  const { default: MapPage } = await import('./MapPage.vue')
  const page = mount(MapPage, {
    attachTo: document.body,
    global: { stubs: { VBtn: { template: '<button><slot /></button>' } } },
  })
  await vi.waitFor(() => expect(shown).toEqual([{ lat: 45.508, lng: -73.587 }]))
  await flushPromises()
  expect(reportFault).toHaveBeenCalledOnce()
  const add = () => page.get('button').trigger('click')
  // Nothing has been searched yet, so this click must not leave a pin.
  await add()
  expect(pins).toEqual([])
  choosePlace()
  await add()
  // A second click for the same place must not add a second pin.
  await add()
  expect(pins).toEqual([{ lat: 56, lng: 10 }])
  expect(shown.at(-1)).toEqual({ lat: 56, lng: 10 })
})
