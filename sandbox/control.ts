/*
 * Lets a test steer its world over HTTP, and makes that world's other traffic observable and
 * breakable. The endpoints write settings and faults into the world; the middleware then looks up
 * a fault for each request that passes through it and notes the request for later listing. Both
 * sides meet only in the world object, found anew from each call. The control endpoints are
 * mounted ahead of the middleware, so calls to them are neither recorded nor failed.
 */
import { randomUUID } from 'node:crypto'
import { createMiddleware } from 'hono/factory'
import type { ToggleValues } from '@/services/contracts'
import { bodyOf, pause, refusal, routes, worldOf, type Call, type Env } from './http'
import { customerNamed, readyCustomers } from './customers'
import { membershipIn, settle, type Membership, type PlanWord, type Situation } from './memberships'
import { resetWorld, type Fault, type IdpProvider, type World } from './world'

interface MembershipCommand {
  /** The key of a ready customer, or an e-mail address. */
  customer: string
  plan?: PlanWord
  situation?: Situation
  changes?: Partial<Membership>
}

interface Command {
  reset: boolean
  clock: string | null
  advance: number
  faults: Fault[]
  toggles: ToggleValues
  tenantSettings: Record<string, unknown>
  serverData: Record<string, unknown>
  idpProvider: IdpProvider
  membership: MembershipCommand
}

const customerAt = (world: World, name: string) =>
  customerNamed(world, readyCustomers.find(({ key }) => key === name)?.email ?? name)

/**
 * A plan or a situation builds a new membership, with Premium as the plan if only a situation is
 * given. With neither, the changes are laid over the present membership, and having none is
 * refused before the billing is touched.
 */
function setMembership(world: World, { customer, plan, situation, changes }: MembershipCommand) {
  const { billing } = customerAt(world, customer)
  const membership =
    plan || situation ? membershipIn(world, plan ?? 'Premium', situation) : billing.membership
  if (!membership) throw refusal(400, `${customer} has no membership to change`)
  billing.hasAccount = true
  billing.membership = { ...membership, ...changes }
}

/** Changes the caller's world. The keys of the request are applied in the order in which they are listed here. */
export const control = routes()
  .post('/control', async (c) => {
    const command = await bodyOf<Command>(c)
    // The reset comes first and its result is used from here on, so one command can reset a world
    // and set it up. A later refusal, such as for a bad clock, does not undo the steps before it.
    const world = command.reset ? resetWorld(worldOf(c).name) : worldOf(c)
    if (command.clock !== undefined) {
      try {
        world.setClock(command.clock)
      } catch (error) {
        throw refusal(400, String(error))
      }
    }
    // Seconds, added to any shift already there: 90 moves the clock on by 90,000 ms.
    if (command.advance) world.clockShift += command.advance * 1000
    // Faults are replaced as a whole, so an empty list clears them, while the three settings below
    // are merged key by key.
    if (command.faults) world.faults = command.faults.map((fault) => ({ ...fault }))
    Object.assign(world.toggles, command.toggles)
    Object.assign(world.tenantSettings, command.tenantSettings)
    Object.assign(world.serverData, command.serverData)
    world.idpProvider = command.idpProvider ?? world.idpProvider
    if (command.membership) setMembership(world, command.membership)
    return c.json({ world: world.name, now: new Date(world.now()).toISOString() })
  })
  .get('/billing/:customer', (c) => {
    const world = worldOf(c)
    return c.json(settle(customerAt(world, c.req.param('customer')).billing, world.now()))
  })
  .get('/feedback', (c) => c.json(worldOf(c).feedback))
  .get('/requests', (c) => {
    const { path = '', method } = c.req.query()
    const found = worldOf(c).requests.filter(
      (request) => matches(path, request.path) && (!method || request.method === method.toUpperCase()),
    )
    return c.json(found)
  })
  .delete('/requests', (c) => {
    worldOf(c).requests = []
    return c.body(null, 204)
  })
  .post('/events', async (c) => {
    const event = await bodyOf<{ tenantId: number; shopNumber: string; channelAlias: string }>(c)
    const { listeners } = worldOf(c)
    listeners.forEach((listener) =>
      listener({ ...event, tenantId: event.tenantId ?? 100, uuid: randomUUID() }),
    )
    return c.json({ listeners: listeners.size })
  })

function matches(pattern: string, path: string): boolean {
  if (!pattern.includes('*')) return path.startsWith(pattern)
  const parts = pattern.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'))
  return new RegExp(`^${parts.join('.*')}$`).test(path)
}

/**
 * The first match wins. A fault with times 2 serves two requests, then stands at 0 and is passed
 * over, which lets a later entry match; without times it stays in force.
 */
function takeFault(world: World, method: string, path: string): Fault | undefined {
  const fault = world.faults.find(
    (entry) =>
      entry.times !== 0 &&
      (!entry.method || entry.method.toUpperCase() === method) &&
      matches(entry.path, path),
  )
  if (fault?.times) fault.times -= 1
  return fault
}

async function faultyAnswer(c: Call, fault: Fault): Promise<Response | undefined> {
  // The delay comes before the other effects and combines with them. A fault with nothing but a
  // delay ends in undefined, and the request keeps its normal answer.
  if (fault.delay) await pause(fault.delay)
  if (fault.offline) {
    // Cutting the socket makes the client see a broken connection; the 503 is what the middleware
    // then notes as the status.
    c.env?.incoming?.socket.destroy()
    return new Response(null, { status: 503 })
  }
  if (fault.malformed) return c.body('{"data": [{"id": 1, "na', 200, { 'content-type': 'application/json' })
  if (fault.status === undefined && fault.body === undefined) return undefined
  const { status = 200, body = { message: 'A failure that the sandbox was asked for', code: status } } = fault
  if (typeof body === 'string')
    return new Response(body, { status, headers: { 'content-type': 'text/html; charset=utf-8' } })
  return Response.json(body, { status })
}

/**
 * Hono keeps the text it has read, so a route can still ask for the body afterwards. Text that is
 * not valid JSON is returned as it came.
 */
async function readBody(c: Call): Promise<unknown> {
  if (c.req.method === 'GET' || c.req.method === 'HEAD') return undefined
  const type = c.req.header('content-type') ?? ''
  if (type.includes('multipart')) return '(files)'
  const text = await c.req.text()
  if (type.includes('x-www-form-urlencoded')) return Object.fromEntries(new URLSearchParams(text))
  try {
    return text === '' ? undefined : JSON.parse(text)
  } catch {
    return text
  }
}

/** Records each request, and delays or fails it if a test has asked for that. */
export const observed = createMiddleware<Env>(async (c, next) => {
  const world = worldOf(c)
  const { method, path } = c.req
  const query = Object.fromEntries(
    Object.entries(c.req.queries()).map(([key, values]) => [
      key,
      values.length > 1 ? values : (values[0] ?? ''),
    ]),
  )
  // The status stays 0 until there is an answer.
  const request = { method, path, query, headers: c.req.header(), body: await readBody(c), status: 0 }
  world.record(request)
  const fault = takeFault(world, method, path)
  // With isDone the route does its work first and only the answer is replaced, as when a reply
  // gets lost after an order went through. Otherwise a faulty answer keeps the route from running
  // at all. The check below stops next from being called twice, which Hono rejects.
  if (fault?.isDone) await next()
  const faulty = fault && (await faultyAnswer(c, fault))
  if (faulty) c.res = faulty
  else if (!fault?.isDone) await next()
  request.status = c.res.status
})
