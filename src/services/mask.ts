// The door for whatever is logged or reported. It stands in the base, since the error type masks too.
export { MASK, mask } from '@/domains2/libraries/mask'
