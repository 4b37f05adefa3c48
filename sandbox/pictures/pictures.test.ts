// @vitest-environment node
import { expect, test } from 'vitest'
import { picture } from '.'
import { dishNames } from './dishes'

const seed = { brandName: 'Corvane', colours: { main: '#c8102e', paper: '#ffffff', ink: '#231a19' } }
/**
 * Expects a viewBox that starts at 0 0, so it does not fit a picture cropped at the left.
 */
const sizeOf = (svg: string) => /viewBox="0 0 (\d+) (\d+)"/.exec(svg)?.slice(1).map(Number)

// An empty request falls back to a width of 800; a side of 0 counts as missing, and two given
// sides override the folder's ratio.
test.each([
  ['8T5', {}, [800, 500]],
  ['123T144', {}, [800, 937]],
  ['8T5', { width: 320, height: 0 }, [320, 200]],
  ['8T5', { width: 90, height: 90 }, [90, 90]],
  ['KIOSK', { height: 400 }, [400, 400]],
])('a picture of %s asked for with %j measures %j', (folder, asked, size) => {
  expect(sizeOf(picture({ folder, name: 'burger-classic', seed, ...asked }))).toEqual(size)
})

test('every name gives a whole drawing, and the same one each time', () => {
  const others = [
    'menu-burger-bacon',
    'category-fries-inactive',
    'shop_1',
    'logo-small',
    'flamesBackground',
    'filler',
  ]
  for (const name of [...dishNames(), ...others]) {
    const svg = picture({ folder: '8T5', name, seed })
    expect.soft(svg, name).not.toMatch(/NaN|undefined|null/)
    // Collects the ids used by fills, clip paths and stamps; one without a matching definition
    // would leave a blank spot.
    const references = [...svg.matchAll(/(?:url\(|href=")#(\w+)/g)].map(([, id]) => id)
    expect
      .soft(
        references.filter((id) => !svg.includes(`id="${id}"`)),
        name,
      )
      .toEqual([])
    // The second call starts a fresh Ink, so chance from any other source would show up here.
    expect.soft(picture({ folder: '8T5', name, seed }) === svg, name).toBe(true)
  }
})
