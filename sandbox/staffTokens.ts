import { createHmac } from 'node:crypto'

/** Who a staff token speaks for. */
export interface StaffMember {
  tenantId: number
  shopId: string
  shopName: string
  permissionGroups: string[]
}

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')
const sign = (text: string) =>
  createHmac('sha256', 'the sandbox guards nothing').update(text).digest('base64url')

/** Signed instead of stored, so that the token works in every world and after a restart. */
export function staffToken(member: StaffMember): string {
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(member)}`
  return `${text}.${sign(text)}`
}

export function readStaffToken(token: string | undefined): StaffMember | undefined {
  const [head, body, signature] = token?.split('.') ?? []
  if (!body || signature !== sign(`${head}.${body}`)) return undefined
  return JSON.parse(Buffer.from(body, 'base64url').toString()) as StaffMember
}
