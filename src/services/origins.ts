const scheme = /^[a-z][a-z\d+.-]*:\/\//i
const localHost = /^(localhost|127(\.\d+){3}|\[::1\])(:\d+)?(\/|$)/i

/** The whole origin of an address; without a scheme it counts as secure, except on this very machine. */
export function originOf(address: string): string {
  const text = address.trim()
  if (!text) return ''
  try {
    const { origin } = new URL(
      scheme.test(text) ? text : `${localHost.test(text) ? 'http' : 'https'}://${text}`,
    )
    // Many pages without an origin of their own share this one.
    return origin === 'null' ? '' : origin
  } catch {
    return ''
  }
}

/** Whether an origin is one of those in a setting, where several stand parted by ";". */
export const isDomainMatch = (setting: string | null | undefined, origin: string): boolean =>
  (setting ?? '').split(';').some((entry) => originOf(entry) !== '' && originOf(entry) === origin)
