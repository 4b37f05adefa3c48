export const isMotionReduced = (): boolean => window.matchMedia('(prefers-reduced-motion: reduce)').matches

/** Use this for scrolling. `behavior: 'smooth'` alone would ignore the setting for reduced motion. */
export const gentle = (): ScrollBehavior => (isMotionReduced() ? 'instant' : 'smooth')
