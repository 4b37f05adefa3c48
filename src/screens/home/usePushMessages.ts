import { defineAsyncComponent, onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import { nativeShell } from '@/services/native'
import { store } from '@/store/storeInstance'

export const NotificationDialog = defineAsyncComponent(() => import('@/ui/NotificationDialog-gt2.vue'))

/** True while the page of a tapped notification is opening. */
export const isOpeningMessage = ref(false)

/** Handles notifications in the native app, and asks customers again who have refused them. */
export function usePushMessages({ takesMessages }: { takesMessages: boolean }) {
  const router = useRouter()
  const isAskingAgain = ref(false)
  onMounted(() =>
    nativeShell.onReady(async () => {
      const { listenForMessages, shouldAskAgain } = await import('./push/messages')
      if (takesMessages) listenForMessages(store(), router)
      isAskingAgain.value = await shouldAskAgain(store())
    }),
  )
  return isAskingAgain
}
