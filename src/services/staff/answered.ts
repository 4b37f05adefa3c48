import type { Reply } from '@/services/http'

/** For staff requests. They have no customer token, so they never resolve with undefined. */
export async function answered<T>(call: Promise<Reply<T>>): Promise<NonNullable<Reply<T>>> {
  const reply = await call
  if (!reply) throw new Error('The call ended without an answer')
  return reply
}
