import type { Router } from 'vue-router'
import { nativeShell, type OpenedUrl } from '@/services/native'

/** Subscribes the device to a push topic if the value is exactly true, or else unsubscribes it. */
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

/** When a link opens the native app, goes to its path in the app. */
export const subscribeToUniversalLinks = (
  router: Pick<Router, 'push'>,
  onOpen?: (event: OpenedUrl, path: string) => unknown,
): void => {
  void nativeShell.app.onUrlOpen((event) => {
    if (!event.url) return
    const [, path = '', search = ''] =
      /^[a-z][a-z\d+.-]*:(?:\/\/[^/?#]*)?([^?#]*)(\?[^#]*)?/i.exec(event.url) ?? []
    // If a name occurs twice, the first value counts.
    const query = Object.fromEntries([...new URLSearchParams(search)].reverse())
    void onOpen?.(event, path)
    if (path) void router.push({ path, query })
  })
}
