import { computed, ref, shallowRef, watch } from 'vue'
import { t } from '@/i18n'
import { isPassedPickupTime } from '@/services/appUtils'
import type { OrderMessage, StoredOrder } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { isRefusal } from '@/services/http/refusal'
import { orderCorrespondenceRepository, orderRepository } from '@/services/repositories'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const newestFirst = (messages: readonly OrderMessage[]) =>
  [...messages].sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt))

/** Messages about an order. Customers can write until the day of the pickup. */
export function useOrderMessages(orderId: () => string) {
  const { getters, dispatch } = store()
  const order = shallowRef<StoredOrder>()
  const messages = shallowRef<OrderMessage[]>([])
  const hasFailed = ref(false)
  /** The text of the last press that got no clear answer, and how often it was among the messages before. */
  let tried: { text: string; known: number } | undefined

  async function load() {
    const asked = orderId()
    tried = undefined
    order.value = undefined
    hasFailed.value = false
    try {
      const [found, thread] = await Promise.all([
        orderRepository.findOneUnauthorized(asked),
        orderCorrespondenceRepository.findAllByOrder(asked),
      ])
      if (asked !== orderId()) return
      order.value = found?.data
      messages.value = newestFirst(thread?.data ?? [])
      hasFailed.value = !order.value
    } catch (failure) {
      void reportFault(failure)
      if (asked === orderId()) hasFailed.value = true
    }
  }
  watch(orderId, load, { immediate: true })

  /** Some dishes don't allow messages. Dishes that are no longer in the catalog don't count. */
  const takesComments = computed(() =>
    (order.value?.productSelections ?? []).every(
      ({ productId }) => getters.productCatalog?.productMap[productId]?.options?.commentsEnabled !== false,
    ),
  )
  const canWrite = computed(() => {
    const { pickupDate, pickupTime = '' } = order.value ?? {}
    if (!pickupDate || !takesComments.value) return false
    return !isPassedPickupTime(pickupDate, pickupTime, getters.shopTimeZone ?? '')
  })

  const message = ref('')
  const userConsent = ref(false)
  const isSending = ref(false)
  const isWritten = computed(() => message.value.trim().length >= 2)

  const idOfOrder = () => order.value?.extId ?? orderId()
  /** Loads the messages once more. If that fails, the known ones stay. */
  async function refresh(id: string) {
    const thread = await orderCorrespondenceRepository.findAllByOrder(id).catch(reportFault)
    if (thread?.data && id === idOfOrder()) messages.value = newestFirst(thread.data)
  }
  const countOf = (text: string) =>
    messages.value.filter((sent) => sent.sentBy === 'customer' && sent.message === text).length

  /** Clears the text only once the server has it. After an unclear answer, looks there before sending it again. */
  async function send() {
    if (!canWrite.value || !isWritten.value || !userConsent.value || isSending.value) return
    isSending.value = true
    const id = idOfOrder()
    const text = message.value.trim()
    if (tried?.text === text) await refresh(id)
    else tried = { text, known: countOf(text) }
    const { known } = tried
    const hasArrived = () => countOf(text) > known
    try {
      if (!hasArrived()) {
        await orderCorrespondenceRepository.createNewMessageCustomer({
          orderId: id,
          message: text,
          userConsent: userConsent.value,
        })
        const createdAt = new Date().toISOString()
        messages.value = [{ message: text, sentBy: 'customer', createdAt }, ...messages.value]
      }
    } catch (failure) {
      const isRefused = isRefusal(failure)
      if (!isRefused) await refresh(id)
      const friendlyMessage = t(isRefused ? 'common.errorWithTryAgainLater' : 'common.changeUnclear')
      if (!hasArrived()) return void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage })
    } finally {
      isSending.value = false
    }
    tried = undefined
    // What was typed while it was on its way stays.
    if (message.value.trim() === text) message.value = ''
    await refresh(id)
  }

  return {
    order,
    messages,
    hasFailed,
    load,
    canWrite,
    message,
    userConsent,
    isSending,
    isWritten,
    send,
  }
}
