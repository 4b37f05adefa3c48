import type { Router } from 'vue-router'

let instance: Router | null = null

/** Called once by the router factory. */
export const setRouterInstance = (router: Router | null): void => {
  instance = router
}

/** The live router, or null until it has been made. */
export const routerInstance = (): Router | null => instance
