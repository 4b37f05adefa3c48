const scheme = /^[a-z][a-z\d+.-]*:\/\//i
const localHost = /^(localhost|127(\.\d+){3}|\[::1\])(:\d+)?(\/|$)/i

/** The origin of an address. If it has no scheme, "https" is assumed, or "http" for localhost. */
export function originOf(address: string): string {
  const text = address.trim()
  if (!text) return ''
  try {
    const { origin } = new URL(
      scheme.test(text) ? text : `${localHost.test(text) ? 'http' : 'https'}://${text}`,
    )
    // "null" is the origin of very different pages, such as local files, so it must not match.
    return origin === 'null' ? '' : origin
  } catch {
    return ''
  }
}

/** Whether an origin is in a setting, which may have several separated by ";". */
export const isDomainMatch = (setting: string | null | undefined, origin: string): boolean =>
  (setting ?? '').split(';').some((entry) => originOf(entry) !== '' && originOf(entry) === origin)
