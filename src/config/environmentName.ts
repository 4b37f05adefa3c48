const KNOWN_PREFIXES = ['o', 'q', 'd', 't', 'e', 'f', 'g', 'd1']

/** Names the environment after a host such as "t-shop.example.com"; a scheme in front is ignored. */
export function environmentOfHost(address: string): string {
  const host = address.replace(/^[a-z]+:\/\//i, '')
  if (host.includes('localhost')) return 'a-env'
  const prefix = host.split('-')[0] ?? ''
  return KNOWN_PREFIXES.includes(prefix) ? `${prefix}-env` : 'p-env'
}
