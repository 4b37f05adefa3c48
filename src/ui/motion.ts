export const isMotionReduced = (): boolean => window.matchMedia('(prefers-reduced-motion: reduce)').matches

/** A page that is told to move gently does so whatever its styles say: whoever wants no motion is asked for here. */
export const gentle = (): ScrollBehavior => (isMotionReduced() ? 'instant' : 'smooth')
