import type { IncomingMessage } from 'node:http'
import { Hono, type Context } from 'hono'
import { getCookie } from 'hono/cookie'
import { createMiddleware } from 'hono/factory'
import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { seedFor, type Seed } from './seed'
import { readStaffToken, type StaffMember } from './staffTokens'
import { worldNamed, type World } from './world'

export interface Env {
  Bindings: { incoming?: IncomingMessage }
}
export type Call = Context<Env>

/** `unref` lets the process end although an answer is still being delayed. */
export const pause = (ms: number) => new Promise((resolve) => void setTimeout(resolve, ms).unref())

/** Not strict, because the client sends some paths with a slash at the end. */
export const routes = () => new Hono<Env>({ strict: false })

const worldCookie = 'sandbox-world'

export const worldOf = (c: Call): World =>
  worldNamed(c.req.header('x-sandbox-world') ?? getCookie(c, worldCookie) ?? 'default')

export const originOf = (c: Call): string => new URL(c.req.url).origin

/** The tenant that a request names in its query, else in its headers. */
export function tenantOf(c: Call): number {
  const named = c.req.query('tenantId') ?? c.req.query('tenantID') ?? c.req.header('x-tenantid')
  return Number(named ?? c.req.header('x-tenant-id')) || 100
}

export const seedOf = (c: Call): Seed => seedFor(tenantOf(c))

export async function bodyOf<T = Record<string, unknown>>(c: Call): Promise<Partial<T>> {
  const text = await c.req.text()
  try {
    const body: unknown = text === '' ? {} : JSON.parse(text)
    return typeof body === 'object' && body !== null ? (body as Partial<T>) : {}
  } catch {
    throw refusal(400, 'invalid-json')
  }
}

/** A refusal in the platform's own form. */
export function refusal(
  status: ContentfulStatusCode,
  message: string,
  more: { errorCode?: string; data?: unknown; friendlyMessage?: string } = {},
): HTTPException {
  return new HTTPException(status, { res: Response.json({ message, code: status, ...more }, { status }) })
}

/** A list answer of the platform. */
export const page = <T>(data: T[]) => ({ data, total: data.length })

/** Returns the staff member named by the request, or refuses it. Staff tokens are sent without a scheme. */
export function staffOnly(c: Call): StaffMember {
  const member = readStaffToken(c.req.header('authorization'))
  if (!member) throw refusal(401, 'not-authenticated')
  return member
}

/** Requests here carry the authorization of a payment in the header in which others carry a staff token. */
const paymentHooks = '/api/subscriptions/webhooks/'

/** The platform refuses whatever comes with a staff token that has run out. */
export const staffTokenChecked = createMiddleware<Env>(async (c, next) => {
  const token = c.req.header('authorization')
  if (token && !token.startsWith('Bearer ') && !c.req.path.startsWith(paymentHooks)) staffOnly(c)
  await next()
})
