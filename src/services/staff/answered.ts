import type { Reply } from '@/services/http'

/** Staff calls carry no customer token, so that they always come back with an answer or a failure. */
export async function answered<T>(call: Promise<Reply<T>>): Promise<NonNullable<Reply<T>>> {
  const reply = await call
  if (!reply) throw new Error('The call ended without an answer')
  return reply
}
