export interface StaffTokenPayload {
  /** Code names of the holder's permission groups. */
  permissionGroups?: string[]
}

/** The content of a staff token. Doesn't check the signature. */
export function decodeStaffToken(token: unknown): StaffTokenPayload | undefined {
  if (typeof token !== 'string') return undefined
  try {
    const segment = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/')
    const bytes = Uint8Array.from(atob(segment), (character) => character.charCodeAt(0))
    const payload: unknown = JSON.parse(new TextDecoder().decode(bytes))
    return payload && typeof payload === 'object' ? (payload as StaffTokenPayload) : undefined
  } catch {
    return undefined
  }
}
