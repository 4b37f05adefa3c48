/** The page that leads a friend to the app; test environments have it on a host of their own. */
export function inviteAddress(download: string | undefined, environment?: string): string {
  if (!download) return ''
  const page = new URL(download)
  const address = environment ? `${page.protocol}//${environment}-${page.host}` : download
  return `${address}${address.includes('?') ? '&' : '?'}friend_invite=true`
}
