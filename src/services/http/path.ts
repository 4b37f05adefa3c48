/** Encodes one segment of a request path. Ids may come from a link and must not change the rest of the path. */
export const segment = (value: string | number): string => {
  const text = encodeURIComponent(String(value))
  // Servers and browsers treat "." and ".." as folders even if they are encoded once.
  return /^\.{1,2}$/.test(text) ? text.replaceAll('.', '%252E') : text
}
