/*
 * Mounts a component that uses the hiding menu bar below a parent that provides the template
 * context. Scroll positions go in through the shared offset, and the hidden flag is read after
 * each one.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, h, nextTick, ref, shallowRef } from 'vue'
import { expect, it, vi } from 'vitest'
import { provideTemplateContext } from '@/templates/context'
import { fakeStore } from '../../../../tests/fakeStore'
import { useHidingMenuBar } from './hidingMenuBar'

vi.hoisted(() => void (window.TENANT_ID = 100))

it('hides the bar on the way down, and leaves it where it is while a finger only trembles', async () => {
  fakeStore({ featureToggles: { enableNavigationBar: true } })
  const isMenuBarHidden = ref(false)
  const offset = shallowRef({ hasScrolled: false, currentY: 0 })
  const Menu = defineComponent(() => (useHidingMenuBar(), () => null))
  const page = mount(
    defineComponent(() => (provideTemplateContext({ isMenuBarHidden, offset }), () => h(Menu))),
  )
  const seen: boolean[] = []
  // The 4 only sets the position to compare with. Then 8 is 4 pixels from 4, and 95 is 5 from 100,
  // both below the threshold of 24. The step from 140 to 60 shows the bar again.
  for (const currentY of [4, 8, 100, 95, 140, 60]) {
    offset.value = { hasScrolled: false, currentY }
    await nextTick()
    seen.push(isMenuBarHidden.value)
  }
  expect(seen).toEqual([false, false, true, true, true, false])
  page.unmount()
})
