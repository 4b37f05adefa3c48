import { defineAsyncComponent, onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import { nativeShell } from '@/services/native'
import { store } from '@/store/storeInstance'

export const NotificationDialog = defineAsyncComponent(() => import('@/ui/NotificationDialog-gt2.vue'))

/** A tapped message is on its way to its page. */
export const isOpeningMessage = ref(false)

/** Takes messages of the native app, and asks once more who has refused them. */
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
