import { mount } from '@vue/test-utils'
import { defineComponent, h, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { provideTemplateContext } from '@/templates/context'
import { fakeStore } from '../../../../tests/fakeStore'
import { useHidingMenuBar } from './hidingMenuBar'

vi.hoisted(() => void (window.TENANT_ID = 100))

it('hides the bar on the way down, and leaves it where it is while a finger only trembles', () => {
  fakeStore({ featureToggles: { enableNavigationBar: true } })
  const isMenuBarHidden = ref(false)
  const Menu = defineComponent(() => (useHidingMenuBar(), () => null))
  const page = mount(defineComponent(() => (provideTemplateContext({ isMenuBarHidden }), () => h(Menu))))
  const hiddenAt = (offset: number) => {
    vi.stubGlobal('scrollY', offset)
    window.dispatchEvent(new Event('scroll'))
    return isMenuBarHidden.value
  }
  expect([4, 8, 100, 95, 140, 60].map(hiddenAt)).toEqual([false, false, true, true, true, false])
  page.unmount()
  vi.unstubAllGlobals()
})
