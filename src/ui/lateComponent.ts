import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'
import { whenReachable } from '@/boot/reload'

const triesWithConnection = 3

/**
 * A component that is loaded when it is first shown. After a failure it is loaded again once the network is back, because
 * its dialog would otherwise never open until the page is reloaded. Until it is there,
 * `waiting` stands in its place.
 */
export const lateComponent = <T extends Component>(loader: AsyncComponentLoader<T>, waiting?: Component): T =>
  defineAsyncComponent({
    loader,
    loadingComponent: waiting,
    onError: (_error, retry, fail, tries) => {
      if (tries > triesWithConnection) fail()
      else void whenReachable(retry)
    },
  })
