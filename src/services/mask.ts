// Use this before logging or reporting anything. The code is in `libraries`, because `AppError` needs it too.
export { MASK, mask } from '@/domains2/libraries/mask'
