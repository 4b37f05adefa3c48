/** The address of the page that leads friends to the app. Test environments have their own host for it. */
export function inviteAddress(download: string | undefined, environment?: string): string {
  if (!download) return ''
  const page = new URL(download)
  const address = environment ? `${page.protocol}//${environment}-${page.host}` : download
  return `${address}${address.includes('?') ? '&' : '?'}friend_invite=true`
}
