const KNOWN_PREFIXES = ['o', 'q', 'd', 't', 'e', 'f', 'g', 'd1']

/** Names the environment after a host such as "t-shop.example.com". */
export function environmentOfHost(host: string): string {
  if (host.includes('localhost')) return 'a-env'
  const prefix = host.split('-')[0] ?? ''
  return KNOWN_PREFIXES.includes(prefix) ? `${prefix}-env` : 'p-env'
}
