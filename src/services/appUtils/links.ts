import type { Router } from 'vue-router'
import { nativeShell, type OpenedUrl } from '@/services/native'

/** Subscribes the device to a push topic, or ends that; only the value true does. */
export const pushNotificationSubscription = ({
  topic,
  unsubscribe = false,
}: {
  topic: string
  unsubscribe?: unknown
}): Promise<void> => {
  if (!nativeShell.isNative()) return Promise.resolve()
  const { push } = nativeShell
  return (unsubscribe === true ? push.unsubscribe(topic) : push.subscribe(topic)).then(
    (answer) => console.info('[INFO] User', answer?.message),
    (error) => console.warn(`The push topic ${topic} could not be changed`, error),
  )
}

/** Opens in-app paths for addresses that open the native app. */
export const subscribeToUniversalLinks = (
  router: Pick<Router, 'push'>,
  onOpen?: (event: OpenedUrl, path: string) => unknown,
): void => {
  void nativeShell.app.onUrlOpen((event) => {
    if (!event.url) return
    const [, path = '', search = ''] =
      /^[a-z][a-z\d+.-]*:(?:\/\/[^/?#]*)?([^?#]*)(\?[^#]*)?/i.exec(event.url) ?? []
    // Of a name that occurs twice, the first value counts.
    const query = Object.fromEntries([...new URLSearchParams(search)].reverse())
    void onOpen?.(event, path)
    if (path) void router.push({ path, query })
  })
}
