/*
 * Mounts three icons together and compares their paths before and after the remaining icons have
 * been loaded.
 */
import { mdiClose, mdiFood, mdiMenu } from '@mdi/js'
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AppIcon from './AppIcon.vue'

it('draws the front page’s icons at once, all others as they come, and a dish for a name that nobody knows', async () => {
  const page = mount({
    components: { AppIcon },
    template: '<div><AppIcon v-for="name in names" :key="name" :name="name" /></div>',
    // Objects inherit a property called `constructor`, so this name gets the dish only if the
    // lookup checks own keys.
    data: () => ({ names: ['menu', 'close', 'constructor'] }),
  })
  const drawn = () => page.findAll('path').map((path) => path.attributes('d'))
  expect(drawn()).toEqual([mdiMenu, undefined, undefined])
  await vi.waitFor(() => expect(drawn()).toEqual([mdiMenu, mdiClose, mdiFood]))
})
