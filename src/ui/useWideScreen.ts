import { onScopeDispose, readonly, ref, type Ref } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'

/** Whether menus and columns fit side by side. False on kiosks, which show an enlarged narrow page. */
export function useWideScreen(): Readonly<Ref<boolean>> {
  const query = window.matchMedia('(min-width: 960px)')
  const isKiosk = appconfig.channelAlias() === channelEnum.kiosk
  const isWide = ref(query.matches && !isKiosk)
  const follow = () => (isWide.value = query.matches && !isKiosk)
  query.addEventListener('change', follow)
  onScopeDispose(() => query.removeEventListener('change', follow))
  return readonly(isWide)
}
