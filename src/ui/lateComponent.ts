import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'
import { whenReachable } from '@/boot/reload'

const triesWithConnection = 3

/**
 * A component that is fetched when it is first shown, and again as soon as there is a connection: a press without signal
 * would otherwise leave its dialog shut until the page is reloaded.
 */
export const lateComponent = <T extends Component>(loader: AsyncComponentLoader<T>): T =>
  defineAsyncComponent({
    loader,
    onError: (_error, retry, fail, tries) => {
      if (tries > triesWithConnection) fail()
      else void whenReachable(retry)
    },
  })
